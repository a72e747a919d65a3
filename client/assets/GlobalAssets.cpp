#include "client/assets/GlobalAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/utils/BitmapTools.h"
#include "platform/ClassRegistry.h"
#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace der2::assets {

using kit::guiModule::textures::AssetsManager;
using kit::utils::BitmapTools;

GlobalAssets::Shared& GlobalAssets::shared() {
  static platform::PerRun<Shared> instance;
  return *instance;
}

Ref<gameElements::GuiTextField> GlobalAssets::getNewTextField(int fontSize, double width,
                                                              double height, const QString& align,
                                                              double leading, std::uint32_t color) {
  const auto field = make<gameElements::GuiTextField>();
  field->setDefaultFormat({{}, s(fontSize), color, {}, align, leading});
  field->setWidth(s(platform::toInt(width)));
  field->setHeight(s(platform::toInt(height)));
  return field;
}

Ref<platform::Clip> GlobalAssets::getClip(const QString& name) {
  const auto clip = as<platform::Clip>(platform::create(name));
  if (!clip) throw platform::Error("There is no clip " + name);
  clip->setScale(kit::guiModule::GuiModuleSettings::SCALING_FACTOR());
  return clip;
}

namespace {

// A picture of the object, which is painted when it is first seen.
Ref<platform::Bitmap> paintedLater(const Ref<platform::DisplayObject>& object, double scale,
                                   const std::function<Ref<platform::Pixels>()>& painted) {
  const QSizeF size = object->getBounds().size() * scale;
  const QSize whole(std::max(int(size.width()), 1), std::max(int(size.height()), 1));
  return make<platform::Bitmap>(make<platform::Pixels>(whole, painted), "auto", true);
}

}  // namespace

Ref<platform::Bitmap> GlobalAssets::CreateScaledBitmap(const Ref<platform::DisplayObject>& object,
                                                       double scale) {
  return paintedLater(object, scale, [object, scale] {
    return BitmapTools::CreateScaledBitmap(*object, scale)->pixels();
  });
}

Ref<platform::Bitmap> GlobalAssets::getBWBitmap(const Ref<platform::DisplayObject>& object) {
  constexpr double third = 0.33;
  object->setFilters(
      {platform::ColourMatrix{{third, third, third, 0, 0, third, third, third, 0, 0,
                               third, third, third, 0, 0, 0,     0,     0,     1, 0}}});
  return paintedLater(object, 1, [object] { return BitmapTools::createBitmapData(*object); });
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
  return AssetsManager::getGuiImg("logo" + logoCode(lang) + QString::number(type),
                                  EmbeddedAssets::LOADING_SCREEN_LOGO);
}

}  // namespace der2::assets
