/*
 * Puts a text in a box and reveals it a few characters per timer tick, with buttons picked by the
 * caller's words. Opening writes the whole text first, to find a letter size and, without buttons,
 * a background height, and then starts the reveal from the beginning. One timer advances the text,
 * and another turns on the stage listener through which a click completes it. Hiding stops both
 * timers and removes the listener; opening again without hiding restarts them.
 */
#include "client/tutorial/TutorialTextPanel.h"

#include "client/assets/Layout.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Runtime.h"

namespace der2::tutorial {

using core::Localization;
using dorvanuke::display::layout::ConstantMarginList;
using kit::animationUtils::TweenFactory;

namespace {

// Three characters every 60 ms make 50 a second, so a text of 100 characters takes about two
// seconds.
constexpr double kTyping = 60;  // milliseconds
constexpr int kAtOnce = 3;      // characters; a tag counts as one
// The tap that opens the panel must not complete its text.
constexpr double kDeaf = 10;  // milliseconds

// The order matters: showButtons stops at the first word it finds here, so "next" together with
// "play" gives the "tutorial_next" caption and does not set playNow_.
const std::pair<const char*, const char*> kNextTexts[]{{"start", "tutorial_start"},
                                                       {"next", "tutorial_next"},
                                                       {"close", "tutorial_end"},
                                                       {"play", "tutorial_play"}};

}  // namespace

// The background height and letter size are read before any text changes them, so each later fit
// starts from the original values.
TutorialTextPanel::TutorialTextPanel(const Ref<assets::TutorialPanelView>& view,
                                     const Ref<platform::Container>& parent)
    : ViewController(view),
      parent_(parent),
      row_(make<ConstantMarginList>(s(450), s(10), ConstantMarginList::ALIGN_RIGHT, s(10))),
      backgroundMinHeight_(view->background->height()),
      letterSize_(view->labelF->defaultFormat().size.value()) {
  const auto onClick = [this](const auto& button, const QString& event) {
    button->setHandCursor(true);
    button->addEventListener("click", callback(this, [this, event] { dispatchEvent(event); }));
  };
  onClick(view->nextBtn, NEXT);
  onClick(view->skipBtn, SKIP);
  onClick(view->exitBtn, SKIP);
}

TutorialTextPanel::~TutorialTextPanel() {
  platform::cancel(typing_);
  platform::cancel(listening_);
}

void TutorialTextPanel::show(const QString& text, const QStringList& words) {
  opened_ = true;
  text_ = text;
  fitLetters();
  platform::Runtime::current().stage().holdTaps();
  showButtons(words);
  const Ref<platform::DisplayObject> panel(&view());
  panel->setAlpha(0);
  if (parent_) parent_->addChild(panel);
  TweenFactory::removeTweensOf(panel.get(), false);
  TweenFactory::tweenTo(panel, 0.2, Value::object({{"alpha", 1}}));

  platform::cancel(listening_);
  listening_ = platform::after(kDeaf, callback(this, &TutorialTextPanel::listen));
  textPointer_ = 0;
  platform::cancel(typing_);
  typing_ = platform::every(kTyping, callback(this, &TutorialTextPanel::typeOn));
  // Shows the first characters without waiting for a tick. The timer must already exist, since a
  // text of two characters or fewer is finished in this call, which cancels it.
  typeOn();
}

// Long texts get smaller letters.
void TutorialTextPanel::fitLetters() {
  platform::TextField& field = *view().labelF;
  platform::TextFormat format = field.defaultFormat();
  // From an original size of 20 this tries 20, 18, 16, 14 and 12. The first that fits stays, and
  // the last stays even if the text is still too tall.
  for (const double part : {1.0, 0.9, 0.8, 0.7, 0.6}) {
    format.size = part * letterSize_;
    field.setDefaultFormat(format);
    write({});  // a format applies only to new text
    write(text_);
    if (field.textHeight() <= field.height()) return;
  }
}

void TutorialTextPanel::showButtons(const QStringList& words) {
  const Localization& texts = *common::IMVCActor::localization();
  const auto& [nextBtn, skipBtn, exitBtn] =
      std::tie(view().nextBtn, view().skipBtn, view().exitBtn);
  const bool closes = words.contains("close");
  playNow_ = words.contains("playNow");
  nextBtn->setVisible(false);
  for (const auto& [word, textId] : kNextTexts) {
    if (!words.contains(word)) continue;
    nextBtn->setVisible(true);
    nextBtn->setCaption(texts.getText(textId));
    playNow_ |= word == QLatin1String("play");
    break;
  }
  skipBtn->setCaption(texts.getText("tutorial_play_now"));
  skipBtn->setVisible(words.contains("playNow") && !closes);
  exitBtn->setCaption(texts.getText("tutorial_skip"));
  exitBtn->setVisible(!words.contains("playNow") && !closes && !words.contains("noExit"));

  row_->removeAll();
  for (const auto& button : {nextBtn, skipBtn, exitBtn}) {
    if (button->visible()) row_->addItem(button);
  }
  if (!hasButtons()) fitBackground();
}

void TutorialTextPanel::fitBackground() {
  // The background never gets lower than its original height: if that is 200, a label ending at
  // 210 gives 225, and one ending at 150 leaves 200.
  const double bottom = view().labelF->getBounds(&view()).bottom() + 15;
  view().background->setHeight(std::max(bottom, backgroundMinHeight_));
}

void TutorialTextPanel::hide() {
  // The listener has to go before the panel leaves its parent, because it is reached through the
  // panel's own stage().
  if (stage()) {
    stage()->removeEventListener("click", callback(this, &TutorialTextPanel::showWholeText), true);
  }
  platform::cancel(std::exchange(listening_, 0));
  platform::cancel(std::exchange(typing_, 0));
  if (parent_ && view().parent()) parent_->removeChild(Ref<platform::DisplayObject>(&view()));
  if (std::exchange(opened_, false)) platform::Runtime::current().stage().holdTaps();
}

void TutorialTextPanel::setProgress(int current, int maximum) {
  Localization::setText(view().progressF, QString("%1/%2").arg(current).arg(maximum),
                        Localization::FONT_FAT);
}

// The text.

void TutorialTextPanel::typeOn() {
  // The position ends one past the text's length, which marks it as done. With an opening tag,
  // "Hi" and a closing tag, the first call passes the opening tag and both letters; the second
  // passes the closing tag and the end, and stops the timer. A tag that is never closed runs to
  // the end of the text.
  for (int i = 0; i < kAtOnce && textPointer_ <= text_.size(); ++i) {
    if (text_.mid(textPointer_, 1) == "<") {
      const qsizetype end = text_.indexOf(u'>', textPointer_);
      textPointer_ = end < 0 ? text_.size() : end;
    }
    ++textPointer_;
  }
  write(text_.left(textPointer_));
  if (textPointer_ > text_.size()) platform::cancel(std::exchange(typing_, 0));
}

void TutorialTextPanel::write(const QString& text) { Localization::setText(view().labelF, text); }

void TutorialTextPanel::showWholeText() {
  platform::cancel(std::exchange(typing_, 0));
  write(text_);
}

// Listens in the capture phase, since a lock of the screen may stop the click later.
void TutorialTextPanel::listen() {
  if (stage()) {
    stage()->addEventListener("click", callback(this, &TutorialTextPanel::showWholeText), true,
                              0x7fffffff);
  }
}

}  // namespace der2::tutorial
