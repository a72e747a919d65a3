#pragma once

#include "client/common/Names.h"
#include "client/gameTable/TableValues.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::gameTable {

class BoostsListEvent : public platform::Event {
 public:
  inline static const QString PICK = QStringLiteral("pick");

  explicit BoostsListEvent(const Ref<Boost>& boost) : Event(PICK), boost(boost) {}
  Ref<platform::Event> clone() const override { return make<BoostsListEvent>(boost); }

  const Ref<Boost> boost;
};

class BoostsAssets : public kit::guiModule::gui::GuiElement {};

// Up to three boosts beside the own seat. Sends "pick" for the one that is tapped.
class BoostsList : public devlib::display::ViewController<BoostsAssets> {
 public:
  explicit BoostsList(const Ref<BoostsAssets>& view) : ViewController(view) {}

  void setBoosts(const QList<Ref<Boost>>& boosts);
  // Points at the slot of that boost for a while; gives whether one shows it.
  bool showArrow(const QString& boostId);
};

class DoubleStakeAssets : public platform::Container {};

// Asks for a doubled result. Sends "click".
class DoubleStakeButton : public devlib::display::ViewController<DoubleStakeAssets> {
 public:
  explicit DoubleStakeButton(const Ref<DoubleStakeAssets>& view) : ViewController(view) {}

  void setEnabled(bool enabled);
  // Switches it off in both cases.
  void setVisible(bool visible) override;
};

}  // namespace der2::gameTable
