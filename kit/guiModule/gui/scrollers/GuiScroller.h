#pragma once

#include "kit/guiModule/gui/scrollers/GuiBasicScroller.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBarLogic.h"
#include "kit/guiModule/gui/scrollers/GuiScrollerAlignmentMethods.h"
#include "kit/guiModule/gui/scrollers/ScrollList.h"
#include "platform/Shape.h"

namespace kit::guiModule::gui {

// A vertical list of objects that the pointer can drag and fling. Only the items near the visible
// part are in the display list. Items are destroyed only where a `destroy` argument says so.
class GuiScroller : public GuiBasicScroller {
 public:
  static constexpr double kStage = std::numeric_limits<double>::quiet_NaN();
  using Item = platform::Ref<platform::DisplayObject>;
  using Bar = platform::Ref<GuiScrollBarLogic>;

  explicit GuiScroller(double w = kStage, double h = kStage, const QString& id = {});
  ~GuiScroller() override;

  // Items show up with the next `build`.
  void submitItem(const Item& item) { items_ += item; }
  virtual void build();
  // Arrange the items again after their sizes have changed, with or without going back to the top.
  virtual void redraw();
  virtual void redrawNoReset();
  virtual void resetPosition();
  // `insOrder` starts at 1.
  virtual void removeItem(int insOrder, bool destroy = true);
  virtual bool removeItemByID(const QString& id, bool destroy = true);
  virtual void clearList(bool destroy = false);
  void pushItemToTop(const Item& item);
  void scrollToItem(const Item& item);
  void sort(const std::function<double(const Item&, const Item&)>& compareFunction);
  int numItems() const { return static_cast<int>(items_.size()); }

  bool enableDragScroll() const { return dragEnabled_; }
  void setEnableDragScroll(bool enable) { dragEnabled_ = enable; }
  void setAlignmentMethod(int method) { alignment_ = method; }
  void setYSpacing(double spacing) { spacing_ = spacing; }

  // Use a bar that the caller places, add a bar to the scroller, or create one of the kit's own.
  void setScrollBar(const Bar& bar);
  void bindScrollbar(const Bar& scrollbar);
  void autoCreateScrollbar(std::uint32_t scrollbarWidth = Settings::kDefault);

  double width() const override;
  double height() const override { return view_.height(); }
  void destroy() override;

 private:
  struct Sample {
    double time = 0;
    double y = 0;
  };

  void arrange();
  void measure();
  void finish(bool reset);
  double itemX(const platform::DisplayObject& item) const;

  void onListMoved();
  bool updateShown();

  void onPress();
  void onClick(platform::Event& event);
  void onDrag();
  void onRelease();
  void onWheel(platform::PointerEvent& event);
  void onBarMoved(GuiScrollBarEvent& event);
  void stopListening();
  void showPosition();
  int relativePosition() const;
  void setRelativePosition(int position);

  QRectF view_;
  platform::Ref<ScrollList> list_;
  platform::Ref<platform::Container> ground_ = platform::make<platform::Container>();
  platform::Ref<platform::Shape> mask_;
  QList<Item> items_;
  double realHeight_ = 0;
  double spacing_ = 0;
  int alignment_ = GuiScrollerAlignmentMethods::ALIGN_TO_LEFT;
  int firstIndex_ = 0;
  int lastIndex_ = 0;
  Item first_;
  Item last_;
  bool updating_ = false;
  Sample newer_;
  Sample older_;
  double grip_ = 0;
  double overlap_ = 0;
  bool dragEnabled_ = true;
  Bar bar_;
};

}  // namespace kit::guiModule::gui
