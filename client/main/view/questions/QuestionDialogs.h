/*
 * Declares the views, mediators and commands of the permission and rating questions. The shared
 * view base holds what both dialogs have, two answers and two texts, and the rating view adds a
 * third answer. The commands carry no state and reach the mediators through their NAME.
 */
#pragma once

#include "client/assets/GlobalAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/Names.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/TitledGuiButton.h"

namespace der2::main::view::questions {

void registerQuestions(common::StartupRows& rows);

// A picture between two lines of text, and the answers in a row below it.
class QuestionAssets : public kit::guiModule::gui::GuiElement, public common::PopupView {
 public:
  using Button = Ref<gameElements::TitledGuiButton>;
  using Text = Ref<gameElements::GuiTextField>;
  // The refusing answer doubles as the popup's close button.
  Ref<platform::DisplayObject> closeButton() const override { return closeBtn; }

  const Button acceptBtn;
  const Button closeBtn;
  const Text topText;
  const Text bottomText;

 protected:
  QuestionAssets(const QString& background, const Button& accept, const Button& close, int topSize,
                 int bottomSize);
  // Static, because the derived constructors call it for the arguments of the base constructor,
  // before the object exists.
  static Button answer(const QString& picture, int fontSize = 35);
  // Places the buttons side by side, centred.
  void placeAnswers(const QList<Button>& answers);
};

class PublishPermissionAssets : public QuestionAssets {
 public:
  PublishPermissionAssets();
};

class RateUsDialogAssets : public QuestionAssets {
 public:
  RateUsDialogAssets();
  // Built after the base part, so the base constructor must not use it. The constructor's body
  // places it with the others.
  const Button neverBtn = answer("rateUs/neverbtn", 33);
};

// Asks whether the game may post in the player's name.
class PublishPermissionPopupMediator
    : public common::ViewMediator<PublishPermissionAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("PublishPermissionPopupMediator");

  explicit PublishPermissionPopupMediator(const Ref<PublishPermissionAssets>& view);
  // May dispatch "close" without opening, so a call does not mean that the player has seen the
  // question.
  void show(const Value& data) override;

 private:
  void onAccept();
};

class RateUsPopupMediator
    : public common::ViewMediator<RateUsDialogAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("RateUsPopupMediator");

  explicit RateUsPopupMediator(const Ref<RateUsDialogAssets>& view);
  void show(const Value& data) override;

 protected:
  // Reports that the player declined for now, which RateBoxManager is told apart from onNever().
  void handleCloseButtonClick() override;

 private:
  void onRate();
  void onNever();
};

class PublishPermissionCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class ShowRateUsPopupCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::questions
