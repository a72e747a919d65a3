#include "devlibs/dorvanuke/utils/Pagination.h"

namespace dorvanuke::utils {

void Pagination::setLimit(int limit) {
  limit_ = limit;
  if (start_ + perPage_ > limit) start_ = std::max(limit - perPage_, 0);
}

void Pagination::setPercentValue(double fraction) {
  setStart(static_cast<int>(limit_ * std::clamp(fraction, 0.0, 1.0)));
}

void Pagination::move(bool available, int start) {
  if (!available) return;
  start_ = start;
  dispatchEvent("change");
}

}  // namespace dorvanuke::utils
