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
  // Closes the alert as the back key does: with "Cancel", or with "OK" if there is no "Cancel".
  void dismiss();
  const Feed& feed() const { return feed_; }
  // For listeners of "buy" and "quickbuy": the alert whose button was pressed, and its package.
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
  // The height of everything but the texts.
  double roomForRest() const;
  void fitBackground(double textHeight);
  void centre();
  void press(unsigned option);

  QList<Entry> buttons_;
  const Ref<dorvanuke::display::layout::ConstantMarginList> row_;
  // The background in its original height. A long message stretches it.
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
