/*
 * Keeps a short list of rectangles to repaint. `add` widens an existing rectangle if that costs no
 * extra pixels, and otherwise appends the place, joining the cheapest pair once there are more
 * than `kMost`.
 */
#include "platform/Areas.h"

namespace platform {

namespace {

constexpr std::size_t kMost = 8;

qint64 sizeOf(const QRect& area) { return qint64(area.width()) * area.height(); }

// The extra pixels to paint when two rectangles are merged.
qint64 growth(const QRect& a, const QRect& b) { return sizeOf(a | b) - sizeOf(a) - sizeOf(b); }

}  // namespace

void Areas::add(const QRect& place) {
  if (place.isEmpty()) return;
  for (QRect& area : areas_) {
    // Two 10 x 10 squares side by side grow by 200 - 100 - 100 = 0 and merge; with a gap of one
    // pixel they grow by 10 and stay apart.
    if (growth(area, place) > 0) continue;
    area |= place;
    return;
  }
  areas_.push_back(place);
  if (areas_.size() > kMost) joinCheapest();
}

std::vector<QRect> Areas::list() const {
  QRect all;
  qint64 single = 0;
  for (const QRect& area : areas_) {
    all |= area;
    // Overlaps count twice, just as they are painted twice.
    single += sizeOf(area);
  }
  return areas_.size() < 2 || single < sizeOf(all) ? areas_ : std::vector<QRect>{all};
}

void Areas::joinCheapest() {
  std::size_t first = 0;
  std::size_t second = 1;
  for (std::size_t i = 0; i < areas_.size(); ++i) {
    for (std::size_t k = i + 1; k < areas_.size(); ++k) {
      // Equal growth keeps the earlier pair, and the starting pair skips itself.
      if (growth(areas_[i], areas_[k]) >= growth(areas_[first], areas_[second])) continue;
      first = i;
      second = k;
    }
  }
  areas_[first] |= areas_[second];
  areas_.erase(areas_.begin() + static_cast<std::ptrdiff_t>(second));
}

}  // namespace platform
