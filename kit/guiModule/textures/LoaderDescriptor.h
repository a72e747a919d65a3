#pragma once

#include <functional>

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Callback.h"
#include "platform/Event.h"
#include "platform/Pixels.h"

namespace kit::guiModule::textures {

// One download of a sheet, and the pictures that wait to be painted from it.
class LoaderDescriptor : public platform::Object, public gui::IDestroyable {
 public:
  using BMDUpdater = std::function<void(const platform::Ref<platform::Pixels>& sheet)>;

  explicit LoaderDescriptor(const QString& url);

  // Only the first call downloads. The download keeps this object alive.
  void load();
  // Calls `updater` now or when the sheet arrives, but not if the download fails.
  void pushUpdater(const BMDUpdater& updater);
  // Calls `function` now or after all waiting updaters, but not if the download fails.
  void whenPainted(const platform::Callback& function);
  void destroy() override;

 private:
  void onComplete(platform::Event& event);
  void onError();

  QString url_;
  bool asked_ = false;
  platform::Ref<platform::Pixels> sheet_;
  QList<BMDUpdater> updaters_;
  QList<platform::Callback> waiting_;
};

}  // namespace kit::guiModule::textures
