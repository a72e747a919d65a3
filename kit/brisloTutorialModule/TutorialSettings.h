#pragma once

#include "platform/Stage.h"
#include "platform/Xml.h"

namespace kit::brisloTutorialModule {

// Appearance and options of the lessons, and the two layers above the stage on which they are
// drawn. The settings file fills the fields; code may set them too.
class TutorialSettings {
 public:
  struct Fields {
    std::uint32_t TEXT_COLOR = 0x222222;
    QString TEXT_FONT;
    std::uint32_t TEXT_SIZE = 30;
    std::uint32_t GLOW_COLOR = 0xFFFFFF;
    std::uint32_t GLOW_QUALITY = 1;  // not used: a glow is drawn in one pass
    // Names of pictures and of their atlas. An empty atlas name means the default atlas.
    QString TUTORIAL_WINDOW_ASSET;
    QString TUTORIAL_WINDOW_CLOSE_ASSET;
    QString TUTORIAL_WINDOW_OK_BTN_ASSET;
    QString TUTORIAL_CURSOR_ASSET;
    QString TUTORIAL_SPRITE_ATLAS_NAME;
    // For the application to read.
    bool TUTORIAL_DONE = false;
    bool USE_TYPE_WRITER_EFFECT = true;  // not used: texts are always typed
    bool ENABLE_QUIT_TUTORIAL = false;
    bool MUSIC_ON = false;  // not used: lessons make no sound

    // The window that is drawn if there is no picture for it, in design pixels.
    std::uint32_t WINDOW_WIDTH = 400;
    std::uint32_t WINDOW_HEIGHT = 400;
    std::uint32_t WINDOW_ROUND_RADIOUS = 15;
    std::uint32_t WINDOW_COLOR = 0xCCCCCC;
    std::uint32_t WINDOW_OUTLINE_COLOR = 0x4444CC;
    std::uint32_t WINDOW_OUTLINE_THICKNESS = 1;
    std::uint32_t BUTTON_OUTLINE_COLOR = 0;
    std::int32_t CLOSE_ASSET_X_DISPLACEMENT = 0;
    std::int32_t CLOSE_ASSET_Y_DISPLACEMENT = 0;

    platform::Weak<platform::Stage> STAGE_REF;
    // Where the lessons come from: a URL or a document.
    QString TUTORIALS_XML_URL;
    platform::Xml TUTORIALS_XML;
  };
  static Fields& get();

  // Each call brings both layers to the top of the stage. `TutorialLayer`, for markers, does not
  // take the pointer itself, but the objects on it may.
  static platform::Container& TutorialLayer();
  static platform::Container& TutorialWindowLayer();
  static void DISPOSE();

  // When disabled, the framework's buttons ignore the player.
  static void setEnableMouse(bool enable);
};

}  // namespace kit::brisloTutorialModule
