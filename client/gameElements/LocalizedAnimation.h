#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/Names.h"

namespace der2::gameElements {

// Something that runs over a screen. Sends "complete" when it has come to its own end.
class IAnimation : public platform::EventDispatcher {
 public:
  inline static const QString COMPLETE = QStringLiteral("complete");

  virtual void play() = 0;
  // Ends it at once; nothing follows.
  virtual void dispose() = 0;
};

// A text that comes down over the middle of the stage, rises and fades.
class LocalizedAnimation : public IAnimation {
 public:
  // Where the popup is shown, and the sound of each play.
  explicit LocalizedAnimation(const Ref<platform::Container>& container, const QString& sound = {})
      : container_(container), sound_(sound) {}

  // What the next `play` shows.
  void setLabelValue(const QString& text) { text_ = text; }
  void setSound(const QString& sound) { sound_ = sound; }
  void play() override;
  void dispose() override;

 private:
  void onComplete();

  const Ref<platform::Container> container_;
  QString sound_;
  QString text_;
  Ref<assets::PopUpAnimation> popup_;
};

}  // namespace der2::gameElements
