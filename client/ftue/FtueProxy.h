#pragma once

#include "client/common/AbstractProxy.h"
#include "client/core/GUIElementsManager.h"
#include "client/ftue/BaloonDefinition.h"

namespace der2::rest {
class SimpleGameServerConnector;
}

namespace der2::ftue {

struct FtueNotifications {
  inline static const QString DISPLAY_BUBBLE = QStringLiteral("displayBubble");
  inline static const QString HIDE_BALOON = QStringLiteral("hideBaloon");
  inline static const QString BUBBLE_DISPLAYING_CHANGED = QStringLiteral("bubbleDisplayingChanged");
};

// Decides from the room's messages and the player's actions when the hints of his first games
// appear, and remembers which ones he has seen. Shows nothing while frozen, as it is between games.
class FtueProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("FtueProxy");

  explicit FtueProxy(const Ref<core::GUIElementsManager>& elements);
  void onRegister() override;

  // Listens to the room that the player is in.
  void enable();
  void disable();
  void freeze() { frozen_ = true; }
  void unfreeze() { frozen_ = false; }
  // Reconsiders the balloons of high priority that came up while frozen.
  void clearHighPriorityQueue();
  void handlePlayerStateChanged(const Ref<gameTable::PlayerGuiState>& state);
  // The player knows the game. From the next start of the application on, he gets no hints.
  void setFtueCompleted();

  bool displayingBaloon = false;

 protected:
  using Baloon = Ref<BaloonDefinition>;
  // The game itself has no balloons. Tests define some.
  virtual QList<Baloon> definitions() const { return {}; }

 private:
  Ref<rest::SimpleGameServerConnector> room() const;
  void handlePlayers(const Value& message);
  void handleMessage(const Value& message);
  void onElementEvent(const core::GUIElementsManagerEvent& event);
  void handle(const QString& event, const Value& data);
  void consider(const Baloon& baloon, const Value& data);
  bool isDue(const BaloonDefinition& baloon, const Value& data) const;
  bool wasDisplayed(const QString& id) const;
  void markDisplayed(const BaloonDefinition& baloon);

  const Ref<core::GUIElementsManager> elements_;
  QList<Baloon> baloons_;
  QHash<QString, QList<Baloon>> baloonsByEvent_;
  QList<std::pair<Baloon, Value>> highPriorityQueue_;
  Ref<gameTable::PlayerGuiState> playerState_;
  // The number of the game that the player is in or about to play.
  int numGame_ = 1;
  bool frozen_ = true;
};

}  // namespace der2::ftue
