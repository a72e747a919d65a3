#pragma once

#include "client/lobby/TableDefinitionVO.h"
#include "client/lobby/TableViewAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::lobby {

// What the player wants to do with a table.
class TableEvent : public platform::Event {
 public:
  inline static const QString JOIN = QStringLiteral("join");
  inline static const QString UNLOCK = QStringLiteral("unlock");
  inline static const QString BUY_FENNIKS = QStringLiteral("buyFenniks");

  TableEvent(const QString& type, const Ref<TableDefinitionVO>& table)
      : Event(type), table(table) {}
  Ref<Event> clone() const override { return make<TableEvent>(type(), table); }

  const Ref<TableDefinitionVO> table;
};

// Shows a table on its card. A click sends a `TableEvent`.
class TableView : public devlib::display::ViewController<TableViewAssets> {
 public:
  using Table = Ref<TableDefinitionVO>;

  explicit TableView(const Table& table);

  const Table& table() const { return table_; }
  // If the unlock animation is running, the new data shows at its end.
  void updateData(const Table& table);
  // Plays the unlock animation.
  void unlock();
  // A card that waits for the server takes no clicks.
  void setWaiting(bool waits);

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  void onClick();
  void redraw();

  Table table_;
  bool unlocking_ = false;
};

}  // namespace der2::lobby
