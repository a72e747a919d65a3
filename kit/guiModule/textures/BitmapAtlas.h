#pragma once

#include <QHash>
#include <QSet>

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/textures/LoaderDescriptor.h"
#include "kit/guiModule/textures/SpriteSheet.h"
#include "kit/guiModule/textures/SubTextureDescriptor.h"
#include "platform/Bitmap.h"

namespace kit::guiModule::textures {

struct BitmapDataDesc {
  QString data;  // the picture's name
  platform::Ref<platform::Pixels> bitmapdata;
};

// A sheet with named pictures. Each picture is cut, scaled and framed once per `Key`. All bitmaps
// for that key share the pixels, which belong to the atlas.
class BitmapAtlas : public platform::Object, public gui::IDestroyable {
 public:
  using Pixels = platform::Ref<platform::Pixels>;
  using Bounds = std::optional<gui::Bounds>;
  static constexpr double kDefault = Settings::kDefault;

  // Without a sheet, the atlas downloads it from `url`. Its pictures are transparent until then.
  BitmapAtlas(const SpriteSheet& sheet, const platform::Xml& descriptor, const QString& url = {});

  QString AtlasName;

  const platform::Xml& xml() const { return descriptor_; }
  bool hasBitmap(const QString& name) const { return pictures_.contains(name); }
  QStringList getSubtextures() const { return pictures_.keys(); }

  platform::Ref<platform::Bitmap> getBitmap(const QString& name, bool autoDispose = true,
                                            double scalingFactor = 1, std::uint32_t xPadding = 1,
                                            std::uint32_t yPadding = 1,
                                            const Bounds& bounds = std::nullopt);
  // All pictures whose names begin with the prefix, sorted by name.
  QList<Pixels> bitmapSequence(const QString& prefix, bool autoDispose = true,
                               double scaling = kDefault);
  QList<BitmapDataDesc> bitmapSequenceDesc(const QString& prefix, bool autoDispose = true,
                                           double scaling = kDefault);

  // Downloads the sheet now, once for all pictures.
  void loadAndLockAsync(const platform::Callback& onComplete = {});
  // Frees the pictures that were first requested with `autoDispose`.
  void disposeAllBitmaps();
  void destroyContent();
  void destroy() override;

 private:
  // The parameters of a request for a picture.
  struct Key {
    QString name;
    std::uint32_t xPadding;
    std::uint32_t yPadding;
    double scale;
    QString bounds;

    bool operator==(const Key&) const = default;
    friend std::size_t qHash(const Key& key, std::size_t seed) {
      return qHashMulti(seed, key.name, key.xPadding, key.yPadding, key.scale, key.bounds);
    }
  };

  Pixels extract(const QString& name, double factor, bool autoDispose, std::uint32_t xPadding = 0,
                 std::uint32_t yPadding = 0, const Bounds& bounds = std::nullopt);
  void fetchFor(const platform::Cut& cut, const Pixels& target);
  const QStringList& namesFrom(const QString& prefix);

  SpriteSheet sheet_;
  platform::Xml descriptor_;
  QString url_;
  double scale_ = 1;
  QHash<QString, SubTextureDescriptor> pictures_;
  QHash<QString, QStringList> sequences_;
  QHash<Key, Pixels> cache_;
  QSet<Key> disposable_;
  // Shared by all pictures while the atlas is locked.
  platform::Ref<LoaderDescriptor> loader_;
  bool locked_ = false;
};

}  // namespace kit::guiModule::textures
