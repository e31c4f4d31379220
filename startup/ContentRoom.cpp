#include "startup/ContentRoom.h"

#include "content/audio/AudioSystem.h"
#include "content/download/DownloadManager.h"
#include "content/download/FileCache.h"
#include "content/download/Unpacking.h"
#include "content/resources/AssetBundleResolver.h"
#include "content/resources/QvResources.h"
#include "content/resources/ResourceResolver.h"
#include "platform/storage/Folders.h"

namespace startup {
namespace {

constexpr int MaxFileAgeInDays = 20;

void StartAudio() {
  const auto clips = std::make_shared<content::ResourcesAudioClipLoader>();
  content::AudioSystem::Initialize(std::make_shared<content::AudioPlayerAudioSystem>(
      std::make_shared<content::AudioPlayer>(clips), std::make_shared<content::MusicPlayer>(clips)));
}

void StartResources(const std::shared_ptr<content::FileCache>& cache) {
  using content::QvResources;
  QvResources::ClearResolvers();
  QvResources::AddResolver(std::make_shared<content::ResourceResolver>());
  QvResources::AddResolver(std::make_shared<content::StreamingAssetResolver>());
  QvResources::AddResolver(std::make_shared<content::AssetBundleResolver>());
  QvResources::AddResolver(std::make_shared<content::FileCacheResolver>(cache));
}

}  // namespace

ContentRoom::ContentRoom() {
  StartAudio();
  content::TemporaryFile::DeleteLeftovers(platform::Folders().temporaryCache.string());
  const auto cache =
      std::make_shared<content::FileCache>(platform::Folders().persistentData.string(), true, MaxFileAgeInDays);
  content::DownloadManager::Init(cache);
  StartResources(cache);
}

ContentRoom::~ContentRoom() {
  content::QvResources::ClearResolvers();
  content::DownloadManager::Shutdown();
  content::AudioSystem::Terminate();
}

}  // namespace startup
