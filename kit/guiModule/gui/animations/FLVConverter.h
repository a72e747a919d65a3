#pragma once

#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "platform/services/Video.h"

namespace kit::guiModule::gui {

// Plays a video muted and takes a picture of it at every frame of the stage, until it ends. If the
// device plays no videos, the callbacks are never called.
class FLVConverter : public platform::Object {
 public:
  using Frames = QList<GuiAnimationSheet::Pixels>;
  using Done = std::function<void(const Frames&)>;
  using Progress = std::function<void(double percent)>;

  // Cancels an earlier conversion, whose callbacks are then not called.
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
