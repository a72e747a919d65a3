#pragma once

#include <optional>

#include "client/common/Names.h"
#include "client/gameTable/PlayerGuiState.h"

namespace der2::ftue {

// When a balloon may appear: from a certain game of the player's on, and at an event that suits.
class BaloonDisplayCondition : public platform::Object {
 public:
  inline static const QString PLAYER_STATE = QStringLiteral("player_state");

  // The first game is number 1.
  explicit BaloonDisplayCondition(int numGame) : numGame_(numGame) {}

  int numGame() const { return numGame_; }
  // What it is tested with: messages of the room, in lower case, or `PLAYER_STATE`.
  virtual QStringList events() const { return {}; }
  virtual bool test(const Value&) { return true; }
  virtual void setPlayerId(const QString&) {}

 private:
  const int numGame_;
};

// Compares a field of a message with a text. It has no comparison of its own: a balloon that needs
// one brings it, and none appears without.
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

// A message of the room whose fields all pass. "{me}" in their values stands for the player's id.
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

// The n-th such message since the last one of another kind.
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

// Judges the cards on the table and the selected ones; like `ObjectFieldTest`, it refuses until a
// balloon brings its own judgement.
class CardTest : public platform::Object {
 public:
  virtual bool test(const gameTable::Cards& cardsOnTable, const gameTable::Cards& selected) const;
};

// What the own controls must look like. What is left open doesn't matter, but for the status: left
// open, it asks for a seat without one.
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

// Which balloons must have been shown before: all of these, or any.
struct PreviousBaloonDisplayCondition {
  QStringList ids;
  bool requireAll = false;
};

}  // namespace der2::ftue
