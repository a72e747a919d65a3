#pragma once

#include "client/gameTable/TableValues.h"
#include "platform/mvc/Facade.h"

namespace der2::gameTable {

// What the table screen does for boosts; it is the core's mediator "GameTableView".
class BoostStage {
 public:
  virtual ~BoostStage() = default;
  // Shows a card blinking on the seats of that player.
  virtual void showCardBlink(const QString& playerId, const QString& cardId) = 0;
  // Lets the last card of a seat explode; gives whether there was one.
  virtual bool explodeLastCard(PlayerState& seat) = 0;
};

// The client's side of a boost.
class IBoostEffect {
 public:
  inline static const QString SHOW_TWO_SPADES = QStringLiteral("Show2Spade");
  inline static const QString CARD_EXPLOSION = QStringLiteral("CardExplosion");
  inline static const QString XP_MULTIPLIER = QStringLiteral("XPmultiplier");

  virtual ~IBoostEffect() = default;
  // The server reports a use.
  virtual void activateBoost(platform::Facade& /*facade*/, const Value& /*params*/) const {}
  // At the end of a game, for every seat that has the boost.
  virtual void gameEnd(platform::Facade& /*facade*/, PlayerState& /*playerState*/) const {}

  // None for a boost without one.
  static const IBoostEffect* getEffect(const QString& id);
};

}  // namespace der2::gameTable
