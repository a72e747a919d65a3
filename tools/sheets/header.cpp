/*
 * Shows two headers with the same contents, the upper one as in the lobby and the lower one in
 * game mode. fill() drives the profile and the meters through their own classes and sets the
 * remaining parts directly. The clock is then moved on once for both.
 */
#include "client/main/view/header/HeaderAssets.h"
#include "client/main/view/header/PlayerProfile.h"
#include "client/main/view/header/ResourceMeter.h"
#include "pages.h"
#include "platform/Runtime.h"

using namespace der2::main::view::header;
using der2::common::PlayerVO;
using platform::make;
using platform::Value;

namespace {

// Shows a rich player after a good game, with everything that a header can show.
void fill(const HeaderAssets& header) {
  const auto profile = make<PlayerProfile>(header.profile);
  const auto chips = make<ResourceMeter>(header.valuables->chips);
  const auto coins = make<ResourceMeter>(header.valuables->coins);
  const auto show = [&](int experience, int chipsNow, int coinsNow) {
    profile->update(make<PlayerVO>(Value::object({{"id", "7"},
                                                  {"nick", "Maximilian von Hohenstein"},
                                                  {"level", 12},
                                                  {"experience", experience},
                                                  {"levelExpStop", 200}})));
    chips->setValue(chipsNow);
    coins->setValue(coinsNow);
  };
  // The second call changes what the first has shown: experience rises by 40, chips rise by 1,500
  // and coins fall by 30, so there are gains and a loss to display.
  show(120, 1283000, 275);
  show(160, 1284500, 245);
  header.profile->counter->setCount(3);
  header.profile->xpBoost->setVisible(true);
  header.freeChipsBtn->setCaption("Free chips");
  header.radiquelSpinBtn->free->setVisible(true);
}

}  // namespace

void headerPage(Page& page) {
  const auto lobby = page.put(make<HeaderAssets>(), 0, 0);
  const auto table = page.put(make<HeaderAssets>(), 0, 250);
  fill(*lobby);
  fill(*table);
  // The mode changes after filling, so the header has to carry its contents over into the game's
  // layout.
  table->setGameMode();
  // The clock is a stepped one, so whatever the updates have set in motion needs this step before
  // the picture is taken.
  platform::Runtime::current().step(1500);
}
