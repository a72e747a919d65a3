#include "client/effects/MetalEffect.h"

#include <cmath>
#include <numbers>

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"
#include "platform/Pixels.h"
#include "platform/Shape.h"

namespace der2::effects {

using core::Localization;
using gameElements::GuiTextField;
using platform::TextField;

namespace {

constexpr std::uint32_t kLight = 0xFFFFF4;
constexpr std::uint32_t kGold = 0xFFE08A;
constexpr std::uint32_t kDark = 0xE0A030;
constexpr std::uint32_t kRim = 0xFFFFBE;
constexpr std::uint32_t kOutline = 0x150C02;
// The font sizes in a text's markup are chosen for plain letters. Gold letters are a little larger.
constexpr double kFontRatio = 1.3;
constexpr double kGutter = 2;  // around the text in its field
constexpr int kDrop = 10;      // design pixels from the field's top to the top of the capitals
// Top and bottom of the capitals, as fractions of the line's height.
constexpr double kTop = 0.18;
constexpr double kBase = 0.82;

QString enlarged(const QString& html, double ratio) {
  static const QString marker = QStringLiteral("font size=\"");
  QString result = html;
  qsizetype at = 0;
  while ((at = result.indexOf(marker, at)) >= 0) {
    at += marker.size();
    const qsizetype end = result.indexOf(u'"', at);
    if (end < 0) break;
    const int size = platform::toInt(platform::parseLeadingNumber(result.mid(at, end - at)));
    result.replace(at, end - at, QString::number(platform::toInt(size * ratio)));
  }
  return result;
}

// Draws one gold text after the other: a copy of the text masks a gold surface and is surrounded by
// glows.
struct Press {
  Press() {
    group->add(text, gold);
    gold->setMask(text);
  }

  // Copies the field's text. Returns the position of the copy in the field.
  QPoint copy(const TextField& field) const;
  double lineHeight() const { return text->height() / std::max(text->lineCount(), 1); }
  // The approximate distance from the top of the text to the capitals of its first line.
  double top() const { return kGutter + kTop * lineHeight(); }
  void pourGold() const;
  // Sets the glows. Returns the room that they need on each side.
  int light(double strength, bool addShadow) const;

  const Ref<platform::Container> group = make<platform::Container>();
  const Ref<TextField> text = make<TextField>();
  const Ref<platform::Shape> gold = make<platform::Shape>();
};

QPoint Press::copy(const TextField& field) const {
  const auto* own = dynamic_cast<const GuiTextField*>(&field);
  const GuiTextField::MetaData look =
      own && own->metaData ? *own->metaData : GuiTextField::MetaData();
  text->setAutoSize("none");
  text->setScale(look.autoSize ? kit::guiModule::GuiModuleSettings::SCALING_FACTOR() : 1);
  text->setDefaultFormat(field.defaultFormat());
  text->setStyleSheet(field.styleSheet());
  text->setWidth(field.width() / std::abs(field.scaleX()));
  text->setEmbeddedFonts(field.embeddedFonts());
  text->setMultiline(field.multiline());
  text->setWordWrap(field.wordWrap());
  text->setHtmlText(enlarged(field.htmlText(), look.font_ratio > 0 ? look.font_ratio : kFontRatio));
  text->setAutoSize("left");

  const QSizeF box = field.getBounds().size();
  const QString align = field.defaultFormat().align.value_or("left");
  const double free = box.width() - text->width();
  const double left = align == "center" ? free / 2 : align == "right" ? free : 0;
  const platform::TextBody body = text->body();
  const double top = look.middle ? (box.height() - text->scaleY() * (body.top + body.base)) / 2
                                 : s(kDrop) - this->top();
  return {platform::toInt(std::round(left)), platform::toInt(std::round(top))};
}

// Each line has the same gradient, from the top of its capitals to their base.
void Press::pourGold() const {
  platform::Graphics& graphics = gold->graphics();
  graphics.clear();
  const double height = lineHeight();
  for (int line = 0; line < text->lineCount(); ++line) {
    const double top = kGutter + line * height;
    const QRectF letters(0, top + kTop * height, text->width(), (kBase - kTop) * height);
    graphics.gradientFill({kLight, kGold, kDark}, {1, 1, 1}, {0, 140, 255}, letters,
                          std::numbers::pi / 2);
    graphics.rect(0, top, text->width(), height);
    graphics.endFill();
  }
}

// Outlines grow with the letters, but only by whole pixels, which keeps them crisp.
int Press::light(double strength, bool addShadow) const {
  const int outline = std::clamp(static_cast<int>(lineHeight() / 28), 1, 4);
  const double edge = 2 * outline + 1;
  const double halo = 2 * edge + 1;
  QList<platform::Filter> glows{platform::Glow{kRim, 1, edge, edge, 1, 1, true},
                                platform::Glow{kOutline, 0.9, edge, edge, 6, 1},
                                platform::Glow{kOutline, 0.6, halo, halo, strength / 2, 1}};
  if (addShadow) glows += platform::Glow{0x000000, 1, halo, halo, 5, 1};
  group->setFilters(glows);
  return static_cast<int>(edge + halo);
}

const Press& press() {
  static platform::PerRun<Press> instance;
  return *instance;
}

}  // namespace

void MetalEffect::registerText(const Ref<TextField>& tf, double strength, const QString& znak,
                               bool addShadow) {
  if (!tf || tf->look()) return;
  if (!Localization::isRegistered(tf.get()))
    Localization::setText(tf, znak, Localization::FONT_FAT);
  tf->setLook(make<MetalEffect>(strength, addShadow));
}

MetalEffect::Picture MetalEffect::draw(const TextField& field) const {
  const Press& press = effects::press();
  const QPoint at = press.copy(field);
  press.pourGold();
  const int room = press.light(strength_, addShadow_);
  const auto picture = make<platform::Pixels>(press.text->width() + 2 * room,
                                              press.text->height() + 2 * room, true, 0);
  picture->draw(*press.group, {1, 1, double(room), double(room)});
  return {picture, at - QPoint(room, room)};
}

QList<platform::TextLine> MetalEffect::lines(const TextField& field) const {
  const Press& press = effects::press();
  const QPointF at = press.copy(field);
  const double scale = press.text->scaleX();
  QList<platform::TextLine> lines = press.text->lines();
  for (platform::TextLine& line : lines) {
    line.letters = {at + scale * line.letters.topLeft(), scale * line.letters.size()};
  }
  return lines;
}

}  // namespace der2::effects
