#pragma once

#include <QStringList>

namespace kit::guiModule::gui {

// Keywords for positions relative to the stage or to the parent. The X and Y keywords leave the
// other axis unchanged.
class GuiElementAlignmentMethods {
 public:
#define KIT_KEYWORD(name) \
  inline static const QString name = QStringLiteral("GuiElementAlignmentMethods." #name)
#define KIT_KEYWORDS(side)           \
  KIT_KEYWORD(side##_TOP_LEFT);      \
  KIT_KEYWORD(side##_TOP_RIGHT);     \
  KIT_KEYWORD(side##_TOP_CENTER);    \
  KIT_KEYWORD(side##_MIDDLE_LEFT);   \
  KIT_KEYWORD(side##_MIDDLE_RIGHT);  \
  KIT_KEYWORD(side##_MIDDLE_CENTER); \
  KIT_KEYWORD(side##_BOTTOM_LEFT);   \
  KIT_KEYWORD(side##_BOTTOM_RIGHT);  \
  KIT_KEYWORD(side##_BOTTOM_CENTER); \
  KIT_KEYWORD(side##_X_LEFT);        \
  KIT_KEYWORD(side##_X_CENTER);      \
  KIT_KEYWORD(side##_X_RIGHT);       \
  KIT_KEYWORD(side##_Y_TOP);         \
  KIT_KEYWORD(side##_Y_MIDDLE);      \
  KIT_KEYWORD(side##_Y_BOTTOM)
  KIT_KEYWORDS(STAGE);
  KIT_KEYWORDS(PARENT);
#undef KIT_KEYWORDS
#undef KIT_KEYWORD
  inline static const QString NONE = QStringLiteral("NONE");

  // All 30 keywords, those of the stage first.
  static const QStringList& all();
  static bool validate(const QString& val) { return val == NONE || all().contains(val); }
};

}  // namespace kit::guiModule::gui
