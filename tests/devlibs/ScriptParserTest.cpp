/*
 * Runs small scripts through the parser with handlers that record their arguments, and runs a
 * block that parses its script late. The words passed to a handler show how arguments are split,
 * unescaped and converted to their declared classes. The delay of the returned action shows when
 * its handler ran, which lets the section tests tell order and replacement apart. The last test
 * uses the run's stepped clock to time actions.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devlibs/devlib/actions/DelayedActionsSequenceBlock.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "tests/platform/TestRun.h"

using namespace devlib::actions;
using platform::make;
using platform::Value;
using testing::ElementsAre;
using Class = ActionParameter::Class;

namespace {

class ScriptParserTest : public TestRun {
 protected:
  // The recording handler joins one call's arguments into one entry of said, then returns a delay
  // equal to the number of entries so far. The third call since said was cleared therefore gives
  // delayBefore() 3.
  void SetUp() override {
    const auto says = [this](const QList<Value>& values) {
      QStringList words;
      for (const Value& value : values) words += value.isNone() ? "none" : value.dump();
      said += words.join(' ');
      return ActionList{make<DelayAction>(said.size())};
    };
    // "SAY" is registered again without a handler, yet "SAY( a b , c)" must still reach the first
    // one: names ignore case and an empty registration displaces nothing.
    parser->registerHandlers({{"say", says, {{"word", Class::String, "default"}}},
                              {"typed",
                               says,
                               {{"flag", Class::Boolean},
                                {"whole", Class::Int},
                                {"real", Class::Number},
                                {"text", Class::Object}}},
                              {"SAY", nullptr, {}}});
  }

  const platform::Ref<ScriptParser> parser = make<ScriptParser>();
  QStringList said;
};

}  // namespace

TEST_F(ScriptParserTest, ReadsStatementsAndArguments) {
  // Surplus arguments are dropped and outer spaces trimmed. An Int is cut, so 2.9 gives 2; text
  // that does not convert gives false or 0, and "True" does not count as true. Empty brackets pass
  // an empty string, not the declared default. A space before the bracket or an unknown name
  // yields no call.
  const std::pair<const char*, QStringList> cases[] = {
      {"say(a)", {"\"a\""}},
      {"SAY( a b , c)", {"\"a b\""}},
      {R"(say(a\, b))", {"\"a, b\""}},
      {R"(say(a\/\/b) // said)", {"\"a//b\""}},
      {"say(1); say(2)\rsay(3)\n\n;", {"\"1\"", "\"2\"", "\"3\""}},
      {"say()", {"\"\""}},
      {"say(f(x))", {"\"f(x)\""}},
      {"// say(a)", {}},
      {"say (a)", {}},
      {"unknown(a)", {}},
      {"typed(true, 2.9, .5, null)", {"true 2 0.5 \"null\""}},
      {"typed(True, x,,)", {"false 0 0 \"\""}},
  };
  for (const auto& [script, words] : cases) {
    said.clear();
    parser->parseScript(script);
    EXPECT_EQ(said, words) << script;
  }
  // A control character inside an argument is an error, unlike an unknown statement, which is
  // skipped.
  EXPECT_THROW(parser->parseScript(QString("say(") + QChar(1) + ")"), platform::Error);
}

TEST_F(ScriptParserTest, KeepsSectionsApartAndInOrder) {
  // "#zoo" replaces "#Zoo" because section names ignore case, and the text before the first
  // heading becomes "_main".
  const QString script =
      "say(main)\n#Zoo\nsay(old)\n#apes\nsay(ape)\n#zoo\nsay(a);say(b)\n#\nsay(x)";
  const auto groups = parser->parseScriptIntoGroups(script);
  EXPECT_THAT(groups.keys(), ElementsAre("_main", "apes", "zoo"));
  EXPECT_EQ(groups["zoo"].size(), 2);
  EXPECT_EQ(parser->parseScript(script, "ZOO").size(), 2);
  EXPECT_EQ(parser->parseScript(script, "lions").size(), 0);
  said.clear();
  QList<double> order;
  for (const auto& action : parser->parseScript(script)) order += action->delayBefore();
  // The handlers count main 1, old 2, ape 3, a 4 and b 5. The missing 2 shows that the old section
  // was parsed and then replaced; nothing from the nameless last section appears either.
  EXPECT_THAT(order, ElementsAre(1, 3, 4, 5));
  EXPECT_TRUE(parser->parseScriptIntoGroups("").isEmpty());
}

TEST_F(ScriptParserTest, ParsesParallelBlocksWhenExecuted) {
  const auto block = make<DelayedActionsSequenceBlock>(
      parser, "#go\nbeginParallelBlock()\ndelay(2)\ndelay(1)\nENDPARALLELBLOCK()\ndelay(1)", "go");
  bool ended = false;
  block->addEventListener("complete", platform::callback([&] { ended = true; }));
  // The list is empty until execute(), which is when the script is parsed.
  EXPECT_EQ(block->actions().size(), 0);
  block->execute();
  EXPECT_EQ(block->actions().size(), 1);
  // The parallel delays of 2 s and 1 s last as long as the longer one, and the final 1 s follows
  // them, so the end comes at exactly 3000 ms.
  run.step(2999);
  EXPECT_FALSE(ended);
  run.step(1);
  EXPECT_TRUE(ended);
}
