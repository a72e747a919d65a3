/*
 * Announces an unlocked table, and asks in a separate alert whether the player wants to move to
 * higher stakes. The popup keeps the table and its ticket from `show` on, since the button, the
 * post to friends and `close` all need them. The button commits the ticket, moves the player on
 * and closes; closing without it reports the table as still available. Popup and alert send the
 * player on through one helper, which chooses between the game table and the lobby.
 */
#include "client/main/view/rewards/TableUnlockedPopup.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Env.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/WalletProxy.h"
#include "client/setting/GameSettings.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FeedData.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Text.h"

namespace der2::main::view::rewards {

using assets::EmbeddedAssets;
using common::AlertFeedVO;
using core::Sounds;
using gameElements::TitledGuiButton;
using gameTable::GameTableNotifications;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::textures::AssetsManager;

namespace {

// The first tables' pictures lie in the second atlas.
constexpr int kLastOfSecondAtlas = 6;

const QString& atlas() { return EmbeddedAssets::TABLE_UNLOCK_DIALOGS_ASSETS0_ATLAS; }

// Without the markup that the text may have.
QString nameOf(const lobby::TableDefinitionVO& table) {
  return platform::plainText(common::IMVCActor::localization()->getText(table.title));
}

// The receiver depends on the session at the time of the call, so an alert that has been open for
// a while still sends its answer to the right place. Both callers pass the server's record, not
// the parsed table.
void moveOn(const Value& table) {
  common::IMVCActor::sendAndRouteFromCore(common::IMVCActor::session()->playing
                                              ? GameTableNotifications::MOVE_ON_TO_HIGHER_STAKES
                                              : lobby::LobbyNotifications::ENTER_CUBE,
                                          table);
}

void track(const QString& action) {
  setting::GameSettings::forceTrackEvent("AND_HigherStakes", action);
}

// The answer comes after this function has returned, so the lambda keeps its own copy of the
// table. An option other than OK counts as "Cancel" and moves nobody.
Ref<AlertFeedVO> questionFor(const QString& text, const Value& table) {
  const auto answered = [table](unsigned option) {
    const bool agreed = option == AlertFeedVO::OK;
    if (agreed) moveOn(table);
    track(agreed ? "OK" : "Cancel");
  };
  return common::IMVCActor::session()->onlyHere(make<AlertFeedVO>(
      text, callback(answered), QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL));
}

}  // namespace

void registerTableUnlocked(common::StartupRows& rows) {
  rows.addDialog<UnlockTableDialogAssets, TableUnlockedPopup>();
}

UnlockTableDialogAssets::UnlockTableDialogAssets()
    : DialogBasicAssets("icon", atlas()),
      playNowBtn(make<TitledGuiButton>("btn", atlas(), TitledGuiButton::Label::centred(24))),
      shareRow(make<ShareRow>(atlas(), "sharecheck", "sharebox")),
      cardValue_(figure(290)),
      bonus_(figure(340)) {
  playNowBtn->setHandCursor(true);
  centre(*playNowBtn, bg->width());
  playNowBtn->setY(s(500));
  shareRow->setY(s(575));
  // `figure` has already added the two amounts while the members were initialised. Index 1 slips
  // the picture in beneath them, where adding it at the end would cover them.
  addChildAt(tableContainer_, 1);
  add(unlockTxt, playNowBtn, shareRow);
}

// Runs in the constructor's initialiser list, so it can rely on the base class but not on members
// declared after the figures.
UnlockTableDialogAssets::Figure UnlockTableDialogAssets::figure(double y) {
  const Figure figure{goldText(26, {250, y, 400, 44}, "left"), make<GuiBitmap>("image1", atlas())};
  // Centres the chip on the text's height of 44. If `s` left sizes as they are, a chip 30 high
  // would start 7 below the top of the text.
  figure.chip->setY(s(y) + (s(44) - figure.chip->height()) / 2);
  add(figure.text, figure.chip);
  return figure;
}

void UnlockTableDialogAssets::show(const Figure& figure, const QString& text) {
  figure.text->setVisible(!text.isEmpty());
  figure.chip->setVisible(!text.isEmpty());
  setGold(figure.text, text);
  // Measured after the text is set, and from the text itself, since the field is wider than its
  // content. Text, gap and chip are then centred as one group: on a panel of 900, a text of 200
  // and a chip of 40 put the text at (900 - 210 - 40) / 2 = 325 and the chip at 535.
  const double width = figure.text->textWidth() + s(10);
  figure.text->setX((bg->width() - width - figure.chip->width()) / 2);
  figure.chip->setX(figure.text->x() + width);
}

void UnlockTableDialogAssets::showFigures(const QString& cardValue, const QString& bonus) {
  show(cardValue_, cardValue);
  show(bonus_, bonus);
  // The row's width depends on its caption, so it can't be centred in the constructor, which runs
  // before the caption is set.
  centre(*shareRow, bg->width());
}

void UnlockTableDialogAssets::setTable(const QString& unlockAssetPath) {
  tableContainer_->removeChildren();
  // Takes the file's name without folder and ending: "a/b/table_7.png" gives "table_7". Its last
  // part, 7, is above 6 and chooses `atlas()`. A name that doesn't end in a number counts as 0 and
  // goes to the other atlas.
  const QString name = unlockAssetPath.section(u'/', -1).section(".png", 0, 0);
  const QString& from = name.section(u'_', -1).toInt() > kLastOfSecondAtlas
                            ? atlas()
                            : EmbeddedAssets::TABLE_UNLOCK_DIALOGS_ASSETS1_ATLAS;
  // The old picture has been removed by now, so a table without a bitmap shows none instead of the
  // one before it.
  if (!AssetsManager::hasBitmap(name, from)) return;
  tableContainer_->addChild(make<GuiBitmap>(name, from));
  tableContainer_->moveTo(s(13), s(90));
}

void TableUnlockedPopup::onRegister() {
  assets().setHeader(localization()->getText("UnlockTable_Congratulations"));
  assets().playNowBtn->setCaption(localization()->getText("UnlockTable_GoNow"));
  assets().shareRow->setCaption(localization()->getText("UnlockTable_Share"));
  assets().playNowBtn->addEventListener("click", callback(this, &TableUnlockedPopup::playNow));
  using kit::analyticsSolutions::ButtonProxyReporter;
  ButtonProxyReporter::applyAnalyticsOnClick(assets().playNowBtn, "TableUnlockPopUp_PlayNowButton",
                                             name());
  ButtonProxyReporter::applyAnalyticsOnClick(assets().shareRow->checkbox,
                                             "TableUnlockPopUp_checkbox", name());
}

void TableUnlockedPopup::show(const Value& data) {
  table_ = data["table"].as<lobby::TableDefinitionVO>();
  ticket_ = data["ticket"].toText(QString());
  // After a broken connection, the server may have offered the same table again.
  if (WalletProxy::current()->isCollected(ticket_)) return void(dispatchEvent("close"));
  // May still be set from an earlier table, and `close` would then keep quiet about this one.
  movedOn_ = false;
  const auto text = [](const char* id, const char* name, const Value& value) {
    return localization()->getTextExt(id, Value::object({{name, value}}));
  };
  assets().setTable(table_->unlockAssetPath);
  setGold(assets().unlockTxt, text("UnlockTable_UnlockText", "NAME", nameOf(*table_)));
  const std::int64_t bonus = table_->unlockReward->chips;
  // Without a bonus the second text is empty, which hides its chip as well.
  assets().showFigures(text("UnlockTable_CardValue", "VALUE", table_->unit),
                       bonus > 0 ? text("UnlockTable_Bonus", "VALUE", bonus) : QString());
  AbstractPopupMediator::show(data);
  assets().shareRow->offer(session()->isGuest);
  Sounds::play(Sounds::POPUP_SHOW_TABLE_UNLOCK);
}

void TableUnlockedPopup::playNow() {
  if (assets().shareRow->isWanted()) tellFriends();
  // Must be set before `close`, which would otherwise offer the table that the player is just
  // entering.
  movedOn_ = true;
  // First, since the player may need the reward to be let in.
  WalletProxy::current()->commitTicket(ticket_);
  moveOn(table_->rawData);
  sendAndRoute(WalletProxy::UPDATE_RESOURCES);
  close();
}

void TableUnlockedPopup::tellFriends() {
  // All three texts get the same arguments, so each of them can name the table.
  const Value table = Value::object({{"NAME", nameOf(*table_)}});
  const auto text = [&](const char* id) { return localization()->getTextExt(id, table); };
  const auto story = make<social::FeedData>("table");
  story->name = text("UnlockTable_Post_Name");
  story->caption = text("UnlockTable_Post_Caption");
  story->description = text("UnlockTable_Post_Description");
  story->picture = core::Env::STATIC_PATH(table_->shareAsset, version().fullVersion(), true);
  routeNotification(social::FacebookNotifications::FB_POST_FEED, story);
}

void TableUnlockedPopup::close() {
  if (!movedOn_)
    routeNotification(GameTableNotifications::HIGHER_STAKES_AVAIALABLE, table_->rawData);
  // Commits the ticket for a player who leaves without the button, too. After `playNow` this is
  // the second call with the same ticket.
  WalletProxy::current()->commitTicket(ticket_);
  AbstractPopupMediator::close();
}

AskToMoveToHigherStakesAction::AskToMoveToHigherStakesAction(const QString& text,
                                                             const Value& table, int priority)
    : ShowAlertAction(questionFor(text, table), 0, 0, 0, priority) {
  // Counted when the action is created, which may be well before `ask` shows the alert.
  track("Open");
}

// Waits for the end of a dialog that the player has opened meanwhile.
void AskToMoveToHigherStakesAction::execute() {
  session()->popupManager()->whenFree(callback(this, &AskToMoveToHigherStakesAction::ask));
}

void AskToMoveToHigherStakesAction::ask() {
  // The action may have been cancelled during the wait, so this is tested at the last moment.
  if (!cancelled()) ShowAlertAction::execute();
}

}  // namespace der2::main::view::rewards
