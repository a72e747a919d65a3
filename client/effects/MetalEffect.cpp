#include "client/effects/MetalEffect.h"

#include <cmath>
#include <numbers>

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/utils/BitmapTools.h"
#include "platform/Bitmap.h"
#include "platform/Clock.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"
#include "platform/Shape.h"

namespace der2::effects {

using kit::guiModule::GuiModuleSettings;
using kit::utils::BitmapTools;
using platform::TextField;

namespace {

constexpr std::uint32_t kLight = 0xFBF9D2;
constexpr std::uint32_t kGold = 0xF0C24E;
constexpr std::uint32_t kDark = 0xA26A0E;
constexpr std::uint32_t kRim = 0xFFFFBE;
constexpr std::uint32_t kOutline = 0x150C02;
constexpr double kFontRatio = 1.3;
constexpr double kGutter = 2;  // around the text in its field
constexpr int kDrop = 10;      // design pixels from the field's top to the capitals'
// Where capitals begin and end in a line, as parts of its height.
constexpr double kTop = 0.18;
constexpr double kBase = 0.82;

// What all pictures are made with: a copy of the text that lets gold through, under glows.
struct Press {
  Press() {
    group->addChild(text);
    group->addChild(gold);
    gold->setMask(text);
  }

  double lineHeight() const { return text->textHeight() / std::max(text->lineCount(), 1); }
  // The first line's capitals begin, and the last line's end, so far below the text's own top.
  double top() const { return kGutter + kTop * lineHeight(); }
  double base() const { return kGutter + text->textHeight() - (1 - kBase) * lineHeight(); }
  void pourGold() const;
  // Gives the room that the glows take on each side.
  int light(double strength, bool addShadow) const;

  const Ref<platform::Container> group = make<platform::Container>();
  const Ref<TextField> text = make<TextField>();
  const Ref<platform::Shape> gold = make<platform::Shape>();
};

// Every line shines alike, from the top of its capitals to its base.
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

// Outlines grow with the letters, in whole pixels: that keeps them crisp at every size.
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

// Which fields wear the look.
QHash<const TextField*, MetalEffect*>& effects() {
  static platform::PerRun<QHash<const TextField*, MetalEffect*>> table;
  return *table;
}

}  // namespace

void MetalEffect::registerText(const Ref<TextField>& tf, double strength, const QString& znak,
                               bool addShadow) {
  if (!tf) return;
  if (MetalEffect* known = effects().value(tf.get())) return known->followField();
  if (!core::Localization::isRegistered(tf.get())) {
    core::Localization::setText(tf, znak, core::Localization::FONT_FAT);
  }
  make<MetalEffect>(tf, strength, addShadow);
}

MetalEffect::MetalEffect(const Ref<TextField>& tf, double strength, bool addShadow)
    : field_(tf.get()), strength_(strength), addShadow_(addShadow), fontRatio_(kFontRatio) {
  shareLifeWith(*field_);
  effects().insert(field_, this);
  if (const auto own = as<gameElements::GuiTextField>(tf); own && own->metaData) {
    if (own->metaData->font_ratio > 0) fontRatio_ = own->metaData->font_ratio;
  }
  setTakesPointer(false);
  setChildrenTakePointer(false);
}

MetalEffect::~MetalEffect() { effects().remove(field_); }

void MetalEffect::made() {
  for (const char* type : {"added", "removedFromStage", "change"}) {
    field_->addEventListener(type, callback(this, &MetalEffect::update));
  }
  field_->addEventListener(VISIBLE_CHANGED, callback(this, &MetalEffect::copyVisible));
  update();
  copyVisible();
}

void MetalEffect::followField() {
  setX(field_->x());
  setY(field_->y());
}

void MetalEffect::copyVisible() { setVisible(field_->visible()); }

// Explicit sizes are written for plain letters; the gold ones are a little larger.
QString MetalEffect::replaceFontSize(const QString& html) const {
  static const QString marker = QStringLiteral("font size=\"");
  QString result = html;
  qsizetype at = 0;
  while ((at = result.indexOf(marker, at)) >= 0) {
    at += marker.size();
    const qsizetype end = result.indexOf(u'"', at);
    if (end < 0) break;
    const int size = platform::toInt(platform::parseLeadingNumber(result.mid(at, end - at)));
    result.replace(at, end - at, QString::number(platform::toInt(size * fontRatio_)));
  }
  return result;
}

void MetalEffect::copyText(TextField& text) const {
  text.setAutoSize("none");
  text.setDefaultFormat(field_->defaultFormat());
  text.setStyleSheet(field_->styleSheet());
  text.setWidth(field_->width());
  text.setEmbeddedFonts(field_->embeddedFonts());
  text.setMultiline(field_->multiline());
  text.setWordWrap(field_->wordWrap());
  text.setHtmlText(replaceFontSize(field_->htmlText()));
  text.setAutoSize("left");
}

// The picture, placed in the field's box as the text would be.
Ref<platform::Bitmap> MetalEffect::render() const {
  const Press& press = effects::press();
  copyText(*press.text);
  press.pourGold();
  const int room = press.light(strength_, addShadow_);
  const auto whole = BitmapTools::ReturnFilteredBitmap(*press.group, 2 * room)->pixels();
  const QRect visible = whole->visibleBox();
  if (visible.isEmpty()) return make<platform::Bitmap>();
  auto picture = make<platform::Bitmap>(BitmapTools::getSubBitmapData(whole, visible));
  const auto* own = dynamic_cast<const gameElements::GuiTextField*>(field_);
  const auto settings =
      own && own->metaData ? *own->metaData : gameElements::GuiTextField::MetaData();
  const double scale = settings.autoSize ? GuiModuleSettings::SCALING_FACTOR() : 1;
  if (scale != 1) picture = BitmapTools::CreateScaledBitmap(*picture, scale);
  const QString align = field_->defaultFormat().align.value_or("left");
  const double free = field_->width() - press.text->width() * scale;
  const double left = align == "center" ? free / 2 : align == "right" ? free : 0;
  const double top = settings.middle ? (field_->height() - (press.top() + press.base()) * scale) / 2
                                     : s(kDrop) - press.top() * scale;
  picture->setX(std::round(left + (visible.x() - room) * scale));
  picture->setY(std::round(top + (visible.y() - room) * scale));
  return picture;
}

void MetalEffect::update() {
  if (moving_) return;
  const Ref<MetalEffect> self(this);
  moving_ = true;
  takePlace();
  moving_ = false;
}

// The field's place counts when it has one: its owner has just put it there.
void MetalEffect::rememberPlace() {
  for (const DisplayObject* present :
       {static_cast<DisplayObject*>(this), static_cast<DisplayObject*>(field_)}) {
    platform::Container* parent = present->parent();
    if (!parent) continue;
    place_ = parent;
    index_ = parent->indexOf(present);
  }
}

// Taken out of the same parent, the one may shift the other's place.
void MetalEffect::takeOut(DisplayObject* present) {
  platform::Container* parent = present->parent();
  if (!parent) return;
  if (parent == place_.get() && parent->indexOf(present) < index_) --index_;
  parent->removeChild(Ref<DisplayObject>(present));
}

void MetalEffect::takePlace() {
  rememberPlace();
  takeOut(this);
  const Ref<platform::Container> place = place_.hold();
  if (!place || field_->text().isEmpty()) return;
  takeOut(field_);
  removeChildren();
  try {
    addChild(render());
  } catch (const platform::Error& error) {
    platform::trace(error.message() + " |_" + field_->text() + "_|");
    return;
  }
  graphics().clear();
  graphics().rect(0, 0, field_->width(), field_->height());
  setCaption(field_->text());
  followField();
  place->addChildAt(Ref<MetalEffect>(this), std::min(index_, place->childCount()));
}

}  // namespace der2::effects
