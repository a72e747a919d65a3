/*
 * Lays out the daily bonus dialog and plays its reveal: base, level, answer, total, and then a
 * glow that repeats. show() copies the numbers, places the parts that depend on text widths, puts
 * everything back to its closed state and starts the first step. From there the steps call each
 * other through afterwards(), which keeps the one pending timer in step_. onClose() can cancel no
 * more than that timer, so two steps must never wait at the same time. The tweens run beside the
 * timers, and no step waits for a tween to end.
 */
#include "client/main/view/rewards/DailyBonusAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Sounds.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2::main::view::rewards {

using assets::EmbeddedAssets;
using core::Sounds;
using gameElements::TitledGuiButton;
using kit::animationUtils::Elastic;
using kit::animationUtils::Sine;
using kit::animationUtils::TweenFactory;
using kit::guiModule::gui::GuiBitmap;

namespace {

constexpr double NUMBERS_ANIMATION_INTERVAL = 0.03;  // seconds
constexpr double kClosed = 0.01;                     // scale of what has not opened yet
// At full volume, so many clicks in a row would be as loud as a fanfare.
constexpr double kCountingVolume = 0.4;

// Takes unscaled layout coordinates and scales them with s().
Ref<GuiBitmap> picture(const QString& name, double x = 0, double y = 0) {
  const auto picture = make<GuiBitmap>(name, EmbeddedAssets::DAILY_BONUS_ASSETS_ATLAS);
  picture->moveTo(s(x), s(y));
  return picture;
}

// A picture whose middle is its origin, so that it opens from there.
Ref<platform::Container> mark(const QString& name, double x, double y) {
  const auto mark = make<platform::Container>();
  const auto content = picture(name);
  // Sizes read from a picture are already scaled, so s() is not applied to them.
  content->moveTo(-content->width() / 2, -content->height() / 2);
  mark->addChild(content);
  mark->moveTo(s(x), s(y));
  return mark;
}

// The part becomes visible at once, but keeps its tiny closed scale until the delay is over.
void open(const Ref<platform::DisplayObject>& part, double seconds, double delay) {
  part->setVisible(true);
  TweenFactory::tweenTo(
      part, seconds,
      Value::object({{"scaleX", 1}, {"scaleY", 1}, {"delay", delay}, {"ease", Elastic::easeOut}}));
}

void fadeIn(const Ref<platform::DisplayObject>& part) {
  TweenFactory::tweenTo(part, 1, Value::object({{"alpha", 1}, {"ease", Sine::easeOut}}));
}

}  // namespace

// Members are built in the order of their declaration in the header, not in the order of this
// list. The texts, grounds and marks must stay declared before the boxes that take them as parts.
DailyBonusAssets::DailyBonusAssets()
    : background(picture("bg")),
      collectBtn(make<TitledGuiButton>("collectbtn", EmbeddedAssets::DAILY_BONUS_ASSETS_ATLAS,
                                       TitledGuiButton::Label::centred(42))),
      shareContainer(make<ShareRow>(EmbeddedAssets::DIALOGS_ASSETS0_ATLAS, "bonus/sharecheck",
                                    "bonus/sharebox")),
      totalChips_(picture("chipimgTotal", 0, 352)),
      greenGround_(picture("greenBox")),
      grayGround_(picture("grayBox")),
      tick_(mark("grenV", 54, 132)),
      cross_(mark("redX", 54, 202)),
      glow_(picture("glow", 295, 391)),
      signs_{picture("xImg", 284, 194), picture("xImg", 592, 194)},
      baseBox_(box(40, picture("greenBox"), {baseText, picture("chipimgBase", 57, 80), baseNum_})),
      levelBox_(
          box(348, picture("greenBox"), {yourLvlText, picture("biglvlimg", 57, 76), yourLvlNum_})),
      answerBox_(box(656, greenGround_,
                     {grayGround_, playedText, picture("circleBg", 24, 102),
                      picture("circleBg", 24, 172), yesText, noText, tick_, cross_})) {
  collectBtn->setHandCursor(true);
  collectBtn->moveTo(s(310), s(406));
  shareContainer->setY(s(494));
  // The glow starts 15 units left of and above the collect button and must not catch its clicks.
  glow_->setTakesPointer(false);
  buildBottom();
  add(background, titleText, baseBox_, signs_[0], levelBox_, signs_[1], answerBox_, totalText_,
      totalChips_, glow_, collectBtn, shareContainer, bottom1_, bottom2_);
  setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
}

// The caller gives the left edge, but the holder's origin is the middle of the ground. With a
// ground 224 wide and x = 40, the holder stands at 152 and the content at -112 inside it, so the
// left edge is at 40 again.
DailyBonusAssets::Box DailyBonusAssets::box(double x, const Picture& ground,
                                            const QList<Ref<platform::DisplayObject>>& parts) {
  const Box holder = make<platform::Container>();
  const Box content = make<platform::Container>();
  content->moveTo(-ground->width() / 2, -ground->height() / 2);
  content->addChild(ground);
  for (const auto& part : parts) content->addChild(part);
  holder->addChild(content);
  holder->moveTo(s(x) + ground->width() / 2, s(90) + ground->height() / 2);
  return holder;
}

void DailyBonusAssets::buildBottom() {
  nextTable_->add(picture("lvlimg", 0, 3), picture("chipimg", 0, 40), tableLevelText,
                  tableBonusNum);
  bottom1_->add(picture("bottom1"), bottom1Text, nextTable_, tableUnitText);
  bottom2_->add(picture("bottom2"), bottom2Text);
  // Both bottoms take the same place, and show() makes one of them visible.
  for (const Box& bottom : {bottom1_, bottom2_}) bottom->moveTo(s(40), s(542));
}

// The caller must have set tableLevelText and tableBonusNum before, because their widths are
// measured here.
void DailyBonusAssets::show(const common::DailyBonusVO& bonus, const QString& totalCaption) {
  // A count left from an earlier opening would otherwise go on, and its timer could no longer be
  // cancelled once step_ is overwritten.
  onClose();
  base_ = bonus.base;
  level_ = bonus.level;
  total_ = bonus.chips;
  // The total grows by the base times the multiplier. A base of 10 and a multiplier of 2 give
  // steps of 20.
  totalStep_ = bonus.lastDayMultiplier * bonus.base;
  totalCaption_ = totalCaption;
  mark_ = bonus.isGamesPlayedMultiplier ? tick_ : cross_;
  greenGround_->setVisible(bonus.isGamesPlayedMultiplier);
  grayGround_->setVisible(!bonus.isGamesPlayedMultiplier);
  // Level 0 stands for no further table to unlock.
  bottom1_->setVisible(bonus.tableLevel != 0);
  bottom2_->setVisible(bonus.tableLevel == 0);
  // Places the total by its final text, so that nothing moves while the number counts up.
  setGold(totalText_, totalCaption + QString::number(total_));
  // Text, gap and chips are centred as one group. On a width of 920, a text of 300, the gap of 15
  // and chips of 45 put the text at 280 and the chips at 595. They end at 640, with 280 left over.
  const double text = totalText_->textWidth() + s(15);
  totalText_->setX((background->width() - text - totalChips_->width()) / 2);
  totalChips_->setX(totalText_->x() + text);
  centre(*shareContainer, background->width());
  const double needs = std::max(tableLevelText->textWidth(), tableBonusNum->textWidth());
  // Centres the icons and the wider text line around 420. If that line starts at 42 and is 118
  // wide, the group is 160 wide and goes from 340 to 500.
  nextTable_->setX(s(420) - (tableLevelText->x() + needs) / 2);
  // Must follow the measuring above, as it cuts the total back to its bare caption.
  reset();
  openBase();
}

void DailyBonusAssets::reset() {
  for (const Picture& sign : signs_) sign->setAlpha(0);
  for (const Box& box : {baseBox_, levelBox_, answerBox_}) {
    box->setScale(kClosed);
    box->setVisible(false);
  }
  tick_->setVisible(false);
  cross_->setVisible(false);
  glow_->setAlpha(0);
  setGold(baseNum_, "0");
  setGold(yourLvlNum_, "0");
  setGold(totalText_, totalCaption_);
}

void DailyBonusAssets::onClose() {
  // Leaves 0 in step_, since this runs both when the dialog closes and at the start of the next
  // show().
  platform::cancel(std::exchange(step_, 0));
  for (const Box& part : {baseBox_, levelBox_, answerBox_, tick_, cross_})
    TweenFactory::removeTweensOf(part.get());
  for (const Picture& part : {signs_[0], signs_[1], glow_})
    TweenFactory::removeTweensOf(part.get());
}

void DailyBonusAssets::openBase() {
  open(baseBox_, 1.5, 0.5);
  // The box opens from 0.5 to 2 seconds, so the count begins while it is still swinging.
  afterwards(0.9, [this] { countUp(baseNum_, {}, base_, 1, [this] { openLevel(); }); });
}

void DailyBonusAssets::openLevel() {
  fadeIn(signs_[0]);
  open(levelBox_, 1.5, 0.1);
  afterwards(0.5, [this] { countUp(yourLvlNum_, {}, level_, 1, [this] { openAnswer(); }); });
}

void DailyBonusAssets::openAnswer() {
  fadeIn(signs_[1]);
  open(answerBox_, 1.5, 0.1);
  afterwards(0.5, [this] { markAnswer(); });
}

void DailyBonusAssets::markAnswer() {
  // reset() just hides the marks, so without this a mark from an earlier opening would appear at
  // full size.
  mark_->setScale(kClosed);
  open(mark_, 1, 0);
  afterwards(0.5, [this] { countTotal(); });
}

void DailyBonusAssets::countTotal() {
  countUp(totalText_, totalCaption_, total_, totalStep_, [this] { glow(); });
}

// Repeats until the dialog closes.
void DailyBonusAssets::glow() {
  TweenFactory::tweenTo(
      glow_, 0.5,
      Value::object(
          {{"alpha", 1}, {"delay", 1}, {"loop", TweenFactory::OSCILLATE}, {"numLoops", 2}}));
  // The delay of 1 second and two loops of 0.5 fill these 2 seconds.
  afterwards(2, [this] { glow(); });
}

// Shows one number per call and leaves the next to a timer. A target of 100 with step 20 shows 0,
// 20, 40, 60 and then 100, because the count ends as soon as the next step would reach the target.
void DailyBonusAssets::countUp(const Text& field, const QString& caption, std::int64_t target,
                               std::int64_t step, const std::function<void()>& then,
                               std::int64_t shown) {
  const std::int64_t next = shown + step;
  // A step of 0 or less would never arrive, so the target is shown at once.
  const bool ends = step <= 0 || next >= target;
  setGold(field, caption + QString::number(ends ? target : shown));
  if (ends) return then();
  dorvanuke::sound::SoundManager::getInstance()->playSound(
      Sounds::BUTTON_CLICK,
      dorvanuke::sound::PlaybackProperties(Value::object({{"volume", kCountingVolume}})));
  // Captures copies, because the reference parameters may be gone when the timer fires.
  afterwards(NUMBERS_ANIMATION_INTERVAL,
             [=, this] { countUp(field, caption, target, step, then, next); });
}

void DailyBonusAssets::afterwards(double seconds, const std::function<void()>& what) {
  step_ = platform::after(seconds * 1000, callback(this, what));
}

}  // namespace der2::main::view::rewards
