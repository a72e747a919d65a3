#pragma once

#include "client/common/AlertFeedVO.h"
#include "client/common/IMVCActor.h"
#include "devlibs/devlib/actions/AbstractAction.h"
#include "devlibs/dorvanuke/sound/SoundIdentifier.h"

namespace der2::common::actions {

// The base of the game's own actions.
class Der2Action : public devlib::actions::AbstractAction, public IMVCActor {
 public:
  using AbstractAction::AbstractAction;
};

// Shows a dialog once no other is open, and ends when it closes.
class ShowPopupAction : public Der2Action {
 public:
  explicit ShowPopupAction(const Ref<platform::EventDispatcher>& popup, const Value& data = {},
                           int priority = 0, const platform::Callback& onClose = {})
      : Der2Action(0, 0, 0, priority), popup_(popup), data_(data), onClose_(onClose.held()) {}

  void execute() override;
  void cancel() override;
  QString description() const override;
  // Null once the action has ended.
  const Ref<platform::EventDispatcher>& popup() const { return popup_; }
  // Whether the dialog waits in the popups queue.
  static bool isQueued(const platform::EventDispatcher* popup);

 private:
  void handleClose();

  Ref<platform::EventDispatcher> popup_;
  Value data_;
  platform::Callback onClose_;
};

// Waits until no dialog is open, then sends a notification that opens one, and ends.
class SendNotificationAction : public Der2Action {
 public:
  explicit SendNotificationAction(const QString& name, int priority = 0)
      : Der2Action(0, 0, 0, priority), name_(name) {}
  void execute() override;
  QString description() const override;

 private:
  void send();

  QString name_;
};

// Shows an alert, and ends when it is answered.
class ShowAlertAction : public Der2Action {
 public:
  explicit ShowAlertAction(const Ref<AlertFeedVO>& feed, double delayBefore = 0,
                           double delayAfter = 0, double timeout = 0, int priority = 0)
      : Der2Action(delayBefore, delayAfter, timeout, priority), feed_(feed) {}
  void execute() override;

 private:
  void answered(unsigned option);

  Ref<AlertFeedVO> feed_;
};

// Plays a sound, and ends at once.
class PlaySoundAction : public Der2Action {
 public:
  using Properties = dorvanuke::sound::AbstractSound::Properties;
  explicit PlaySoundAction(const QString& id, const Properties& playbackProperties = std::nullopt,
                           double delayBefore = 0, double delayAfter = 0, double timeout = 0,
                           int priority = 0)
      : Der2Action(delayBefore, delayAfter, timeout, priority),
        id_(id),
        properties_(playbackProperties) {}
  void execute() override;

 private:
  QString id_;
  Properties properties_;
};

}  // namespace der2::common::actions
