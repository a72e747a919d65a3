#pragma once

#include <QStringList>

#include "platform/Callback.h"

namespace der2::social {

// The network's own dialog, in which the player sends something to his friends.
class RequestDialog {
 public:
  inline static const QString GIFT = QStringLiteral("Facebook_GiftRequest");
  inline static const QString INVITATION = QStringLiteral("Facebook_Invitation");

  // `onSent` gets the ids of the receivers. It is not called if there are none.
  static void show(const QString& kind, const QStringList& friendIds,
                   const platform::Callback& onSent);
};

}  // namespace der2::social
