#pragma once

#include <QList>

#include "platform/EventDispatcher.h"

namespace platform {

// Something that a queue loads: a file or a further queue. Ends with "complete" or "ioError".
class QueueMember : public EventDispatcher {
 public:
  explicit QueueMember(QString name);
  const QString& memberName() const { return memberName_; }
  virtual void begin() = 0;
  // From 0 to 1.
  virtual double progress() const = 0;

 private:
  QString memberName_;
};

// Loads members in the order added, `connections` at a time. A failed file counts as done. Sends
// "progress" and "complete"; an empty queue completes inside `begin`. Lives until it is done.
class LoaderQueue : public QueueMember {
 public:
  explicit LoaderQueue(const QString& name = {}, int connections = 2);

  void append(const Ref<QueueMember>& member);
  void begin() override;
  double progress() const override;
  // Searches all existing queues and their members.
  static Ref<QueueMember> find(const QString& name);

 private:
  void next();
  void memberEnded(Event& event);
  void finish();
  void reportProgress();

  QList<Ref<QueueMember>> waiting_;
  QList<Ref<QueueMember>> members_;
  int connections_;
  int loading_ = 0;
  int ended_ = 0;
  bool begun_ = false;
};

}  // namespace platform
