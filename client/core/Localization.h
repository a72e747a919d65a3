#pragma once

#include <QRegularExpression>

#include "client/common/Names.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/StyleSheet.h"
#include "platform/Value.h"

namespace der2::core {

class Configuration;

// The texts of the player's locale. All localised texts get into fields and labels through
// `setText`, in one of the game's two styles.
class Localization : public platform::Object {
 public:
  inline static const QString PROXY_NAME = QStringLiteral("Localization");
  inline static const QString FONT_BASIC = QStringLiteral("basic");
  inline static const QString FONT_FAT = QStringLiteral("fat");

  Localization(const Value& rawTexts, const QString& locale, const QString& language,
               Configuration* configuration);

  bool hasText(const QString& id) const { return !rawTexts_[id].isNone(); }
  // Returns ":id:" for a missing text.
  QString getText(const QString& id) const;
  QString getTextExt(const QString& id, const Value& vars) const {
    return replace(getText(id), vars);
  }
  // For each variable, replaces one "[name]", one "[NAME]" and one "{name}" by its value. Returns
  // markup with escaped values; `platform::plainText` turns it into plain text.
  static QString replace(const QString& textTemplate, const Value& vars);
  // Matches the placeholders that `replace` fills in.
  static const QRegularExpression& variable();

  static void setText(const Ref<platform::TextField>& target, const QString& text,
                      const QString& fontClassName = FONT_BASIC);
  // `FONT_FAT` moves the label up a little. `withColor` applies the first colour in the markup.
  static void setText(const Ref<kit::guiModule::gui::GuiTextQuick>& target, const QString& text,
                      const QString& fontClassName = FONT_BASIC, bool withColor = false);
  // Whether `setText` was ever called for this field or label.
  static bool isRegistered(const platform::Object* target);
  static const Ref<platform::StyleSheet>& styleSheet();

  const QString& locale() const { return locale_; }
  const QString& language() const { return language_; }

 private:
  Value rawTexts_;
  QString locale_;
  QString language_;
  Weak<platform::Object> configuration_;
};

}  // namespace der2::core
