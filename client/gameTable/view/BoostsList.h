#pragma once

#include "client/gameTable/TableValues.h"
#include "devlibs/devlib/display/DisplayObjectWrapper.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::gameTable {

class BoostsListEvent : public platform::Event {
 public:
  inline static const QString PICK = QStringLiteral("pick");

  explicit BoostsListEvent(const platform::Ref<Boost>& boost) : Event(PICK), boost(boost) {}
  platform::Ref<platform::Event> clone() const override {
    return platform::make<BoostsListEvent>(boost);
  }

  const platform::Ref<Boost> boost;
};

class BoostsAssets : public kit::guiModule::gui::GuiElement {};

// Up to three boosts beside the own seat. Sends "pick" for the one that is tapped.
class BoostsList : public devlib::display::DisplayObjectWrapper {
 public:
  explicit BoostsList(const platform::Ref<BoostsAssets>& view) : DisplayObjectWrapper(view) {}

  void setBoosts(const QList<platform::Ref<Boost>>& boosts);
  // Points at the slot of that boost for a while; gives whether one shows it.
  bool showArrow(const QString& boostId);
};

class DoubleStakeAssets : public platform::Container {};

// Asks for a doubled result. Sends "click".
class DoubleStakeButton : public devlib::display::DisplayObjectWrapper {
 public:
  explicit DoubleStakeButton(const platform::Ref<DoubleStakeAssets>& view)
      : DisplayObjectWrapper(view) {}

  void setEnabled(bool enabled);
  // Switches it off in both cases.
  void setVisible(bool visible) override;
};

}  // namespace der2::gameTable
