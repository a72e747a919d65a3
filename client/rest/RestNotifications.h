#pragma once

#include <QString>

namespace der2::rest {

struct RestNotifications {
  inline static const QString REST_REQUEST = QStringLiteral("restRequest");
  inline static const QString QUEUE_NOT_EMPTY = QStringLiteral("restQueueNotEmpty");
  inline static const QString QUEUE_EMPTY = QStringLiteral("restQueueEmpty");
  // A server has refused a request, and an alert says so.
  inline static const QString REFUSED = QStringLiteral("restRefused");
  inline static const QString RELEASE_BULK_REQUEST = QStringLiteral("sendBulkRequest");
};

}  // namespace der2::rest
