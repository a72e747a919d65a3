#pragma once

#include "client/assets/CSprite.h"
#include "client/common/Names.h"
#include "client/gameElements/BrisloLabel.h"
#include "platform/Bitmap.h"

namespace der2::lobby {

// Covers the card of a table that is locked or coming soon.
class BlockerAssets : public platform::Container {
 public:
  BlockerAssets();

  // 1 to 3: bronze, silver and gold.
  void selectFrame(unsigned colour);
  // Shows or hides the lock with the offer to open it. The tint always shows.
  void showLock(bool shown);
  // Animates the unlocking: the offer shrinks, then the lock fades out.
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
  // The plate with its texts, which shrinks towards its centre.
  const Ref<assets::CSprite> offer_;
};

// The card of a table.
class TableViewAssets : public platform::Container {
 public:
  TableViewAssets();

  // 1 to 3: bronze, silver and gold.
  void selectFrame(unsigned colour);
  // Shows the picture with the same file name as `path`, or none if the atlas lacks it.
  void setAvatar(const QString& path);
  // The distance from one card to the next.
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
