#pragma once

#include "platform/EventDispatcher.h"

namespace dorvanuke::utils {

// A window of `perPage` items over a list of `limit`. Sends "change" when the window moves.
class Pagination : public platform::EventDispatcher {
 public:
  Pagination(int perPage, int limit) : perPage_(perPage), limit_(limit) {}

  bool nextPageAvaible() const { return start_ + perPage_ < limit_; }
  bool prevPageAvaible() const { return start_ > 0; }
  bool nextItemAvaible() const { return nextPageAvaible(); }
  bool prevItemAvaible() const { return prevPageAvaible(); }
  bool firstPageAvaible() const { return prevPageAvaible(); }
  bool lastPageAvaible() const { return nextPageAvaible(); }

  // These do nothing if there is no such page or item.
  void nextPage() { move(nextPageAvaible(), start_ + perPage_); }
  void prevPage() { move(prevPageAvaible(), std::max(start_ - perPage_, 0)); }
  void nextItem() { move(nextItemAvaible(), start_ + 1); }
  void prevItem() { move(prevItemAvaible(), start_ - 1); }
  void firstPage() { move(firstPageAvaible(), 0); }
  void lastPage() { move(lastPageAvaible(), limit_ - perPage_); }

  int limit() const { return limit_; }
  // Moves the window back if it ends beyond the limit, without sending "change".
  void setLimit(int limit);
  int start() const { return start_; }
  void setStart(int start) { move(true, start); }
  void setPercentValue(double fraction);
  int perPage() const { return perPage_; }
  int currentPage() const { return (start_ + perPage_ - 1) / perPage_ + 1; }
  int totalPages() const { return (limit_ + perPage_ - 1) / perPage_; }

 private:
  void move(bool available, int start);

  int perPage_;
  int limit_;
  int start_ = 0;
};

}  // namespace dorvanuke::utils
