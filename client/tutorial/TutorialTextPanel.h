#pragma once

#include "client/assets/TutorialAssets.h"
#include "devlibs/devlib/display/ViewController.h"
#include "devlibs/dorvanuke/display/layout/Layouts.h"
#include "platform/Clock.h"

namespace der2::tutorial {

// The croupier's speech box: a text that types itself, and up to two buttons. Sends "next" and
// "skip".
class TutorialTextPanel : public devlib::display::ViewController<assets::TutorialPanelView> {
 public:
  inline static const QString NEXT = QStringLiteral("next");
  inline static const QString SKIP = QStringLiteral("skip");

  TutorialTextPanel(const Ref<assets::TutorialPanelView>& view,
                    const Ref<platform::Container>& parent);
  ~TutorialTextPanel() override;

  // `words` chooses the buttons. "start", "next", "close" and "play" show the first one, each with
  // its own caption. The second one starts a game if there is "playNow", and otherwise ends the
  // tutorial. It is hidden by "close" and, without "playNow", by "noExit".
  void show(const QString& text, const QStringList& words);
  void hide();
  void setProgress(int current, int maximum);

  const Ref<gameElements::TitledGuiButton>& next() const { return view().nextBtn; }
  bool isOpened() const { return opened_; }
  bool nextButtonVisible() const { return next()->visible(); }
  bool hasButtons() const { return row_->numItems() > 0; }
  // Whether skipping the tutorial leads straight to a table.
  bool playNow() const { return playNow_; }

 private:
  void fitLetters();
  void showButtons(const QStringList& words);
  void fitBackground();
  void typeOn();
  void write(const QString& text);
  void showWholeText();
  void listen();

  const Weak<platform::Container> parent_;
  const Ref<dorvanuke::display::layout::ConstantMarginList> row_;
  const double backgroundMinHeight_;
  const double letterSize_;
  QString text_;
  qsizetype textPointer_ = 0;
  platform::TimerHandle typing_ = 0;
  platform::TimerHandle listening_ = 0;
  bool opened_ = false;
  bool playNow_ = false;
};

}  // namespace der2::tutorial
