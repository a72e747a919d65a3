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

// Lies over a boost that is not the player's yet: what opens it.
class BoostListItemLockedAssets : public platform::Container {
 public:
  BoostListItemLockedAssets();

  const Ref<BoostFigureAssets> levelF;
  const Ref<BoostFigureAssets> priceF;
};

// One boost's place. It can be seen while it has one.
class BoostListItemAssets : public platform::Container {
 public:
  BoostListItemAssets();

  const Ref<Boost>& boost() const { return boost_; }
  void setBoost(const Ref<Boost>& boost);
  // What changes without a new boost: its time, and whether it can be used.
  void update();

 private:
  Ref<Boost> boost_;
  const Ref<platform::Container> icon_;
  const Ref<BoostFigureAssets> price_;
  const Ref<BoostListItemLockedAssets> locked_;
  const Ref<BoostFigureAssets> timer_;
};

// Three places in a column, the first at the bottom; its lower edge is the origin.
class BoostsAssets : public platform::Container {
 public:
  using Item = Ref<BoostListItemAssets>;

  BoostsAssets();

  QList<Item> items;
};

}  // namespace der2::gameTable
