/*
 * Declares the options dialog, its mediator and the command that opens it. registerOptions ties
 * the three together at startup. The mediator reaches the options through pairs of member
 * pointers, so a new switch takes a box in the assets and one more addSwitch call.
 */
#pragma once

#include "client/assets/DialogAssets.h"
#include "client/assets/ScrollAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/CheckBox.h"
#include "client/main/view/options/ComboSelector.h"

namespace der2::main::view::options {

void registerOptions(common::StartupRows& rows);

class OptionsDialogAssets : public assets::DialogBasicAssets {
 public:
  using Box = Ref<assets::CheckBoxAssets>;

  OptionsDialogAssets();
  // Guests see the button that connects, all others the one that logs out.
  void setGuestMode(bool isGuest);

  // The four boxes stand in one column, 90 design pixels apart, from 130 down to 400.
  const Box autoMusic;
  const Box soundBtn;
  const Box autoPassCb;
  const Box quickPlayCb;
  const Ref<gameElements::GuiTextField> languageTxt = effects::goldText(28, {740, 106, 300, 44});
  const Ref<ComboSelectorAssets> locale = make<ComboSelectorAssets>();
  const Ref<gameElements::TitledGuiButton> logout;
  const Ref<gameElements::TitledGuiButton> fbConnect;
};

// The player's options: switches, language, and the login to the social network or the logout.
class OptionsMediator
    : public common::ViewMediator<OptionsDialogAssets, common::AbstractPopupMediator> {
 public:
  // The key under which ShowOptionsCommand looks the mediator up. It differs from name(), which
  // returns "Options".
  inline static const QString NAME = QStringLiteral("OptionsMediator");

  explicit OptionsMediator(const Ref<OptionsDialogAssets>& view)
      : ViewMediator(NAME, view, QString("settings_close")) {}
  QString name() const override { return "Options"; }
  void onRegister() override;
  void show(const Value& data) override;

 private:
  using Getter = bool (core::OptionsProxy::*)() const;
  using Setter = void (core::OptionsProxy::*)(bool);
  // Pairs a control with the getter that supplies its state. The setter is not kept here, as the
  // change listener holds it.
  struct Switch {
    Ref<gameElements::CheckBox> box;
    Getter isOn;
  };
  void addSwitch(const OptionsDialogAssets::Box& box, const char* textId, Getter isOn, Setter set);
  void addLanguages();
  void showLanguage();
  void connect();

  QList<Switch> switches_;
  // Null until onRegister has run addLanguages.
  Ref<ComboSelector> languages_;
};

class ShowOptionsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::options
