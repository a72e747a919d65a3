#pragma once

#include <functional>

#include "client/common/AbstractCommand.h"
#include "devlibs/devlib/actions/IAction.h"

namespace der2::main {

// "parsePopupsQueue": adds the windows that a server asks for to the popups queue, in their order.
// Windows that are unknown or can't be shown now are logged and left out.
class ParsePopupsQueueCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  using Action = Ref<devlib::actions::IAction>;

  // Null if there is nothing to queue.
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
