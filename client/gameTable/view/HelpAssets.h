#pragma once

#include "client/gameElements/TitledGuiButton.h"
#include "client/gameTable/view/HelpPages.h"

namespace der2::gameTable {

// The help button, and the rules over the darkened table.
class HelpAssets : public platform::Container {
 public:
  using Button = Ref<gameElements::TitledGuiButton>;

  HelpAssets();

  // Pages count from 1; 0 removes the page.
  void showPage(int number);
  int page() const { return page_; }

  // Opens and closes the help.
  const Ref<kit::guiModule::gui::GuiBitmap> closeButton;
  const Ref<platform::Container> container;
  const Button prevButton;
  const Button nextButton;
  const Button startPlayingButton;

 private:
  int page_ = 0;
  const Ref<platform::Container> pagePlace_;
  const Ref<gameElements::GuiTextField> counter_;
};

}  // namespace der2::gameTable
