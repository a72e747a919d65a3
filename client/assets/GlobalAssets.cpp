/*
 * Builds display objects that a view only has to place: text fields, clips, stage covers, grey
 * copies, logos and the credit line. The pictures come out of atlases by name, so
 * EmbeddedAssets::init() must have run before they are requested. The only state kept between
 * calls is the struct behind shared().
 */
#include "client/assets/GlobalAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/utils/BitmapTools.h"
#include "platform/ClassRegistry.h"
#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace der2::assets {

using kit::guiModule::GuiModuleSettings;
using kit::guiModule::textures::AssetsManager;
using kit::utils::BitmapTools;

// Returns a reference, so what one screen writes is what the next one reads. The elements in it
// are weak references and may be gone by then.
GlobalAssets::Shared& GlobalAssets::shared() {
  static platform::PerRun<Shared> instance;
  return *instance;
}

Ref<gameElements::GuiTextField> GlobalAssets::getNewTextField(int fontSize, double width,
                                                              double height, const QString& align,
                                                              double leading, std::uint32_t color) {
  const auto field = make<gameElements::GuiTextField>();
  field->setDefaultFormat({{}, s(fontSize), color, {}, align, leading});
  field->setEmbeddedFonts(true);
  field->setWidth(s(platform::toInt(width)));
  field->setHeight(s(platform::toInt(height)));
  return field;
}

Ref<platform::Clip> GlobalAssets::getClip(const QString& name) {
  const auto clip = as<platform::Clip>(platform::create(name));
  // The cast gives null for an object that isn't a clip, so callers get either a usable clip or
  // this error, never null.
  if (!clip) throw platform::Error("There is no clip " + name);
  clip->setScale(kit::guiModule::GuiModuleSettings::SCALING_FACTOR());
  return clip;
}

Ref<platform::Bitmap> GlobalAssets::getCover(const QString& name, const QString& atlas) {
  const double width = GuiModuleSettings::get().STAGE_WIDTH;
  const double height = GuiModuleSettings::get().STAGE_HEIGHT;
  // Loaded at scale 1 only to measure the picture. The larger of the two ratios then covers the
  // stage both ways: 500x500 on a stage of 1000x800 gives 2 and 1.6, so the cover becomes
  // 1000x1000 and is moved to y = -100, with the excess split between top and bottom.
  const auto own = AssetsManager::getImg(name, atlas, 1);
  const auto cover =
      AssetsManager::getImg(name, atlas, std::max(width / own->width(), height / own->height()));
  cover->moveTo(qRound((width - cover->width()) / 2), qRound((height - cover->height()) / 2));
  return cover;
}

Ref<platform::Bitmap> GlobalAssets::getBWBitmap(const Ref<platform::DisplayObject>& object) {
  constexpr double third = 0.33;
  // Each colour channel becomes 0.33 of the sum of red, green and blue, so pure red of 200 turns
  // into a grey of 66. The last row keeps the alpha.
  object->setFilters(
      {platform::ColourMatrix{{third, third, third, 0, 0, third, third, third, 0, 0,
                               third, third, third, 0, 0, 0,     0,     0,     1, 0}}});
  const QSizeF size = object->getBounds().size();
  // Fractions are cut off, and an object without any extent still gets one pixel each way.
  const QSize whole(std::max(int(size.width()), 1), std::max(int(size.height()), 1));
  // The lambda holds a reference, which keeps the object alive until the painting. The filter has
  // to stay on the object until then, or the copy would come out in colour.
  const auto painted = [object] { return BitmapTools::createBitmapData(*object); };
  return make<platform::Bitmap>(make<platform::Pixels>(whole, painted), true);
}

QString GlobalAssets::logoCode(const QString& lang) {
  static const QHash<QString, QString> codes{{"indonesian", "ID"},
                                             {"filipino", "PH"},
                                             {"chinese_simplified", "CN"},
                                             {"chinese_traditional", "TW"},
                                             {"chinese_traditional_hk", "HK"},
                                             {"thai", "TH"}};
  return codes.value(lang, "EN");
}

Ref<kit::guiModule::gui::GuiBitmap> GlobalAssets::getLogoBitmap(const QString& lang, int type) {
  // "thai" with type 1 asks for "logoTH1", and an unlisted language for "logoEN1".
  return AssetsManager::getGuiImg("logo" + logoCode(lang) + QString::number(type),
                                  EmbeddedAssets::LOADING_SCREEN_LOGO);
}

Ref<kit::guiModule::gui::GuiElement> GlobalAssets::getCredit() {
  using namespace kit::guiModule::gui;
  const auto words =
      make<GuiTextQuick>("brought to you by", 22, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY);
  const auto sign = make<GuiBitmap>("fLogo", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  // Scaled before it is placed, because the centring below reads the sign's height. A sign taller
  // than the words gets a negative y.
  sign->setScale(0.7);
  sign->moveTo(words->width() + s(8), (words->height() - sign->height()) / 2);
  const auto credit = make<GuiElement>();
  credit->add(words, sign);
  return credit;
}

}  // namespace der2::assets
