/*
 * Renders a text, centred on a filled box, into a single bitmap. Fonts and colours come from the
 * shared `style`, so a change there affects only tooltips drawn afterwards.
 */
#include "kit/guiModule/gui/toolTip/TooltipFactory.h"

#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/textures/DrawingTools.h"
#include "platform/PerRun.h"

namespace kit::guiModule::gui {

using platform::make;
using platform::Ref;

TooltipFactory::Style& TooltipFactory::style() {
  static platform::PerRun<Style> instance;
  return *instance;
}

Ref<platform::Bitmap> TooltipFactory::drawTooltip(const QString& txt) {
  const Ref<GuiTextQuick> label =
      make<GuiTextQuick>(txt, style().TEXT_SIZE, style().TEXT_COLOR, style().TEXT_FONT);
  // The box is a tenth larger than the label: 200 by 20 gives 220 by 22, with the label at 10 and
  // 1.
  const double width = label->width() * 1.1;
  const double height = label->height() * 1.1;
  const Ref<platform::Container> box = make<platform::Container>();
  box->graphics().fill(style().TOOLTIP_BG_COLOR);
  box->graphics().rect(0, 0, width, height);
  box->addChild(label);
  label->setX((width - label->width()) * 0.5);
  label->setY((height - label->height()) * 0.5);
  const Ref<platform::Bitmap> picture = textures::DrawingTools::CreateBitmap(*box);
  // Only after the bitmap is made, as the box still draws the label until then.
  label->destroy();
  return picture;
}

}  // namespace kit::guiModule::gui
