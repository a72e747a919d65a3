/*
 * Connects the options dialog to the stored options. onRegister pairs each check box with a getter
 * and a setter of OptionsProxy and sets up the language selector; show reads the switches again
 * through the getters, so the dialog opens with the current values. Changes are handed to the
 * options at once, without a confirming step. The session decides at each show whether the connect
 * button or the logout button is visible.
 */
#include "client/main/view/options/OptionsMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "client/main/MainNotifications.h"
#include "client/setting/GameSettings.h"

namespace der2::main::view::options {

using core::OptionsProxy;
using effects::goldText;
using effects::setGold;
using gameElements::TitledGuiButton;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS2_ATLAS; }

OptionsDialogAssets::Box box(double y) {
  const auto box = make<assets::CheckBoxAssets>(atlas(), "settings/check", "settings/checkbox");
  box->moveTo(s(130), s(y));
  return box;
}

// The text's y offset shrinks as the font grows. At a scale of 1, size 30 gives int(83 - 42) / 2 =
// 20 and size 24 gives int(49.4) / 2 = 24; the division is between integers and drops the half.
Ref<TitledGuiButton> networkButton(int fontSize) {
  const auto button =
      make<TitledGuiButton>("settings/1", atlas(),
                            TitledGuiButton::Label{.x = int(s(64)),
                                                   .y = int(s(83 - 1.4 * fontSize)) / 2,
                                                   .width = int(s(262)),
                                                   .fontSize = fontSize,
                                                   .align = "center"});
  const auto sign = make<kit::guiModule::gui::GuiBitmap>("settings/fb icon", atlas());
  sign->moveTo(s(10), (button->height() - sign->height()) / 2);
  button->addChild(sign);
  button->setHandCursor(true);
  // Both network buttons are placed on this same spot, which works because setGuestMode shows one
  // and hides the other.
  button->moveTo(s(130), s(490));
  return button;
}

}  // namespace

void registerOptions(common::StartupRows& rows) {
  rows.addDialog<OptionsDialogAssets, OptionsMediator>();
  rows.addCommand<ShowOptionsCommand>(MainNotifications::SHOW_OPTIONS);
}

OptionsDialogAssets::OptionsDialogAssets()
    : DialogBasicAssets("settings/icon", atlas(), 1),
      autoMusic(box(130)),
      soundBtn(box(220)),
      autoPassCb(box(310)),
      quickPlayCb(box(400)),
      logout(networkButton(30)),
      fbConnect(networkButton(24)) {
  locale->moveTo(s(740), s(160));
  locale->background->setId("language");
  add(autoMusic, soundBtn, autoPassCb, quickPlayCb, logout, fbConnect, languageTxt, locale);
  // Without a starting mode, the two buttons would lie on top of each other until the first show.
  setGuestMode(false);
}

void OptionsDialogAssets::setGuestMode(bool isGuest) {
  logout->setVisible(!isGuest);
  fbConnect->setVisible(isGuest);
}

void OptionsMediator::onRegister() {
  assets().setHeader(localization()->getText("Main_options_optionsLabel"));
  setGold(assets().languageTxt, localization()->getText("Main_options_language"));
  addSwitch(assets().autoMusic, "Main_options_music", &OptionsProxy::music,
            &OptionsProxy::setMusic);
  addSwitch(assets().soundBtn, "Main_options_sound", &OptionsProxy::sound, &OptionsProxy::setSound);
  addSwitch(assets().autoPassCb, "Main_options_autoPass", &OptionsProxy::autoPass,
            &OptionsProxy::setAutoPass);
  addSwitch(assets().quickPlayCb, "Main_options_quickPlay", &OptionsProxy::quickPlay,
            &OptionsProxy::setQuickPlay);
  assets().logout->setCaption("LOG OUT");
  assets().fbConnect->setCaption("FACEBOOK CONNECT");
  assets().logout->addEventListener("click", callback([] { options()->logout(); }));
  assets().fbConnect->addEventListener("click", callback(this, &OptionsMediator::connect));
  addLanguages();
}

// Builds one row of the dialog: a label level with the box and a control that passes its state to
// the setter. The text id also serves as the id of the box.
void OptionsMediator::addSwitch(const OptionsDialogAssets::Box& box, const char* textId,
                                Getter isOn, Setter set) {
  const auto label = goldText(36, {192, 0, 420, 52}, "left");
  label->setY(box->y());
  setGold(label, localization()->getText(textId));
  assets().addChildAt(label, 1);
  box->setId(textId);
  const auto control = make<gameElements::CheckBox>(box);
  control->addLabel(label);
  // The control owns this listener, so the listener holds it weakly; a strong reference would form
  // a cycle and keep the control alive. Inside the lambda, box is the control and not the
  // parameter of that name.
  control->addEventListener(
      "change", callback([set, box = Weak(control.get())] { (options()->*set)(box->selected()); }));
  // Keeps the control together with its getter, which show needs to set the box again.
  switches_ += Switch{control, isOn};
}

void OptionsMediator::addLanguages() {
  languages_ = make<ComboSelector>(assets().locale);
  // Needs languages_, so the selector is created first.
  showLanguage();
  // By the time CHANGE arrives, selectedData is already the new entry. showLanguage is handed over
  // as the callback of the save and reads the saved locale again, so the field then shows what is
  // stored and not merely what was picked.
  const auto changed = [this] {
    options()->saveLocale(languages_->selectedData().data.toText(),
                          callback(this, &OptionsMediator::showLanguage));
  };
  languages_->addEventListener(ComboSelector::CHANGE, callback(this, changed));
}

// Shows the saved language, which applies from the next start.
void OptionsMediator::showLanguage() {
  QList<IComboData> entries;
  for (const core::Locale& locale : configuration()->avaiableOptionsLocales())
    entries += IComboData{locale.code, locale.name};
  // The label can stay empty: the selector finds the caption by comparing the locale code with the
  // entries.
  languages_->setData({setting::GameSettings::getSavedLocaleData(), QString()}, entries);
}

void OptionsMediator::show(const Value& data) {
  for (const Switch& each : switches_) each.box->setSelected((options()->*each.isOn)());
  assets().setGuestMode(session()->isGuest);
  AbstractPopupMediator::show(data);
}

// Hands the closing of the dialog to the options as a callback instead of closing it here.
void OptionsMediator::connect() { options()->fBConnectClick(closeThis()); }

// Opens the popup without any data, since show takes its values from the options and the session.
void ShowOptionsCommand::execute(const platform::Notification&) {
  session()->popupManager()->showPopup(
      facade()->retrieveMediator<OptionsMediator>(OptionsMediator::NAME));
}

}  // namespace der2::main::view::options
