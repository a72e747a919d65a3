#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/Names.h"
#include "client/core/AssetsLoaderUtil.h"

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
  // Where the popup is shown. A picture of that name in the language's assets stands with the text.
  explicit LocalizedAnimation(const Ref<platform::Container>& container,
                              const core::AssetsLoaderUtil* assets = nullptr,
                              const QString& picture = {})
      : container_(container), assets_(assets), picture_(picture) {}

  // What the next `play` shows, and what sounds with each.
  void setLabelValue(const QString& text) { text_ = text; }
  void setSound(const QString& sound) { sound_ = sound; }
  // What the player loses does not shine.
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
