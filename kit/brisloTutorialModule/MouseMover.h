#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Bitmap.h"
#include "platform/Clock.h"

namespace kit::brisloTutorialModule {

// Shows the way: a cursor takes the pointer's place, glides to a point, rests there for a second
// and gives the pointer back. Without a picture for it nothing moves.
class MouseMover : public platform::Object, public guiModule::gui::IDestroyable {
 public:
  using Item = platform::Ref<platform::DisplayObject>;

  static MouseMover& Instance();

  // Takes the picture that the settings name. Calls back at once.
  void init(const platform::Callback& onComplete, const Item& attachedObject = nullptr);
  // What the next move carries along.
  void attachItem(const Item& dObj) { attached_ = dObj; }
  // To the middle of an object, or to a point of the stage. During a move, others are ignored.
  void MoveMouse(const platform::DisplayObject& obj, const platform::Callback& onComplete = {});
  // From the attached object, when there is one.
  void MoveMouseToPos(int X, int Y, const platform::Callback& complete = {});
  void destroy() override;

 private:
  bool isReady() const { return cursor_ && !timer_; }
  void move(const QPointF& from, const QPointF& to, const platform::Callback& onComplete);
  void step();
  void rest();
  void giveBack();

  platform::Ref<platform::Bitmap> cursor_;
  Item attached_;
  platform::Callback onComplete_;
  QPointF target_;
  QPointF step_;
  // The next step, or the end of the rest; none: no move is under way.
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::brisloTutorialModule
