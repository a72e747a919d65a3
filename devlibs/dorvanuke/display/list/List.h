#pragma once

#include <functional>

#include "devlibs/dorvanuke/display/layout/Layouts.h"
#include "platform/Container.h"

namespace dorvanuke::display::list {

using ItemView = platform::Ref<platform::DisplayObject>;

// Shows one view per item, made on demand and placed by a layout. Nobody else may add to its
// container. Sends "change" after each `resize`.
class List : public platform::EventDispatcher {
 public:
  using ViewFactory = std::function<ItemView()>;
  using Initiator = std::function<void(const ItemView&)>;

  List(const platform::Ref<platform::Container>& container, const ViewFactory& itemViewClass,
       const platform::Ref<layout::AbstractLayout>& layout)
      : container_(container), createView_(itemViewClass), layout_(layout) {}

  void resize(int numItems);
  const QList<ItemView>& items() const { return views_; }
  int size() const { return static_cast<int>(views_.size()); }
  bool visible() const { return container_->visible(); }
  void setVisible(bool visible) { container_->setVisible(visible); }
  void insert(const ItemView& view);
  void remove(const ItemView& view);
  // Called with each new view.
  void setInitiator(const Initiator& initiator) { initiator_ = initiator; }
  void dispose();

 private:
  platform::Ref<platform::Container> container_;
  ViewFactory createView_;
  platform::Ref<layout::AbstractLayout> layout_;
  Initiator initiator_;
  QList<ItemView> views_;
};

}  // namespace dorvanuke::display::list
