/*
 * Keeps a list of callbacks for each event type and puts one shared listener on the stage for the
 * types in use. `add` attaches that listener with the first callback, `remove` detaches it with
 * the last, and `deliver` hands each event to the callbacks of its type. Around a change of stage,
 * the old listeners must go while the old stage is still set, and `resetStage` must follow once
 * the new one is.
 */
#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"

#include <QHash>

#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace kit::guiModule::gui {

using platform::Callback;

namespace {

using Callbacks = QHash<QString, QList<Callback>>;

Callbacks& callbacks() {
  static platform::PerRun<Callbacks> table;
  return *table;
}

void deliver(const platform::Event& event) {
  // Walks through a copy because a callback may add or remove callbacks. The check against the
  // live list skips one that was removed during this delivery.
  const QList<Callback> present = callbacks().value(event.type());
  for (const Callback& callback : present) {
    if (!callbacks()[event.type()].contains(callback)) continue;
    platform::guarded([&] { callback.call({const_cast<platform::Event*>(&event), {}}); });
  }
}

const Callback& listener() {
  static platform::PerRun<Callback> instance;
  if (!*instance) *instance = platform::callback(&deliver);
  return *instance;
}

void listen(const QString& type) {
  platform::Stage* stage = GuiModuleSettings::STAGE_REF();
  // Without a stage the callback still stays in its list, and `resetStage` attaches the listener
  // later.
  if (!stage) return;
  if (type == "doubleClick") stage->setTakesDoubleClick(true);
  stage->addEventListener(type, listener());
}

}  // namespace

void StageEventsManager::add(const QString& type, const Callback& callback) {
  QList<Callback>& present = callbacks()[type];
  // Drops callbacks whose owner is gone, which would otherwise pile up.
  present.removeIf([](const Callback& other) { return !other.isAlive(); });
  if (present.isEmpty()) listen(type);
  if (!present.contains(callback)) present += callback;
}

void StageEventsManager::remove(const QString& type, const Callback& callback) {
  QList<Callback>& present = callbacks()[type];
  if (!present.removeOne(callback) || !present.isEmpty()) return;
  if (platform::Stage* stage = GuiModuleSettings::STAGE_REF()) {
    stage->removeEventListener(type, listener());
  }
}

void StageEventsManager::disposePrevStageEvents() {
  platform::Stage* stage = GuiModuleSettings::STAGE_REF();
  if (!stage) return;
  for (const QString& type : callbacks().keys()) stage->removeEventListener(type, listener());
}

void StageEventsManager::resetStage() {
  for (auto kind = callbacks().cbegin(); kind != callbacks().cend(); ++kind) {
    // `remove` leaves empty lists in the table, and these need no listener.
    if (!kind->isEmpty()) listen(kind.key());
  }
}

}  // namespace kit::guiModule::gui
