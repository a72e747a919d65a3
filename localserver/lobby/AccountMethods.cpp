/*
 * Finds or creates the account behind a guest id or Facebook id, opens its session and builds the
 * answer that starts the game. Login, registration and upgrade all end in the inner `welcome`,
 * which corrects stored times and pays outstanding prizes before it takes the player's record. The
 * methods for language, options and saved friends, and the reset, work on the session's account
 * and refuse a client without one. Config, sounds and the look at a player need no login.
 */
#include "localserver/DailyPrizes.h"
#include "localserver/Tables.h"
#include "localserver/lobby/Inbox.h"
#include "localserver/lobby/Method.h"

namespace localserver {

namespace {

// `setOptions` writes exactly these names, so other parameters of a request never end up among the
// stored options.
constexpr auto kOptions = std::array{"autoPass", "sound", "music", "quickPlay", "sendingGifts"};

// Only an exact match with an offered code is accepted. A missing or unknown code becomes the
// default, so that an account does not store a language merely because a client asked for it.
QString offeredLocale(const World& world, const QString& asked) {
  const Value& config = world.data("config");
  for (const Value& locale : config["availableLocales"].items()) {
    if (locale["code"].toText() == asked) return asked;
  }
  return config["defaultLocaleCode"].toText();
}

Value windowsAtLogin(World& world, Account& player) {
  return Value::list(dailyBonusWindows(world, player) + tableBonusWindows(world, player, true));
}

// Corrects times that lie too far ahead because the clock was wrong when they were stored.
void trustClock(const World& world, Account& player) {
  const qint64 now = world.clock.now();
  const qint64 wait = 3'600'000 * world.data("wheel")["hoursToNextFree"].toInt64();
  // `std::min` only pulls a time back and never postpones a spin. With a wait of 4 hours, a stored
  // time 10 hours ahead becomes 4 hours ahead, and one that is 2 hours ahead stays.
  player.nextFreeSpin = std::min(player.nextFreeSpin, now + wait);
  // `videoWatched` counts on from this time, so a value in the future would make it turn down
  // claims until the clock caught up.
  player.lastVideo = std::min(player.lastVideo, now);
  for (const Value& boost : world.data("boosts").items()) {
    if (!boost.has(u"seconds")) continue;
    player.doubleExperienceUntil =
        std::min(player.doubleExperienceUntil, now + 1000 * boost["seconds"].toInt64());
  }
  // One day ahead is possible: a player who has travelled west may be back in yesterday.
  if (player.dailyBonusDay > world.today() + 1) player.dailyBonusDay = 0;
}

// This reward is paid only once.
Value rewardForPublishPermission(const World& world, const Account& player) {
  // `publishAllowed` pays the same entry and sets the flag, so the reward announced here and the
  // one paid agree.
  return player.mayPublish ? 0 : world.data("rewards")["publishPermission"];
}

// The answer to a login of any kind, without windows to show.
Value welcome(const Request& request, Account& player, const QString& session) {
  World& world = request.world;
  // Set anew at each login from the server's option, so a stored account does not keep the right
  // after the option is turned off.
  player.superuser = world.developers();
  trustClock(world, player);
  // The newcomer's tour, which comes at each start until the first game, promises a free spin.
  if (player.games == 0) player.nextFreeSpin = 0;
  // Added before the record is taken, so that the answer already includes these chips.
  player.chips += prizesToHandOver(world, player);
  const Value record = player.record();
  record.set("blocked", false);
  return Value::object(
      {{"player", record},
       {"userId", player.id},
       {"sessionId", session},
       {"locale", player.locale},
       {"isFTD", !player.bought},
       {"bonusShareURL", "?ref=" + player.id},
       {"savedPlayerFriends", player.friendsSaved},
       {"chipsRewardForInvitingUsers", world.setting("numChipsForInvitation")},
       {"publishPermissionAllowedChipsReward", rewardForPublishPermission(world, player)},
       {"showInterstitialsAds", player.games > 0},
       {"showVideoAds", player.games > 0}});
}

// The game keeps the language of its login until it restarts, even if a guest connects with
// Facebook.
Value welcome(const Request& request, Account& player, const Account* guest = nullptr) {
  // `World::spoken` prefers this field to the locale. If a guest playing in "de" connects to an
  // account with the locale "en", texts stay "de" until the next login.
  player.speaks = guest ? guest->speaks : player.locale;
  const QString session = request.world.newId("session");
  request.world.accounts.addSession(player, session);
  const Value answer = welcome(request, player, session);
  // Built after the inner `welcome`, so the windows see an account whose stored times are already
  // corrected.
  answer.set("showWindows", windowsAtLogin(request.world, player));
  return answer;
}

// A Facebook id takes precedence: if it is given but unknown, the result is null, even if the
// guest id of the same request has an account. Callers must handle null.
Account* knownPlayer(const Request& request) {
  Accounts& accounts = request.world.accounts;
  const QString facebookId = request.text("fbId");
  if (facebookId.isEmpty()) return accounts.byGuest(request.text("guestId"));
  Account* player = accounts.byFacebook(facebookId);
  // The device has stored its Facebook login, so the old guest id would only let others in.
  if (player) player->guestId.clear();
  return player;
}

// Overwrites both balances, so bonuses have to be added afterwards.
void fillPurse(const World& world, Account& player) {
  player.chips = world.setting("chipsOnStart");
  player.coins = world.data("players")["coinsOnStart"].toInt();
}

Account& newPlayer(const Request& request) {
  World& world = request.world;
  Account account;
  account.facebookId = request.text("fbId");
  // A new account gets only one of the two ids, with the Facebook id first. Without either, no
  // later login could find it again, hence the refusal below.
  if (account.facebookId.isEmpty()) account.guestId = request.text("guestId");
  if (account.facebookId.isEmpty() && account.guestId.isEmpty()) throw Refusal("BadRequest");
  account.nick = request.text("name");
  account.locale = offeredLocale(world, request.text("locale"));
  fillPurse(world, account);
  if (!account.facebookId.isEmpty()) account.chips += world.setting("facebookConnectBonusChips");
  // The local account is moved from here on; only `added` may be used. The default nick waits for
  // this step because it contains the id, as in "Guest 12" if the text is "Guest".
  Account& added = world.accounts.add(std::move(account));
  if (added.nick.isEmpty()) {
    added.nick = world.spoken("{Player_Guest} ", added).toText() + added.id;
  }
  // Comes last because the inviters' messages contain the newcomer's record, which should have its
  // final nick.
  rewardInviters(world, added);
  return added;
}

Value config(const Request& request) { return request.world.data("config"); }

Value login(const Request& request) {
  Account* player = knownPlayer(request);
  if (!player) throw Refusal("NOT_REGISTERED");
  return welcome(request, *player);
}

Value registerPlayer(const Request& request) {
  // A known player is simply logged in, so a registration repeated after a lost answer does not
  // create a second account.
  Account* player = knownPlayer(request);
  return welcome(request, player ? *player : newPlayer(request));
}

// Handles three cases. A free Facebook id is attached to a guest account, which keeps its chips
// and gets the bonus. An id that this account already has just repeats the answer. Otherwise the
// client moves to the account of that id, which is created if necessary, and the guest's account
// stays behind.
Value upgradeAccount(const Request& request) {
  Account& guest = request.player();
  const QString facebookId = request.text("fbId");
  if (facebookId.isEmpty()) throw Refusal("BadRequest");
  Account* known = request.world.accounts.byFacebook(facebookId);
  if (!known && guest.facebookId.isEmpty()) {
    guest.facebookId = facebookId;
    guest.nick = request.text("name").isEmpty() ? guest.nick : request.text("name");
    // A repeated request finds this account by its new id and skips this branch, so the bonus is
    // paid once.
    guest.chips += request.world.setting("facebookConnectBonusChips");
    rewardInviters(request.world, guest);
    known = &guest;
  }
  // Requests on their way still carry the guest's session. His game shows no windows now, so the
  // lobby will offer his rewards.
  if (known == &guest) return welcome(request, guest, request.text("sessionId"));
  return welcome(request, known ? *known : newPlayer(request), &guest);
}

Value setLocale(const Request& request) {
  // Leaves `speaks` alone, so translated texts change only with the next login.
  request.player().locale = offeredLocale(request.world, request.text("locale"));
  return Value::object();
}

Value options(const Request& request) {
  return Value::object({{"options", request.player().options}});
}

Value setOptions(const Request& request) {
  for (const char* name : kOptions) {
    request.player().options.set(name, request.parameters[name].toFlag());
  }
  return options(request);
}

Value sounds(const Request& request) {
  return Value::object({{"sounds", request.world.data("sounds")}});
}

Value fullPlayer(const Request& request) {
  const Account* player = request.world.accounts.byId(request.text("id"));
  if (!player) return Value::object();
  // The full record goes only to its owner. Without a session `request.account` is null and
  // matches nobody, so the public record is sent.
  return Value::object(
      {{"player", player == request.account ? player->record() : player->publicRecord()}});
}

Value savePlayerFriends(const Request& request) {
  request.player().friendsSaved = true;
  return Value::object();
}

Value resetPlayer(const Request& request) {
  if (!request.player().superuser) throw Refusal("BadRequest");
  Account* player = request.world.accounts.byId(request.text("id"));
  if (!player) throw Refusal("BadRequest");
  // Only the identity, the sessions and a few other fields are carried over; everything not copied
  // below returns to its default. Assigning over the old object keeps pointers to the account
  // valid, and the kept sessions let the player's client go on without a new login.
  Account fresh;
  fresh.id = player->id;
  fresh.nick = player->nick;
  fresh.guestId = player->guestId;
  fresh.facebookId = player->facebookId;
  fresh.sessions = player->sessions;
  fresh.locale = player->locale;
  fresh.speaks = player->speaks;
  fresh.staked = player->staked;
  fresh.superuser = player->superuser;
  // The plain starting purse: an account with Facebook does not get the connection bonus again.
  fillPurse(request.world, fresh);
  *player = fresh;
  return Value::object();
}

}  // namespace

Methods accountMethods() {
  return {{"getFlashConfig_V2", config},
          {"loginPlayer", login},
          {"registerPlayerNew", registerPlayer},
          {"upgradeAccount", upgradeAccount},
          {"setLocale", setLocale},
          {"getOptions", options},
          {"setOptions", setOptions},
          {"getSounds", sounds},
          {"getFullPlayer", fullPlayer},
          {"savePlayerFriends", savePlayerFriends},
          {"debug.resetPlayer", resetPlayer}};
}

}  // namespace localserver
