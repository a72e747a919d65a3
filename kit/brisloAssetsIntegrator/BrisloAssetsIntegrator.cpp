/*
 * Sorts assets into a preloaded, a background and an on-demand group, and files what has been
 * downloaded by id and URL. `init` must come before adding or loading, as it creates the queues;
 * `load` then runs the preloaded one, whose end calls `onReady` and starts the background one. The
 * queues hand finished assets back through `submitAssetDescriptor`, which picks a registry by
 * type. The getters read these registries, and a miss starts the download of a matching on-demand
 * asset.
 */
#include "kit/brisloAssetsIntegrator/BrisloAssetsIntegrator.h"

#include "kit/brisloAssetsIntegrator/Queue.h"
#include "kit/log/LoggerFactory.h"
#include "platform/PerRun.h"

namespace kit::brisloAssetsIntegrator {

using platform::Bitmap;
using platform::callback;
using platform::Callback;
using platform::make;
using platform::Object;
using platform::Ref;
using platform::Sound;
using platform::Xml;
using Asset = BrisloAssetsIntegrator::Asset;

namespace {

const QString kClass = QStringLiteral("BrisloAssetsIntegrator");

template <class T>
struct Registry {
  QHash<QString, T> byId;
  QHash<QString, T> byUrl;
};

struct State {
  Callback onReady;
  Callback onCompleteAll;
  bool preloadedFinished = false;
  // Null before `init` and after `Destroy`.
  Ref<Queue> preloaded;
  Ref<Queue> background;
  Ref<Queue> onDemand;
  // `ON_DEMAND` assets that nobody has looked up yet.
  QList<Asset> undemanded;
  Registry<Ref<Bitmap>> bitmaps;
  Registry<Ref<Sound>> sounds;
  Registry<Xml> documents;
  Registry<Ref<Object>> others;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

void loadBackground() {
  // The queue ignores this while it is loading, so a call in between neither restarts it nor
  // replaces its callback.
  state().background->load(callback([] { state().onCompleteAll(); }));
}

void finishPreloaded() {
  // Set before `onReady`, so that a background asset added by that callback starts to load at
  // once.
  state().preloadedFinished = true;
  state().onReady();
  // `onReady` may have called `Destroy`, which leaves no queue here.
  if (state().background) loadBackground();
}

using Place = void (Queue::*)(const Asset&);

// Puts the asset into the queue of its group, at the end chosen by `place`. On-demand assets are
// only noted, whatever `place` is, and one with an unknown priority is not kept.
void enqueue(const Asset& asset, Place place) {
  BrisloAssetsIntegrator::validateInitialization();
  if (asset->assetPriority == AssetPriority::PRELOADED)
    (*state().preloaded.*place)(asset);
  else if (asset->assetPriority == AssetPriority::BACKGROUND)
    (*state().background.*place)(asset);
  else if (asset->assetPriority == AssetPriority::ON_DEMAND)
    state().undemanded += asset;
  // A queue stops when it has run empty, so late additions need a new start.
  if (state().preloadedFinished) loadBackground();
}

template <class T>
void submit(Registry<T>& registry, const AssetDescriptor& asset, const T& object,
            const QString& what) {
  BrisloAssetsIntegrator::validateInitialization();
  // An earlier asset of the same kind with this id is replaced; the same holds for the URL below.
  registry.byId.insert(asset.ID, object);
  registry.byUrl.insert(asset.URL, object);
  BrisloAssetsIntegrator::logger().info("Submitting asset with ID:'" + asset.ID + "' and URL:'" +
                                        asset.URL + what);
}

// Begins to load an asset at its first look-up.
void demand(QString AssetDescriptor::*key, const QString& value) {
  QList<Asset>& waiting = state().undemanded;
  const auto found = std::find_if(waiting.begin(), waiting.end(),
                                  [&](const Asset& asset) { return *asset.*key == value; });
  if (found == waiting.end() || !state().onDemand) return;
  // Queued before the erasure, which invalidates `found`, and erased before the load, so that a
  // look-up during the load cannot queue the asset twice.
  state().onDemand->add(*found);
  waiting.erase(found);
  state().onDemand->load();
}

// Returns the stored asset, or an empty `T` after giving `demand` the chance to load it. The first
// `getBitmapByID("logo")` for an on-demand picture thus yields null and a warning, and a call
// after the download yields the bitmap. `demand` does not know the kind, so a look-up in the wrong
// registry starts the download too.
template <class T>
T find(const QHash<QString, T>& registry, QString AssetDescriptor::*key, const QString& value,
       const QString& kind, bool warn = true) {
  const auto found = registry.constFind(value);
  if (found != registry.constEnd()) return *found;
  demand(key, value);
  const QString by = key == &AssetDescriptor::ID ? "id" : "URL";
  if (warn) {
    BrisloAssetsIntegrator::logger().warn(
        "Asset not found by " + by + ":'" + value + "' as " + kind + '.', kClass);
  }
  return {};
}

class ForGuiModule : public guiModule::IAssetIntegrator {
 public:
  Ref<Bitmap> getBitmapByID(const QString& id, bool warnIfNotFound) override {
    return BrisloAssetsIntegrator::getBitmapByID(id, warnIfNotFound);
  }
  Ref<Bitmap> getBitmapByURL(const QString& url, bool warnIfNotFound) override {
    return BrisloAssetsIntegrator::getBitmapByURL(url, warnIfNotFound);
  }
};

}  // namespace

log::Logger& BrisloAssetsIntegrator::logger() {
  return log::LoggerFactory::fromClass<BrisloAssetsIntegrator>();
}

Ref<guiModule::IAssetIntegrator> BrisloAssetsIntegrator::forGuiModule() {
  return make<ForGuiModule>();
}

void BrisloAssetsIntegrator::validateInitialization() {
  if (state().preloaded) return;
  logger().exception(
      "BrisloAssetsIntegrator was not initialized! it will not work currectly. \nTo initiate - "
      "invoke AssetsIntegrator.init();\n",
      kClass);
}

void BrisloAssetsIntegrator::init(const Callback& onReady, const Callback& onCompleteAll) {
  // Replaces the whole state, so a second call also forgets all stored assets and those not yet
  // looked up.
  state() = State{.onReady = onReady,
                  .onCompleteAll = onCompleteAll,
                  .preloaded = make<Queue>(),
                  .background = make<Queue>(),
                  .onDemand = make<Queue>()};
}

void BrisloAssetsIntegrator::add(const Asset& asset) {
  if (asset->assetPriority == AssetPriority::PRELOADED && state().preloadedFinished) {
    logger().exception(
        "Cant add asset to 'AssetPriority.PRELOADED' priority after preloaded assets finished "
        "downloading.",
        kClass);
  }
  enqueue(asset, &Queue::add);
}

void BrisloAssetsIntegrator::addHighPriority(const Asset& asset) {
  enqueue(asset, &Queue::addHighPriority);
}

void BrisloAssetsIntegrator::load(const Callback& onProgressPreloaded) {
  validateInitialization();
  // If no preloaded assets were added, the queue completes within this call, and `onReady` runs
  // before it returns.
  state().preloaded->load(callback(&finishPreloaded), onProgressPreloaded);
}

// Objects of classes derived from `Bitmap` or `Sound` are stored as plain objects.
void BrisloAssetsIntegrator::submitAssetDescriptor(const AssetDescriptor& asset,
                                                   const Ref<Object>& object) {
  // A null object counts as `void`, so it is filed among the others and found there as null,
  // without a warning.
  const std::type_info& type = object ? object->finalClass() : typeid(void);
  if (type == typeid(Bitmap))
    submit(state().bitmaps, asset, platform::as<Bitmap>(object), "' detected as a Bitmap");
  else if (type == typeid(Sound))
    submit(state().sounds, asset, platform::as<Sound>(object), "' detected as a Sound");
  else
    submit(state().others, asset, object, "'. Class not detected!");
}

void BrisloAssetsIntegrator::submitAssetDescriptor(const AssetDescriptor& asset,
                                                   const Xml& document) {
  submit(state().documents, asset, document, "' detected as a XML");
}

void BrisloAssetsIntegrator::Destroy() {
  State& present = state();
  present.onReady = nullptr;
  // `validateInitialization` tests `preloaded`, so adding and loading throw from here on. The
  // getters do not check it and go on reading what is left.
  present.preloaded = present.background = present.onDemand = nullptr;
  present.undemanded.clear();
  present.sounds.byId.clear();
  present.documents.byId.clear();
  present.others.byId.clear();
}

Ref<Bitmap> BrisloAssetsIntegrator::getBitmapByID(const QString& id, bool warn) {
  return find(state().bitmaps.byId, &AssetDescriptor::ID, id, "a Bitmap", warn);
}
Ref<Bitmap> BrisloAssetsIntegrator::getBitmapByURL(const QString& url, bool warn) {
  return find(state().bitmaps.byUrl, &AssetDescriptor::URL, url, "a Bitmap", warn);
}
Ref<Sound> BrisloAssetsIntegrator::getSoundByID(const QString& id) {
  return find(state().sounds.byId, &AssetDescriptor::ID, id, "a Sound");
}
Ref<Sound> BrisloAssetsIntegrator::getSoundByURL(const QString& url) {
  return find(state().sounds.byUrl, &AssetDescriptor::URL, url, "a Sound");
}
Xml BrisloAssetsIntegrator::getXMLByID(const QString& id) {
  return find(state().documents.byId, &AssetDescriptor::ID, id, "a XML");
}
Xml BrisloAssetsIntegrator::getXMLByURL(const QString& url) {
  return find(state().documents.byUrl, &AssetDescriptor::URL, url, "a XML");
}
// Finds what was filed as neither bitmap, sound nor document. A plain `Bitmap` is missed here even
// under its own id.
Ref<Object> BrisloAssetsIntegrator::getObjectByID(const QString& id) {
  return find(state().others.byId, &AssetDescriptor::ID, id, "an Object");
}
Ref<Object> BrisloAssetsIntegrator::getObjectByURL(const QString& url) {
  return find(state().others.byUrl, &AssetDescriptor::URL, url, "an Object");
}

}  // namespace kit::brisloAssetsIntegrator
