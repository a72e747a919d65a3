#pragma once

#include "client/common/AbstractMediator.h"
#include "platform/Container.h"

namespace der2::lobby {

// Runs the lobby's menu, and enters games for everybody who asks for one.
class MenuMediator : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("MenuMediator");

  explicit MenuMediator(const platform::Ref<platform::Container>& menu);

  void enterTile(const QString& tileId, const platform::Value& params = {});

 private:
  void respondToEnterCubeExt(const platform::Value& entry);
  void handleEntered(const platform::Value& answer);
};

}  // namespace der2::lobby
