#include "client/effects/MetalEffect.h"

#include <map>

#include "client/der2/web/core/Localization.h"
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
using kit::guiModule::ScalingFactors;
using kit::utils::BitmapTools;
using platform::callback;
using platform::make;
using platform::Ref;
using platform::TextField;

namespace {

constexpr std::uint32_t kLight = 0xFBF9D2;
constexpr std::uint32_t kDark = 0xA26A0E;
constexpr double kGold = 256;  // the side of the gold that letters are cut from
constexpr double kFontRatio = 1.3;
constexpr double kRoom = 5;
constexpr int kDrop = 10;  // design pixels that the picture stands below the field

// What pictures are made with: a copy of the text that lets gold through, under glows. One for all
// fields of the same glows.
struct Press {
  Press(double strength, bool addShadow) {
    gold->graphics().gradientFill({kLight, kDark}, {1, 1}, {0, 255}, QRectF(0, 0, kGold, kGold),
                                  std::numbers::pi / 2);
    gold->graphics().rect(0, 0, kGold, kGold);
    group->addChild(text);
    group->addChild(gold);
    gold->setMask(text);
    QList<platform::Filter> glows{platform::Glow{0xFFFFBE, 1, 2, 2, 4, 2, true},
                                  platform::Glow{0x150C02, 0.6, 3, 3, strength, 1}};
    if (addShadow) glows += platform::Glow{0x000000, 1, 6, 6, 5, 1};
    group->setFilters(glows);
  }

  const Ref<platform::Container> group = make<platform::Container>();
  const Ref<TextField> text = make<TextField>();
  const Ref<platform::Shape> gold = make<platform::Shape>();
};

Press& pressFor(double strength, bool addShadow) {
  static platform::PerRun<std::map<std::pair<double, bool>, Press>> presses;
  return presses->try_emplace({strength, addShadow}, strength, addShadow).first->second;
}

// Which fields wear the look.
QHash<const TextField*, MetalEffect*>& effects() {
  static platform::PerRun<QHash<const TextField*, MetalEffect*>> table;
  return *table;
}

}  // namespace

void MetalEffect::registerText(const Ref<TextField>& tf, double strength, const QString& znak,
                               bool addShadow) {
  if (!tf || effects().contains(tf.get())) return;
  if (!core::Localization::isRegistered(tf.get())) {
    core::Localization::setText(tf, znak, core::Localization::FONT_FAT);
  }
  make<MetalEffect>(tf, strength, addShadow);
}

MetalEffect::MetalEffect(const Ref<TextField>& tf, double strength, bool addShadow)
    : field_(tf.get()), strength_(strength), addShadow_(addShadow), fontRatio_(kFontRatio) {
  shareLifeWith(*field_);
  effects().insert(field_, this);
  if (const auto own = platform::as<gameElements::GuiTextField>(tf); own && own->metaData) {
    if (own->metaData->font_ratio > 0) fontRatio_ = own->metaData->font_ratio;
  }
  setTakesPointer(false);
  setChildrenTakePointer(false);
}

MetalEffect::~MetalEffect() { effects().remove(field_); }

void MetalEffect::start() {
  for (const char* type : {"added", "removedFromStage", "change"}) {
    field_->addEventListener(type, callback(this, &MetalEffect::update));
  }
  field_->addEventListener(VISIBLE_CHANGED, callback(this, &MetalEffect::copyVisible));
  update();
  copyVisible();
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

Ref<platform::Bitmap> MetalEffect::render() const {
  Press& press = pressFor(strength_, addShadow_);
  TextField& text = *press.text;
  text.setAutoSize("none");
  text.setDefaultFormat(field_->defaultFormat());
  text.setStyleSheet(field_->styleSheet());
  text.setWidth(field_->width());
  text.setEmbeddedFonts(field_->embeddedFonts());
  text.setMultiline(field_->multiline());
  text.setWordWrap(field_->wordWrap());
  text.setHtmlText(replaceFontSize(field_->htmlText()));
  text.setAutoSize("left");
  press.gold->setScaleX(text.width() / kGold);
  press.gold->setScaleY(text.height() / kGold);
  const Ref<platform::Bitmap> picture =
      BitmapTools::ReturnFilteredBitmap(*press.group, kRoom, true);
  const auto* own = dynamic_cast<const gameElements::GuiTextField*>(field_);
  if (!own || !own->metaData || !own->metaData->autoSize) return picture;
  return BitmapTools::CreateScaledBitmap(*picture, GuiModuleSettings::SCALING_FACTOR());
}

void MetalEffect::update() {
  if (moving_) return;
  const Ref<MetalEffect> self(this);
  moving_ = true;
  takePlace();
  moving_ = false;
}

void MetalEffect::takePlace() {
  // The field's place counts when it has one: its owner has just put it there.
  for (platform::DisplayObject* present : {static_cast<platform::DisplayObject*>(this),
                                           static_cast<platform::DisplayObject*>(field_)}) {
    platform::Container* parent = present->parent();
    if (!parent) continue;
    place_ = parent;
    index_ = parent->indexOf(present);
  }
  const Ref<platform::Container> place = place_.hold();
  // Taken out first, the one may shift the other.
  for (platform::DisplayObject* present : {static_cast<platform::DisplayObject*>(this),
                                           static_cast<platform::DisplayObject*>(field_)}) {
    platform::Container* parent = present->parent();
    if (!parent || (present == field_ && field_->text().isEmpty())) continue;
    if (parent == place.get() && parent->indexOf(present) < index_) --index_;
    parent->removeChild(Ref<platform::DisplayObject>(present));
  }
  if (!place || field_->text().isEmpty()) return;
  try {
    picture_ = render();
  } catch (const platform::Error& error) {
    platform::trace(error.message() + " |_" + field_->text() + "_|");
    return;
  }
  removeChildren();
  // The field's box, in which the picture stands as the text would.
  graphics().clear();
  graphics().rect(0, 0, field_->width(), field_->height());
  const QString align = field_->defaultFormat().align.value_or("left");
  const double room = field_->width() - picture_->width();
  setCaption(field_->text());
  picture_->setX(align == "center" ? room * 0.5 : align == "right" ? room : 0);
  addChild(picture_);
  setX(field_->x());
  setY(field_->y() + ScalingFactors::getScaleNum(kDrop));
  place->addChildAt(Ref<MetalEffect>(this), std::min(index_, place->childCount()));
}

}  // namespace der2::effects
