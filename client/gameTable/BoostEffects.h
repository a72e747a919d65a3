#pragma once

#include "client/gameTable/TableValues.h"
#include "platform/mvc/Facade.h"

namespace der2::gameTable {

// The part of the table's screen that boosts use, implemented by `GameTableView`.
class BoostStage {
 public:
  virtual ~BoostStage() = default;
  // Shows the card above that player's seat for a moment. The player's own seat shows nothing.
  virtual void showCardBlink(const QString& playerId, const QString& cardId) = 0;
  // Plays the explosion of the last card in the player's own hand. Returns false for other seats,
  // and if there is no card.
  virtual bool explodeLastCard(PlayerState& seat) = 0;
};

// What a boost does in the client.
class IBoostEffect {
 public:
  inline static const QString SHOW_TWO_SPADES = QStringLiteral("Show2Spade");
  inline static const QString CARD_EXPLOSION = QStringLiteral("CardExplosion");
  inline static const QString XP_MULTIPLIER = QStringLiteral("XPmultiplier");

  virtual ~IBoostEffect() = default;
  // Called when the server reports that the boost was used.
  virtual void activateBoost(platform::Facade& /*facade*/, const Value& /*params*/) const {}
  // Called at the end of a game for every seat that has the boost.
  virtual void gameEnd(platform::Facade& /*facade*/, PlayerState& /*playerState*/) const {}

  // Returns null for a boost without an effect.
  static const IBoostEffect* getEffect(const QString& id);
};

}  // namespace der2::gameTable
