#pragma once

#include "kit/guiModule/ScalingFactors.h"
#include "platform/Stage.h"

namespace kit::guiModule {

// Every size, colour, threshold and switch that the widgets read. The settings file fills the
// fields; code may set them too.
struct Settings {
  // As an argument, stands for the default in these settings.
  static constexpr std::uint32_t kDefault = 4294967295;

  std::uint32_t STAGE_WIDTH = 0;
  std::uint32_t STAGE_HEIGHT = 0;
  bool ENABLE_MOUSE = true;

  bool ENABLE_TOOL_TIPS = false;
  bool AUTOSCALE_XY = true;
  bool AUTOSCALE_COMPONENTS_DIMENTIONS = true;
  double TRANSITION_TIME = 0.3;
  bool GOOGLE_ANALYTICS_DEBUG = true;
  bool GOOGLE_ANALYTICS_ON = false;
  bool GOOGLE_ANALYTICS_TRACK_BUTTONS = true;
  QString GOOGLE_ANALYTICS_ID;
  QString BRISLO_ANALYTICS_ID;
  bool BRISLO_ANALYTICS_ON = false;
  bool BRISLO_ANALYTICS_DEBUG = true;
  std::uint32_t TOOLTIPS_DELAY = 0;
  std::uint32_t STAGE_TARGET_WIDTH = 800;
  std::uint32_t STAGE_TARGET_HEIGHT = 1280;
  QString TEXT_FONT;
  std::uint32_t TEXT_SIZE = 25;
  std::uint32_t TEXT_COLOR = 0xCCCCCC;
  bool KEEP_TRACK_OF_COMPONNENTS = true;
  bool USE_MEMORY_TRACKER = false;
  std::uint32_t SPRITE_ATLAS_DEF_X_PADDING = 0;
  std::uint32_t SPRITE_ATLAS_DEF_Y_PADDING = 0;
  bool USE_SMOOTHING = true;
  std::uint32_t MOUSE_DELTA_MAX_FOR_CLICK = 23;
  std::uint32_t MOUSE_DELTA_X_MIN_FOR_SIDE_DRAG = 110;
  std::uint32_t MOUSE_DELTA_Y_MAX_FOR_SIDE_DRAG = 50;
  double SCROLLLIST_MIN_TWEEN_TIME = 0.3;
  double SCROLLLIST_MAX_TWEEN_TIME = 0.5;
  std::uint32_t SCROLLBAR_BAR_COLOR = 0xCCCCCC;
  std::uint32_t SCROLLBAR_SHADOW_COLOR = 0x999999;
  std::uint32_t SCROLLBAR_OUTLINE_COLOR = 0xDDDDDD;
  std::uint32_t SCROLLBAR_OUTLINE_INNER_COLOR = 0xCCCCCC;
  double SCROLLBAR_BAR_ALPHA = 1;
  double SCROLLBAR_SHADOW_ALPHA = 0.5;
  double SCROLLBAR_OUTLINE_INNER_ALPHA = 0;
  std::uint32_t COMBOBOX_TEXT_SIZE = kDefault;
  std::uint32_t COMBOBOX_TEXT_COLOR = kDefault;
  QString COMBOBOX_TEXT_FONT;
  std::uint32_t COMBOBOX_TEXT_FILL_COLOR = 0x999999;
  double COMBOBOX_TEXT_FILL_ALPHA = 1;
  std::uint32_t COMBOBOX_FILL_COLOR = 0x999999;
  std::uint32_t COMBOBOX_ARROW_COLOR = 0;
};

class GuiModuleSettings {
 public:
  static Settings& get();

  static platform::Stage* STAGE_REF();
  static void setStage(platform::Stage* stage);

  // The common factor of both axes. All factors throw until the framework has started.
  static double SCALING_FACTOR();
  static void setScalingFactor(double factor);
  // Computed on first use and then kept.
  static double W_SCALING_FACTOR();
  static double H_SCALING_FACTOR();

  // Registers the two layers of the kit's lessons, which snapshots of screens leave out.
  static void setTutorialLayers(const platform::Ref<platform::DisplayObject>& window,
                                const platform::Ref<platform::DisplayObject>& utilities);
  static void disableTutorialLayer();
  static void enableTutorialLayer();
};

}  // namespace kit::guiModule
