#pragma once

#include "client/assets/CSprite.h"
#include "client/common/Names.h"
#include "client/gameElements/BrisloLabel.h"
#include "platform/Bitmap.h"

namespace der2::lobby {

// What lies over the card of a table that is locked or not ready yet.
class BlockerAssets : public platform::Container {
 public:
  BlockerAssets();

  // 1 to 3: bronze, silver and gold.
  void selectFrame(unsigned colour);
  // The tint alone, or with the lock and what opens it.
  void showLock(bool shown);
  // The price is paid: it goes, then the lock.
  void open(const platform::Callback& opened);

 private:
  using Label = Ref<gameElements::BrisloLabel>;
  const Ref<platform::Bitmap> tint_;
  const Ref<platform::Bitmap> lock_;
  // The plate with the price.
  const Ref<platform::Bitmap> unlockApla_;

 public:
  const Label unlockForTxt;
  const Label promptTxt;
  const Label fenniksTxt;

 private:
  Ref<platform::Container> offer() const;
  // Plate and texts, which shrink about their middle.
  const Ref<assets::CSprite> offer_;
};

// The card of a table.
class TableViewAssets : public platform::Container {
 public:
  TableViewAssets();

  // 1 to 3: bronze, silver and gold.
  void selectFrame(unsigned colour);
  // The picture that the file of this path is named after; none when there is no such picture.
  void setAvatar(const QString& path);
  // From one card to the next.
  static int slotWidth();

 private:
  using Label = Ref<gameElements::BrisloLabel>;
  double column() const;
  void put(const Label& label, double x, double y);

  const Ref<platform::Bitmap> character_;
  const Ref<platform::Bitmap> front_;

 public:
  const Label title;
  const Label subtitle;
  const Label speedTitle;
  const Label speed;
  const Label playersTitle;
  const Label players;
  const Label stakeTitle;
  const Label stake;
  const Ref<BlockerAssets> blocker;
};

}  // namespace der2::lobby
