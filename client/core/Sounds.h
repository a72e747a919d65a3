/*
 * Gives names to the ids of the game's sounds and plays a sound by its id. The ids are the link to
 * the server's list: SoundsProxy registers each entry under the id it finds there, and play looks
 * for nothing but that id. Files, volume and priority come with the list and are not known here.
 */
#pragma once

#include <QString>

namespace der2::core {

// The ids of the game's sounds. The server's list gives the file of each.
struct Sounds {
  // Restarts the sound if it is still playing.
  static void play(const QString& id);

  // The string must match the server's id exactly. A constant can be renamed freely, but a changed
  // string no longer leads to the registered sound.
  inline static const QString BUTTON_CLICK = QStringLiteral("button_click");
  inline static const QString CHANGE_LEADERBOARD = QStringLiteral("change_leaderboard");
  inline static const QString CHANGE_CUBE = QStringLiteral("change_cube");
  inline static const QString CUBE_CLICK = QStringLiteral("cube_click");
  inline static const QString POPUP = QStringLiteral("popup");
  // Music is registered and played like the other sounds. Whether it repeats is decided by "loops"
  // in the server's list.
  inline static const QString LOBBY_MUSIC = QStringLiteral("lobby_music");
  inline static const QString WOF_BIG_PRIZE = QStringLiteral("wof_big_prize");
  inline static const QString WOF_SMALL_PRIZE = QStringLiteral("wof_small_prize");
  inline static const QString WOF_SPIN_TICK = QStringLiteral("wof_spin_tick");
  inline static const QString TABLE_CARDS_DEALING = QStringLiteral("table_cards_dealing");
  inline static const QString TABLE_PLAY = QStringLiteral("table_play");
  inline static const QString TABLE_PASS = QStringLiteral("table_pass");
  inline static const QString TABLE_ANTE_CHARGED = QStringLiteral("table_ante_charged");
  inline static const QString TABLE_LAST_SECONDS = QStringLiteral("table_last_seconds");
  inline static const QString TABLE_END = QStringLiteral("table_end");
  inline static const QString TABLE_END_WINNER = QStringLiteral("table_end_winner");
  inline static const QString TABLE_CHIPS_ON_TABLE = QStringLiteral("table_chips_on_table");
  inline static const QString TABLE_CHIPS_ON_STACKS = QStringLiteral("table_chips_on_stacks");
  inline static const QString GAME_MUSIC = QStringLiteral("game_music");
  inline static const QString BOOST_SHOW_TWO_SPADES = QStringLiteral("boost_show_two_spades");
  inline static const QString BOOST_XP_MUL = QStringLiteral("boost_xp_mul");
  inline static const QString BOOST_CARD_EXPLOSION = QStringLiteral("boost_card_explosion");
  // The strings of these last three lack the "popup" of their constants, so an id cannot be
  // derived from a constant's name.
  inline static const QString POPUP_SHOW_BOOST_UNLOCK = QStringLiteral("show_boost_unlock");
  inline static const QString POPUP_SHOW_TABLE_UNLOCK = QStringLiteral("show_table_unlock");
  inline static const QString POPUP_SHOW_SPECIAL_OFFER = QStringLiteral("show_special_offer");
};

}  // namespace der2::core
