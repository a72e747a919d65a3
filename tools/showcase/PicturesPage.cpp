/*
 * Shows fifteen pictures in three rows of five, each row with another download priority. A reset
 * removes the old pictures and registers the assets anew; one button starts the download, the
 * other asks for the next picture of the last row. A finished asset calls back with its number,
 * from which its name and its place follow.
 */
#include "Pages.h"
#include "kit/brisloAssetsIntegrator/BrisloAssetsIntegrator.h"

namespace showcase {

using namespace kit::brisloAssetsIntegrator;

namespace {

// No atlas has this name, so the kit asks the integrator for the pictures.
const QString kDownloads = QStringLiteral("downloads");
constexpr int kInRow = 5;
constexpr int kAvatars = 12;

class PicturesPage : public Page {
 public:
  PicturesPage() : Page("pictures", "Pictures", "SWEEP_UP") {
    putClose();
    double y = 140;
    for (const char* group : {"At once", "After those", "On demand"}) {
      put(make<GuiTextQuick>(group, 24), 70, y + 20);
      y += 110;
    }
    putButton("load", "Load", 180, 480, callback(this, &PicturesPage::load));
    putButton("demand", "Look one up", 480, 480, callback(this, &PicturesPage::lookUp));
  }

  void reset() override {
    Page::reset();
    // The list is emptied before the loop, so pictures_ never holds a destroyed picture.
    for (const Ref<GuiBitmap>& picture : std::exchange(pictures_, {})) {
      removeChild(picture);
      picture->destroy();
    }
    // Numbers 10 to 14 form the on-demand row, so looking up starts at 10.
    shown_ = kInRow * 2;
    BrisloAssetsIntegrator::init(callback(this, [this] { tell("All of the first row is there"); }),
                                 callback(this, [this] { tell("Everything is there"); }));
    for (int i = 0; i < kInRow * 3; ++i) add(i);
  }

 private:
  static QString nameOf(int number) { return "picture " + QString::number(number); }

  void add(int number) {
    static const QStringList groups{AssetPriority::PRELOADED, AssetPriority::BACKGROUND,
                                    AssetPriority::ON_DEMAND};
    // Number 4 alone, the last of the first row, points at none.png instead of a numbered avatar.
    const bool isMissing = number == kInRow - 1;
    const auto asset = make<AssetDescriptor>();
    asset->ID = nameOf(number);
    // The avatars repeat after twelve: number 11 takes 12.png and number 12 takes 1.png again.
    asset->URL =
        "static/avatars/" + (isMissing ? "none" : QString::number(number % kAvatars + 1)) + ".png";
    asset->assetPriority = groups[number / kInRow];
    asset->onComplete = callback(this, [this, number] { show(number); });
    BrisloAssetsIntegrator::add(asset);
  }

  void load() {
    BrisloAssetsIntegrator::load(callback(this, [this](double percent) {
      tell(QString::number(percent, 'f', 0) + " % of the first row");
    }));
  }

  // There is no picture yet, but asking for it starts the download.
  void lookUp() {
    // Does nothing once shown_ has reached 15. The result is dropped, because show() fetches the
    // picture when its asset is complete.
    if (shown_ < kInRow * 3) AssetsManager::getImg(nameOf(shown_++), kDownloads);
  }

  void show(int number) {
    const auto picture = GuiBitmap::fromBitmap(AssetsManager::getImg(nameOf(number), kDownloads));
    // Number 7 is in column 2 of row 1, so it stands at 500, 245.
    pictures_ += put(picture, 280 + 110 * (number % kInRow), 135 + 110 * (number / kInRow));
  }

  QList<Ref<GuiBitmap>> pictures_;
  int shown_ = 0;
};

}  // namespace

Ref<Page> picturesPage() { return make<PicturesPage>(); }

}  // namespace showcase
