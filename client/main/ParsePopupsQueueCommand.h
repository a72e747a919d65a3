#pragma once

#include <functional>

#include "client/common/AbstractCommand.h"
#include "devlibs/devlib/actions/IAction.h"

namespace der2::main {

// "parsePopupsQueue": turns the windows that a server asks for into entries of the popups queue, in
// their order. A window that can't be shown now, or that nobody knows, is left out with a
// line in the log.
class ParsePopupsQueueCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  using Action = Ref<devlib::actions::IAction>;

  // None for a window that queues nothing.
  Action actionFor(const QString& window, const Value& params);
  Action popup(const QString& mediator, const Value& data = {}) const;
  Action invite(const Value& params) const;
  Action gifts() const;
  Action wheel();
  Action unlockedTable(const Value& params) const;

  int priority_ = 10;
  bool hadWheel_ = false;
};

}  // namespace der2::main
