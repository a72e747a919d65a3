/*
 * Opens, closes and turns the pages of the rules. The help button, the back key, the start button
 * and the end of a first game all lead to setOpened, which keeps the fade, the back key and the
 * stored "help_opened" in step with opened_. The page number itself lives in HelpAssets, and the
 * page is removed only after the fade-out has ended.
 */
#include "client/gameTable/view/HelpView.h"

#include "client/common/Session.h"
#include "client/core/GUIElementsManager.h"
#include "client/core/Localization.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/tutorial/TutorialSystem.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Runtime.h"

namespace der2::gameTable {

using common::IMVCActor;
using kit::animationUtils::TweenFactory;
using setting::BackKey;

namespace {
constexpr double kFadeTime = 0.3;
}  // namespace

HelpView::HelpView(const Ref<HelpAssets>& view) : ViewController(view) {
  const core::Localization& texts = *IMVCActor::localization();
  view->prevButton->setCaption(texts.getText("InstructionsDlg_Prev"));
  view->nextButton->setCaption(texts.getText("InstructionsDlg_Next"));
  view->startPlayingButton->setCaption(texts.getText("InstructionsDlg_Play"));
  view->closeButton->addEventListener("click", callback(this, &HelpView::toggle));
  view->nextButton->addEventListener("click", callback(this, &HelpView::next));
  // The constructor's parameter hides the method view(), hence this->. Going back needs no lower
  // limit, because showPage hides this button on page 1.
  view->prevButton->addEventListener(
      "click", callback(this, [this] { this->view().showPage(this->view().page() - 1); }));
  view->startPlayingButton->addEventListener("click", callback(this, &HelpView::startPlaying));
}

void HelpView::setUp() {
  using core::GUIElementsManagerEvent;
  GUIElementsManagerEvent::registerObject(*view().closeButton, "game_help");
  GUIElementsManagerEvent::registerObject(*view().nextButton, "help_next");
  GUIElementsManagerEvent::registerObject(*view().prevButton, "help_prev");
  GUIElementsManagerEvent::registerObject(*view().startPlayingButton, "help_startPlay");
}

void HelpView::open() {
  setOpened(true);
  // Runs even if the help was open already, which then returns to page 1.
  view().showPage(1);
}

void HelpView::close() { setOpened(false); }

void HelpView::toggle() {
  if (opened_)
    close();
  else
    open();
}

void HelpView::setOpened(bool opened) {
  // A repeated call stops here, so the back key is taken and released in turn.
  if (std::exchange(opened_, opened) == opened) return;
  platform::Runtime::current().stage().holdTaps();
  IMVCActor::session()->playerStorage()->setProperty("help_opened", opened);
  const platform::Callback back = callback(this, &HelpView::close);
  if (opened)
    BackKey::take(BackKey::RULES_HELP, back);
  else
    BackKey::release(back);

  const Ref<platform::Container>& rules = view().container;
  // A fade that still runs would hide the pages again.
  TweenFactory::removeTweensOf(rules.get(), false);
  if (opened) rules->setVisible(true);
  // The buttons take no taps while the pages fade out.
  rules->setChildrenTakePointer(opened);
  // Runs after fading in as well as out, so it checks the state first. The page has to stay until
  // the fade-out ends, or an empty frame would fade.
  const auto faded = [this] {
    if (opened_) return;
    view().container->setVisible(false);
    view().showPage(0);
  };
  TweenFactory::tweenTo(
      rules, kFadeTime,
      Value::object({{"alpha", opened ? 1 : 0}, {"onComplete", callback(this, faded)}}));
}

void HelpView::onGameEnd() {
  const auto& stats = IMVCActor::session()->player->stats;
  // The count must not yet include the game that has just ended, or a first game would not be
  // recognised. Without stats the help stays as it is.
  if (stats && stats->games == 0) close();
}

void HelpView::next() {
  // Tracked before the page turns, so the event names the page being left: going from 2 to 3 sends
  // "Instructions_Next_2_Click".
  setting::GameSettings::trackEvent(QString("Instructions_Next_%1_Click").arg(view().page()));
  view().showPage(view().page() + 1);
  platform::Runtime::current().stage().holdTaps();
}

void HelpView::startPlaying() {
  setting::GameSettings::trackEvent("Instructions_PlayClick");
  // There may be no tutorial running, in which case the help just closes.
  if (const auto tutorial = tutorial::TutorialSystem::current()) tutorial->overlay().hidePointers();
  close();
}

}  // namespace der2::gameTable
