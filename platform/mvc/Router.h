#pragma once

#include <QStringList>

#include "platform/Value.h"

namespace platform {

// Joins the cores of one application.
class Router : public Object {
 public:
  void connect(const QString& coreKey);
  void disconnect(const QString& coreKey);
  // To every connected core but the sender's.
  void route(const QString& senderKey, const QString& name, const Value& body);

 private:
  QStringList cores_;
};

}  // namespace platform
