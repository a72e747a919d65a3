#pragma once

#include <QRect>
#include <vector>

namespace platform {

// The few rectangles that must be painted anew. Qt clips to a single rectangle far faster than to a
// region, so each is painted on its own; they may overlap.
class Areas {
 public:
  void add(const QRect& place);
  bool isEmpty() const { return areas_.empty(); }
  // What to paint: one rectangle when the single ones would cover as much together.
  std::vector<QRect> list() const;

 private:
  void joinCheapest();

  std::vector<QRect> areas_;
};

}  // namespace platform
