/*
 * Draws an opponent's seat from its PlayerState, or as an empty place if there is none. update()
 * reads the state anew and passes nick, avatar, chat message and status to the view. showNick()
 * and showAction() remember their last value and do nothing if it is the same. Taps go the other
 * way: one on the avatar leaves as an event, one on the speech bubble changes the state.
 * showCardBlink() works apart from this, with two tweens.
 */
#include "client/gameTable/view/OpponentStateView.h"

#include "client/assets/Layout.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/gameElements/ShortText.h"
#include "client/gameTable/view/CardView.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Text.h"

namespace der2::gameTable {

using core::Localization;
using kit::animationUtils::Quad;
using kit::animationUtils::TweenFactory;

namespace {
const Localization& texts() { return *common::IMVCActor::localization(); }
}  // namespace

OpponentStateView::OpponentStateView(const Ref<OpponentAssets>& view)
    : ViewController(view), avatar_(make<gameElements::Avatar>(view->avatar, false)) {
  avatar_->addEventListener("click", callback(this, [this] { dispatchEvent(AVATAR_CLICK); }));
  // Clears the message in the state instead of hiding the bubble, so the next update() does not
  // bring it back.
  view->chatMessage->addEventListener("click", callback(this, [this] {
                                        if (playerState()) playerState()->setLastChatMessage({});
                                      }));
}

bool OpponentStateView::hasProfile() const {
  return playerState() && !playerState()->player()->bot();
}

void OpponentStateView::update() {
  AbstractPlayerStateView::update();
  const PlayerState* seat = playerState().get();
  view().setChipsInUse(chipsInUse());
  showNick(seat ? seat->player()->nick
                : platform::plainText(texts().getText("gametable_emptyPlayerSlot")));
  avatar_->setPlayer(seat ? seat->player() : nullptr);
  view().avatar->setHandCursor(hasProfile());
  view().setTaken(seat);
  view().chatMessage->setMessage(seat ? seat->lastChatMessage() : QString());
  showAction(seat ? seat->status() : PlayerState::IDLE);
}

void OpponentStateView::showNick(const QString& nick) {
  // nick_ takes the new value while the old one is compared, so the same nick is not fitted again.
  if (std::exchange(nick_, nick) == nick) return;
  const auto& label = view().nickF;
  gameElements::showShortened(nick, [&](const QString& markup) {
    Localization::setText(label, markup, Localization::FONT_FAT);
    return label->width() <= s(130);
  });
  // Centres the label on the frame, now that its final width is known. A wider label sticks out
  // evenly: 130 on a frame of 100 starts at -15.
  label->moveTo((view().avatar->avatarFrame->width() - label->width()) / 2,
                label->cutAbove() - s(34));
}

void OpponentStateView::showAction(const QString& status) {
  if (std::exchange(status_, status) == status) return;
  if (status == PlayerState::IDLE || status == PlayerState::WAITING) return view().action->hide();
  const bool won = status == PlayerState::WINNER;
  view().placeAction(won);
  if (!won) return view().action->show(texts().getText("gametable_" + status).toUpper());
  // There is a player here, because update() passes an empty seat as IDLE, which has returned
  // above.
  showVictory();
  // The label needs the room of the speech bubble. The log keeps the message.
  playerState()->setLastChatMessage({});
}

void OpponentStateView::showCardBlink(const Ref<Card>& card) {
  // The card appears within 0.5 seconds, stays for 2 and fades for 0.5, so the fade-out waits 2.5
  // seconds and the card is removed after 3.
  constexpr double stay = 2;
  const auto face = make<CardView>(card);
  // Puts the card's middle at the origin of its container, so that it shrinks around its middle.
  face->moveTo(-face->width() / 2, -face->height() / 2);
  const auto blink = make<platform::Container>();
  blink->addChild(face);
  blink->setFilters({platform::Shadow{s(5), 45, 0, 1, s(5), s(5), 1, 2}});
  view().cardBlink->addChild(blink);
  const auto gone = [this, blink = blink.get()] {
    view().cardBlink->removeChild(Ref<platform::Container>(blink));
  };
  // A tween takes its start values when it is created. So the fade-out has to be created first,
  // while the card is fully visible.
  TweenFactory::tweenTo(blink, 0.5,
                        Value::object({{"y", -s(50)},
                                       {"alpha", 0},
                                       {"delay", 0.5 + stay},
                                       {"onComplete", callback(this, gone)}}));
  blink->setScale(2);
  blink->setAlpha(0);
  TweenFactory::tweenTo(
      blink, 0.5,
      Value::object({{"scaleX", 1}, {"scaleY", 1}, {"alpha", 1}, {"ease", Quad::easeIn}}));
}

}  // namespace der2::gameTable
