/*
 * Builds and animates the screen that the player sees until the game is ready. The constructor
 * makes the elements, and play() places them, springs the logo in, fades the texts in after it and
 * starts the pulsing glow. After the login choice, updateLoadingText() raises a target, and step()
 * counts towards it on a timer of its own, so the number moves evenly however unevenly the
 * progress comes. hideAll() ends the counting, fades the screen, calls the end callback and then
 * destroys the parts. Both timers are kept as handles, so that they can be cancelled before the
 * object goes.
 */
#include "client/BrisloPreLoader.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2 {

using assets::CSprite;
using assets::EmbeddedAssets;
using kit::animationUtils::TweenFactory;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiElement;
using kit::guiModule::gui::GuiTextQuick;
using Align = kit::guiModule::gui::GuiElementAlignmentMethods;

namespace {

// Sizes in design pixels, and colours.
namespace look {
constexpr int kTaglineSize = 38;
// Used for a message too, since that takes the place of the hidden tagline.
constexpr int kTaglineDrop = 30;
constexpr int kPercentageSize = 44;
constexpr int kLoadingSize = 48;
constexpr int kButtonTitleSize = 26;
constexpr int kNoteSize = 15;
constexpr int kBonusSize = 26;
constexpr int kMessageSize = 30;
constexpr int kMessageWidth = 760;
constexpr int kEdge = 18;
constexpr int kLogoTop = 24;
constexpr int kButtonsBottom = 92;
// Kept on either side of the middle line of the stage, not once between the buttons.
constexpr int kButtonGap = 15;
constexpr std::uint32_t kWhite = 0xFFFFFF;
constexpr std::uint32_t kGold = 0xFFE28A;
constexpr std::uint32_t kOutline = 0x2A1602;
}  // namespace look

// A climb from 0 to 100 has 100 pauses, so it takes at least 4 seconds.
constexpr double kStepTime = 40;  // milliseconds
constexpr double kGlowPause = 2000;

}  // namespace

// Fixes the white fill and the heavy face. Texts in another face or colour are made directly, as
// in createFbButton().
BrisloPreLoaderAnim::Text BrisloPreLoaderAnim::text(const QString& words, int size,
                                                    std::uint32_t stroke, double thickness) const {
  return make<GuiTextQuick>(words, size, look::kWhite, EmbeddedAssets::KOZGOPRO_HEAVY, stroke,
                            thickness);
}

// Members are initialised in the order of their declaration. The header declares glow_ before
// fbButton_, and it must stay so: createFbButton() assigns glow_, and a later initialisation would
// set it back to null.
BrisloPreLoaderAnim::BrisloPreLoaderAnim(const QString& language)
    : logo_(make<CSprite>("C_logo", assets::GlobalAssets::getLogoBitmap(language))),
      credit_(assets::GlobalAssets::getCredit()),
      tagline_(text("Best Der 2 Poker Action!", look::kTaglineSize, look::kOutline, 3)),
      chip_(make<CSprite>("C_chip", make<assets::LoadingChip>())),
      percentage_(text("0%", look::kPercentageSize, look::kOutline, 3)),
      loadingText_(text("LOADING...", look::kLoadingSize, look::kOutline, 3)),
      fbButton_(createFbButton()),
      guestButton_(createRedButton("GUEST LOGIN")) {}

BrisloPreLoaderAnim::~BrisloPreLoaderAnim() {
  platform::cancel(stepTimer_);
  platform::cancel(glowTimer_);
}

// Returns the button, and as a side effect creates glow_. All positions here are relative to the
// button's own corner.
BrisloPreLoaderAnim::Element BrisloPreLoaderAnim::createFbButton() {
  const auto button = make<GuiElement>();
  const auto face = make<GuiBitmap>("btn1", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  const auto sign = make<GuiBitmap>("btn1img", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  const auto title = text("LOGIN WITH FACEBOOK", look::kButtonTitleSize);
  const auto note =
      make<GuiTextQuick>("* we will never post without your permission", look::kNoteSize,
                         look::kWhite, EmbeddedAssets::KOZGOPRO_REGULAR);
  const auto bonus = make<GuiTextQuick>("+2000 FREE CHIPS!", look::kBonusSize, look::kGold,
                                        EmbeddedAssets::KOZGOPRO_HEAVY, look::kOutline, 2);
  glow_ = make<GuiBitmap>("fbGlow", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  // Both offsets are negative if the glow is larger than the face: a glow of 340 on a face of 300
  // starts at -20 and stands out by 20 on either side.
  glow_->moveTo((face->width() - glow_->width()) / 2, (face->height() - glow_->height()) / 2);
  glow_->setAlpha(0);
  sign->moveTo(s(12), (face->height() - sign->height()) / 2);
  // The texts are centred in the space right of the sign.
  const double left = sign->x() + sign->width();
  // With a face 300 wide, a sign that ends at 60 and a line of 180, the line starts at 60 + (240 -
  // 180) / 2 = 120 - 30 = 90.
  const auto centre = [&](platform::DisplayObject& line, double y) {
    line.moveTo(left + (face->width() - left - line.width()) / 2, y);
  };
  // The note counts for less than its height because it is moved up against the title. With a face
  // of 80, a title of 40 and a note of 20, the title starts at (80 - 40 - 16) / 2 = 12 and the
  // note at 12 + 36.8 = 48.8.
  const double top = (face->height() - title->height() - note->height() * 0.8) / 2;
  centre(*title, top);
  centre(*note, top + title->height() * 0.92);
  // The bonus hangs below the face, so it is kept from taking the pointer outside the visible
  // button.
  bonus->moveTo((face->width() - bonus->width()) / 2, face->height() + s(2));
  bonus->setTakesPointer(false);
  bonus->setChildrenTakePointer(false);
  // The glow is not a child of the button, since it would change the button's size.
  button->add(face, sign, title, note, bonus);
  button->setHandCursor(true);
  return button;
}

// Makes the guest button as well as the button under a message, so a change here shows in both.
BrisloPreLoaderAnim::Element BrisloPreLoaderAnim::createRedButton(const QString& caption) const {
  const auto button = make<GuiElement>();
  const auto face = make<GuiBitmap>("btnRed", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  const auto title = text(caption, look::kButtonTitleSize);
  title->moveTo((face->width() - title->width()) / 2, (face->height() - title->height()) / 2);
  button->add(face, title);
  button->setHandCursor(true);
  return button;
}

void BrisloPreLoaderAnim::placeBackground() {
  // Index 0 puts the cover beneath whatever has been added already.
  addChildAt(assets::GlobalAssets::getCover("loading BG", EmbeddedAssets::LOADING_SCREEN_ATLAS), 0);
}

void BrisloPreLoaderAnim::placeElements() {
  // The order of this list is the order of the layers, the last on top. percentage_ has another
  // type than the rest and is converted, since a braced list in a loop needs one single type.
  for (const Element& element : {logo_, credit_, tagline_, chip_, Element(percentage_),
                                 loadingText_, fbButton_, guestButton_}) {
    addChild(element);
  }
  logo_->setAlign(Align::STAGE_TOP_CENTER);
  logo_->moveBy(0, s(look::kLogoTop));
  credit_->setAlign(Align::STAGE_TOP_RIGHT);
  credit_->moveBy(-s(look::kEdge), s(look::kEdge));
  tagline_->setAlign(Align::STAGE_MIDDLE_CENTER);
  tagline_->moveBy(0, s(look::kTaglineDrop));
  chip_->setAlign(Align::STAGE_BOTTOM_LEFT);
  percentage_->setAlign(Align::STAGE_BOTTOM_LEFT);
  percentage_->moveBy(s(look::kEdge), -s(look::kEdge));

  const double middle = GuiModuleSettings::STAGE_REF()->width() / 2;
  fbButton_->setAlign(Align::STAGE_BOTTOM_CENTER);
  guestButton_->setAlign(Align::STAGE_BOTTOM_CENTER);
  // The shared top edge of both buttons. If s() left the sizes as they are, a stage of 1080 and a
  // button of 80 would give 1080 - 92 - 80 = 908.
  const double top =
      GuiModuleSettings::STAGE_REF()->height() - s(look::kButtonsBottom) - guestButton_->height();
  fbButton_->moveTo(middle - s(look::kButtonGap) - guestButton_->width(), top);
  guestButton_->moveTo(middle + s(look::kButtonGap), top);
  // Turns the glow's offset within the button into a position on the screen. It must come after
  // the button has its final place and run once, since another run would add the offset again.
  glow_->moveTo(glow_->x() + fbButton_->x(), glow_->y() + fbButton_->y());
  // Taking over the button's index puts the glow directly beneath it.
  addChildAt(glow_, indexOf(fbButton_.get()));

  loadingText_->setAlign(Align::STAGE_MIDDLE_CENTER);
  // The loading text stands in the row of the buttons, which are hidden while it shows. With a top
  // of 908, a button of 80 and a text of 50, it starts at 923.
  loadingText_->setY(top + (guestButton_->height() - loadingText_->height()) / 2);
  for (const Element& hidden : {chip_, Element(percentage_), loadingText_})
    hidden->setVisible(false);
}

// The elements are placed before the logo shrinks to nothing, so it is aligned at its full size.
void BrisloPreLoaderAnim::play() {
  placeBackground();
  placeElements();
  logo_->setScale(0);
  credit_->setAlpha(0.01);
  tagline_->setAlpha(0.01);
  TweenFactory::tweenTo(
      logo_, 2,
      Value::object({{"scaleX", 1},
                     {"scaleY", 1},
                     {"ease", kit::animationUtils::Elastic::easeOut},
                     {"onComplete", callback(this, &BrisloPreLoaderAnim::fadeTextsIn)}}));
  // The handle is kept so that onFbLogin() or the destructor can stop the first pulse as well as
  // later ones.
  glowTimer_ = platform::after(kGlowPause, callback(this, &BrisloPreLoaderAnim::glow));
}

void BrisloPreLoaderAnim::fadeTextsIn() {
  for (const Element& element : {credit_, tagline_}) {
    TweenFactory::tweenTo(element, 0.5, Value::object({{"alpha", 1}}));
  }
}

void BrisloPreLoaderAnim::glow() {
  TweenFactory::tweenTo(
      glow_, 0.5,
      Value::object({{"alpha", 1}, {"loop", TweenFactory::OSCILLATE}, {"numLoops", 2}}));
  // Starts itself again for as long as nobody cancels the timer. The 1000 milliseconds added match
  // two loops of half a second, which leaves the usual pause between the pulses.
  glowTimer_ = platform::after(kGlowPause + 1000, callback(this, &BrisloPreLoaderAnim::glow));
}

// Runs for a guest too, through Preloader::endChoice().
void BrisloPreLoaderAnim::onFbLogin() {
  percentage_->setVisible(true);
  fbButton_->setVisible(false);
  guestButton_->setVisible(false);
  glow_->setVisible(false);
  // The timer must go as well as the tween, or the next call of glow() would start a new one.
  platform::cancel(std::exchange(glowTimer_, 0));
  TweenFactory::removeTweensOf(glow_.get(), false);
}

// Called on every frame, mostly with an unchanged value, which the first test drops along with
// falling ones. While a timer runs, raising the target is enough, because step() reads it afresh.
void BrisloPreLoaderAnim::updateLoadingText(unsigned percentage) {
  if (percentage <= target_ || percentage > 100) return;
  target_ = percentage;
  if (!stepTimer_) step();
}

// next_ is the number to show next, so it ends one above the target. With a target of 3, the steps
// show 0, 1, 2 and 3 and stop with next_ at 4; a new target of 5 then goes on with 4 and 5.
void BrisloPreLoaderAnim::step() {
  // Cleared first, so that after the last step updateLoadingText() sees that no timer is pending
  // and starts the count again.
  stepTimer_ = 0;
  percentage_->setText(QString::number(next_++) + u'%');
  if (next_ > target_ || next_ > 100) return;
  stepTimer_ = platform::after(kStepTime, callback(this, &BrisloPreLoaderAnim::step));
}

void BrisloPreLoaderAnim::showMessage(const QString& words, const platform::Callback& retry) {
  // The message and its button are made and removed together, so testing one of them is enough.
  if (message_) {
    removeChild(std::exchange(message_, nullptr));
    removeChild(std::exchange(retryButton_, nullptr));
  }
  loadingText_->setVisible(words.isEmpty());
  tagline_->setVisible(words.isEmpty());
  percentage_->setVisible(words.isEmpty());
  if (words.isEmpty()) return;
  // Starts empty, so that the alignment and the greatest width are set before the words are laid
  // out.
  message_ = text(QString(), look::kMessageSize, look::kOutline, 3);
  message_->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  message_->setMaxWidth(s(look::kMessageWidth));
  message_->setText(words);
  addChild(message_);
  message_->setAlign(Align::STAGE_MIDDLE_CENTER);
  message_->moveBy(0, s(look::kTaglineDrop));

  retryButton_ = createRedButton("TRY AGAIN");
  retryButton_->addEventListener("click", retry);
  addChild(retryButton_);
  retryButton_->setAlign(Align::STAGE_BOTTOM_CENTER);
  // The hidden guest button still has its place, which keeps this one in the same row.
  retryButton_->setY(guestButton_->y());
}

void BrisloPreLoaderAnim::hideAll() {
  // After a quick start, the number on the screen is still below 100.
  platform::cancel(std::exchange(stepTimer_, 0));
  // onFrame() in the view goes on reporting during the fade. With the target at 100,
  // updateLoadingText() ignores those calls and the counting cannot start again.
  target_ = 100;
  percentage_->setText("100%");
  TweenFactory::tweenTo(Ref<BrisloPreLoaderAnim>(this), 0.7,
                        Value::object({{"alpha", 0}, {"onComplete", callback(this, [this] {
                                                        // The end callback takes the screen off the display
                                                        // and may drop the last reference to it. This one
                                                        // keeps the object alive until destroy() has run.
                                                        const Ref<BrisloPreLoaderAnim> self(this);
                                                        // The member is emptied before the call, so the
                                                        // callback cannot be run a second time from here.
                                                        std::exchange(endCallback_, nullptr)();
                                                        destroy();
                                                      })}}));
}

void BrisloPreLoaderAnim::destroy() {
  // Comes before the texts are destroyed, since step() would still write to the percentage.
  platform::cancel(std::exchange(stepTimer_, 0));
  endCallback_ = nullptr;
  for (const Element& element :
       {credit_, logo_, chip_, tagline_, Element(percentage_), loadingText_}) {
    element->destroy();
  }
}

}  // namespace der2
