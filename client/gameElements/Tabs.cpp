#include "client/gameElements/Tabs.h"

#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "kit/guiModule/GuiModuleSettings.h"

namespace der2::gameElements {

TabButton::TabButton(const platform::Ref<TabView>& view, const platform::Callback& callback,
                     bool trackAsStateButton)
    : Button(view), callback_(callback), tracksState_(trackAsStateButton) {
  view->stop();
  view->addEventListener("click", platform::callback(this, &TabButton::onClick));
}

void TabButton::setLabel(const QString& text) {
  effects::MetalEffect::registerText(tabButtonView()->label());
  core::Localization::setText(tabButtonView()->label(), text, core::Localization::FONT_FAT);
}

void TabButton::onClick() {
  callback_();
  if (tracksState_) dispatchEvent("select");
}

void TabButton::setSelected(bool selected) { tabButtonView()->selectFrame(selected ? 2 : 1); }

void TabsContainer::addItem(const QString& label, const platform::Callback& callback,
                            bool trackAsStateButton) {
  auto* row = viewAs<platform::Container>();
  const platform::Ref<TabView> view = createTab_(row->childCount() == 0);
  const double step = view->spacing() - kit::guiModule::ScalingFactors::getScaleNum(2);
  view->setX(step * row->childCount());
  row->addChild(view);
  const auto tab = platform::make<TabButton>(view, callback, trackAsStateButton);
  tab->addEventListener("select", platform::callback(this, [this](platform::Event& event) {
                          select(event.targetAs<TabButton>());
                        }));
  tab->setLabel(label);
  tabs_ += tab;
}

void TabsContainer::select(TabButton* tab) {
  if (selected_) selected_->setSelected(false);
  selected_ = tab;
  tab->setSelected(true);
}

void TabsContainer::selectByIndex(unsigned index) {
  const platform::Ref<TabButton> tab = tabs_.value(index);
  if (tab && tab->trackAsStateButton()) select(tab.get());
}

}  // namespace der2::gameElements
