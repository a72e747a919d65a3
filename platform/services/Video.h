#pragma once

#include "platform/Container.h"

namespace platform {

// Plays a video on a display object. Sends "started", "stopped" and "invalidSeekTime". The base
// class is a device without videos: nothing ever starts.
class VideoStream : public EventDispatcher {
 public:
  virtual void play(const QString& /*address*/) {}
  virtual void close() {}
  virtual void setVolume(double /*volume*/) {}
  virtual Ref<DisplayObject> surface() const { return make<Container>(); }
  // Seconds; 0 while it is unknown.
  virtual double duration() const { return 0; }
  virtual double time() const { return 0; }
};

}  // namespace platform
