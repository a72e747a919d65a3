/*
 * Drives one endless sound and says in the status line what each button did. The sound is loaded
 * once under the name "fanfare", by which playing, pausing, fading and stopping find it again. The
 * page itself keeps only the mute state and the two buttons whose captions change.
 */
#include "Pages.h"
#include "kit/soundEngine/VantimoreSoundsEngine.h"

namespace showcase {

using kit::soundEngine::BrisloSoundEngine;

namespace {

const QString kFanfare = QStringLiteral("static/sounds/wof_big_prize.mp3");
constexpr double kFade = 2;  // seconds

class SoundsPage : public Page {
 public:
  SoundsPage() : Page("sounds", "Sounds", "SWEEP_LEFT") {
    putClose();
    putButton("play", "Play", 180, 150, callback(this, &SoundsPage::play));
    pause_ = putButton("pause", "Pause", 480, 150, callback(this, &SoundsPage::pause));
    putButton("fade", "Fade out", 180, 250, callback(this, &SoundsPage::fade));
    mute_ = putButton("mute", "Mute", 480, 250, callback(this, &SoundsPage::mute));
    putButton("missing", "A missing one", 330, 350, callback(this, &SoundsPage::playMissing));
    BrisloSoundEngine::loadSound(kFanfare, "fanfare");
  }

  // Stops the sound and puts the caption of the pause button back to match. Muting is not undone
  // here, so muted_ and its caption stay as they are too.
  void clear() override {
    Page::clear();
    BrisloSoundEngine::stop("fanfare");
    pause_->setText("Pause");
  }

 private:
  // Each tap starts the sound once more, while the others go on.
  void play() {
    BrisloSoundEngine::play("fanfare", 1, 0, kit::soundEngine::SoundManager::kForever);
    tell("It plays on and on");
  }

  void pause() {
    const auto player = BrisloSoundEngine::getSound("fanfare");
    // resume() also answers whether the sound was waiting: if it returns false, this tap means
    // pause. The page thus needs no flag of its own that could disagree with the engine.
    const bool resumed = player->resume();
    if (!resumed) player->pause();
    pause_->setText(resumed ? "Pause" : "Go on");
    tell(resumed ? "It goes on where it was" : "It waits");
  }

  void fade() {
    // The text below gives the time in words, so it has to change with kFade.
    BrisloSoundEngine::getSound("fanfare")->fadeTo(0, kFade);
    tell("It is silent in two seconds");
  }

  void mute() {
    muted_ = !muted_;
    BrisloSoundEngine::setMute(muted_);
    mute_->setText(muted_ ? "Sound on" : "Mute");
    tell(muted_ ? "All sounds are off" : "All sounds are on");
  }

  void playMissing() {
    BrisloSoundEngine::loadSound("static/sounds/none.mp3", "missing", {},
                                 callback(this, [this] { tell("There is no such sound"); }));
  }

  bool muted_ = false;
  Ref<GuiButtonWithBackground> pause_;
  Ref<GuiButtonWithBackground> mute_;
};

}  // namespace

Ref<Page> soundsPage() { return make<SoundsPage>(); }

}  // namespace showcase
