#include "client/gameTable/BoostEffects.h"

#include "client/core/Sounds.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"

namespace der2::gameTable {

namespace {

const QString kTwoOfSpades = QStringLiteral("Show2Spade");
const QString kCardExplosion = QStringLiteral("CardExplosion");
const QString kExperience = QStringLiteral("XPmultiplier");

void play(const QString& sound) { dorvanuke::sound::SoundManager::getInstance()->playSound(sound); }

BoostStage* stageOf(const platform::Facade& facade) {
  return dynamic_cast<BoostStage*>(facade.retrieveMediator("GameTableView").get());
}

class Show2SpadeBoostEffect : public IBoostEffect {
 public:
  void activateBoost(platform::Facade& facade, const platform::Value& params) const override {
    play(core::Sounds::BOOST_SHOW_TWO_SPADES);
    if (BoostStage* stage = stageOf(facade)) stage->showCardBlink(params["player"].toText(), "s2");
  }
};

class CardExplosionBoostEffect : public IBoostEffect {
 public:
  void gameEnd(platform::Facade& facade, PlayerState& seat) const override {
    if (!seat.isBoostActive(kCardExplosion)) return;
    play(core::Sounds::BOOST_CARD_EXPLOSION);
    if (seat.handCardsNum() <= 0) return;
    BoostStage* stage = stageOf(facade);
    if (stage && stage->explodeLastCard(seat)) seat.setHandCardsNum(seat.handCardsNum() - 1);
    seat.removeBoost(kCardExplosion);
  }
};

class XPBoostEffect : public IBoostEffect {
 public:
  void activateBoost(platform::Facade&, const platform::Value&) const override {
    play(core::Sounds::BOOST_XP_MUL);
  }
};

}  // namespace

const IBoostEffect* IBoostEffect::getEffect(const QString& id) {
  static const Show2SpadeBoostEffect twoOfSpades;
  static const CardExplosionBoostEffect cardExplosion;
  static const XPBoostEffect experience;
  if (id == kTwoOfSpades) return &twoOfSpades;
  if (id == kCardExplosion) return &cardExplosion;
  return id == kExperience ? &experience : nullptr;
}

}  // namespace der2::gameTable
