#pragma once

#include <QHash>

#include "client/common/Names.h"
#include "platform/Container.h"

namespace der2::core {

// Registers or unregisters an object, or reports what happened to one. Bubbles up to the main view.
class GUIElementsManagerEvent : public platform::Event {
 public:
  inline static const QString REGISTER_OBJECT = QStringLiteral("registerObject");
  inline static const QString UNREGISTER_OBJECT = QStringLiteral("unregisterObject");
  inline static const QString ELEMENT_EVENT = QStringLiteral("targetEvent");

  GUIElementsManagerEvent(const QString& type, const Ref<platform::EventDispatcher>& object,
                          const QString& id, const QString& targetEvent = {})
      : Event(type, true), object(object), id(id), targetEvent(targetEvent) {}
  Ref<Event> clone() const override {
    return make<GUIElementsManagerEvent>(type(), object, id, targetEvent);
  }

  // Registers an object, which must be on the stage, and lets tools find it by the same id.
  static void registerObject(platform::DisplayObject& object, const QString& id);
  // Must be called before the object leaves the stage.
  static void unregisterObject(platform::DisplayObject& object);

  const Ref<platform::EventDispatcher> object;
  const QString id;
  // What happened, such as "click".
  const QString targetEvent;
};

// Finds the screen's objects by the ids that tutorial scripts and balloons use. Sends "targetEvent"
// for each click on one, and can lock all but a few of them.
class GUIElementsManager : public platform::EventDispatcher {
 public:
  explicit GUIElementsManager(const Ref<platform::Container>& root);

  void registerObject(const Ref<platform::EventDispatcher>& object, const QString& id);
  Ref<platform::DisplayObject> getObjectByID(const QString& id) const;
  QString idOf(const platform::EventDispatcher& object) const;
  // Lets only clicks on these objects through, and on the arrows that turn the pages of the rules,
  // until the next `unlockGUI`.
  void lockGUI(const QStringList& activeIds = {});
  void unlockGUI();
  // Whether the screen is locked and none of the unlocked objects can be tapped.
  bool leavesNothingToTap() const;

 private:
  void onRegister(const GUIElementsManagerEvent& event);
  void onUnregister(const GUIElementsManagerEvent& event);
  void onElementEvent(const GUIElementsManagerEvent& event);
  void onClick(platform::Event& event);
  void judge(platform::Event& event);
  bool lets(const platform::DisplayObject* target) const;
  bool canBeTapped(const QString& id) const;
  void askToExit();

  Weak<platform::Container> root_;
  Weak<platform::Container> lockedTree_;
  QHash<QString, Weak<platform::EventDispatcher>> objects_;
  // Keeps the object as well, since another one may later get its address.
  struct Entry {
    Weak<platform::EventDispatcher> object;
    QString id;
  };
  QHash<const platform::EventDispatcher*, Entry> ids_;
  QStringList active_;
};

}  // namespace der2::core
