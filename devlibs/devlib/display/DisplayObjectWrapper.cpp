/*
 * Ties a controller to one display object: it follows the view on and off the stage and can send
 * the view's events on as its own. The controller shares the view's life, which is why a plain
 * pointer to the view is enough.
 */
#include "devlibs/devlib/display/DisplayObjectWrapper.h"

#include "platform/Error.h"

namespace devlib::display {

using platform::callback;

DisplayObjectWrapper::DisplayObjectWrapper(const platform::Ref<platform::DisplayObject>& target)
    : view_(target.get()) {
  if (!view_) throw platform::Error("A view controller needs a view");
  shareLifeWith(*view_);
}

void DisplayObjectWrapper::made() {
  // Wired here and not in the constructor, where a virtual `setUp` would not reach the derived
  // class. A view already on the stage has had its "addedToStage", hence the direct call below.
  view_->addEventListener("addedToStage", callback(this, [this] { setUp(); }));
  view_->addEventListener("removedFromStage", callback(this, [this] { tearDown(); }));
  if (view_->isOnStage()) setUp();
}

void DisplayObjectWrapper::registerAutoRedispatch(const QStringList& eventTypes,
                                                  platform::EventDispatcher* customTarget) {
  platform::EventDispatcher* source = customTarget ? customTarget : view_;
  for (const QString& type : eventTypes) {
    source->addEventListener(type, callback(this, &DisplayObjectWrapper::redispatch));
  }
}

// Skips events that nobody listens to, since pointer events come with every move.
void DisplayObjectWrapper::redispatch(const platform::Event& event) {
  if (hasEventListener(event.type())) dispatchEvent(event.clone());
}

void DisplayObjectWrapper::turnMouseEventsRedispatchOn(platform::EventDispatcher* customTarget) {
  registerAutoRedispatch({"mouseMove", "click", "mouseUp", "mouseDown"}, customTarget);
}

}  // namespace devlib::display
