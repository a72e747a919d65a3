/*
 * Plays the sounds and table animations of boosts. getEffect turns a boost id into a shared
 * object, whose activateBoost runs when the boost is used and whose gameEnd runs when a game ends.
 * The effects keep no state and reach the screen through the facade they are given.
 */
#include "client/gameTable/BoostEffects.h"

#include "client/core/Sounds.h"

namespace der2::gameTable {

using core::Sounds;

namespace {

BoostStage* stageOf(const platform::Facade& facade) {
  // Null unless the mediator is a BoostStage, so each caller tests the result before using it.
  return dynamic_cast<BoostStage*>(facade.retrieveMediator("GameTableView").get());
}

class Show2SpadeBoostEffect : public IBoostEffect {
 public:
  void activateBoost(platform::Facade& facade, const Value& params) const override {
    Sounds::play(Sounds::BOOST_SHOW_TWO_SPADES);
    if (BoostStage* stage = stageOf(facade)) stage->showCardBlink(params["player"].toText(), "s2");
  }
};

class CardExplosionBoostEffect : public IBoostEffect {
 public:
  void gameEnd(platform::Facade& facade, PlayerState& seat) const override {
    if (!seat.isBoostActive(CARD_EXPLOSION)) return;
    Sounds::play(Sounds::BOOST_CARD_EXPLOSION);
    if (seat.handCardsNum() <= 0) return;
    BoostStage* stage = stageOf(facade);
    // Only an explosion that was really shown takes a card off the count, say from 3 to 2. For
    // other seats explodeLastCard returns false and the count stays.
    if (stage && stage->explodeLastCard(seat)) seat.setHandCardsNum(seat.handCardsNum() - 1);
    seat.removeBoost(CARD_EXPLOSION);
    seat.dispatchEvent(PlayerState::CHANGE);  // removes the bomb from the seat
  }
};

class XPBoostEffect : public IBoostEffect {
 public:
  void activateBoost(platform::Facade&, const Value&) const override {
    Sounds::play(Sounds::BOOST_XP_MUL);
  }
};

}  // namespace

const IBoostEffect* IBoostEffect::getEffect(const QString& id) {
  static const Show2SpadeBoostEffect twoOfSpades;
  static const CardExplosionBoostEffect cardExplosion;
  static const XPBoostEffect experience;
  if (id == SHOW_TWO_SPADES) return &twoOfSpades;
  if (id == CARD_EXPLOSION) return &cardExplosion;
  return id == XP_MULTIPLIER ? &experience : nullptr;
}

}  // namespace der2::gameTable
