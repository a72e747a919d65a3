/*
 * Lets a server response take its alert texts from the localization and its maintenance handler
 * from one callback that the instances share.
 */
#pragma once

#include "client/rest/AbstractServerResponse.h"

namespace der2::rest {

class StaticServerResponse : public AbstractServerResponse {
 public:
  static platform::Callback& MAINTENANCE_MODE_HANDLER();

 protected:
  QString alertText(const QString& code) const override;
  platform::Callback maintenanceHandler() const override { return MAINTENANCE_MODE_HANDLER(); }
};

}  // namespace der2::rest
