/*
 * Checks the header through what it displays and sends. The fixture puts a player with 1,000 chips
 * into the session, registers the header's mediator and then the wallet. The tests change the
 * wallet, replace the player or click a button, let time pass with run.step, and read captions or
 * the notifications in sent.
 */
#include "MainRun.h"
#include "app/simulated/ScriptedAds.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "client/main/view/header/HeaderMediator.h"
#include "client/tools/AdsManager.h"

namespace der2::test {
namespace {

using assets::ValueChangeAnim;
using main::view::header::HeaderAssets;
using main::view::header::HeaderMediator;

class Header : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    // The player is set before the mediator is registered, so that the balance can be on display
    // before any time has passed.
    session->player = make<common::PlayerVO>(
        Value::object({{"id", "7"}, {"nick", "<b>Ann & Bo</b>"}, {"chips", 1000}, {"coins", 20}}));
    header = make<HeaderAssets>();
    stage.addChild(header);
    main->registerMediator(make<HeaderMediator>(header));
    wallet = make<main::WalletProxy>();
    main->registerProxy(wallet);
  }
  // Joins the captions of the direct children in order, so that a number split over several of
  // them reads as one text.
  static QString shown(const platform::Container& view) {
    QStringList texts;
    for (int i = 0; i < view.childCount(); ++i) texts += view.childAt(i)->caption();
    return texts.join(QString());
  }

  Ref<HeaderAssets> header;
  Ref<main::WalletProxy> wallet;
};

}  // namespace

TEST_F(Header, TheBalanceAppearsAtOnceAndAnimatesChanges) {
  const auto chips = [this] { return shown(*header->valuables->chips); };
  EXPECT_EQ(chips(), "1,000");
  wallet->add(0, 100);
  // After 300 the display is somewhere between the old and the new number; after 700 in all it has
  // arrived.
  run.step(300);
  EXPECT_NE(chips(), "1,000");
  EXPECT_NE(chips(), "1,100");
  run.step(400);
  EXPECT_EQ(chips(), "1,100");
  // A second change starts from the number on display.
  wallet->add(0, 10000000);
  // The large gain is still being counted up when it is taken back. The wallet is at 1,100 again,
  // and the display has to return there from wherever it was.
  run.step(500);
  wallet->add(0, -10000000);
  run.step(2500);
  EXPECT_EQ(chips(), "1,100");
}

TEST_F(Header, ChangesAreShortAndSigned) {
  // A gain gets a plus sign, a loss keeps its minus inside a colour tag, and zero gives no text
  // instead of +0.
  EXPECT_EQ(ValueChangeAnim::format(1500), "+1.5k");
  EXPECT_EQ(ValueChangeAnim::format(40, "{VALUE} XP"), "+40 XP");
  EXPECT_EQ(ValueChangeAnim::format(-200, "{VALUE} XP"), "<font color=\"#ff7566\">-200 XP</font>");
  EXPECT_EQ(ValueChangeAnim::format(0), "");
}

TEST_F(Header, ANickIsPlainTextOnOneLine) {
  // The tags and the ampersand must come back from the text field as they are, not parsed as
  // markup.
  EXPECT_EQ(header->profile->nameTxt->text(), "<b>Ann & Bo</b>");
  // These 75 characters contain spaces where a line could wrap, so one line with dots at the end
  // shows that the nick was cut.
  session->player = make<common::PlayerVO>(
      Value::object({{"id", "8"}, {"nick", QString("Wolfeschlegelsteinhausen ").repeated(3)}}));
  HeaderMediator::current()->updatePlayerOnUpgrade(session->player);
  EXPECT_EQ(header->profile->nameTxt->lineCount(), 1);
  EXPECT_TRUE(header->profile->nameTxt->text().endsWith("..."));
}

TEST_F(Header, TheFreeChipsButtonRotatesItsOffers) {
  using N = main::MainNotifications;
  // Forgets what was sent before, so the result holds this press alone; an empty text means that
  // the click sent nothing to the Core.
  const auto press = [this] {
    sent.clear();
    header->freeChipsBtn->dispatchEvent("click");
    return sent.join(u' ');
  };
  // A guest gets the same offer at each press. After that the three offers take turns, and the
  // second round shows that they start over.
  for (int guest = 0; guest < 2; ++guest) EXPECT_EQ(press(), N::SHOW_FACEBOOK_CONNECT);
  session->isGuest = false;
  for (int round = 0; round < 2; ++round) {
    EXPECT_EQ(press(), "") << "the first offer is a video";
    EXPECT_EQ(press(), N::INVITE_FRIENDS);
    EXPECT_EQ(press(), N::SHOW_SEND_GIFTS_DIALOG);
  }
}

// There is no network here to connect to.
TEST_F(Header, AGuestWhoCannotConnectGetsTheVideoAlone) {
  const auto ads = make<simulated::ScriptedAds>();
  // The scripted service has to be in place before the manager is initialised, so that the video
  // is counted in ads->shown.
  run.services().ads = ads;
  tools::AdsManager::getInstance().init("placement");
  run.step(100);
  header->freeChipsBtn->dispatchEvent("click");
  EXPECT_EQ(ads->shown.size(), 1);
  EXPECT_EQ(sent.filter(main::MainNotifications::SHOW_FACEBOOK_CONNECT), QStringList());
}

}  // namespace der2::test
