/*
 * Records a playing video by drawing its surface at each frame event of the stage. A conversion
 * starts the stream, the stream's start attaches the capture to the stage, and its stop merely
 * sets a flag. The next capture sees the flag, clears the state and hands over the pictures.
 */
#include "kit/guiModule/gui/animations/FLVConverter.h"

#include "kit/utils/BitmapTools.h"
#include "platform/Runtime.h"

namespace kit::guiModule::gui {

using platform::callback;
using platform::make;

void FLVConverter::cancel() {
  GuiModuleSettings::STAGE_REF()->removeEventListener("enterFrame",
                                                      callback(this, &FLVConverter::capture));
  if (stream_) stream_->close();
  stream_.reset();
  done_ = nullptr;
  progress_ = nullptr;
  frames_.clear();
}

void FLVConverter::convert(const QString& address, const Done& onComplete,
                           const Progress& onProgress, double scale) {
  cancel();
  done_ = onComplete;
  progress_ = onProgress;
  scale_ = scale;
  stopped_ = false;
  stream_ = platform::Runtime::current().services().createVideoStream();
  stream_->addEventListener("started", callback(this, &FLVConverter::onStarted));
  stream_->addEventListener("stopped", callback(this, &FLVConverter::onStopped));
  stream_->addEventListener("invalidSeekTime", callback(this, &FLVConverter::onStopped));
  stream_->play(address);
}

void FLVConverter::onStarted() {
  stream_->setVolume(0);
  GuiModuleSettings::STAGE_REF()->addEventListener("enterFrame",
                                                   callback(this, &FLVConverter::capture));
}

void FLVConverter::capture() {
  if (stopped_) {
    // Copied first because cancel empties both members, and cancelled before the call so that the
    // callback can start a new conversion without losing it.
    const Done done = done_;
    const Frames frames = frames_;
    cancel();
    return done(frames);
  }
  try {
    const platform::DisplayObject& surface = *stream_->surface();
    const auto frame = make<platform::Pixels>(surface.width(), surface.height(), false, 0xff000000);
    frame->draw(surface);
    frames_ += utils::BitmapTools::ScaleToBitmapData(frame, scale_);
  } catch (const platform::Error&) {
    // A failed drawing ends the recording; the pictures taken so far are delivered at the next
    // stage frame.
    stopped_ = true;
    return;
  }
  const double duration = stream_->duration();
  // At 2.5 of 10 seconds this reports 25.
  if (progress_ && duration > 0) progress_(100 * stream_->time() / duration);
}

}  // namespace kit::guiModule::gui
