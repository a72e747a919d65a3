#pragma once

#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "platform/services/Video.h"

namespace kit::guiModule::gui {

// Plays a video muted and takes a picture of it at every frame of the stage, until it ends. Where
// the device plays no videos, nobody is called.
class FLVConverter : public platform::Object {
 public:
  using Frames = QList<GuiAnimationSheet::Pixels>;
  using Done = std::function<void(const Frames&)>;
  using Progress = std::function<void(double percent)>;

  // A new one ends the one under way, whose asker is not answered.
  void convert(const QString& address, const Done& onComplete, const Progress& onProgress,
               double scale);

 private:
  void cancel();
  void onStarted();
  void onStopped() { stopped_ = true; }
  void capture();

  platform::Ref<platform::VideoStream> stream_;
  Done done_;
  Progress progress_;
  Frames frames_;
  double scale_ = 1;
  bool stopped_ = false;
};

}  // namespace kit::guiModule::gui
