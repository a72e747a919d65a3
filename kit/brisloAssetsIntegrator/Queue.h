#pragma once

#include "kit/brisloAssetsIntegrator/AssetDescriptor.h"

namespace kit::brisloAssetsIntegrator {

// Downloads assets one after another, and submits each to the integrator. One that fails is passed
// over. Assets that are added meanwhile join in.
class Queue : public platform::Object {
 public:
  using Asset = platform::Ref<AssetDescriptor>;

  void add(const Asset& asset) { waiting_ += asset; }
  void addHighPriority(const Asset& asset) { waiting_.prepend(asset); }
  // Ignored while it works. `onProgress` gets percent, also before the first and after the last.
  void load(const platform::Callback& onComplete = {}, const platform::Callback& onProgress = {});

 private:
  void next();
  void onLoaded();
  void onFailed(platform::ErrorEvent& event);
  Asset takeFinished();

  QList<Asset> waiting_;
  // The most that ever waited: the measure of all progress.
  qsizetype most_ = 0;
  Asset present_;
  bool working_ = false;
  platform::Callback onComplete_;
  platform::Callback onProgress_;
};

}  // namespace kit::brisloAssetsIntegrator
