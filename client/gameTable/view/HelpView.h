#pragma once

#include "client/gameTable/view/HelpAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameTable {

// The rules in four pages over the table, opened by a button.
class HelpView : public devlib::display::ViewController<HelpAssets> {
 public:
  explicit HelpView(const Ref<HelpAssets>& view);

  // Shows the first page.
  void open();
  void close();
  // Closes the help if this was the player's first game.
  void onGameEnd();

 protected:
  void setUp() override;

 private:
  void toggle();
  void setOpened(bool opened);
  void next();
  void startPlaying();

  bool opened_ = false;
};

}  // namespace der2::gameTable
