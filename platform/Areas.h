#pragma once

#include <QRect>
#include <vector>

namespace platform {

// The few rectangles to repaint. Qt clips to one rectangle far faster than to a region, so each is
// painted on its own. They may overlap.
class Areas {
 public:
  void add(const QRect& place);
  // The rectangles to paint, or only their bounding box if it has no more pixels than they have.
  std::vector<QRect> list() const;

 private:
  void joinCheapest();

  std::vector<QRect> areas_;
};

}  // namespace platform
