#pragma once

#include <memory>

#include "core/Task.h"

namespace model {

// Fetches all bundles that the content network has for this version of the game. A login starts it and doesn't wait.
class AssetBundleDownloader {
 public:
  void FetchAssetBundles();

  float Progress() const { return progress; }  // from 0 to 1
  bool AllAssetsDownloaded() const { return fetchingTask && fetchingTask->IsSuccessful(); }

 private:
  void OnProgress(float value);

  float progress = 0;
  std::shared_ptr<core::ITask<>> fetchingTask;
  const std::shared_ptr<int> life = std::make_shared<int>();  // downloads may outlast this object
};

}  // namespace model
