/*
 * Shows the game's small controls side by side, in states that are set by code, so that one
 * picture needs no input from a user. controlsPage runs one helper per group, and each helper puts
 * views on the page in design pixels, then wraps them in a control or sets their state. The two
 * classes draw simple views of their own, which the tabs and the radio buttons switch through
 * selectFrame.
 */
#include "client/assets/DialogAssets.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/ScrollAssets.h"
#include "client/assets/TutorialAssets.h"
#include "client/core/Localization.h"
#include "client/gameElements/CheckBox.h"
#include "client/gameElements/Scroll.h"
#include "client/gameElements/SmartInput.h"
#include "client/gameElements/Tabs.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "pages.h"

using namespace der2::assets;
using namespace der2::gameElements;
using der2::core::Localization;
using platform::make;
using platform::Ref;

namespace {

// Bound by reference, so this line makes no copy while globals are still being constructed.
const QString& kDialogs = EmbeddedAssets::DIALOGS_ASSETS0_ATLAS;

// A tab like those of the store: brighter while it is selected.
class PlainTab : public TabView {
 public:
  // Selects frame 1 at the end, because without it the tab would have no background until
  // something selects a frame.
  PlainTab() : label_(GlobalAssets::getNewTextField(24, 150, 56, "center")) {
    label_->metaData = GuiTextField::MetaData{.middle = true};
    addChild(label_);
    selectFrame(1);
  }
  Ref<platform::TextField> label() const override { return label_; }
  double spacing() const override { return Page::scaled(160); }
  // Frame 2 is the bright look, and any other number gives the dark one. The old shape is cleared
  // first, or the shapes would pile up with every change.
  void selectFrame(const platform::Value& frame) override {
    graphics().clear();
    graphics().fill(frame.toInt() == 2 ? 0x2f8f6b : 0x14503b);
    graphics().roundRect(0, 0, Page::scaled(150), Page::scaled(56), Page::scaled(16));
    graphics().endFill();
  }

 private:
  const Ref<GuiTextField> label_;
};

// A radio button that draws its own looks.
class Dot : public platform::Container, public platform::FrameView {
 public:
  // Frame 1 is the chosen look here, unlike in the tab above, where frame 2 is the bright one. The
  // ring and its dark disc are drawn for every frame, and the inner disc is added for frame 1.
  // With radius 17 and a line of 3 the ring reaches 18.5 from its centre at 20, so it stays within
  // a square of 40.
  void selectFrame(const platform::Value& frame) override {
    const double middle = Page::scaled(20);
    graphics().clear();
    graphics().line(Page::scaled(3), 0xe8cf8a);
    graphics().fill(0x0b2c22);
    graphics().circle(middle, middle, Page::scaled(17));
    graphics().endFill();
    if (frame.toInt() != 1) return;
    graphics().fill(0x7fe04a);
    graphics().circle(middle, middle, Page::scaled(8));
    graphics().endFill();
  }
};

// Leaves the caption to the caller, and gives the look it will have: its size, and a place in the
// middle of the button.
Ref<TitledGuiButton> button(const QString& picture, const QString& atlas, int size) {
  TitledGuiButton::Label look;
  look.fontSize = size;
  look.align = "center";
  look.place = kit::guiModule::gui::GuiElementAlignmentMethods::PARENT_MIDDLE_CENTER;
  return make<TitledGuiButton>(picture, atlas, look);
}

void buttons(Page& page) {
  page.heading("Titled buttons", 30, 14);
  // put() returns the object with its own type, which is why the caption can be set in the same
  // statement.
  page.put(button("quick buy/btn1", kDialogs, 24), 30, 50)->setCaption("Buy");
  page.put(button("quick buy/btn2", kDialogs, 24), 30, 130)->setCaption("OK");
  page.put(button("quick buy/btn3", kDialogs, 24), 30, 210)->setCaption("Cancel");
  page.put(button("dialog tutorial/btn1", EmbeddedAssets::DIALOGS_ASSETS1_ATLAS, 30), 30, 290)
      ->setCaption("Next");
}

void choices(Page& page) {
  page.heading("Check boxes, radio buttons", 330, 14);
  const auto box = [] {
    return make<CheckBoxAssets>(kDialogs, "bonus/sharecheck", "bonus/sharebox");
  };
  for (const bool on : {true, false}) {
    make<CheckBox>(page.put(box(), on ? 330 : 390, 50))->setSelected(on);
  }
  const auto group = make<RadioButtonGroup>();
  // The dots stand 50 apart, at 470, 520 and 570.
  for (int i = 0; i < 3; ++i)
    group->addButton(make<RadioButton>(page.put(make<Dot>(), 470 + 50 * i, 50)));
  group->selectById(1);
}

void tabs(Page& page) {
  page.heading("Tabs, the second one selected", 330, 120);
  const auto row = page.put(make<platform::Container>(), 330, 150);
  // The container gets a factory and makes its tabs through it. The factory ignores its flag, so
  // the tabs all start out alike.
  const auto tabs = make<TabsContainer>(row, [](bool) { return make<PlainTab>(); });
  for (const char* name : {"Chips", "Coins", "Boosts"})
    tabs->addItem(name, platform::callback([] {}), true);
  // Indexes count from zero, so 1 selects "Coins".
  tabs->selectByIndex(1);
}

void inputs(Page& page) {
  page.heading("Inputs: hint, typed", 330, 240);
  double y = 270;
  for (const char* typed : {"", "Typed text"}) {
    const auto field = GlobalAssets::getNewTextField(20, 300, 34, "left", 0, 0x222222);
    field->setInput(true);
    field->setBackground(true, 0xf4ecd8);
    const auto input = make<SmartInput>(page.put(field, 330, y), "Your message");
    // Looks at the first character, so an empty string sets no text and leaves the field to its
    // hint. The text is set after the input has taken over the field.
    if (*typed) field->setText(typed);
    y += 50;
  }
}

void scrolls(Page& page) {
  page.heading("Scroll: at 0, 5 and 9 of 10", 860, 14);
  for (const int value : {0, 5, 9}) {
    // The value also spreads the scrolls along the page: 0, 5 and 9 give 860, 920 and 968.
    const auto scroll = make<Scroll>(page.put(make<ScrollAssets>(), 860 + value * 12, 50));
    scroll->setMax(10);
    scroll->setValue(value);
  }
}

}  // namespace

void controlsPage(Page& page) {
  buttons(page);
  choices(page);
  tabs(page);
  inputs(page);
  scrolls(page);
  page.heading("The tutorial's panel", 30, 390);
  const auto panel = page.put(make<TutorialPanelView>(), 30, 420);
  // The panel comes without texts of its own choosing here: the page gives it a sample line and
  // leaves just the "Next" button visible.
  Localization::setText(panel->labelF, "Play a higher pair, or pass.", Localization::FONT_FAT);
  panel->nextBtn->setCaption("Next");
  panel->skipBtn->setVisible(false);
  panel->exitBtn->setVisible(false);
}
