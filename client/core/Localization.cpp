/*
 * Looks up texts, fills in their variables and shows them in text fields and labels. `getText`
 * resolves the configuration variables in a raw text, `replace` then fills in the placeholders for
 * one use, and `setText` displays the result. Both kinds of replacement go through `filled`. The
 * static methods share one style sheet and a table of the objects that have already been prepared
 * for their first text.
 */
#include "client/core/Localization.h"

#include "client/core/Configuration.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Text.h"

namespace der2::core {

using kit::guiModule::ScalingFactors;
using kit::guiModule::gui::GuiTextQuick;

namespace {

constexpr int kHeavyRise = 15;  // design pixels

struct Shared {
  Ref<platform::StyleSheet> sheet = make<platform::StyleSheet>();
  // Fields and labels that have had their first text.
  QHash<const platform::Object*, Weak<platform::Object>> prepared;
};

Shared& shared() {
  static platform::PerRun<Shared> instance;
  return *instance;
}

// Returns whether this is the object's first text.
bool prepareOnce(platform::Object* target) {
  QHash<const platform::Object*, Weak<platform::Object>>& prepared = shared().prepared;
  // The table is keyed by address, but the weak reference decides: once an object has died, its
  // entry reads as null, and a new object at the same address is prepared afresh.
  if (prepared.value(target)) return false;
  // Clears out dead entries only when the size reaches 255, 511 and so on, so that most calls
  // don't have to walk through the table.
  if (prepared.size() % 256 == 255) {
    prepared.removeIf([](const auto& entry) { return !entry.value(); });
  }
  prepared.insert(target, Weak<platform::Object>(target));
  return true;
}

// Replaces the matches of `places` by their values; a match without a value stays. Values are not
// searched for further matches, since a player may be called "[CHIPS]".
QString filled(
    const QString& text, const QRegularExpression& places,
    const std::function<std::optional<QString>(const QRegularExpressionMatch&)>& valueOf) {
  QString result;
  qsizetype from = 0;
  for (const QRegularExpressionMatch& place : places.globalMatch(text)) {
    // In "Hi [A], [B]!" with a value "Bo" for "[A]" only, the first round appends "Hi Bo" and
    // moves `from` to 6. The second skips "[B]" without moving it, so the rest, ", [B]!", is
    // appended unchanged at the end.
    const std::optional<QString> value = valueOf(place);
    if (!value) continue;
    result += text.mid(from, place.capturedStart() - from) + *value;
    from = place.capturedEnd();
  }
  return result + text.mid(from);
}

// Defaults for texts that older servers don't have.
const QHash<QString, QString>& ownTexts() {
  static const QHash<QString, QString> texts{
      {"Alert_ConnectAfterPurchase", "You can connect to Facebook once your purchase has arrived."},
      {"Alert_ConnectFailed", "We couldn't connect you to Facebook. Please try again."},
      {"Alert_ConnectInLobby", "You can connect to Facebook in the lobby, after the game."},
      {"Alert_NotAvailable", "Sorry, this isn't available here."},
      {"Alert_PurchaseOpen",
       "Your last purchase is still on its way. You can buy more once it has arrived."},
      {"Alert_PurchaseSafe",
       "Thank you! Your purchase is safe and will arrive as soon as the server answers."},
      {"Alert_RewardRefused", "Sorry, we couldn't pay out your reward."},
      {"WOF_notReady", "The wheel isn't ready yet. Please try again in a moment."},
      {"gametable_unreachable", "We can't reach the new table right now. Try again?"}};
  return texts;
}

}  // namespace

Localization::Localization(const Value& rawTexts, const QString& locale, const QString& language,
                           Configuration* configuration)
    : rawTexts_(rawTexts), locale_(locale), language_(language), configuration_(configuration) {}

QString Localization::getText(const QString& id) const {
  // The defaults are returned as they are, without a search for configuration variables.
  if (!hasText(id)) return ownTexts().value(id, u':' + id + u':');
  static const QRegularExpression variable(QStringLiteral(R"(\{flashconfig:([^)}]*)\})"));
  const auto* configuration = static_cast<Configuration*>(configuration_.get());
  // Returns a string in every case, so a placeholder without a configuration to ask is removed
  // from the text instead of staying visible.
  const auto valueOf = [&](const QRegularExpressionMatch& place) {
    return configuration ? configuration->getConfigVar(place.captured(1)).toText(QString())
                         : QString();
  };
  // Each field has its own font size, so the sizes in the texts are ignored.
  return filled(rawTexts_[id].toText(), variable, valueOf).replace("size=", "noUse=");
}

const QRegularExpression& Localization::variable() {
  // Brackets inside a match are excluded, so "[[NAME]]" yields the inner "[NAME]".
  static const QRegularExpression variable(QStringLiteral(R"(\[[^][]*\]|\{[^{}]*\})"));
  return variable;
}

QString Localization::replace(const QString& textTemplate, const Value& vars) {
  // Each entry is good for one replacement, as `take` removes it: with one key "chips", a second
  // "[chips]" stays as it is. A key that is already in capitals is entered twice under the same
  // placeholder, which takes a multi-hash to hold.
  QMultiHash<QString, QString> waiting;
  for (const QString& key : vars.keys()) {
    // The template is markup, so a "<" in a player's name must be escaped to appear as a
    // character.
    const QString value = platform::isolated(platform::escapeHtml(vars[key].toText()));
    for (const QString& place : {u'[' + key + u']', u'[' + key.toUpper() + u']', u'{' + key + u'}'})
      waiting.insert(place, value);
  }
  return filled(textTemplate, variable(), [&](const QRegularExpressionMatch& place) {
    const QString name = place.captured();
    return waiting.contains(name) ? std::optional(waiting.take(name)) : std::nullopt;
  });
}

void Localization::setText(const Ref<platform::TextField>& target, const QString& text,
                           const QString& fontClassName) {
  if (!target) return platform::trace("[WARNING] text field null");
  if (prepareOnce(target.get())) {
    // The old markup is read before the style sheet is set and written back after it. Otherwise a
    // first text equal to it would return early below, without ever being set under the style
    // sheet.
    const QString before = target->htmlText();
    target->setEmbeddedFonts(true);
    target->setStyleSheet(styleSheet());
    target->setTakesPointer(false);
    target->setHtmlText(before);
  }
  const QString html = text.isEmpty()
                           ? QString()
                           : "<span class=\"" + fontClassName + "\"><p>" + text + "</p></span>";
  // Servers resend the same texts every minute, and gold text takes long to draw.
  if (target->htmlText() == html) return;
  target->setHtmlText(html);
  target->dispatchEvent("change");
}

void Localization::setText(const Ref<GuiTextQuick>& target, const QString& text,
                           const QString& fontClassName, bool withColor) {
  if (!target) return platform::trace("[WARNING] text field null");
  const bool heavy = fontClassName == FONT_FAT;
  // `prepareOnce` must come first, so that a label is marked whatever its font. The label moves
  // only if its very first text is heavy. Without the mark it would climb another 15 design pixels
  // with each text.
  if (prepareOnce(target.get()) && heavy) {
    target->setY(target->y() - ScalingFactors::getScaleNum(kHeavyRise));
  }
  if (text.isEmpty()) {
    target->setText(QString());
  } else {
    const QString font = heavy ? "_KozGoPro_Heavy" : "_KozGoPro_Regular";
    if (target->textFont() != font) target->setTextFont(font);
    target->setText(platform::plainText(text));
    const qsizetype colour = text.indexOf("color=");
    bool isColour = false;
    // In `color="#FFCC00"`, the digits start 8 characters after the "c": 6 for "color=", then the
    // quote and the "#". Anything that isn't hexadecimal clears `isColour`, and the label keeps
    // its colour. So it does without a match, where the position is -1.
    const uint rgb = text.mid(colour + 8, 6).toUInt(&isColour, 16);
    if (withColor && colour >= 0 && isColour) target->setTextColor(rgb);
  }
  target->dispatchEvent("change");
}

bool Localization::isRegistered(const platform::Object* target) {
  return bool(shared().prepared.value(target));
}

const Ref<platform::StyleSheet>& Localization::styleSheet() { return shared().sheet; }

}  // namespace der2::core
