#pragma once

#include "client/assets/CSprite.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Clock.h"

namespace der2 {

// The loading and login screen.
class BrisloPreLoaderAnim : public platform::Container {
 public:
  using Element = Ref<kit::guiModule::gui::GuiElement>;
  using Text = Ref<kit::guiModule::gui::GuiTextQuick>;

  explicit BrisloPreLoaderAnim(const QString& language);
  ~BrisloPreLoaderAnim() override;

  void play();
  // Replaces the buttons by the percentage.
  void onFbLogin();
  // Fades the whole screen, then calls the end callback.
  void hideAll();
  void setEndCallback(const platform::Callback& callback) { endCallback_ = callback; }
  // The number shown climbs to `percentage` in steps, and never falls.
  void updateLoadingText(unsigned percentage);
  // Shows a text in the middle, with a button under it. An empty text removes both.
  void showMessage(const QString& text, const platform::Callback& retry = {});

  const Element& fbButton() const { return fbButton_; }
  const Ref<platform::DisplayObject>& fbGlow() const { return glow_; }
  const Element& guestButton() const { return guestButton_; }
  const Element& loadingBigText() const { return loadingText_; }
  void destroy();

 private:
  Text text(const QString& words, int size,
            std::uint32_t stroke = kit::guiModule::gui::GuiTextQuick::kNoStroke,
            double thickness = 1) const;
  Element createFbButton();
  Element createRedButton(const QString& caption) const;
  void placeBackground();
  void placeElements();
  void fadeTextsIn();
  void glow();
  void step();

  Element logo_;
  Element credit_;
  Element tagline_;
  Element chip_;
  Text percentage_;
  Element loadingText_;
  Ref<platform::DisplayObject> glow_;
  Element fbButton_;
  Element guestButton_;
  Text message_;
  Element retryButton_;
  platform::Callback endCallback_;
  unsigned target_ = 0;
  unsigned next_ = 0;
  platform::TimerHandle stepTimer_ = 0;
  platform::TimerHandle glowTimer_ = 0;
};

// The container of the loading screen, a child of `Preloader`.
class BrisloPreLoader : public platform::Container {
 public:
  explicit BrisloPreLoader(const QString& language)
      : preloader_(make<BrisloPreLoaderAnim>(language)) {
    addChild(preloader_);
  }
  const Ref<BrisloPreLoaderAnim>& preloader() const { return preloader_; }

 private:
  Ref<BrisloPreLoaderAnim> preloader_;
};

}  // namespace der2
