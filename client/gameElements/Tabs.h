#pragma once

#include "client/gameElements/Button.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Callback.h"
#include "platform/TextField.h"

namespace der2::gameElements {

// The view of a tab: its caption, the distance to the next tab, and a frame for each state.
class TabView : public platform::Container, public platform::FrameView {
 public:
  virtual Ref<platform::TextField> label() const = 0;
  virtual double spacing() const = 0;
};

// A tab. A click calls back and, with `trackAsStateButton`, selects the tab.
class TabButton : public devlib::display::ViewController<TabView, Button> {
 public:
  TabButton(const Ref<TabView>& view, const platform::Callback& onClick, bool trackAsStateButton);

  void setLabel(const QString& text);
  void setSelected(bool selected);
  bool trackAsStateButton() const { return tracksState_; }

 private:
  void onClick();

  platform::Callback callback_;
  bool tracksState_;
};

// A row of tabs of which at most one is selected.
class TabsContainer : public devlib::display::ViewController<platform::Container> {
 public:
  // Makes the view of a tab; the first one may look different.
  using ViewFactory = std::function<Ref<TabView>(bool isFirst)>;

  TabsContainer(const Ref<platform::Container>& view, const ViewFactory& createTab)
      : ViewController(view), createTab_(createTab) {}

  void addItem(const QString& label, const platform::Callback& onClick, bool trackAsStateButton);
  // Does not call the tab's callback.
  void selectByIndex(unsigned index);

 private:
  void select(TabButton* tab);

  ViewFactory createTab_;
  QList<Ref<TabButton>> tabs_;
  TabButton* selected_ = nullptr;
};

}  // namespace der2::gameElements
