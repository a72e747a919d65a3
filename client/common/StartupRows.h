#pragma once

#include <concepts>
#include <deque>

#include "client/common/Names.h"
#include "platform/mvc/Application.h"

namespace der2::core {
class GUIElementsManager;
}

namespace der2::common {

// A row for one class that a part of the game provides: `rows.premiumProxy.is<PremiumProxy>()`.
// `create` returns null while the row is empty. `Arguments` are those of the class's constructor.
template <class Base, class... Arguments>
class Row {
 public:
  using Factory = std::function<Ref<Base>(const Arguments&...)>;

  template <class T>
  void is() {
    create_ = [](const Arguments&... arguments) { return Ref<Base>(make<T>(arguments...)); };
  }
  const Factory& factory() const { return create_; }
  Ref<Base> create(const Arguments&... arguments) const {
    return create_ ? create_(arguments...) : nullptr;
  }
  explicit operator bool() const { return create_ != nullptr; }

 private:
  Factory create_;
};

// A row for a view and its mediator: `rows.addDialog<OptionsDialogAssets, OptionsMediator>()`. The
// mediator's constructor takes the view and the row's `Arguments`.
template <class... Arguments>
class ScreenRow : public Row<platform::DisplayObject> {
 public:
  using View = Ref<platform::DisplayObject>;

  template <class ViewClass, class MediatorClass>
  void is() {
    Row::is<ViewClass>();
    createMediator = [](const View& view, const Arguments&... arguments) {
      return Ref<platform::Mediator>(make<MediatorClass>(as<ViewClass>(view), arguments...));
    };
  }
  std::function<Ref<platform::Mediator>(const View& view, const Arguments&... arguments)>
      createMediator;
};

// What the header's view offers for the change between lobby and table.
class HeaderModes {
 public:
  virtual ~HeaderModes() = default;
  virtual void setGameMode() = 0;
  virtual void setLobbyMode() = 0;
};

class HeaderRow : public ScreenRow<> {
 public:
  template <class ViewClass, class MediatorClass>
  requires std::derived_from<ViewClass, HeaderModes>
  void is() { ScreenRow::is<ViewClass, MediatorClass>(); }
};

// What the parts of the game add to its start and its screen. The start creates everything in its
// own fixed order, and skips empty rows.
struct StartupRows {
  using CommandRow = Row<platform::Command>;
  using ProxyRow = Row<platform::Proxy>;
  using ModuleRow = Row<platform::Application, Ref<platform::Router>>;
  using ViewRow = Row<platform::DisplayObject>;

  static StartupRows& get();

  ModuleRow lobby;
  ModuleRow gameTable;

  // Adds a dialog on top of those added before. The Main core knows it by its mediator's name.
  template <class ViewClass, class MediatorClass>
  void addDialog() {
    dialogs.emplace_back().template is<ViewClass, MediatorClass>();
    dialogViews += &dialogs.back();
  }
  // Adds a command that the Main core runs on the notification.
  template <class CommandClass>
  void addCommand(const QString& notification) {
    mainCommands.append({notification, [] { return make<CommandClass>(); }});
  }
  // Adds a proxy to the Main core.
  template <class ProxyClass>
  void addProxy() {
    mainProxies.append([] { return make<ProxyClass>(); });
  }
  std::deque<ScreenRow<>> dialogs;
  QList<const ViewRow*> dialogViews;
  QList<std::pair<QString, platform::CommandFactory>> mainCommands;
  QList<std::function<Ref<platform::Proxy>()>> mainProxies;

  HeaderRow header;
  ScreenRow<> gameTableView;
  // The mediator is created once the lobby has provided the button that opens the wheel.
  ScreenRow<Ref<platform::DisplayObject>> wheelOfFortune;

  // Created in the Core.
  CommandRow initPaymentsCommand;
  ProxyRow premiumProxy;
  Row<platform::Mediator, Ref<core::GUIElementsManager>, Ref<platform::Stage>> tutorialSystem;

  // Created in the table's core. `baloons` shows hints for newcomers in the container that it gets.
  Row<platform::Mediator, Ref<platform::Container>> baloons;
  CommandRow shortTutorialCompletedCommand;
};

}  // namespace der2::common
