#pragma once

#include <QMap>

#include "kit/guiModule/ads/IMonetization.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/screens/ScreenCore.h"
#include "kit/guiModule/screens/ScreenEvent.h"
#include "kit/interfaces/IScreenIDProvider.h"

namespace kit::guiModule::screens {

// Shows one screen after another, in the display list or on the GPU layer. A change consists of a
// loading overlay, the ads of the previous screen, and a transition. The application adds the
// manager where screens are to be drawn. Sends `ScreenEvent::SCREEN_CHANGE` after a change to a
// SCREEN or MESSAGE.
class ScreenManagerCore : public gui::GuiElement, public interfaces::IScreenIDProvider {
 public:
  using Screen = platform::Ref<ScreenCore>;

  explicit ScreenManagerCore(const QString& id = {});

  void submitScreen(const Screen& screen);
  // Leaves the screen on the stage if it is there.
  void removeScreen(const QString& id);
  Screen getScreenByID(const QString& id) const;
  // `transition` is a name or an `ITransition`. By default, it is the screen's own.
  void gotoScreen(const QString& id, const platform::Value& transition = {});
  // Goes to the previous screen in the history. To close a popup, use `clearPopup`.
  void back();
  void clearHistory();
  void clearPopup();
  void disposeScreens();
  QString currentScreenID() const override;

  void showLoading(const QString& loadingText = QStringLiteral("please wait"),
                   const QString& loadingAlign = kBottom);
  void clearLoading();
  // From the first call on, the overlay shows a text.
  void setLoadingText(const QString& messege, const QString& align = kBottom);
  void setupLoadingText(std::uint32_t loadingTextSize = Settings::kDefault,
                        const QString& loadingTextFont = {},
                        std::uint32_t loadingTextColor = Settings::kDefault);
  void setLoadingAnim(const platform::Ref<gui::GuiAnimationSheet>& anim) { loadingSheet_ = anim; }
  void submitLoading(const platform::Ref<gui::GuiElement>& loading);

  // Moves the manager so that the design's area is in the middle of the stage.
  void center();

  void submitAd(const QString& screenID, const QString& adKey, const platform::Value& adData,
                const QString& monetizationID, const QString& type);
  void submitAdManager(const platform::Ref<ads::IMonetization>& manager);

  // The manager of the display list, else that of the GPU layer, else null.
  static ScreenManagerCore* present();

 protected:
  enum Layer { DISPLAY_LIST, GPU };
  static platform::Ref<ScreenManagerCore>& managerOf(Layer layer);

  // These differ between the layers.
  virtual platform::Ref<ITransition> transitionFor(const platform::Value& transition) const = 0;
  virtual platform::Ref<gui::GuiTextQuick> makeLabel(std::uint32_t size, std::uint32_t color,
                                                     const QString& font) const = 0;
  // Whether a popup gets a faint background for its picture. This clears the popup's own graphics.
  virtual bool groundsPopups() const { return false; }

  const platform::Ref<platform::Container>& backgroundLayer() const { return background_; }

 private:
  using Picture = platform::Ref<platform::Bitmap>;
  using Parts = platform::Ref<platform::Container>;
  using Step = void (ScreenManagerCore::*)();

  inline static const QString kBottom =
      QStringLiteral("GuiElementAlignmentMethods.STAGE_BOTTOM_CENTER");

  // The screens to which `clearPopup` returns.
  struct BelowPopup {
    Screen current;
    Screen previous;
  };
  // The change in progress.
  struct Change {
    int number = 0;
    Screen screen = {};
    platform::Ref<ITransition> transition = {};
    // A picture of the popup, or of the screen that is replaced.
    Picture picture = {};
    bool isBuilt = false;
  };

  void preparePopup(const BelowPopup& before);
  void prepareScreen();
  Picture takePicture(const platform::DisplayObject* screen) const;
  Picture takePopupPicture(ScreenCore& popup, bool isWanted) const;
  void report(const QString& from, const QString& to);

  // The steps of a change. After an interruption by another change, the remaining ones are skipped.
  platform::Callback step(Step method);
  void wait(Step method);
  void endChange();
  void cutOff();
  void clearAds();
  void showInterstitials();
  void endInterstitials();
  void build();
  void place();
  void begin();
  void move();
  void openPopup();
  void showPopup();
  void complete();

  Picture makeVeil() const;
  const Picture& veil();
  void makeLoadingText();

  QMap<QString, Screen> screens_;
  const QRectF bounds_;
  // The layers, from back to front.
  const Parts window_ = platform::make<platform::Container>();
  const Parts background_ = platform::make<platform::Container>();
  const Parts content_ = platform::make<platform::Container>();
  const Parts pictures_ = platform::make<platform::Container>();
  const Parts popups_ = platform::make<platform::Container>();
  const Parts messages_ = platform::make<platform::Container>();
  const Parts loading_ = platform::make<platform::Container>();

  Screen current_;
  Screen previous_;
  std::optional<BelowPopup> belowPopup_;
  Change change_;
  QStringList history_;
  bool keepInHistory_ = true;
  std::optional<double> changedAt_;

  // One for the loading overlay and popups, and one for interstitials.
  Picture veil_;
  Picture adsVeil_;
  platform::Ref<gui::GuiElement> loadingElement_;
  platform::Ref<gui::GuiAnimationSheet> loadingSheet_;
  platform::Ref<gui::GuiTextQuick> loadingText_;
  struct {
    std::uint32_t size = Settings::kDefault;
    std::uint32_t color = Settings::kDefault;
    QString font;
  } textLook_;
};

}  // namespace kit::guiModule::screens
