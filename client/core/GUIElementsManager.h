#pragma once

#include <QHash>

#include "client/common/Names.h"
#include "platform/Container.h"

namespace der2::core {

// A view registers an object under an id, or tells what happened to one. It bubbles to the main
// view.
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

  // Enters an object that is on the stage. Tools find it by the same word.
  static void registerObject(platform::DisplayObject& object, const QString& id);
  // Before the object leaves the stage.
  static void unregisterObject(platform::DisplayObject& object);

  const Ref<platform::EventDispatcher> object;
  const QString id;
  // What happened, such as "click".
  const QString targetEvent;
};

// The objects of the screen by the ids that tutorial scripts and balloons use. Sends "targetEvent"
// for each click on one, and can keep the player from pressing anything but a few of them.
class GUIElementsManager : public platform::EventDispatcher {
 public:
  explicit GUIElementsManager(const Ref<platform::Container>& root);

  void registerObject(const Ref<platform::EventDispatcher>& object, const QString& id);
  Ref<platform::DisplayObject> getObjectByID(const QString& id) const;
  QString idOf(const platform::EventDispatcher& object) const;
  // Only clicks on these pass, and on the pages of the rules help. Not counted: one unlock ends it.
  void lockGUI(const QStringList& activeIds = {});
  void unlockGUI();
  // Whether the lock holds, and nothing that it lets through is there to be tapped.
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
  // An address may come again, with another object at it.
  struct Entry {
    Weak<platform::EventDispatcher> object;
    QString id;
  };
  QHash<const platform::EventDispatcher*, Entry> ids_;
  QStringList active_;
};

}  // namespace der2::core
