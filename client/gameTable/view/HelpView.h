#pragma once

#include "client/gameTable/view/HelpAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameTable {

// The rules in four pages over the table, behind their button.
class HelpView : public devlib::display::ViewController<HelpAssets> {
 public:
  explicit HelpView(const Ref<HelpAssets>& view);

  // Always at the first page.
  void open();
  void close();
  // Closes it for whoever has not finished a game yet.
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
