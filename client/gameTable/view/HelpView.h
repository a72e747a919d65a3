#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameTable {

class HelpAssets : public platform::Container {};

// The rules in four pages over the table, behind their button.
class HelpView : public devlib::display::ViewController<HelpAssets> {
 public:
  explicit HelpView(const Ref<HelpAssets>& view) : ViewController(view) {}

  // Always at the first page.
  void open();
  void close();
  // Closes it for whoever has not finished a game yet.
  void onGameEnd();
};

}  // namespace der2::gameTable
