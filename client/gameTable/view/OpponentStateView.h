#pragma once

#include "client/gameTable/view/AbstractPlayerStateView.h"

namespace der2::gameTable {

// A seat of somebody else. Sends "avatarClick".
class OpponentStateView : public AbstractPlayerStateView {
 public:
  inline static const QString AVATAR_CLICK = QStringLiteral("avatarClick");

  explicit OpponentStateView(const platform::Ref<OpponentAssets>& view);
  void update() override;

 private:
  OpponentAssets& view() const { return *viewAs<OpponentAssets>(); }
};

}  // namespace der2::gameTable
