/*
 * Writes the number of players online into a localized text, whose metal effect is registered
 * once, on construction.
 */
#include "client/lobby/PlayersOnline.h"

#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"

namespace der2::lobby {

PlayersOnline::PlayersOnline(const Ref<assets::PlayersOnlineAssets>& view) : ViewController(view) {
  effects::MetalEffect::registerText(view->playersOnlineTxt);
}

// Rewrites the text on every call, even for an equal count. Before the first call `playersCount`
// is 0 and no text has been written here.
void PlayersOnline::setPlayersCount(unsigned count) {
  using core::Localization;
  playersCount_ = count;
  Localization::setText(view().playersOnlineTxt,
                        common::IMVCActor::localization()->getTextExt(
                            "Lobby_players_online", Value::object({{"COUNT", count}})),
                        Localization::FONT_FAT);
}

}  // namespace der2::lobby
