/*
 * Runs a drop-down field whose list opens under it. ComboSelectorAssets holds a closed look and an
 * open look and swaps them, while ComboSelector keeps the entries, the selected one and the open
 * state. setData rebuilds the rows; a tap on a row goes through select, which rebuilds them again,
 * closes the list and sends CHANGE. While the list is open, a listener on the stage closes it on a
 * click elsewhere.
 */
#include "client/main/view/options/ComboSelector.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "platform/Stage.h"

namespace der2::main::view::options {

using effects::setGold;
using kit::guiModule::gui::GuiBitmap;

namespace {

constexpr double kRow = 54;  // design pixels

Ref<GuiBitmap> picture(const QString& name) {
  return make<GuiBitmap>("settings/" + name, assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS);
}

}  // namespace

ComboSelectorListItemAssets::ComboSelectorListItemAssets(bool hasBackground) {
  if (hasBackground) {
    const auto ground = picture("languageselectbg");
    ground->moveTo(s(18), s(5));
    addChild(ground);
  }
  // Lets a tap on the text reach the row's background, which lies under the label.
  labelF->setTakesPointer(false);
  addChild(labelF);
}

void ComboSelectorListItemAssets::setSelected(bool selected) {
  setAlpha(selected ? 0.5 : 1);
  setHandCursor(!selected);
}

ComboSelectorAssets::ComboSelectorAssets()
    : background(picture("language1bg")),
      background2(picture("language2bg")),
      arrow(picture("languagearrowdown")),
      arrow2(picture("languagearrowup")) {
  for (const Picture& each : {arrow, arrow2}) {
    // Right-aligned with a margin and centred vertically: a field 300 wide and 60 high with an
    // arrow of 30 by 20 and a margin of 20 puts it at 250, 20.
    each->moveTo(background->width() - each->width() - s(20),
                 (background->height() - each->height()) / 2);
    each->setTakesPointer(false);
  }
  header->setTakesPointer(false);
  header->setChildrenTakePointer(false);
  list->setY(background->height());
  background->setHandCursor(true);
  add(background2, background, arrow, arrow2, header, list);
  setOpened(false);
}

void ComboSelectorAssets::setOpened(bool opened) {
  // Measured anew at each call because the number of rows varies. Rows changed by setData
  // therefore count from the next setOpened.
  background2->setHeight(list->y() + list->height() + s(18));
  for (const Ref<platform::DisplayObject>& part :
       {Ref<platform::DisplayObject>(background2), Ref<platform::DisplayObject>(arrow2),
        Ref<platform::DisplayObject>(list)}) {
    part->setVisible(opened);
  }
  background->setVisible(!opened);
  arrow->setVisible(!opened);
}

ComboSelector::ComboSelector(const Ref<ComboSelectorAssets>& view) : ViewController(view) {
  view->setVisible(false);
  view->addEventListener("click", callback(this, &ComboSelector::toggle));
}

// Does not send CHANGE, so owners can refresh the selector from their CHANGE handler without a
// loop. The header takes its caption from the entry whose data matches, not from current.label,
// and stays empty if none matches.
void ComboSelector::setData(const IComboData& current, const QList<IComboData>& entries) {
  selected_ = current;
  entries_ = entries;
  view().list->removeChildren();
  setGold(view().header->labelF, {});
  double y = 0;
  for (const IComboData& entry : entries) {
    const auto item = make<ComboSelectorListItemAssets>();
    const bool isCurrent = entry.data == current.data;
    setGold(item->labelF, entry.label);
    item->setSelected(isCurrent);
    item->setY(y);
    y += s(kRow);
    // Stops the click before it reaches the selector, which would toggle the list.
    item->addEventListener("click", callback(this, [this, entry](platform::Event& event) {
                             event.stop();
                             select(entry);
                           }));
    view().list->addChild(item);
    if (isCurrent) setGold(view().header->labelF, entry.label);
  }
  view().setVisible(entries.size() > 1);
}

void ComboSelector::select(const IComboData& entry) {
  if (entry.data == selected_.data) return;
  // setData assigns entries_, so it gets a copy to walk through instead of the member itself.
  setData(entry, QList<IComboData>(entries_));
  setOpened(false);
  dispatchEvent(CHANGE);
}

void ComboSelector::setOpened(bool opened) {
  opened_ = opened;
  view().setOpened(opened);
  platform::Stage* stage = view().stage();
  if (!stage) return;
  stage->holdTaps();
  const auto outside = callback(this, &ComboSelector::onStageClick);
  if (opened)
    stage->addEventListener("click", outside);
  else
    stage->removeEventListener("click", outside);
}

void ComboSelector::onStageClick(platform::PointerEvent& event) {
  // Clicks within the bounds are left to the rows and to toggle. Without this test, the click that
  // opens the list could close it again on reaching the stage.
  if (!view().getBounds(view().stage()).contains({event.stageX(), event.stageY()}))
    setOpened(false);
}

}  // namespace der2::main::view::options
