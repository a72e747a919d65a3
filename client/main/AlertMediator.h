#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractMediator.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/StageCover.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "devlibs/devlib/display/ViewController.h"
#include "devlibs/dorvanuke/display/layout/Layouts.h"

namespace der2::main {

// One alert on screen. Sends "show", "close", and "buy" or "quickbuy" for the buttons that buy.
class AlertView : public devlib::display::ViewController<assets::AlertAssets> {
 public:
  inline static const QString SHOW = QStringLiteral("show");
  inline static const QString BUY = QStringLiteral("buy");
  inline static const QString QUICKBUY = QStringLiteral("quickbuy");
  using Feed = Ref<common::AlertFeedVO>;
  using Package = Ref<common::model::premium::PremiumPackageVO>;

  explicit AlertView(const Ref<assets::AlertAssets>& view);

  void show(const Feed& feed);
  void hide();
  // As the back key does: "Cancel", or "OK" where that is the only answer.
  void dismiss();
  const Feed& feed() const { return feed_; }
  // The alert whose button was pressed last, and its package: for "buy" and "quickbuy".
  const Feed& pressed() const { return pressed_; }
  const Package& pressedPackage() const { return pressedPackage_; }

  // What the quick-buy button sells. Without it there is no button.
  Package quickbuyPremiumPackage;

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  using Button = Ref<gameElements::TitledGuiButton>;
  struct Entry {
    Button button;
    QString labelId;
    unsigned option;
    QString reportId;
  };
  void showMessage();
  void showButtons(unsigned options);
  void placeTexts();
  // What the buttons and all margins take of the alert's height.
  double roomForRest() const;
  void fitBackground(double textHeight);
  void centre();
  void press(unsigned option);

  QList<Entry> buttons_;
  const Ref<dorvanuke::display::layout::ConstantMarginList> row_;
  // The background as it is drawn; that of a long message is taller.
  const Ref<platform::Pixels> frame_;
  Feed feed_;
  Feed pressed_;
  Package pressedPackage_;
};

// Shows alerts one at a time, whatever dialog is open. Nothing below takes taps meanwhile.
class AlertMediator : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("alertMediator");

  explicit AlertMediator(const Ref<platform::Container>& container);
  void show(const AlertView::Feed& feed);

 private:
  bool isShownAlready(const common::AlertFeedVO& feed) const;
  static AlertView::Package packageFor(const Value& wanted);
  void showNext();
  void present(const AlertView::Feed& feed);
  void dismiss() { alert_->dismiss(); }
  void check();
  void handleClose();
  void handleBuy();
  void handleQuickbuy();

  const Ref<common::StageCover> cover_;
  Ref<AlertView> alert_;
  QList<AlertView::Feed> waiting_;
};

}  // namespace der2::main
