/*
 * Types a text through a chain of one-shot timers: each call adds a character and sets the timer
 * for the next. Starting again cancels the pending timer, so two chains never mix their
 * characters.
 */
#include "kit/brisloTutorialModule/TypingText.h"

namespace kit::brisloTutorialModule {

using platform::callback;

namespace {

constexpr std::uint32_t kDelay = 20;    // milliseconds
constexpr std::uint32_t kBreath = 500;  // added after a full stop

}  // namespace

TypingText::TypingText(const QString& text, std::uint32_t timeScale, std::uint32_t size,
                       std::uint32_t color, const QString& font, const QString& id)
    : GuiElement(id),
      text_(text),
      label_(platform::make<Label>(QString(), size, color, font)),
      delay_(kDelay * timeScale) {
  addChild(label_);
}

void TypingText::startTyping() {
  reset();
  isTyping_ = true;
  next_ = 0;
  timer_ = platform::after(delay_, callback(this, &TypingText::typeNext));
}

void TypingText::setTextType(const QString& text) {
  text_ = text;
  startTyping();
}

void TypingText::reset() {
  platform::cancel(timer_);
  label_->setText({});
  isTyping_ = false;
}

void TypingText::typeNext() {
  // Completion is reported one wait after the last character, so an empty text reports it too.
  if (next_ == text_.size()) {
    // Cleared before the event, because listeners may ask `isTyping`, as the window's countdown
    // does.
    isTyping_ = false;
    dispatchEvent(COMPLETE_TYPING);
    return;
  }
  const QChar sign = text_[next_++];
  label_->setText(label_->text() + sign);
  // With a delay of 40 ms, the wait after a full stop is 540 ms.
  timer_ =
      platform::after(delay_ + (sign == u'.' ? kBreath : 0), callback(this, &TypingText::typeNext));
}

void TypingText::destroy() {
  GuiElement::destroy();
  platform::cancel(timer_);
  label_->destroy();
}

}  // namespace kit::brisloTutorialModule
