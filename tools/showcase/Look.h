/*
 * Gives the pages a common vocabulary: short names for the kit's types, the names of the atlases,
 * two colours, and the button and panel they are put together from. A page describes its buttons
 * as Panel::Button values, and the panel makes and places the real ones.
 */
#pragma once

#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/screens/ScreenManager.h"
#include "kit/guiModule/textures/AssetsManager.h"

// What all pages are made of.
namespace showcase {

using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiButtonWithBackground;
using kit::guiModule::gui::GuiElement;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::screens::GuiBasicScreen;
using kit::guiModule::screens::ScreenManager;
using kit::guiModule::screens::ScreenType;
using kit::guiModule::textures::AssetsManager;
using platform::callback;
using platform::make;
using platform::Ref;

namespace atlases {
// Declared inline, so that several source files can include this header and still share one
// string.
inline const QString DIALOGS = QStringLiteral("Dialogs_Assets0_Atlas");
inline const QString LOADING = QStringLiteral("LoadingScreen_Atlas");
inline const QString ANIMATIONS = QStringLiteral("Loading_Anim_Atlas");
}  // namespace atlases

namespace colours {
constexpr std::uint32_t DARK = 0x222222;
constexpr std::uint32_t GOLD = 0xffe08a;
}  // namespace colours

// Makes a button with a click sound.
Ref<GuiButtonWithBackground> makeButton(const QString& picture, const QString& id,
                                        const QString& caption, const platform::Callback& onClick);

// A small panel with a text and up to three buttons.
class Panel : public GuiElement {
 public:
  // The id goes to the button as its identifier, the caption is what people read, and onClick is
  // called for a click.
  struct Button {
    QString id;
    QString caption;
    platform::Callback onClick;
  };
  // In design pixels. The row of buttons is centred by it, and the GPU page uses it to find the
  // free space beside the panel. It does not resize the background, which is a picture from an
  // atlas.
  static constexpr int kWidth = 640;

  Panel(const QString& text, const QList<Button>& buttons);
};

}  // namespace showcase
