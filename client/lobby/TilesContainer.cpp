#include "client/lobby/TilesContainer.h"

#include <cmath>

#include "platform/Stage.h"

namespace der2::lobby {

namespace {

// Milliseconds.
constexpr double kTap = 70;
constexpr double kLongestCoast = 500;
constexpr double kSettling = 300;

// Three times a frame, a part of the finger's movement is added to the force, which shrinks by a
// tenth and moves the strip. In all, the strip moves 1.8 times as far as the finger.
constexpr int kStepsPerFrame = 3;
constexpr double kWayPerForce = 5;
constexpr double kDecay = 0.9;
constexpr double kSlow = 0.5;

constexpr double kStill = 5;     // a press with no more pull than this is a tap
constexpr double kFollows = 40;  // a pull beyond this moves the cards
constexpr double kFlick = 15;    // pixels that a tapping finger may move

// A listener priority above the tutorial's. Otherwise the tutorial would go on after a click that
// selects no card.
constexpr int kBeforeTutorial = 3;

}  // namespace

// The cards.

void TilesContainer::addTile(const Card& card) {
  slot_ = card->slotWidth();
  cards_ += card;
  hear(card, true);
  view().addChild(card);
  placeCards();
}

void TilesContainer::clearTiles() {
  restartTilesPositions();
  for (const Card& card : std::exchange(cards_, {})) {
    hear(card, false);
    view().removeChild(card);
  }
}

void TilesContainer::swapTileTo(const Card& oldCard, const Card& newCard) {
  hear(oldCard, false);
  view().removeChild(oldCard);
  cards_.replace(cards_.indexOf(oldCard), newCard);
  hear(newCard, true);
  view().addChild(newCard);
  placeCards();
}

void TilesContainer::restartTilesPositions() {
  rest();
  way_ = 0;
  placeCards();
}

void TilesContainer::placeCards() {
  const double round = double(slot_) * cards_.size();
  for (qsizetype i = 0; i < cards_.size(); ++i) {
    double x = std::fmod(i * slot_ + way_, round);
    if (x < 0) x += round;
    // A card past the last slot is shown at the left edge instead, where it enters or leaves.
    cards_[i]->setX(x > round - slot_ ? x - round : x);
  }
}

// Dragging.

void TilesContainer::hear(const Card& card, bool hears) {
  const auto pressed = callback(this, &TilesContainer::onPress);
  const auto clicked = callback(this, &TilesContainer::onClick);
  if (hears) {
    card->addEventListener("mouseDown", pressed);
    card->addEventListener("click", clicked, false, kBeforeTutorial);
  } else {
    card->removeEventListener("mouseDown", pressed);
    card->removeEventListener("click", clicked);
  }
}

void TilesContainer::hearStage(bool hears) {
  const auto moved = callback(this, &TilesContainer::onMove);
  const auto released = callback(this, &TilesContainer::onRelease);
  if (hears) {
    pressedOn_ = stage();
    pressedOn_->addEventListener("mouseMove", moved);
    pressedOn_->addEventListener("mouseUp", released);
  } else if (pressedOn_) {
    pressedOn_->removeEventListener("mouseMove", moved);
    pressedOn_->removeEventListener("mouseUp", released);
    pressedOn_ = nullptr;
  }
}

void TilesContainer::onPress() {
  onRelease();  // in case the last press never ended
  wasMoving_ = motion_ != Motion::None;
  pulled_ = 0;
  if (!draggingEnabled_) return;
  pointer_ = pressedAt_ = mouseX();
  takingUp_ = platform::after(kTap, callback(this, [this] { takeUp(mouseX()); }));
  hearStage(true);
}

void TilesContainer::onMove(const platform::PointerEvent& event) {
  if (!event.buttonDown()) onRelease();
}

void TilesContainer::onRelease() {
  if (!pressedOn_) return;
  hearStage(false);
  const double way = mouseX() - pressedAt_;
  if (std::abs(way) < kFlick && pulled_ <= kFollows) {
    pulled_ = 0;
    if (takingUp_ != 0) return platform::cancel(std::exchange(takingUp_, 0));
  } else if (pulled_ <= kStill) {
    // The flick was so quick that no frame has seen it.
    takeUp(pressedAt_);
    advance(way);
  }
  // The strip was only held, so it settles at the nearest card.
  if (pulled_ <= kStill)
    settleAt(qRound(way_ / slot_));
  else
    coast();
}

void TilesContainer::onClick(platform::Event& event) {
  if (clickLocked()) event.stopNow();
}

bool TilesContainer::clickLocked() const { return wasMoving_ || pulled_ > kStill; }

// The motion.

void TilesContainer::takeUp(double pointer) {
  platform::cancel(std::exchange(takingUp_, 0));
  pointer_ = pointer;
  force_ = 0;
  setMotion(Motion::Held);
}

void TilesContainer::onFrame() {
  if (motion_ == Motion::Held) {
    advance(mouseX() - std::exchange(pointer_, mouseX()));
  } else {
    settleOn();
  }
  placeCards();
}

void TilesContainer::advance(double pointerWay) {
  for (int step = 0; step < kStepsPerFrame; ++step) {
    force_ += pointerWay / kStepsPerFrame / kWayPerForce;
    pulled_ += std::abs(force_);
    force_ *= kDecay;
    if (pulled_ > kFollows) way_ += force_;
  }
}

// Brings the strip to rest in one movement that starts at the strip's present speed. It ends at the
// first card beyond the point where the strip would have become slow by itself.
void TilesContainer::coast() {
  const bool follows = pulled_ > kFollows;
  double end = way_;
  for (double force = force_; follows && std::abs(force) >= kSlow;) end += force *= kDecay;
  const int next = static_cast<int>(std::ceil(end / slot_));
  settleAt(force_ < 0 ? next - 1 : next);
  time_ = kLongestCoast;
  if (!follows || force_ == 0) return;
  speed_ = kStepsPerFrame * force_ * stage()->frameRate() / 1000;
  // With more time, the strip would overshoot the card.
  time_ = std::min(time_, 3 * (target_ * slot_ - from_) / speed_);
}

int TilesContainer::place() const {
  const bool isSettling = motion_ == Motion::Settling || motion_ == Motion::Stepping;
  return isSettling ? target_ : static_cast<int>(std::ceil(way_ / slot_));
}

void TilesContainer::stepTo(int place) {
  if (motion_ != Motion::Stepping) settleAt(place, Motion::Stepping);
}

void TilesContainer::settleAt(int place, Motion motion) {
  target_ = place;
  from_ = way_;
  speed_ = 0;
  since_ = platform::now();
  time_ = kSettling;
  setMotion(from_ == target_ * slot_ ? Motion::None : motion);
}

void TilesContainer::settleOn() {
  const double t = (platform::now() - since_) / time_;
  if (!(t < 1)) return rest();
  way_ = from_ + speed_ * time_ * t * (1 - t) * (1 - t) +
         (target_ * slot_ - from_) * t * t * (3 - 2 * t);
}

void TilesContainer::rest() {
  hearStage(false);
  platform::cancel(std::exchange(takingUp_, 0));
  way_ = place() * slot_;
  setMotion(Motion::None);
}

void TilesContainer::setMotion(Motion motion) {
  motion_ = motion;
  const auto frame = callback(this, &TilesContainer::onFrame);
  if (motion == Motion::None)
    view().removeEventListener("enterFrame", frame);
  else
    view().addEventListener("enterFrame", frame);
}

}  // namespace der2::lobby
