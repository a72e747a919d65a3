#pragma once

#include <functional>

#include "client/rest/AbstractServerResponse.h"
#include "devlibs/devlib/actions/IAction.h"

namespace der2::rest {

// Creates the action for a key in a lobby answer.
using PropertyAction = std::function<Ref<devlib::actions::IAction>(const Value& value)>;

class LobbyServerResponse : public AbstractServerResponse {
 public:
  // Set by the maintenance screen. They get the maintenance mode and the server's API version.
  static platform::Callback& MAINTENANCE_MODE_HANDLER();
  static platform::Callback& API_VERSION_HANDLER();

  // A second action for a key replaces the first.
  static void registerPropertyAction(const QString& fieldName, const PropertyAction& action);

 protected:
  void readResult(const Value& result) override;
  void handleProperties(const Value& result) override;
  QString nameOf(const QString& code) const override { return code.section(u'?', 0, 0); }
  QString alertText(const QString& code) const override;
  platform::Callback maintenanceHandler() const override { return MAINTENANCE_MODE_HANDLER(); }
};

}  // namespace der2::rest
