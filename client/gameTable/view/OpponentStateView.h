#pragma once

#include "client/gameTable/view/AbstractPlayerStateView.h"

namespace der2::gameTable {

// A seat of somebody else. Sends "avatarClick".
class OpponentStateView
    : public devlib::display::ViewController<OpponentAssets, AbstractPlayerStateView> {
 public:
  inline static const QString AVATAR_CLICK = QStringLiteral("avatarClick");

  explicit OpponentStateView(const Ref<OpponentAssets>& view);
  void update() override;
};

}  // namespace der2::gameTable
