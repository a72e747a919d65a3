#pragma once

#include "devlibs/devlib/display/DisplayObjectWrapper.h"

namespace der2::gameTable {

class HelpAssets : public platform::Container {};

// The rules in four pages over the table, behind their button.
class HelpView : public devlib::display::DisplayObjectWrapper {
 public:
  explicit HelpView(const platform::Ref<HelpAssets>& view) : DisplayObjectWrapper(view) {}

  bool opened() const { return false; }
  // Always at the first page.
  void open();
  void close();
  // Closes it for whoever has not finished a game yet.
  void onGameEnd();
};

}  // namespace der2::gameTable
