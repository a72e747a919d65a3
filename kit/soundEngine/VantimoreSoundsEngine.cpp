/*
 * Keeps a registry of sound players and forwards playing, pausing and volume to them. Loading or
 * registering enters a player into tables by id, URL and channel, and later calls find it there by
 * name. init has to come first, and validate logs its absence. The master volume lives here, but
 * each player multiplies it into its own volume, so a change has to be pushed to the players
 * again.
 */
#include "kit/soundEngine/VantimoreSoundsEngine.h"

#include <QHash>

#include "kit/locale/LocaleManager.h"
#include "kit/log/LoggerFactory.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/net/HttpLoader.h"

namespace kit::soundEngine {

using platform::callback;
using platform::make;
using platform::Ref;
using platform::Sound;
using Player = VantimoreSoundsEngine::Player;

namespace {

const QString kFacade = QStringLiteral("BrisloSoundEngine");
const QString kEngine = QStringLiteral("VantimoreSoundEngine");

log::Logger& logger() { return log::LoggerFactory::fromClass<BrisloSoundEngine>(); }

// Makes the master volume a property that can be tweened.
class MasterController : public platform::Object {
 public:
  bool hasNumber(QStringView name) const override { return name == u"volume"; }
  double number(QStringView) const override { return BrisloSoundEngine::masterVolume(); }
  // Each step of a fade goes through setMasterVolume, so it is clamped and reaches all registered
  // players.
  void setNumber(QStringView, double value) override { BrisloSoundEngine::setMasterVolume(value); }

  SoundFade fade{*this};
};

struct State {
  bool initiated = false;
  bool localises = false;
  double masterVolume = 0;
  bool muted = false;
  const Ref<MasterController> master = make<MasterController>();
  // All players in the order in which they were registered, including those whose id now belongs to
  // another one.
  QList<Player> players;
  // A later player with the same id replaces the earlier entry here, while both stay in players
  // and in their channels.
  QHash<QString, Player> byId;
  QHash<QString, Player> byUrl;
  QHash<QString, QList<Player>> channels;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

// SoundManager::transform also ends up here through masterVolume, so an unmuted player that sets
// its volume before init is reported too.
void validate(const QString& name, const QString& place) {
  if (state().initiated) return;
  logger().exception(
      name +
          " was not initialized properly. please invoke BrisloSoundEngine.init() before starting "
          "to use it.",
      place);
}

QString localised(const QString& url) {
  const locale::LocaleManager& locales = locale::LocaleManager::Instance();
  const QString other = locales.enable() ? locales.getAlternativeString(url) : QString();
  return other.isEmpty() ? url : other;
}

void enter(const Player& player, const QString& channelName) {
  state().players += player;
  if (!channelName.isEmpty()) state().channels[channelName] += player;
  if (!player->url().isEmpty()) state().byUrl.insert(player->url(), player);
  state().byId.insert(player->id(), player);
}

QString taken(const QString& engine, const QString& id) {
  return engine + " has already a sound with id '" + id + '\'';
}

// The player of this id, which by default is the URL. If there is none with the same URL, creates
// one without a sound.
Player playerFor(const QString& url, const QString& ownId, const QString& channelName,
                 const QString& engine, const QString& place) {
  const QString id = ownId.isEmpty() ? url : ownId;
  const Player present = state().byId.value(id);
  if (present && present->url() == url) return present;
  if (present) logger().warn(taken(engine, id), place);
  // The missing sound tells loadSound and loadSoundBytes that they still have to supply one. A
  // player that had this id before loses it in enter but stays registered.
  const Player player = make<SoundManager>(nullptr, id);
  player->setUrl(state().localises ? localised(url) : url);
  enter(player, channelName);
  return player;
}

void forget(const Player& player) {
  // Compares players, not keys: if another player has taken over the id or URL, its entry must
  // survive.
  const auto isPlayer = [&](const auto& entry) { return entry.value() == player; };
  player->destroy();
  state().players.removeOne(player);
  state().byId.removeIf(isPlayer);
  state().byUrl.removeIf(isPlayer);
  for (QList<Player>& channel : state().channels) channel.removeOne(player);
}

}  // namespace

bool VantimoreSoundsEngine::initialized() { return state().initiated; }
bool VantimoreSoundsEngine::allowLocalization() { return state().localises; }

void VantimoreSoundsEngine::init(double masterVolume, bool allowLocalization) {
  if (state().initiated) {
    return logger().debug("already initialized \tSoundsEngine. cant initialize it twice!", {});
  }
  // Set before setMasterVolume, which would otherwise report the missing init.
  state().initiated = true;
  state().localises = allowLocalization;
  setMasterVolume(masterVolume);
}

// Loading.

void VantimoreSoundsEngine::loadSound(const QString& url, const QString& id,
                                      const Callback& onComplete, const Callback& onError,
                                      const Callback& onProgress, const QString& channelName) {
  validate("SoundEngine", kFacade);
  const Player player = playerFor(url, id, channelName, "SoundEngine", kFacade);
  // A player gets its sound as soon as loading begins, so this also holds for a sound that is
  // still on its way.
  if (player->sound()) {
    onComplete();
    return;
  }
  const Ref<Sound> sound = make<Sound>();
  player->setSound(sound);
  // The listeners capture a plain pointer: the player holds the sound, so an owning reference
  // inside the sound's own listeners would close a cycle.
  SoundManager* const loading = player.get();
  sound->addEventListener(
      "complete", callback(loading, [loading, onComplete] { onComplete(Player(loading)); }));
  sound->addEventListener("progress", callback(loading, [onProgress](platform::ProgressEvent& e) {
                            if (e.total > 0) onProgress(e.loaded / e.total);
                          }));
  // Without a sound, the next `loadSound` tries again.
  sound->addEventListener("ioError", callback(loading, [loading, onError](platform::ErrorEvent& e) {
                            const QString text = "Failed to load sound '" + loading->id() +
                                                 "' with url '" + loading->url() + '\'' + e.text;
                            logger().fatal(text, kEngine);
                            platform::trace(text);
                            loading->setSound(nullptr);
                            // Comes last, so that a handler which calls loadSound again already
                            // finds the player without a sound and starts a new load.
                            onError();
                          }));
  sound->load(player->url());
}

void VantimoreSoundsEngine::loadSoundBytes(const QString& url, const QString& id,
                                           const QByteArray& bytes, const QString& channelName) {
  validate("SoundEngine", kFacade);
  const Player player = playerFor(url, id, channelName, "BrisloSoundEngine.SoundEngine", kEngine);
  // A player that already has a sound keeps it, and the bytes are ignored.
  if (!player->sound()) player->setSound(Sound::of(bytes));
}

void VantimoreSoundsEngine::loadBatch(const QList<SoundDesc>& sounds, const Callback& onComplete) {
  if (sounds.isEmpty()) {
    onComplete();
    return;
  }
  const SoundDesc& first = sounds.first();
  const QString url = localised(first.url);
  // The rest of the list travels by value, since the caller's list may be gone when a download
  // ends. With two sounds a and b, the calls get [a, b], [b] and an empty list, and the last one
  // reports completion.
  const Callback next =
      callback([rest = sounds.mid(1), onComplete] { loadBatch(rest, onComplete); });
  // The same callback serves success and failure, so a failed download does not end the batch.
  // Players created here belong to no channel, because no channel name is passed.
  if (first.bytes.isEmpty()) return loadSound(url, first.id, next, next);
  loadSoundBytes(url, first.id, first.bytes);
  next();
}

void VantimoreSoundsEngine::registerSound(const QString& id, const Ref<Sound>& sound,
                                          const QString& channelName) {
  validate(kEngine, kEngine);
  if (state().byId.contains(id)) logger().exception(taken(kEngine, id), kEngine);
  enter(make<SoundManager>(sound, id), channelName);
}

void VantimoreSoundsEngine::removeSound(const QString& id) {
  validate(kEngine, kEngine);
  if (!state().byId.contains(id)) return;
  // A copy, because forget shortens the list. All players are searched, not just byId, since those
  // that lost this id to a newer player have to go as well.
  const QList<Player> players = state().players;
  for (const Player& player : players) {
    if (player->id() == id) forget(player);
  }
}

void VantimoreSoundsEngine::removeAll() {
  validate(kEngine, kEngine);
  const QList<Player> players = state().players;
  for (const Player& player : players) forget(player);
}

void VantimoreSoundsEngine::destroy() {
  if (!state().initiated) return;
  // Otherwise the fade would go on changing the master volume after the sounds are gone. The
  // initiated flag stays set, so sounds can be loaded again without another init.
  state().master->fade.killFade();
  removeAll();
}

// Playing.

Player VantimoreSoundsEngine::getSound(const QString& id) {
  validate(kFacade, kFacade);
  // Ids win over URLs. The stored URL may be the localised one, but a sound loaded without an id
  // is still found by the URL passed to loadSound, which became its id.
  if (const Player player = state().byId.value(id)) return player;
  if (const Player player = state().byUrl.value(id)) return player;
  logger().fatal("Sound with id '" + id + "' does not exist.", "BrisloSoundManager");
  return nullptr;
}

namespace {

Player asked(const QString& id) {
  validate("SoundEngine", kFacade);
  return BrisloSoundEngine::getSound(id);
}

}  // namespace

bool VantimoreSoundsEngine::play(const QString& id, double volume, double startTime, int numLoops,
                                 bool allowPolyphony) {
  const Player player = asked(id);
  if (player) player->play(volume, startTime, numLoops, allowPolyphony);
  return player != nullptr;
}

bool VantimoreSoundsEngine::pause(const QString& id) {
  const Player player = asked(id);
  if (player) player->pause();
  return player != nullptr;
}

bool VantimoreSoundsEngine::stop(const QString& id) {
  const Player player = asked(id);
  if (player) player->stop();
  return player != nullptr;
}

void VantimoreSoundsEngine::pauseChannel(const QString& channelName) {
  validate("SoundEngine", kFacade);
  for (const Player& player : state().channels.value(channelName)) player->pause();
}

void VantimoreSoundsEngine::resumeChannel(const QString& channelName, bool playIfNotPaused) {
  validate("SoundEngine", kFacade);
  for (const Player& player : state().channels.value(channelName)) {
    // Here play uses its defaults: full volume, from the beginning, without repeats.
    if (!player->resume() && playIfNotPaused) player->play();
  }
}

void VantimoreSoundsEngine::stopAll() {
  // Runs over a copy, so that players added or removed during the loop cannot invalidate it.
  for (const Player& player : QList(state().players)) player->stop();
}

void VantimoreSoundsEngine::pauseAll() {
  validate(kFacade, kFacade);
  for (const Player& player : QList(state().players)) player->pause();
}

void VantimoreSoundsEngine::resumeAll() {
  validate(kFacade, kFacade);
  for (const Player& player : QList(state().players)) player->resume();
}

// Volume.

double VantimoreSoundsEngine::masterVolume() {
  validate("SoundEngine", kEngine);
  return state().masterVolume;
}

void VantimoreSoundsEngine::setMasterVolume(double volume) {
  validate("SoundEngine", kFacade);
  state().masterVolume = std::clamp(volume, 0.0, 1.0);
  // Setting a player's own volume again makes it recompute its output. A player at 0.8 under a
  // master volume of 0.5 is heard at 0.4 and still reports 0.8.
  for (const Player& player : std::as_const(state().players)) player->setVolume(player->volume());
}

void VantimoreSoundsEngine::fadeMasterTo(double targetVolume, double duration) {
  validate("SoundEngine", kFacade);
  state().master->fade.fadeTo(targetVolume, duration);
}

void VantimoreSoundsEngine::setMute(bool mute) {
  if (std::exchange(state().muted, mute) == mute) return;
  for (const Player& player : std::as_const(state().players)) player->setMute(mute);
}

}  // namespace kit::soundEngine
