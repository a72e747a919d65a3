/*
 * Runs the chat log and the player's input. Incoming lines are kept in `lines_`, from which the
 * whole log text is rebuilt each time. The player's text passes through `composer_` and leaves as
 * a `ChatEvent`; it is not added to the log here. A line that arrives while the player is scrolled
 * up makes the down arrow blink.
 */
#include "client/gameTable/view/ChatView.h"

#include "client/common/IMVCActor.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/setting/GameSettings.h"
#include "devlibs/devlib/text/StringUtils.h"
#include "platform/Stage.h"

namespace der2::gameTable {

using devlib::controls::scrollbar::ScrollBar;

namespace {

constexpr qsizetype kMostLines = 30;
constexpr int kBlinks = 5;
constexpr double kBlinkTime = 300;

void track(const char* action) { setting::GameSettings::forceTrackEvent("AND_Chat", action); }

}  // namespace

ChatView::ChatView(const Ref<ChatAssets>& view)
    : ViewController(view),
      scrollBar_(make<ScrollBar>(view->input->upArrow, view->input->downArrow)) {
  const auto links = make<platform::StyleSheet>();
  // The class name must match the one that `addMessage` gives to `makeClickableLinks`.
  links->parse(".chat_link { color: #3399ff; }");
  panel().textF->setStyleSheet(links);
  scrollBar_->setTarget(panel().textF);
  panel().send->setCaption(common::IMVCActor::localization()->getText("gametable_chat_send"));
  panel().send->addEventListener("click", callback(this, &ChatView::submit));
  panel().inputF->addEventListener("keyDown", callback(this, &ChatView::onKey));
  view->toogle->addEventListener("click", callback(this, &ChatView::open));
  hide();
}

void ChatView::setUp() {
  core::GUIElementsManagerEvent::registerObject(*view().toogle, "chat_button");
}

void ChatView::tearDown() { platform::cancel(std::exchange(blinking_, 0)); }

// The log.

void ChatView::open() {
  panel().setVisible(true);
  updateFocus();
  view().stage()->showKeyboard(true);
  track("Chat_Open");
}

void ChatView::hide() { panel().setVisible(false); }

void ChatView::clear() {
  // The list and the field are cleared together; otherwise the next message would bring the old
  // lines back.
  lines_.clear();
  panel().textF->setHtmlText(QString());
  panel().inputF->setText(QString());
  composer_.clearOutgoingHistory();
}

void ChatView::addMessage(const QString& line) {
  platform::TextField& log = *panel().textF;
  // Read before the text changes, because a new line can raise `maxScrollV`.
  const bool atEnd = log.scrollV() == log.maxScrollV();
  int shown = log.scrollV();
  lines_ += devlib::text::StringUtils::makeClickableLinks(line, "chat_link");
  log.setHtmlText(lines_.join("<br>"));
  // At this point the field holds the new message and the oldest one. Dropping the oldest now
  // makes the difference in line count exactly the lines that it took up after wrapping.
  if (lines_.size() > kMostLines) {
    // What the player reads moves up by the lines of the dropped message.
    const int before = log.lineCount();
    lines_.removeFirst();
    log.setHtmlText(lines_.join("<br>"));
    shown -= before - log.lineCount();
  }
  log.setScrollV(atEnd ? log.maxScrollV() : shown);
  if (!atEnd) blink();
}

// Tells a player who has scrolled up that there are new lines.
void ChatView::blink() {
  // A new message during the blinking starts the count again instead of adding a second timer.
  platform::cancel(blinking_);
  blinks_ = 0;
  const auto next = [this] {
    // Steps 1, 3 and 5 dim the arrow, steps 2 and 4 restore it. Step 6 ends the blinking at full
    // brightness, 1.5 seconds after step 1.
    const bool ends = ++blinks_ > kBlinks;
    panel().downArrow->setAlpha(ends || blinks_ % 2 == 0 ? 1 : 0.3);
    if (ends) platform::cancel(std::exchange(blinking_, 0));
  };
  // The first step runs at once, before the timer exists. It can't be the last one, so it never
  // cancels the handle that is set next.
  next();
  blinking_ = platform::every(kBlinkTime, callback(this, next));
}

// The player's own lines.

void ChatView::onKey(const platform::KeyEvent& event) {
  if (event.keyCode() == platform::keys::kEnter) submit();
  if (event.keyCode() == platform::keys::kUp) recall(composer_.prevOutgoing());
  if (event.keyCode() == platform::keys::kDown) recall(composer_.nextOutgoing());
}

void ChatView::recall(const QString& line) {
  panel().inputF->setText(line);
  // Comes after the new text, since the cursor goes to the end of what the field holds.
  updateFocus();
}

void ChatView::updateFocus() {
  view().stage()->setFocus(panel().inputF.get());
  const int end = static_cast<int>(panel().inputF->text().size());
  panel().inputF->setSelection(end, end);
}

void ChatView::submit() {
  const QString text = panel().inputF->text();
  // Text that the composer refuses stays in the field and is not sent.
  if (text.isEmpty() || !composer_.compose(text)) return;
  dispatchEvent(make<ChatEvent>(text));
  panel().inputF->setText(QString());
  track("Chat_Send");
}

}  // namespace der2::gameTable
