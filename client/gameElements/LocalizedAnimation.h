#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/Names.h"
#include "client/core/AssetsLoaderUtil.h"

namespace der2::gameElements {

// An animation over a screen. Sends "complete" when it has run to its end.
class IAnimation : public platform::EventDispatcher {
 public:
  inline static const QString COMPLETE = QStringLiteral("complete");

  virtual void play() = 0;
  // Stops the animation at once, without an event.
  virtual void dispose() = 0;
};

// A text that comes down over the middle of the stage, rises and fades.
class LocalizedAnimation : public IAnimation {
 public:
  // `container` is the popup's parent. `picture` is shown with the text if `assets` have it.
  explicit LocalizedAnimation(const Ref<platform::Container>& container,
                              const core::AssetsLoaderUtil* assets = nullptr,
                              const QString& picture = {})
      : container_(container), assets_(assets), picture_(picture) {}

  // The text and the sound apply from the next `play` on.
  void setLabelValue(const QString& text) { text_ = text; }
  void setSound(const QString& sound) { sound_ = sound; }
  // Shows the text without gold, since the player loses something.
  void setLoss() { isLoss_ = true; }
  void play() override;
  void dispose() override;

 private:
  void addPicture();
  void onComplete();

  const Ref<platform::Container> container_;
  const Weak<const core::AssetsLoaderUtil> assets_;
  const QString picture_;
  QString sound_;
  QString text_;
  bool isLoss_ = false;
  Ref<assets::PopUpAnimation> popup_;
};

}  // namespace der2::gameElements
