/*
 * Shows one table as a card and turns a tap into the event that fits its state: join, unlock or
 * buy fenniks. The constructor writes the fixed titles, and `redraw` writes what changes with
 * `table_`. While the lock opens, `unlocking_` makes `updateData` store the new table without
 * drawing it, and the end of the opening draws the latest one.
 */
#include "client/lobby/TableView.h"

#include "client/common/IMVCActor.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "platform/Runtime.h"

namespace der2::lobby {

using core::GUIElementsManagerEvent;
using core::Localization;

namespace {

QString textOf(const QString& id, const Value& vars = Value::object()) {
  return common::IMVCActor::localization()->getTextExt(id, vars);
}

void write(const Ref<gameElements::BrisloLabel>& label, const QString& text,
           const QString& style = Localization::FONT_FAT) {
  Localization::setText(label->textField, text, style);
}

QString promptOf(const TableDefinitionVO& table) {
  // This check decides first: a table further down the line gets this prompt whatever
  // `canUnlockByFenniks` says.
  if (!table.firstLocked) return "TableView_UnlockPreviousFirst";
  return table.canUnlockByFenniks ? "TableView_UnlockForFenniks"
                                  : "TableView_UnlockNotEnoughFenniks";
}

}  // namespace

TableView::TableView(const Table& table) : ViewController(make<TableViewAssets>()), table_(table) {
  TableViewAssets& card = view();
  card.setChildrenTakePointer(false);
  card.addEventListener("click", callback(this, &TableView::onClick));
  // Frame and avatar are set only here. `redraw` leaves them alone, so a later record is taken to
  // describe the same table.
  card.selectFrame(table->colorIndex);
  card.setAvatar(table->avatarPath);
  write(card.speedTitle, textOf("TableView_Speed"));
  write(card.playersTitle, textOf("TableView_Players"));
  write(card.stakeTitle, textOf("TableView_CardValue"));
  redraw();
}

void TableView::setUp() {
  GUIElementsManagerEvent::registerObject(view(), "table" + QString::number(table_->id));
}

void TableView::tearDown() { GUIElementsManagerEvent::unregisterObject(view()); }

void TableView::updateData(const Table& table) {
  table_ = table;
  if (!unlocking_) redraw();
}

void TableView::redraw() {
  const TableViewAssets& card = view();
  write(card.title, textOf(table_->title));
  write(card.subtitle, textOf(table_->subtitle), Localization::FONT_BASIC);
  write(card.speed, QString::number(table_->speed));
  write(card.players, QString::number(table_->players));
  write(card.stake, QString::number(table_->unit));

  // A locked table that the player can't pay for yet still counts if it is the first locked one,
  // since a tap on it leads to buying fenniks.
  const bool canBeOpened = !table_->locked || table_->canUnlockByFenniks || table_->firstLocked;
  view().setHandCursor(canBeOpened && !table_->comingSoon);
  card.blocker->setVisible(table_->locked || table_->comingSoon);
  // A table that is coming soon is covered without a lock, even if it is locked as well, and needs
  // none of the unlock texts below.
  card.blocker->showLock(!table_->comingSoon);
  if (!table_->locked || table_->comingSoon) return;
  write(card.blocker->unlockForTxt,
        textOf("TableView_UnlockInLevel", Value::object({{"LEVEL", table_->minLevel}})));
  write(card.blocker->promptTxt, textOf(promptOf(*table_)));
  write(card.blocker->fenniksTxt, QString::number(table_->fenniksToUnlock));
}

void TableView::onClick() {
  const auto send = [this](const QString& type) { dispatchEvent(make<TableEvent>(type, table_)); };
  if (table_->comingSoon) return;
  if (!table_->locked) return send(TableEvent::JOIN);
  if (table_->canUnlockByFenniks) {
    // Taps go off before the event is sent, so a listener that answers at once with
    // `setWaiting(false)` has the last word.
    setWaiting(true);
    send(TableEvent::UNLOCK);
  } else if (table_->firstLocked) {
    send(TableEvent::BUY_FENNIKS);
  }
}

void TableView::setWaiting(bool waits) { view().setTakesPointer(!waits); }

void TableView::unlock() {
  // Set before the opening starts, so that a record arriving meanwhile can't redraw the blocker
  // halfway. The final `redraw` hides the blocker only if `updateData` has by then brought a table
  // that is no longer locked.
  unlocking_ = true;
  setWaiting(false);
  // A second tap on the lock must not enter the table.
  platform::Runtime::current().stage().holdTaps();
  view().blocker->open(callback(this, [this] {
    unlocking_ = false;
    redraw();
  }));
}

}  // namespace der2::lobby
