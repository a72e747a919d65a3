/*
 * Offers pairs of functions that register and unregister a callback for one kind of stage event.
 * Each pair passes the same event name to the private `add` and `remove`, which do the work on a
 * shared table. A callback must be unregistered with an equal callback, since the lists are
 * searched by comparison.
 */
#pragma once

#include "platform/Callback.h"

namespace kit::guiModule::gui {

// Distributes the stage's pointer events, with a single stage listener for each type.
class StageEventsManager {
 public:
  using Callback = platform::Callback;

  static void registerStageMove(const Callback& callback) { add("mouseMove", callback); }
  static void unregisterStageMove(const Callback& callback) { remove("mouseMove", callback); }
  static void registerStageOut(const Callback& callback) { add("mouseLeave", callback); }
  static void unregisterStageOut(const Callback& callback) { remove("mouseLeave", callback); }
  static void registerStageRightClick(const Callback& callback) { add("rightClick", callback); }
  static void unregisterStageRightClick(const Callback& callback) {
    remove("rightClick", callback);
  }
  static void registerStageClick(const Callback& callback) { add("click", callback); }
  static void unregisterStageClick(const Callback& callback) { remove("click", callback); }
  // The first callback also makes the stage take double clicks, which `listen` switches on for
  // this type alone.
  static void registerStageDoubleClick(const Callback& callback) { add("doubleClick", callback); }
  static void unregisterStageDoubleClick(const Callback& callback) {
    remove("doubleClick", callback);
  }
  static void registerStageUp(const Callback& callback) { add("mouseUp", callback); }
  static void unregisterStageUp(const Callback& callback) { remove("mouseUp", callback); }
  static void registerStageDown(const Callback& callback) { add("mouseDown", callback); }
  static void unregisterStageDown(const Callback& callback) { remove("mouseDown", callback); }

  // Called before and after the stage changes.
  static void disposePrevStageEvents();
  static void resetStage();

 private:
  // Registering an equal callback twice keeps one entry, so a single `remove` is enough to end it.
  static void add(const QString& type, const Callback& callback);
  // An unknown callback is ignored. The stage listener goes only when the list becomes empty.
  static void remove(const QString& type, const Callback& callback);
};

}  // namespace kit::guiModule::gui
