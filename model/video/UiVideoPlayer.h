#pragma once

#include "content/download/DownloadManager.h"
#include "model/video/IVideoPlayer.h"
#include "platform/scene/Component.h"

namespace model {

// Shows a film on the first child of its node: one that the game ships, a file, or one from the network, which then
// stays on the device. It may rest at the end of each round. What it is asked to play replaces what it played before.
class UiVideoPlayer : public platform::Behaviour {
 public:
  void LoadAndPlayVideoFromCDN(const std::string& fileName, bool isLooping, float delayRestartTime);
  void LoadAndPlayVideoFromFilePath(const platform::Path& filePath, bool isLooping, float delayRestartTime);
  void PlayVideoClip(const std::string& clip);  // by its path among the game's resources; as the last one looped
  void StopEverything();                        // also what still loads

  void SetScale(float scale);  // 1: as it was made
  void SetQuadScale(float scale);

  base::Callback<void(bool success)> OnVideoFileLoaded;  // for films from the network

 protected:
  void OnCreated() override;
  void OnDestroyed() override;

  bool isLooping = false;
  float delayRestartTime = 0;  // real seconds
  bool loadedVideo = false;    // without it, a film that rests doesn't go on

 private:
  void OnDownloaded(core::ITask<content::Downloaded>& task, const std::string& fileName);
  void Play(const platform::Path& film);
  base::Routine PlayVideoFrameRoutine();
  void OnVideoLoopPointReached();
  base::Routine DelayVideoStart();

  std::shared_ptr<IVideoPlayer> videoPlayer;  // none on devices without one
  content::IDownloadManager::DownloadTask download;
  float initialScale = 1;
};

}  // namespace model
