/*
 * Lays out the help button and the panel with the rules, and swaps the page inside the panel. The
 * constructor builds the frame, buttons and counter once and leaves the panel hidden and
 * transparent; showing and fading it is up to the owner. After that, showPage replaces the content
 * of pagePlace_ and fits the buttons and the counter to the page number.
 */
#include "client/gameTable/view/HelpAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameTable/view/TableLines.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using core::Localization;
using gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiBitmap;

namespace {

const QString& atlas() { return EmbeddedAssets::INSTRUCTIONS_ASSETS_ATLAS; }

HelpAssets::Button button(const char* picture) {
  const auto result = make<TitledGuiButton>(picture, atlas(), TitledGuiButton::Label::centred(30));
  result->setHandCursor(true);
  return result;
}

}  // namespace

HelpAssets::HelpAssets()
    : closeButton(make<GuiBitmap>("help/helpbtn", EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS)),
      container(make<Container>()),
      prevButton(button("basebtn1")),
      nextButton(button("basebtn2")),
      startPlayingButton(button("basebtn3")),
      pagePlace_(make<Container>()),
      counter_(assets::GlobalAssets::getNewTextField(30, 100, 60, "center")) {
  const TableLines lines;
  const auto dark = make<Container>();
  dark->graphics().fill(0, 0.8);
  dark->graphics().rect(0, 0, s(lines.width), s(lines.height));
  dark->setTakesPointer(false);
  const auto frame = make<GuiBitmap>("basebg", atlas());
  const double middle = s(lines.middle);
  const double top = s(lines.height - 120);
  frame->moveTo(middle - frame->width() / 2, s(lines.centre - 30) - frame->height() / 2);
  pagePlace_->moveTo(frame->x() + s(20), frame->y() + s(20));
  nextButton->moveTo(middle + s(8), top);
  // Shares its place with nextButton; showPage makes just one of the two visible.
  startPlayingButton->moveTo(middle + s(8), top);
  // Subtracting its own width puts the right edge 16 design pixels left of the middle, whatever
  // the width of the picture.
  prevButton->moveTo(middle - s(16) - prevButton->width(), top);
  counter_->moveTo(prevButton->x() - s(130), top);
  counter_->metaData = gameElements::GuiTextField::MetaData{.middle = true};
  effects::MetalEffect::registerText(counter_);
  // Later children lie on top, so the dark cover comes first and the page lies over the frame.
  container->add(dark, frame, pagePlace_, prevButton, nextButton, startPlayingButton, counter_);
  container->setVisible(false);
  container->setAlpha(0);
  container->setAppearsWhole(true);
  closeButton->moveTo(s(lines.width - 90), s(20));
  closeButton->setHandCursor(true);
  // The button stays outside the container, so it remains visible while the rules are hidden and
  // can open them.
  add(container, closeButton);
}

void HelpAssets::showPage(int number) {
  // Asking for the page already shown keeps it as it is instead of building it again.
  if (std::exchange(page_, number) == number) return;
  pagePlace_->removeChildren();
  // Without a page the buttons and the counter keep their last state, which the next page
  // overwrites.
  if (number == 0) return;
  pagePlace_->addChild(make<HelpPage>(number));
  prevButton->setVisible(number > 1);
  nextButton->setVisible(number < HelpPage::kPages);
  startPlayingButton->setVisible(number == HelpPage::kPages);
  Localization::setText(counter_, QString("%1 / %2").arg(number).arg(HelpPage::kPages),
                        Localization::FONT_FAT);
}

}  // namespace der2::gameTable
