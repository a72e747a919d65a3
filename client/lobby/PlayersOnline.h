/*
 * Keeps the last count of players beside the view that shows it, so that the number can be read
 * back without parsing the text.
 */
#pragma once

#include "client/assets/BackgroundAssets.h"
#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::lobby {

class PlayersOnline : public devlib::display::ViewController<assets::PlayersOnlineAssets> {
 public:
  explicit PlayersOnline(const Ref<assets::PlayersOnlineAssets>& view);
  unsigned playersCount() const { return playersCount_; }
  void setPlayersCount(unsigned count);

 private:
  unsigned playersCount_ = 0;
};

}  // namespace der2::lobby
