#pragma once

#include "client/gameElements/LocalizedAnimation.h"
#include "client/gameTable/view/AbstractPlayerStateView.h"

namespace der2::gameTable {

// The end of a game: medals, and chips that fly from the losers to the middle, then to the winner.
class ResultAnimation : public gameElements::IAnimation {
 public:
  using Seat = Ref<AbstractPlayerStateView>;

  // The container's origin is where the chips gather.
  explicit ResultAnimation(const Ref<platform::Container>& container) : container_(container) {}
  // Adds a seat that takes part in the games.
  void addTarget(const Seat& seat) { targets_ += seat; }

  // What the next `play` shows.
  void setResult(const Ref<GameResult>& result) { result_ = result; }
  void play() override;
  void dispose() override;

 private:
  // Null for an empty chair and for a player who has not played.
  const Score* scoreOf(const Seat& seat) const;
  // 0 for a loser.
  std::int64_t wonBy(const Seat& seat) const;
  void showScores();
  void collect();
  void sendToMiddle(const Ref<Chip>& chip, const ChipsStack& stack);
  void share();
  void sendToPlayer(const Seat& seat, int chips);
  void bookGains();
  void honourWinner();
  void end();

  // `dispose` cancels the step.
  void setTimeout(const std::function<void()>& step, double milliseconds);
  // Moves the chip into `space` without a jump, then lets it fly to `target`.
  void fly(const Ref<Chip>& chip, platform::Container& space, const QPointF& target,
           const std::function<void()>& landed);

  const Ref<platform::Container> container_;
  QList<Seat> targets_;
  Ref<GameResult> result_;
  QList<Ref<Chip>> heap_;
  int flights_ = 0;
  QList<platform::TimerHandle> steps_;
};

}  // namespace der2::gameTable
