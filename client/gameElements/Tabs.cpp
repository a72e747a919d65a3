/*
 * Builds a row of tabs and moves the selection between them. A click runs the tab's callback, and
 * a tab that tracks its state then sends "select", on which the container marks it. Other tabs act
 * as plain buttons.
 */
#include "client/gameElements/Tabs.h"

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "kit/guiModule/GuiModuleSettings.h"

namespace der2::gameElements {

TabButton::TabButton(const Ref<TabView>& view, const platform::Callback& onClick,
                     bool trackAsStateButton)
    : ViewController(view), callback_(onClick), tracksState_(trackAsStateButton) {
  view->addEventListener("click", callback(this, &TabButton::onClick));
}

void TabButton::setLabel(const QString& text) {
  effects::MetalEffect::registerText(view().label());
  core::Localization::setText(view().label(), text, core::Localization::FONT_FAT);
}

void TabButton::onClick() {
  // Runs before "select" is sent, so the callback still finds the previous tab marked.
  callback_();
  if (tracksState_) dispatchEvent("select");
}

void TabButton::setSelected(bool selected) { view().selectFrame(selected ? 2 : 1); }

void TabsContainer::addItem(const QString& label, const platform::Callback& onClick,
                            bool trackAsStateButton) {
  platform::Container& row = TabsContainer::view();
  const Ref<TabView> view = createTab_(row.childCount() == 0);
  const double step = view->spacing() - s(2);
  // The row does not hold the new tab yet, so the first gets 0. With a step of 98 the third gets
  // 196.
  view->setX(step * row.childCount());
  row.addChild(view);
  const auto tab = make<TabButton>(view, onClick, trackAsStateButton);
  tab->addEventListener("select", callback(this, [this](platform::Event& event) {
                          select(event.targetAs<TabButton>());
                        }));
  tab->setLabel(label);
  tabs_ += tab;
}

void TabsContainer::select(TabButton* tab) {
  // Deselecting first keeps the current tab marked when it is clicked again.
  if (selected_) selected_->setSelected(false);
  selected_ = tab;
  tab->setSelected(true);
}

void TabsContainer::selectByIndex(unsigned index) {
  // An index past the end gives null and changes nothing. The tab's callback is not run here.
  const Ref<TabButton> tab = tabs_.value(index);
  if (tab && tab->trackAsStateButton()) select(tab.get());
}

}  // namespace der2::gameElements
