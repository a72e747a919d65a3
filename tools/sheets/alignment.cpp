#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "pages.h"

using kit::guiModule::gui::GuiElement;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using kit::guiModule::gui::GuiTextQuick;
using platform::make;
using platform::Ref;

namespace {

// A plate with the keyword, without its prefix.
Ref<GuiElement> mark(const QString& name, bool onStage) {
  const auto plate = make<GuiElement>();
  const auto text = make<GuiTextQuick>(name.section(u'_', 1), 13, onStage ? 0xbfe3ff : 0xfff2cc,
                                       "_KozGoPro_Regular");
  plate->graphics().fill(onStage ? 0x1d4f78 : 0x6b4a12);
  plate->graphics().rect(0, 0, text->width() + Page::scaled(10), text->height());
  text->setX(Page::scaled(5));
  plate->addChild(text);
  return plate;
}

}  // namespace

void alignmentPage(Page& page) {
  const auto panel = page.panel("In the parent, and on the stage around it", 290, 120, 780, 480);
  for (const QString& keyword : GuiElementAlignmentMethods::all()) {
    const QString name = keyword.section(u'.', 1);
    const bool onStage = name.startsWith("STAGE");
    const auto plate = mark(name, onStage);
    if (onStage)
      page.stage().addChild(plate);
    else
      panel->addChild(plate);
    // Keywords for one axis leave the other coordinate as it is. It is set here, so that these
    // plates lie beside those with keywords for both axes.
    if (name.contains("_X_")) plate->setY(Page::scaled(60));
    if (name.contains("_Y_")) plate->setX(Page::scaled(190));
    plate->setAlign(keyword);
  }
}
