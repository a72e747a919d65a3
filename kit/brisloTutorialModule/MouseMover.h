#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Bitmap.h"
#include "platform/Clock.h"

namespace kit::brisloTutorialModule {

// Replaces the pointer by a cursor that glides to a point and rests there for a second. Does
// nothing without a picture for the cursor.
class MouseMover : public platform::Object, public guiModule::gui::IDestroyable {
 public:
  using Item = platform::Ref<platform::DisplayObject>;

  static MouseMover& Instance();

  // Takes the cursor's picture from the settings. Calls `onComplete` before it returns.
  void init(const platform::Callback& onComplete, const Item& attachedObject = nullptr);
  // An object that the next move takes along.
  void attachItem(const Item& dObj) { attached_ = dObj; }
  // Moves to the middle of an object. Ignored during another move, like `MoveMouseToPos`.
  void MoveMouse(const platform::DisplayObject& obj, const platform::Callback& onComplete = {});
  // Moves to a point of the stage, from the attached object if there is one.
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
  // The timer for the next step or for the end of the rest; 0 between moves.
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::brisloTutorialModule
