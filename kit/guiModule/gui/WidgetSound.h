#pragma once

#include <QString>
#include <functional>

namespace kit::guiModule::gui {

// The sound of a button or scroller, played by the sound engine.
class WidgetSound {
 public:
  // Also loads the sound. An empty URL means no sound.
  void set(const QString& url, double volume);
  void play() const;

  // Set by the optional modules. Without them, `set` and `play` throw unless the URL is empty.
  struct Engine {
    std::function<void(const QString& url)> load;
    std::function<void(const QString& url, double volume)> play;
  };
  static Engine& engine();

 private:
  QString url_;
  double volume_ = 1;
};

}  // namespace kit::guiModule::gui
