#pragma once

#include <optional>

#include "client/common/Names.h"
#include "client/gameTable/PlayerGuiState.h"

namespace der2::ftue {

// Decides when a balloon may appear: from a certain game on, at events that pass a test.
class BaloonDisplayCondition : public platform::Object {
 public:
  inline static const QString PLAYER_STATE = QStringLiteral("player_state");

  // Games count from 1.
  explicit BaloonDisplayCondition(int numGame) : numGame_(numGame) {}

  int numGame() const { return numGame_; }
  // The events to test: kinds of room messages in lower case, or `PLAYER_STATE`.
  virtual QStringList events() const { return {}; }
  virtual bool test(const Value&) { return true; }
  virtual void setPlayerId(const QString&) {}

 private:
  const int numGame_;
};

// A field of a message and the text to compare it with. Subclasses compare them in `test`, which
// fails by default.
class ObjectFieldTest : public platform::Object {
 public:
  ObjectFieldTest(const QString& fieldName, const QString& fieldValue)
      : fieldName_(fieldName), fieldValue_(fieldValue) {}

  const QString& fieldName() const { return fieldName_; }
  const QString& fieldValue() const { return fieldValue_; }
  // Replaces the first "{name}" in the value.
  void injectParameter(const QString& name, const QString& value);
  virtual bool test(const Value&) const { return false; }

 private:
  const QString fieldName_;
  QString fieldValue_;
};

// Passes for room messages whose fields pass all tests, in which "{me}" is the player's id.
class GrsMessageBaloonDisplayCondition : public BaloonDisplayCondition {
 public:
  using Tests = QList<Ref<ObjectFieldTest>>;

  GrsMessageBaloonDisplayCondition(int numGame, const QString& messageTemplate,
                                   const Tests& tests = {})
      : BaloonDisplayCondition(numGame), template_(messageTemplate), tests_(tests) {}

  QStringList events() const override { return {template_}; }
  bool test(const Value& message) override { return performTests(message); }
  void setPlayerId(const QString& id) override;

 protected:
  bool performTests(const Value& message) const;

  const QString template_;

 private:
  const Tests tests_;
};

// Counts the messages that pass the tests, and passes only for number `countToSuccess`. A
// `resetTemplate` message restarts the count.
class GrsMessagePairBaloonDisplayCondition : public GrsMessageBaloonDisplayCondition {
 public:
  GrsMessagePairBaloonDisplayCondition(int numGame, const QString& messageTemplate,
                                       const QString& resetTemplate, int countToSuccess,
                                       const Tests& tests = {})
      : GrsMessageBaloonDisplayCondition(numGame, messageTemplate, tests),
        resetTemplate_(resetTemplate),
        countToSuccess_(countToSuccess) {}

  QStringList events() const override { return {template_, resetTemplate_}; }
  bool test(const Value& message) override;

 private:
  const QString resetTemplate_;
  const int countToSuccess_;
  int count_ = 0;
};

// Tests the cards on the table and the selected ones. Always fails unless overridden.
class CardTest : public platform::Object {
 public:
  virtual bool test(const gameTable::Cards& cardsOnTable, const gameTable::Cards& selected) const;
};

// The state that the player's controls must have. Members without a value match anything, but an
// empty status matches only an empty status.
struct PlayerStateTest {
  std::optional<bool> playButtonEnabled;
  std::optional<bool> playButtonDisabledClick;
  std::optional<bool> cardSelectedByHand;
  QString status;
  Ref<CardTest> cardsTest;

  bool test(const gameTable::PlayerGuiState& state) const;
};

class PlayerStateDisplayCondition : public BaloonDisplayCondition {
 public:
  PlayerStateDisplayCondition(int numGame, const PlayerStateTest& test)
      : BaloonDisplayCondition(numGame), test_(test) {}

  QStringList events() const override { return {PLAYER_STATE}; }
  bool test(const Value& change) override;

 private:
  const PlayerStateTest test_;
};

// The balloons that must have been shown before: all of them, or any.
struct PreviousBaloonDisplayCondition {
  QStringList ids;
  bool requireAll = false;
};

}  // namespace der2::ftue
