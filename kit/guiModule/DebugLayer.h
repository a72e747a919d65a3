#pragma once

#include <optional>

#include "platform/Stage.h"

namespace kit::guiModule {

// A console over the stage that shows the newest lines that fit.
class DebugLayer : public platform::Container {
 public:
  explicit DebugLayer(platform::Stage* stage = nullptr, bool loggerDebug = false,
                      const std::optional<QRectF>& rect = std::nullopt,
                      std::uint32_t backgroundColor = 0xEFAF27, std::uint32_t textColor = 0,
                      int textSize = 16);

  void appendText(const QString& text);
  void setup(std::uint32_t backgroundColor = 0xEFAF27, std::uint32_t textColor = 0,
             int textSize = 16);
  void setShow(bool show);
  void setStageRef(platform::Stage* stage);
  void setRect(const std::optional<QRectF>& rect);
  // Whether every line of the kit's loggers is shown too.
  void setLoggerDebug(bool all);

 private:
  void fit(double width, double height);
  void redraw();
  void keepOnTop(platform::Event& event);

  platform::Weak<platform::Stage> stage_;
  std::uint32_t background_;
  double windowWidth_ = 500;
  double windowHeight_ = 500;
  platform::Ref<platform::TextField> text_;
};

}  // namespace kit::guiModule
