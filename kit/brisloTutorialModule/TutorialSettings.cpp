/*
 * Keeps the settings record and the two lesson layers in one per-run state. A request for either
 * layer makes both if needed and adds both to the stage again, markers first, so the window lies
 * above them. Disposal drops the layers but leaves the fields alone, and the next request makes
 * new ones.
 */
#include "kit/brisloTutorialModule/TutorialSettings.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "platform/PerRun.h"

namespace kit::brisloTutorialModule {

using guiModule::GuiModuleSettings;
using platform::Container;
using platform::make;
using platform::Ref;

namespace {

struct State {
  TutorialSettings::Fields fields;
  Ref<Container> markers;
  Ref<Container> window;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

State& showLayers() {
  State& all = state();
  if (!all.markers) {
    all.markers = make<Container>();
    all.markers->setTakesPointer(false);
    all.window = make<Container>();
    GuiModuleSettings::setTutorialLayers(all.window, all.markers);
  }
  // `STAGE_REF` must be set before a layer is asked for.
  all.fields.STAGE_REF->add(all.markers, all.window);
  return all;
}

}  // namespace

TutorialSettings::Fields& TutorialSettings::get() { return state().fields; }
Container& TutorialSettings::TutorialLayer() { return *showLayers().markers; }
Container& TutorialSettings::TutorialWindowLayer() { return *showLayers().window; }

void TutorialSettings::DISPOSE() {
  for (Ref<Container>* layer : {&state().markers, &state().window}) {
    // A layer is null until first requested, so disposing early or twice skips it.
    if (!*layer) continue;
    (*layer)->removeChildren();
    if (Container* parent = (*layer)->parent()) parent->removeChild(*layer);
    layer->reset();
  }
  GuiModuleSettings::setTutorialLayers(nullptr, nullptr);
}

void TutorialSettings::setEnableMouse(bool enable) {
  guiModule::BrisloGuiModule::setEnableMouse(enable);
}

}  // namespace kit::brisloTutorialModule
