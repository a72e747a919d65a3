/*
 * Plays the end of a game across the seats, using the result that setResult() must have supplied
 * before play(). Without chips, the scores appear and end() follows after a pause. With chips,
 * collect() sends those of the losers to a heap in the middle, share() divides the heap among the
 * winners, and end() follows the last landing. Timers and landing callbacks link these phases:
 * flights_ counts the landings still to come, and the one that brings it to 0 starts the next
 * phase.
 */
#include "client/gameTable/view/ResultAnimation.h"

#include <cmath>
#include <numbers>

#include "client/assets/Layout.h"
#include "client/core/Sounds.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Text.h"

namespace der2::gameTable {

using core::Sounds;
using kit::animationUtils::TweenFactory;

namespace {

constexpr std::int64_t kMostChips = 10;  // from or to one seat
constexpr double kHeapRadius = 30;
constexpr double kFlight = 1;  // seconds
// In milliseconds.
constexpr double kBeforeSharing = 500;
constexpr double kBetweenFirstAndLast = 1000;
constexpr double kAfterLastLanding = 500;
constexpr double kWinnerLabel = 1700;
// Separates "WINNER" from the gain: both start so large that they would overlap.
constexpr double kVictoryToGain = 250;

// One chip for each unit, up to the limit: 3 gives 3, -250 gives 10 and 0 gives none.
int chipsFor(std::int64_t amount) {
  return static_cast<int>(std::min(kMostChips, std::abs(amount)));
}

// A random place, spread evenly over the heap.
QPointF placeOnHeap(const Chip& chip) {
  // The root keeps the chips from crowding in the middle. A random 0.25 becomes half the radius,
  // so a quarter of the chips falls into the inner circle, which has a quarter of the area.
  const double distance = s(kHeapRadius) * std::sqrt(platform::randomReal());
  const double angle = 2 * std::numbers::pi * platform::randomReal();
  return {distance * std::cos(angle) - chip.width() / 2,
          distance * std::sin(angle) - chip.height() / 2};
}

}  // namespace

const Score* ResultAnimation::scoreOf(const Seat& seat) const {
  const Ref<PlayerState>& player = seat->playerState();
  return player ? result_->getScoreByPlayerId(player->player()->id) : nullptr;
}

std::int64_t ResultAnimation::wonBy(const Seat& seat) const {
  const Score* score = scoreOf(seat);
  return score ? std::max<std::int64_t>(score->chips, 0) : 0;
}

void ResultAnimation::play() {
  // Ends a run that is still going, so that its timers and chips do not mix with the new one.
  dispose();
  Sounds::play(result_->playerIsWinner() ? Sounds::TABLE_END_WINNER : Sounds::TABLE_END);
  for (const Seat& seat : targets_) {
    const Score* score = scoreOf(seat);
    seat->animatePlace(score ? score->place : 0);
  }
  if (result_->chipsInUse())
    collect();
  else
    showScores();
}

void ResultAnimation::dispose() {
  for (const platform::TimerHandle step : std::exchange(steps_, {})) platform::cancel(step);
  for (const Ref<Chip>& chip : std::exchange(heap_, {})) {
    // The tween has to go too, or its landing would still count down flights_.
    TweenFactory::removeTweensOf(chip.get(), false);
    container_->removeChild(chip);
  }
  flights_ = 0;
  // Chips on their way to a winner have already left heap_. They lie in the animation container of
  // his pile.
  for (const Seat& seat : targets_) seat->chips().clearAnimationContainer();
}

void ResultAnimation::setTimeout(const std::function<void()>& step, double milliseconds) {
  steps_ += platform::after(milliseconds, callback(this, step));
}

void ResultAnimation::end() {
  for (const Seat& seat : targets_) {
    if (seat->playerState() && seat->playerState()->player()->chips > 0) seat->chips().refill();
  }
  dispatchEvent(COMPLETE);
}

void ResultAnimation::honourWinner() {
  for (const Seat& seat : targets_) {
    const Score* score = scoreOf(seat);
    // Compares pointers into the same result. The check for null matters: without a winner, a seat
    // without a score would match, and it may have no player.
    if (score && score == result_->winnerScore()) {
      seat->playerState()->setStatus(PlayerState::WINNER);
    }
  }
}

// Without chips.

void ResultAnimation::showScores() {
  honourWinner();
  for (const Seat& seat : targets_) {
    const Score* score = scoreOf(seat);
    if (!score) continue;
    const auto show = [seat, points = score->score] { seat->showScore(points); };
    if (score == result_->winnerScore())
      setTimeout(show, kVictoryToGain);
    else
      show();
  }
  setTimeout([this] { end(); }, kWinnerLabel);
}

// With chips.

void ResultAnimation::fly(const Ref<Chip>& chip, platform::Container& space, const QPointF& target,
                          const std::function<void()>& landed) {
  // Taken before addChild(), because the chip's place on the stage depends on its parent.
  const QPointF start = space.fromStage(chip->toStage({0, 0}));
  space.addChild(chip);
  chip->moveTo(start.x(), start.y());
  TweenFactory::tweenTo(
      chip, kFlight,
      Value::object(
          {{"x", target.x()}, {"y", target.y()}, {"onComplete", callback(this, landed)}}));
}

void ResultAnimation::collect() {
  for (const Seat& seat : targets_) {
    const Score* score = scoreOf(seat);
    if (!score || score->chips >= 0) continue;
    seat->chips().showChange(score->chips);
    // The amount is negative here, so this takes the loss off the seat.
    seat->addChips(score->chips);
    // Keeps the order of the pile, so that the same chips stay on top.
    QList<Ref<Chip>> chips;
    for (int i = chipsFor(score->chips); i > 0; --i) chips.prepend(seat->chips().pop());
    for (const Ref<Chip>& chip : chips) sendToMiddle(chip, seat->chips());
  }
  // Nobody has lost chips, so no landing would ever start the sharing.
  if (flights_ == 0) return share();
  Sounds::play(Sounds::TABLE_CHIPS_ON_TABLE);
}

void ResultAnimation::sendToMiddle(const Ref<Chip>& chip, const ChipsStack& stack) {
  // Puts the chip back where its pile is, since fly() starts from its current place on the stage.
  stack.animationContainer().addChild(chip);
  heap_ += chip;
  ++flights_;
  fly(chip, *container_, placeOnHeap(*chip), [this] {
    if (--flights_ == 0) setTimeout([this] { share(); }, kBeforeSharing);
  });
}

// Divides the whole heap among the winners, in portions.
void ResultAnimation::share() {
  honourWinner();
  int parts = 0;
  for (const Seat& seat : targets_) parts += chipsFor(wonBy(seat));
  const int chips = static_cast<int>(heap_.size());
  int part = 0;
  for (const Seat& seat : targets_) {
    const int times = chipsFor(wonBy(seat));
    if (times == 0) continue;
    seat->chips().startVirtualSlots();
    setTimeout([=, won = wonBy(seat)] { seat->chips().showChange(won); }, kVictoryToGain);
    for (int i = 1; i <= times; ++i, ++part) {
      // Differences of rounded-down totals, so that no chip is lost or sent twice. 7 chips in 3
      // parts give 2, 2 and 3. With fewer chips than parts, some portions are empty.
      const int taken = chips * (part + 1) / parts - chips * part / parts;
      // Counted before take-off, because the check below must know now whether anything will fly,
      // and an early landing must not find 0 while other portions wait.
      flights_ += taken;
      // Spreads the portions of each winner over one second: four of them leave after 250, 500,
      // 750 and 1000 ms.
      setTimeout([=, this] { sendToPlayer(seat, taken); }, kBetweenFirstAndLast * i / times);
    }
  }
  // Either the heap is empty or nobody has won, so there is no landing to wait for.
  if (flights_ == 0) {
    bookGains();
    return setTimeout([this] { end(); }, kWinnerLabel);
  }
  const auto firstLands = [this] {
    Sounds::play(Sounds::TABLE_CHIPS_ON_STACKS);
    bookGains();
  };
  setTimeout(firstLands, 1000 * kFlight);
}

void ResultAnimation::bookGains() {
  for (const Seat& seat : targets_) {
    const Score* score = scoreOf(seat);
    // A record that has come since the result includes the gain.
    if (score && score->player == seat->playerState()->player()) seat->addChips(wonBy(seat));
  }
}

void ResultAnimation::sendToPlayer(const Seat& seat, int chips) {
  ChipsStack& stack = seat->chips();
  for (; chips > 0; --chips) {
    const Ref<Chip> chip = heap_.takeLast();
    // The pile grows only when a chip lands, so chips in flight aim at the virtual slots begun in
    // share().
    fly(chip, stack.animationContainer(), stack.nextVirtualSlotXY(), [this, chip, &stack] {
      stack.animationContainer().removeChild(chip);
      stack.push();
      // The last landing of all winners together, not of this pile.
      if (--flights_ == 0) setTimeout([this] { end(); }, kAfterLastLanding);
    });
  }
}

}  // namespace der2::gameTable
