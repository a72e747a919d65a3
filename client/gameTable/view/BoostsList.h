#pragma once

#include "client/assets/TutorialAssets.h"
#include "client/gameTable/view/BoostsAssets.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"

namespace der2::gameTable {

class BoostsListEvent : public platform::Event {
 public:
  inline static const QString PICK = QStringLiteral("pick");

  explicit BoostsListEvent(const Ref<Boost>& boost) : Event(PICK), boost(boost) {}
  Ref<platform::Event> clone() const override { return make<BoostsListEvent>(boost); }

  const Ref<Boost> boost;
};

// Up to three boosts beside the player's own seat. Sends "pick" when one is tapped.
class BoostsList : public devlib::display::ViewController<BoostsAssets> {
 public:
  explicit BoostsList(const Ref<BoostsAssets>& view);
  ~BoostsList() override;

  void setBoosts(const QList<Ref<Boost>>& boosts);
  // Points an arrow at that boost for a while. Returns false if no slot shows it ready for use.
  bool showArrow(const QString& boostId);

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  using Item = BoostsAssets::Item;

  void pick(const BoostListItemAssets& item);
  void removeArrow();

  platform::TimerHandle refresh_ = 0;
  Ref<assets::TutorialArrow> arrow_;
  platform::TimerHandle arrowEnd_ = 0;
  const BoostListItemAssets* pointedAt_ = nullptr;
};

}  // namespace der2::gameTable
