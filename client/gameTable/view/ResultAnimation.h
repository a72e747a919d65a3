#pragma once

#include "client/gameTable/view/AbstractPlayerStateView.h"
#include "client/gameTable/view/Animations.h"

namespace der2::gameTable {

// The end of a game: medals, and the chips' way from the losers to the winner.
class ResultAnimation : public IAnimation {
 public:
  using Seat = Ref<AbstractPlayerStateView>;

  // The container's origin is where the chips gather.
  ResultAnimation(const Ref<platform::Container>& container, const QList<Seat>& seats);

  // What the next `play` shows.
  void setResult(const Ref<GameResult>& result) { result_ = result; }
  void play() override;
  void dispose() override;

 private:
  Ref<GameResult> result_;
};

}  // namespace der2::gameTable
