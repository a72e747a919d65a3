/*
 * Builds the splash in one go, a stage-sized rectangle below and a fitted, centred bitmap above,
 * and leaves just the rectangle if the embedded picture is missing.
 */
#include "kit/guiModule/gui/SpSc.h"

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/utils/ShapeFactory.h"
#include "platform/net/Address.h"

namespace kit::guiModule::gui {

using platform::make;
using platform::Ref;

SpSc::SpSc() {
  const Settings& settings = GuiModuleSettings::get();
  addChild(utils::ShapeFactory::createRect(settings.STAGE_WIDTH, settings.STAGE_HEIGHT, 0xFEFEFE));
  const std::optional<QByteArray> file = platform::readResource("embedded/SP.png");
  if (!file) return;
  const Ref<platform::Bitmap> logo = make<platform::Bitmap>(platform::Pixels::decodeLater(*file));
  // The limits are cut to whole pixels, so a stage 1001 wide allows 700.
  const Ref<platform::Bitmap> fitted =
      utils::Constrainer::constrainBitmap(*logo, static_cast<int>(settings.STAGE_WIDTH * 0.7),
                                          static_cast<int>(settings.STAGE_HEIGHT * 0.7));
  // With a container 1000 wide and a bitmap 700 wide, x is 150.
  fitted->setX((width() - fitted->width()) * 0.5);
  fitted->setY((height() - fitted->height()) * 0.5);
  addChild(fitted);
}

}  // namespace kit::guiModule::gui
