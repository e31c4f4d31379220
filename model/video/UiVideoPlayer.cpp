#include "model/video/UiVideoPlayer.h"

#include "communication/settings/LocationSettings.h"
#include "communication/settings/VersionSettings.h"
#include "core/QvLog.h"
#include "core/registry/IoCContainer.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Renderer.h"
#include "platform/storage/Folders.h"

namespace model {
namespace {

constexpr const char* Tag = "VideoPlayer";

content::Url AddressOf(const std::string& fileName) {
  const auto* versions = communication::VersionSettingsClean::I();
  return content::Url::CreateVersioned(communication::LocationSettings::I().cdnAddress + "videos/{0}/" + fileName,
                                       versions ? versions->tellmarVideosVersion : 1, "video/" + fileName);
}

}  // namespace

void UiVideoPlayer::OnCreated() {
  initialScale = Node().LocalScale().x;
  if (!core::InjectionMapper::Has<IVideoPlayer>())
    return core::QvLog::Logger()->Info("This device can't show films", Tag);
  videoPlayer = core::InjectionMapper::Resolve<IVideoPlayer>();
  videoPlayer->LoopPointReached += {this, &UiVideoPlayer::OnVideoLoopPointReached};
}

void UiVideoPlayer::OnDestroyed() {
  StopEverything();
  if (videoPlayer) videoPlayer->LoopPointReached -= {this, &UiVideoPlayer::OnVideoLoopPointReached};
}

void UiVideoPlayer::StopEverything() {
  if (const auto unfinished = std::exchange(download, nullptr)) unfinished->Dispose();
  StopRoutines();
  if (videoPlayer) videoPlayer->Stop();
}

void UiVideoPlayer::SetScale(float scale) { Node().SetLocalScale(base::Vector3(1, 1, 1) * (initialScale * scale)); }
void UiVideoPlayer::SetQuadScale(float scale) { Node().Child(0).SetLocalScale({scale, scale, scale}); }

void UiVideoPlayer::LoadAndPlayVideoFromCDN(const std::string& fileName, bool looping, float delay) {
  isLooping = looping;
  delayRestartTime = delay;
  loadedVideo = false;
  if (download) download->Dispose();
  download = content::DownloadManager::I()->Download(AddressOf(fileName));
  download->OnDone([this, fileName](core::ITask<content::Downloaded>& task) { OnDownloaded(task, fileName); });
}

void UiVideoPlayer::OnDownloaded(core::ITask<content::Downloaded>& task, const std::string& fileName) {
  const auto ended = std::exchange(download, nullptr);
  loadedVideo = task.IsSuccessful();
  if (loadedVideo)
    Play(task.Result()->path);
  else
    core::QvLog::Error("No bytes downloaded for " + fileName, Tag);
  if (OnVideoFileLoaded) OnVideoFileLoaded(loadedVideo);  // last: whoever is told may destroy us
}

void UiVideoPlayer::LoadAndPlayVideoFromFilePath(const platform::Path& filePath, bool looping, float delay) {
  isLooping = looping;
  delayRestartTime = delay;
  loadedVideo = true;
  Play(filePath);
}

void UiVideoPlayer::PlayVideoClip(const std::string& clip) { Play(platform::Folders().resources / clip); }

void UiVideoPlayer::Play(const platform::Path& film) {
  if (const auto unfinished = std::exchange(download, nullptr)) unfinished->Dispose();
  StopRoutines();
  if (!videoPlayer) return;
  videoPlayer->isLooping = isLooping;
  videoPlayer->Prepare(film);
  StartRoutine(PlayVideoFrameRoutine());
}

base::Routine UiVideoPlayer::PlayVideoFrameRoutine() {
  while (!videoPlayer->IsPrepared()) co_await base::NextFrame();
  if (Node().ChildCount() > 0)
    if (auto* quad = Node().Child(0).GetComponent<platform::Renderer>())
      quad->OwnMaterial().SetMainTexture(videoPlayer->Picture());
  videoPlayer->playbackSpeed = 1;
  videoPlayer->Play();
}

void UiVideoPlayer::OnVideoLoopPointReached() {
  videoPlayer->playbackSpeed = delayRestartTime > 0 ? 0 : 1;
  if (delayRestartTime > 0) StartRoutine(DelayVideoStart());
}

base::Routine UiVideoPlayer::DelayVideoStart() {
  co_await platform::RealSeconds(delayRestartTime);
  if (loadedVideo) videoPlayer->playbackSpeed = 1;
}

}  // namespace model
