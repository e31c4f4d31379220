#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"

namespace screens {

// Holds the user until the rest of the game has been downloaded, and closes by itself.
class DownloadAssetBundlesPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<DownloadAssetBundlesPopup>& type);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnClosingFinished() override;

 private:
  void UpdateProgress();
  void ShowProgress(float progress);

  std::shared_ptr<ui::Group> progressLineGroup;
  std::shared_ptr<ui::Image> progressLine;
  std::shared_ptr<ui::Label> completedLabel;
  std::shared_ptr<core::ITimer> timer;
  float shownProgress = 0;
  int refreshesWithoutProgress = 0;
};

}  // namespace screens
