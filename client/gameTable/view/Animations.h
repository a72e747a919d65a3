#pragma once

#include "client/common/Names.h"
#include "platform/Container.h"

namespace der2::gameTable {

// Something that runs over the table. Sends "complete" when it has come to its own end.
class IAnimation : public platform::EventDispatcher {
 public:
  inline static const QString COMPLETE = QStringLiteral("complete");

  virtual void play() = 0;
  // Ends it at once; nothing follows.
  virtual void dispose() = 0;
};

// Plays animations one after the other. Sends "idle" when none is left.
class AnimationsQueue : public platform::EventDispatcher {
 public:
  inline static const QString IDLE = QStringLiteral("idle");

  void addAnimation(const Ref<IAnimation>& animation);
  // Ends the present one, drops the others and sends "idle", whatever there was.
  void clear();

 private:
  void playNext();

  Ref<IAnimation> current_;
  QList<Ref<IAnimation>> waiting_;
};

// A text that rises over the middle of the stage.
class LocalizedAnimation : public IAnimation {
 public:
  // Where the popup is shown, and the sound of each play.
  LocalizedAnimation(const Ref<platform::Container>& container, const QString& sound);

  void setLabelValue(const QString& text) { text_ = text; }
  void play() override;
  void dispose() override;

 private:
  QString text_;
};

}  // namespace der2::gameTable
