/*
 * Paints covers as large as the stage, and shows one shared cover while at least one object asks
 * for it. The askers and the layer share one state, and each change to it ends in the same update,
 * so objects may ask before the layer exists.
 */
#include "client/common/StageCover.h"

#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/PerRun.h"
#include "platform/Stage.h"

namespace der2::common {

using platform::Object;

StageCover::StageCover(double darkness) : darkness_(darkness) {
  fill();
  kit::guiModule::GuiModuleSettings::STAGE_REF()->addEventListener(
      "resize", callback(this, &StageCover::fill));
}

void StageCover::fill() {
  const platform::Stage& stage = *kit::guiModule::GuiModuleSettings::STAGE_REF();
  // Without this, each resize would paint over the last fill: two fills at 0.8 would cover 0.96.
  graphics().clear();
  graphics().fill(0, darkness_);
  graphics().rect(0, 0, stage.width(), stage.height());
}

namespace {

struct Darkness {
  Ref<platform::DisplayObject> layer;
  QList<Weak<Object>> askers;

  void drop(const Object* asker) {
    // Askers that have been destroyed go too, so they don't hold the layer past the next change.
    askers.removeIf([&](const Weak<Object>& each) { return !each || each.get() == asker; });
  }
  void update() const {
    if (!layer || layer->visible() == !askers.isEmpty()) return;
    layer->setVisible(!askers.isEmpty());
    layer->dispatchEvent("change");
  }
};

Darkness& darkness() {
  static platform::PerRun<Darkness> instance;
  return *instance;
}

}  // namespace

Ref<platform::DisplayObject> Dark::createLayer() {
  darkness().layer = make<StageCover>(0.8);
  darkness().update();
  return darkness().layer;
}

void Dark::ask(Object* asker) {
  // Keeps each asker in the list once, so that one release undoes repeated asks.
  darkness().drop(asker);
  darkness().askers += Weak<Object>(asker);
  darkness().update();
}

void Dark::release(const Object* asker) {
  darkness().drop(asker);
  darkness().update();
}

const Ref<platform::DisplayObject>& Dark::layer() { return darkness().layer; }

const Ref<platform::Container>& noticeLayer() {
  static platform::PerRun<Ref<platform::Container>> layer;
  if (!*layer) *layer = make<platform::Container>();
  return *layer;
}

}  // namespace der2::common
