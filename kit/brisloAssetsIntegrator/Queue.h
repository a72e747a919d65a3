#pragma once

#include "kit/brisloAssetsIntegrator/AssetDescriptor.h"

namespace kit::brisloAssetsIntegrator {

// Downloads assets one after another, and submits each to the integrator. Skips those that fail.
// Assets can also be added while it is loading.
class Queue : public platform::Object {
 public:
  using Asset = platform::Ref<AssetDescriptor>;

  void add(const Asset& asset) { waiting_ += asset; }
  void addHighPriority(const Asset& asset) { waiting_.prepend(asset); }
  // Ignored while it is loading. `onProgress` receives a percentage before the first asset and
  // after each.
  void load(const platform::Callback& onComplete = {}, const platform::Callback& onProgress = {});

 private:
  void next();
  void onLoaded();
  void onFailed(platform::ErrorEvent& event);
  Asset takeFinished();

  QList<Asset> waiting_;
  // The greatest length of the queue so far, which counts as 100 %.
  qsizetype most_ = 0;
  Asset present_;
  bool working_ = false;
  platform::Callback onComplete_;
  platform::Callback onProgress_;
};

}  // namespace kit::brisloAssetsIntegrator
