#pragma once

#include <QString>
#include <functional>

namespace kit::guiModule::gui {

// The sound of a button or scroller. The sound engine plays it, where the application has one.
class WidgetSound {
 public:
  // Loads it too; an empty address is silence.
  void set(const QString& url, double volume);
  void play() const;

  // What the sound engine puts in its place. Until then both raise its own error.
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
