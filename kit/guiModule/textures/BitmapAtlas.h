#pragma once

#include <QHash>
#include <QSet>
#include <optional>

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/gui/Interfaces.h"
#include "kit/guiModule/gui/bounds/Bounds.h"
#include "platform/Bitmap.h"
#include "platform/Xml.h"

namespace kit::guiModule::textures {

// One picture's place on a sheet, and its frame when transparent edges were trimmed.
struct SubTextureDescriptor {
  QString Name;
  int xx = 0;
  int yy = 0;
  int wdt = 0;
  int hgt = 0;
  int frameX = 0;
  int frameY = 0;
  double frameWidth = 0;
  double frameHeight = 0;

  explicit SubTextureDescriptor(const platform::Xml& element);
  SubTextureDescriptor() = default;
  QString toString() const;
};

struct BitmapDataDesc {
  QString data;  // the picture's name
  platform::Ref<platform::Pixels> bitmapdata;
};

class SheetLoader;

// A sheet with named pictures on it. Each is cut, scaled and framed once a key; every bitmap that
// shows it shares the pixels, which belong to the atlas.
class BitmapAtlas : public platform::Object, public gui::IDestroyable {
 public:
  using Pixels = platform::Ref<platform::Pixels>;
  static constexpr double kDefault = Settings::kDefault;

  // An atlas without a sheet fetches it from the address; its pictures are transparent until then.
  BitmapAtlas(const Pixels& sheet, const platform::Xml& descriptor, const QString& url = {});

  QString AtlasName;

  const Pixels& spriteSheet() const { return sheet_; }
  const platform::Xml& xml() const { return descriptor_; }
  bool hasBitmap(const QString& name) const { return pictures_.contains(name); }
  QStringList getSubtextures() const { return pictures_.keys(); }

  platform::Ref<platform::Bitmap> getBitmap(
      const QString& name, bool autoDispose = true, double scalingFactor = 1, unsigned xPadding = 1,
      unsigned yPadding = 1, const std::optional<gui::Bounds>& bounds = std::nullopt);
  // Every picture whose name begins with the prefix, in the order of the names.
  QList<Pixels> bitmapSequence(const QString& prefix, bool autoDispose = true,
                               double scaling = kDefault);
  QList<BitmapDataDesc> bitmapSequenceDesc(const QString& prefix, bool autoDispose = true,
                                           double scaling = kDefault);

  void loadAndLockAsync(const platform::Callback& onComplete = {});
  // Frees the pictures that were asked for with `autoDispose`.
  void disposeAllBitmaps();
  void destroyContent();
  void destroy() override;

 private:
  Pixels extract(const SubTextureDescriptor& picture, double factor, bool autoDispose,
                 const std::optional<gui::Bounds>& bounds);
  Pixels cut(const SubTextureDescriptor& picture, double scale,
             const std::optional<gui::Bounds>& bounds) const;
  void fetchFor(const SubTextureDescriptor& picture, double scale,
                const std::optional<gui::Bounds>& bounds, const Pixels& target);

  Pixels sheet_;
  platform::Xml descriptor_;
  QString url_;
  double scale_ = 1;
  QHash<QString, SubTextureDescriptor> pictures_;
  QHash<QString, QStringList> sequences_;
  QHash<QString, Pixels> cache_;
  QSet<QString> disposable_;
  platform::Ref<SheetLoader> loader_;
  bool locked_ = false;
};

}  // namespace kit::guiModule::textures
