#pragma once

#include <functional>

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Callback.h"
#include "platform/Event.h"
#include "platform/Pixels.h"

namespace kit::guiModule::textures {

// One fetch of a sheet from the network, and the pictures that wait to be painted from it.
class LoaderDescriptor : public platform::Object, public gui::IDestroyable {
 public:
  using BMDUpdater = std::function<void(const platform::Ref<platform::Pixels>& sheet)>;

  explicit LoaderDescriptor(const QString& url);

  // Fetches once. The fetch keeps this object until it has ended.
  void load();
  // Paints now or when the sheet is there; never, when it cannot be had.
  void pushUpdater(const BMDUpdater& updater);
  // The same, once all that waited is painted.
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
