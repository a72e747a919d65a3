#pragma once

#include "platform/Container.h"
#include "platform/net/PictureLoader.h"

namespace devlib::display {

// Loads one picture at a time and shows it fitted into a box. Sends "complete" once it is shown, or
// "ioError" or "unknownError" if it could not be loaded. "ioError" also removes the old picture.
class GraphicsLoader : public platform::Container {
 public:
  static constexpr int MAINTAIN_ASPECT_RATIO = 1;
  static constexpr int FILL_AREA = 2;  // with MAINTAIN_ASPECT_RATIO: covers the box
  static constexpr int CENTER_H = 8;   // on the loader's origin
  static constexpr int CENTER_V = 16;
  static constexpr int CENTER = CENTER_H | CENTER_V;
  static constexpr int SMOOTHING = 32;
  static constexpr int FADE_IN = 64;
  static constexpr int UNLOAD_ON_START = 128;
  static constexpr int CACHE = 256;
  static constexpr int IGNORE_ERRORS = 512;

  inline static const QString COMPLETE = QStringLiteral("complete");
  inline static const QString ERROR = QStringLiteral("unknownError");

  explicit GraphicsLoader(int defaultOptions = 0, int defaultWidth = 0, int defaultHeight = 0);

  // -1 means the defaults. The same URL loads again only with `force`, even if it has failed.
  // `specialWidth` asks the server for a picture of the box's size. If the URL contains "static",
  // the box always has the size of an avatar.
  void load(const QString& url, int options = -1, int width = -1, int height = -1,
            bool force = false, bool specialWidth = false);
  void unload();
  void setDefaultOption(int option, bool value);
  // A copy of what is shown, or null.
  platform::Ref<platform::Pixels> bitmapData() const;

 protected:
  virtual bool testOption(int option) const { return (options_ & option) == option; }
  virtual void handleLoadComplete();
  virtual void handleLoadError(const platform::ErrorEvent& event);

 private:
  // The picture's key in the cache: its URL, box and options.
  QString shownAs() const;
  platform::Ref<platform::Pixels> fit(const platform::Pixels& picture) const;
  void show(const platform::Ref<platform::Pixels>& fitted);

  int defaultOptions_;
  int defaultWidth_;
  int defaultHeight_;
  QString url_;
  int options_ = 0;
  double boxWidth_ = 0;
  double boxHeight_ = 0;
  platform::Ref<platform::PictureLoader> loader_;
};

}  // namespace devlib::display
