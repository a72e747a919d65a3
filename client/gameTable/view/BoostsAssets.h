#pragma once

#include "client/common/Names.h"
#include "client/gameTable/TableValues.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Bitmap.h"

namespace der2::gameTable {

// A small picture with a figure on it: a price on a coin, a level on a star, a time on a plate.
class BoostFigureAssets : public platform::Container {
 public:
  explicit BoostFigureAssets(const QString& picture);
  void setFigure(const QString& figure);
  void setFigure(int number) { setFigure(QString::number(number)); }

 private:
  const Ref<platform::Bitmap> picture_;
  const Ref<kit::guiModule::gui::GuiTextQuick> text_;
};

// Covers a locked boost. Shows the level that unlocks it for free, and the price to unlock it now.
class BoostListItemLockedAssets : public platform::Container {
 public:
  BoostListItemLockedAssets();

  const Ref<BoostFigureAssets> levelF;
  const Ref<BoostFigureAssets> priceF;
};

// A slot for one boost. Hidden while it is empty.
class BoostListItemAssets : public platform::Container {
 public:
  BoostListItemAssets();

  const Ref<Boost>& boost() const { return boost_; }
  void setBoost(const Ref<Boost>& boost);
  // Refreshes the time left and whether the boost can be used.
  void update();

 private:
  Ref<Boost> boost_;
  const Ref<platform::Container> icon_;
  const Ref<BoostFigureAssets> price_;
  const Ref<BoostListItemLockedAssets> locked_;
  const Ref<BoostFigureAssets> timer_;
};

// A column of three slots, the first at the bottom. The origin is at its lower edge.
class BoostsAssets : public platform::Container {
 public:
  using Item = Ref<BoostListItemAssets>;

  BoostsAssets();

  QList<Item> items;
};

}  // namespace der2::gameTable
