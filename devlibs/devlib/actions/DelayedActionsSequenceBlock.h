#pragma once

#include "devlibs/devlib/actions/ActionsSequenceBlock.h"
#include "devlibs/devlib/actions/ScriptParser.h"

namespace devlib::actions {

// A sequence that parses its section of a script each time it starts.
class DelayedActionsSequenceBlock : public ActionsSequenceBlock {
 public:
  DelayedActionsSequenceBlock(const platform::Ref<ScriptParser>& parser, const QString& script,
                              const QString& section = {})
      : parser_(parser), script_(script), section_(section) {}

  void execute() override {
    ActionList actions = parser_->parseScript(script_, section_);
    pushActions(actions);
    ActionsSequenceBlock::execute();
  }

 private:
  platform::Ref<ScriptParser> parser_;
  QString script_;
  QString section_;
};

}  // namespace devlib::actions
