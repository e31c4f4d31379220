#include "startup/ApplicationStarter.h"

#include "communication/settings/SettingsSchemaClean.h"
#include "content/download/DownloadManager.h"
#include "core/registry/AppInfo.h"
#include "model/audio/AudioManager.h"
#include "model/login/LastLoginIdCache.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Graphics.h"
#include "platform/scene/Scenes.h"
#include "services/analytics/QvAnalytics.h"
#include "services/device/CrashlyticsWrapper.h"
#include "services/notifications/LocalNotificationManager.h"
#include "services/store/StoreModel.h"
#include "ui/render/Infrastructure.h"
#include "ui/tree/AppRunner.h"

namespace startup {
namespace {

constexpr int32_t ApplicationStartedEvent = 2000;

void DescribeGraphicsToCrashReports() {
  using services::CrashlyticsWrapper;
  CrashlyticsWrapper::SetCustomKeyAndMetadata("GPU", platform::Graphics::Current().Facts().name);
  CrashlyticsWrapper::SetCustomKeyAndMetadata("GPU Multithreading", "False");
  CrashlyticsWrapper::SetCustomKeyAndMetadata("Graphics API", "OpenGLCore");
}

void InitializeApplication() {
  services::StoreModel::I().Clear();
  core::SettingsKeeper::Init<communication::SettingsSchemaClean>();
  content::DownloadManager::Init(content::DownloadManager::I()->FileCache());  // by the game's settings now
  communication::VersionSettings::SetBuildUniqueId(core::AppInfo::I().buildUniqueId);
  DescribeGraphicsToCrashReports();
  platform::Time().SetScale(1);
}

}  // namespace

void ApplicationStarter::OnStart() {
  InitializeApplication();
  services::NativeNotificationManager::Initialize();
  services::LocalNotificationManager::Initialize();
}

void ApplicationStarter::OnUpdate() {
  if (std::exchange(isSceneLoading, true)) return;
  model::LastLoginIdCache::TryCacheLastLoginId();
  services::QvAnalytics::Track(services::AnalyticsEvent(ApplicationStartedEvent));
  platform::Scenes().LoadLater("Game");
}

void PirrelUpdater::OnLateUpdate() {
  const auto* runner = Node().GetComponent<ui::AppRunner>();
  if (runner && runner->UpdateMethod == ui::PirrelUpdateMethod::Manual && runner->Infrastructure())
    runner->Infrastructure()->Refresh(true);
}

void RegisterScenes() {
  platform::Scenes().Register(
      "First", [] { platform::Scenes().Create("ApplicationStarter").AddComponent<ApplicationStarter>(); });
  platform::Scenes().Register("Game", [] {
    platform::SceneNode& runner = platform::Scenes().Create("AppRunner");
    runner.AddComponent<ui::AppRunner>();
    runner.AddComponent<PirrelUpdater>();
    platform::Scenes().Create("AudioManager").AddComponent<model::AudioManager>();
  });
}

}  // namespace startup
