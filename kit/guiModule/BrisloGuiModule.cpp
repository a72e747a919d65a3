/*
 * Starts the GUI framework on a stage and looks after the background picture and a few settings
 * that concern the whole framework. init() checks its arguments and hands them to a Start object,
 * whose steps each trigger the next: waiting for frames, parsing the settings, showing the splash
 * and calling back. The static methods share one State, which holds that object, the background
 * and the hooks of other modules. The background is scaled to cover the stage and may then pass to
 * a GPU layer.
 */
#include "kit/guiModule/BrisloGuiModule.h"

#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/SettingsParser.h"
#include "kit/guiModule/gui/SpSc.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/log/LoggerFactory.h"
#include "kit/utils/BitmapTools.h"
#include "kit/utils/TimerUtils.h"
#include "platform/PerRun.h"

namespace kit::guiModule {

using animationUtils::TweenFactory;
using platform::callback;
using platform::Callback;
using platform::DisplayObject;
using platform::make;
using platform::Ref;
using platform::Value;
using utils::BitmapTools;

namespace {

const QString kClass = QStringLiteral("BrisloGuiModule");
constexpr int kFramesToWait = 10;

// The steps from `init` to its `onComplete`.
class Start : public platform::Object {
 public:
  void begin(platform::Stage* stage, const Callback& onComplete, const platform::Xml& settings,
             const QString& profiler) {
    stage_ = Ref<platform::Stage>(stage);
    onComplete_ = onComplete.held();
    settings_ = settings;
    this->profiler = profiler;
    stage->addEventListener("enterFrame", callback(this, &Start::countFrame));
  }

  bool initiated = false;
  QString profiler;

 private:
  void countFrame() {
    if (++frames_ <= kFramesToWait) return;
    // The listener has to go before parsing starts, or the next frame would set the stage and
    // parse the settings again.
    stage_->removeEventListener("enterFrame", callback(this, &Start::countFrame));
    GuiModuleSettings::setStage(stage_.get());
    // The conversion cuts off fractions: a height of 480.8 is stored as 480.
    GuiModuleSettings::get().STAGE_HEIGHT = static_cast<std::uint32_t>(stage_->height());
    GuiModuleSettings::get().STAGE_WIDTH = static_cast<std::uint32_t>(stage_->width());
    SettingsParser::SettingsParse(settings_, callback(this, &Start::settingsParsed));
  }

  void settingsParsed() {
    // IsInitiated() is true from here on, while the splash is still to come and `onComplete` has
    // not been called.
    initiated = true;
    // Comes after parsing so that these three profiles override the settings file. With another
    // profile, such as the default "CUSTOM", the value from the file stays.
    bool& toolTips = GuiModuleSettings::get().ENABLE_TOOL_TIPS;
    if (profiler == "SMARTPHONE_TOUCH") toolTips = false;
    if (profiler == "WEB" || profiler == "DESKTOP") toolTips = true;
    splash_ = make<gui::SpSc>();
    splash_->setAlpha(0);
    stage_->addChild(splash_);
    stage_->addEventListener("added", callback(this, &Start::keepOnTop));
    BrisloGuiModule::logger().info("Completed Dizozu ZO configuration.");
    // The splash fades in, stays for its set time and fades out, and only the end of the second
    // fade leads to finish().
    fade(1, callback(this, [this] {
           utils::TimerUtils::setTimeOut(
               callback(this, [this] { fade(0, callback(this, &Start::finish)); }),
               gui::SpSc::TIME);
         }));
  }

  void fade(double alpha, const Callback& onComplete) {
    TweenFactory::tweenTo(splash_, gui::SpSc::FADE,
                          Value::object({{"alpha", alpha}, {"onComplete", onComplete}}));
  }

  void keepOnTop(platform::Event& event) {
    const DisplayObject* added = event.targetAs<DisplayObject>();
    // Additions deeper in the tree can't cover the splash, so only a direct child of the stage
    // makes it move to the top again.
    if (added && added->parent() == stage_.get()) stage_->addChild(splash_);
  }

  void finish() {
    // The listener goes first, because keepOnTop() would otherwise put the splash back, or add a
    // null one once the reference is cleared.
    stage_->removeEventListener("added", callback(this, &Start::keepOnTop));
    stage_->removeChild(splash_);
    splash_.reset();
    BrisloGuiModule::logger().info("Completed");
    // The member is emptied before the call, so this object no longer holds the callback or what
    // it captured.
    std::exchange(onComplete_, Callback())();
  }

  Ref<platform::Stage> stage_;
  Callback onComplete_;
  platform::Xml settings_;
  int frames_ = 0;
  Ref<gui::SpSc> splash_;
};

// The start object is created together with the state, so IsInitiated() and profiler() can be
// asked before init(); they then give false and an empty text.
struct State {
  Ref<Start> start = make<Start>();
  Ref<platform::Bitmap> background;
  Ref<IAssetIntegrator> integrator;
  BrisloGuiModule::BackgroundTaker gpuBackground;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

// Scales a picture to cover the stage. An empty picture keeps its size. The result shares the
// pixels of a bitmap that already fits.
Ref<platform::Bitmap> covering(const DisplayObject& picture) {
  const double width = GuiModuleSettings::STAGE_REF()->width();
  const double height = GuiModuleSettings::STAGE_REF()->height();
  const QSizeF own = picture.getBounds().size();
  // The larger ratio covers both axes. On a stage of 800 by 1280, a picture of 400 by 320 has the
  // ratios 2 and 4; scaled by 4 it becomes 1600 by 1280 and overhangs at the sides.
  const double scale = std::max(width / own.width(), height / own.height());
  const auto* bitmap = dynamic_cast<const platform::Bitmap*>(&picture);
  if (bitmap && scale == 1) return make<platform::Bitmap>(bitmap->pixels(), true);
  // On a stage that has a size, an empty picture leads to a division by zero and so to infinity,
  // which is replaced by 1.
  return BitmapTools::getScaledBitmap(picture, std::isfinite(scale) ? scale : 1);
}

}  // namespace

log::Logger& BrisloGuiModule::logger() { return log::LoggerFactory::fromClass<BrisloGuiModule>(); }

bool BrisloGuiModule::IsInitiated() { return state().start->initiated; }
QString BrisloGuiModule::profiler() { return state().start->profiler; }

void BrisloGuiModule::validateInitialization() {
  if (IsInitiated()) return;
  logger().exception(
      "GuiModule was not initialized! it will not work currectly. \nTo initiate - invoke "
      "BrisloGuiModule.init(stage, onComplete, 'settingsXmlLocation/settings.xml');\n",
      kClass);
}

void BrisloGuiModule::init(platform::Stage* stage, const Callback& onComplete,
                           const platform::Xml& settings, const QString& profiler) {
  // After the start, a further call only runs its callback: its stage, settings and profiler are
  // ignored and no splash appears.
  if (IsInitiated()) {
    onComplete();
    return;
  }
  // These checks throw before anything is stored, so init() can be called again with corrected
  // arguments.
  if (!stage) {
    logger().exception("stage reference was null. Brislo must have a stage reference!", kClass);
  }
  if (settings.name().isEmpty()) {
    logger().exception("Gui Module settings XML was not found!", kClass);
  }
  if (!onComplete) {
    logger().exception(
        "onComplete method is null. Brislo must have a on complete method reference!", kClass);
  }
  state().start->begin(stage, onComplete, settings, profiler);
}

void BrisloGuiModule::enforceOrientation(const QString& orientation) {
  if (!IsInitiated()) {
    throw platform::Error("Please initiate Brislo before enforcing orientation!");
  }
  if (orientation != ORIENTATION_LANDSCAPE && orientation != ORIENTATION_PORTRAIT) {
    throw platform::Error("unknown orientation: " + orientation);
  }
  Settings& settings = GuiModuleSettings::get();
  const bool isWide = settings.STAGE_WIDTH > settings.STAGE_HEIGHT;
  const bool wantsWide = orientation == ORIENTATION_LANDSCAPE;
  // A stored size of 800 by 1280 is not wide, so landscape turns it into 1280 by 800 and portrait
  // returns here. A square fits both orientations. The stage itself is not touched, only the
  // numbers from which the scaling is worked out.
  if (isWide == wantsWide || settings.STAGE_WIDTH == settings.STAGE_HEIGHT) return;
  std::swap(settings.STAGE_WIDTH, settings.STAGE_HEIGHT);
  SettingsParser::recalculateScaling();
}

Ref<textures::BitmapAtlas> BrisloGuiModule::createSpriteAtlas(const QString& name,
                                                              const textures::SpriteSheet& sheet,
                                                              const platform::Xml& descriptor) {
  return textures::AssetsManager::createSpriteAtlas(name, sheet, descriptor);
}

Ref<textures::BitmapAtlas> BrisloGuiModule::createAsyncSpriteAtlas(
    const QString& name, const QString& url, const platform::Xml& descriptor) {
  return textures::AssetsManager::createSpriteAtlas(name, nullptr, descriptor, false, url);
}

void BrisloGuiModule::setBackgroundImage(const Ref<DisplayObject>& picture) {
  if (!picture) logger().exception("Background image canot be null!", kClass);
  validateInitialization();
  // The old picture must leave the stage while the state still refers to it; once the reference is
  // overwritten, disableBackground() could no longer find it.
  disableBackground();
  Ref<platform::Bitmap>& background = state().background;
  background = covering(*picture);
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  background->setAppearsWhole(true);
  // Splits the overhang evenly: a background 1600 wide on a stage 800 wide gets an x of -400.
  background->setX((stage.width() - background->width()) * 0.5);
  background->setY((stage.height() - background->height()) * 0.5);
  enableBackground();
  convertToGpuLayer();
}

Ref<platform::Bitmap> BrisloGuiModule::getAsBackgroundImage(const Ref<DisplayObject>& picture) {
  if (!picture) logger().exception("Image canot be null!", kClass);
  return covering(*picture);
}

Ref<platform::Bitmap> BrisloGuiModule::backgroundImage() {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  // The picture has the size of the stage, so whatever overhangs is cut off. Nothing is drawn if
  // no background is stored, which is also the case after the GPU layer has taken it.
  const Ref<platform::Pixels> shown =
      make<platform::Pixels>(stage.width(), stage.height(), true, 0);
  if (const Ref<platform::Bitmap>& background = state().background) {
    shown->draw(*background, {1, 1, background->x(), background->y()});
  }
  return make<platform::Bitmap>(shown);
}

// Takes the bitmap off the stage but keeps it in the state, so that enableBackground() can put it
// back.
void BrisloGuiModule::disableBackground() {
  const Ref<platform::Bitmap>& background = state().background;
  if (background && background->parent()) background->parent()->removeChild(background);
}

void BrisloGuiModule::enableBackground() {
  if (state().background) GuiModuleSettings::STAGE_REF()->addChildAt(state().background, 0);
}

void BrisloGuiModule::convertToGpuLayer() {
  const Ref<platform::Bitmap> background = state().background;
  const BackgroundTaker take = gpuBackground();
  // The state gives up the bitmap only if a taker is set and accepts it. From then on
  // disableBackground() and enableBackground() have nothing to act on. The local reference keeps
  // the bitmap alive during the call.
  if (background && take && take(background)) state().background.reset();
}
BrisloGuiModule::BackgroundTaker& BrisloGuiModule::gpuBackground() { return state().gpuBackground; }

Ref<IAssetIntegrator> BrisloGuiModule::AssetIntegrator() { return state().integrator; }
void BrisloGuiModule::setAssetIntegrator(const Ref<IAssetIntegrator>& integrator) {
  state().integrator = integrator;
}

}  // namespace kit::guiModule
