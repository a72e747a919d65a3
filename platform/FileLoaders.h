#pragma once

#include "platform/Bundle.h"
#include "platform/LoaderQueue.h"
#include "platform/Sound.h"

namespace platform {

// A queue member that loads one file. Its `content` is available when "complete" is sent.
class FileLoader : public QueueMember {
 public:
  FileLoader(const QString& name, QString address)
      : QueueMember(name), address_(std::move(address)) {}

  void begin() override;
  // A file that could not be read counts as done, too.
  double progress() const override { return ended_ ? 1 : 0; }

 protected:
  // Starts the load. Returns the object that will send "complete" or "ioError".
  virtual Ref<EventDispatcher> load(const QString& address) = 0;

 private:
  void finish(Event& event);

  QString address_;
  Ref<EventDispatcher> loader_;
  bool ended_ = false;
};

class SoundLoader : public FileLoader {
 public:
  using FileLoader::FileLoader;
  const Ref<Sound>& content() const { return sound_; }

 protected:
  Ref<EventDispatcher> load(const QString& address) override;

 private:
  Ref<Sound> sound_;
};

class BundleLoader : public FileLoader {
 public:
  using FileLoader::FileLoader;
  const Ref<Bundle>& content() const { return bundle_; }

 protected:
  Ref<EventDispatcher> load(const QString& address) override;

 private:
  Ref<Bundle> bundle_;
};

}  // namespace platform
