#pragma once

#include "client/common/AbstractCommand.h"
#include "platform/Callback.h"

namespace der2::social {

// "fbApi": a call to the network's graph.
class BrisloFaceBookApiCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 protected:
  // `onResult` gets {"data": the answer}, `onFail` nothing.
  static void api(const QString& path, const platform::Callback& onResult,
                  const platform::Callback& onFail = {}, const QString& method = "GET",
                  const Value& params = {});
};

// "fbMe": the player's own record, at once.
class BrisloFaceBookMeCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "fbGetAllFriends": the friends to invite, as {"data": [...]}; an empty object after a failure.
class BrisloGetAllFreindsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "fbGetAppFriends": a list of the friends who have the game; nothing after a failure.
class BrisloGetAppFreindsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class BrisloPostFeedCommand : public BrisloFaceBookApiCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::social
