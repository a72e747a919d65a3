/*
 * Keeps ads as children of the stage, in a table by ad id, and reports what happens to them
 * through events. An interstitial is announced as ready after a short wait. Its button only
 * reports the closing; the poster stays until it is hidden by id.
 */
#include "Posters.h"

#include "Look.h"

namespace showcase {

using kit::guiModule::ads::InterstitialEvent;

namespace {
constexpr double kLoading = 500;  // milliseconds
}

void Posters::show(const QString& id, const Ref<platform::DisplayObject>& ad) {
  // Leaves at most one ad for an id: insert() would replace the entry, and the older ad could no
  // longer be found to remove it.
  hide(id);
  shown_.insert(id, GuiModuleSettings::STAGE_REF()->addChild(ad));
}

void Posters::hide(const QString& id) {
  // take() also drops the entry. An unknown id yields null, and nothing happens.
  if (const auto ad = shown_.take(id)) GuiModuleSettings::STAGE_REF()->removeChild(ad);
}

void Posters::tell(const QString& id, const QString& type) {
  dispatchEvent(make<InterstitialEvent>(id, ID, type));
}

void Posters::showBanner(const QString& id) {
  const auto banner = make<GuiTextQuick>("A banner: it belongs to this page", 22, colours::GOLD);
  show(id, banner);
  banner->setAlign(GuiElementAlignmentMethods::STAGE_TOP_CENTER);
}

void Posters::initInterstitial(const AdData& data) {
  platform::after(kLoading, callback(this, [this, id = data.adID] {
                    tell(id, InterstitialEvent::INTERSTITIAL_EVENT_READY);
                  }));
}

bool Posters::showInterstitial(const QString& id) {
  const auto close = [this, id] { tell(id, InterstitialEvent::INTERSTITIAL_EVENT_CLOSE); };
  const auto poster =
      make<Panel>("An ad between two pages",
                  QList<Panel::Button>{{"close ad", "Close", callback(this, close)}});
  show(id, poster);
  poster->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
  return true;
}

void Posters::clearAll(const platform::Callback& report) {
  // keys() returns a copy, so hide() may change shown_ during the loop.
  for (const QString& id : shown_.keys()) hide(id);
  report(ID);
}

}  // namespace showcase
