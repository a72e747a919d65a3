#pragma once

#include <QRegularExpression>

#include "client/common/Names.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/StyleSheet.h"
#include "platform/Value.h"

namespace der2::core {

class Configuration;

// The texts of the player's locale, and what puts texts into fields and labels in the game's two
// styles. Nothing else writes localised texts.
class Localization : public platform::Object {
 public:
  inline static const QString PROXY_NAME = QStringLiteral("Localization");
  inline static const QString FONT_BASIC = QStringLiteral("basic");
  inline static const QString FONT_FAT = QStringLiteral("fat");

  Localization(const Value& rawTexts, const QString& locale, const QString& language,
               Configuration* configuration);

  bool hasText(const QString& id) const { return rawTexts_.has(id); }
  // ":id:" for a missing one.
  QString getText(const QString& id) const;
  QString getTextExt(const QString& id, const Value& vars) const {
    return replace(getText(id), vars);
  }
  // Fills "[name]", "[NAME]" and "{name}", each once a variable. The result is markup, in which the
  // values stand as they are; where no markup is shown, `platform::plainText` reads it.
  static QString replace(const QString& textTemplate, const Value& vars);
  // Finds the places of all of them.
  static const QRegularExpression& variable();

  static void setText(const Ref<platform::TextField>& target, const QString& text,
                      const QString& fontClassName = FONT_BASIC);
  // A heavy label stands a little higher than a plain one. With `withColor` it takes the first
  // colour that the text names.
  static void setText(const Ref<kit::guiModule::gui::GuiTextQuick>& target, const QString& text,
                      const QString& fontClassName = FONT_BASIC, bool withColor = false);
  // Whether this field was ever given a text here.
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
