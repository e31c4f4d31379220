/*
 * Gives names to functions of the communication, download and service classes, so that developers
 * can call them as commands. Static functions are registered directly. Where a call needs an
 * instance, a fixed order or some formatting, a small wrapper here does it. Nothing is called
 * while registering: the wrappers fetch their instances when a command runs.
 */
#include "startup/commands/RoomCommands.h"

#include "communication/session/Handlers.h"
#include "content/download/DownloadManager.h"
#include "core/commands/Commands.h"
#include "core/helpers/StringExtensions.h"
#include "platform/device/DeviceFacts.h"
#include "platform/render/Graphics.h"
#include "services/notifications/LocalNotificationManager.h"
#include "services/quality/QualityController.h"
#include "services/quality/QualityTuner.h"
#include "services/store/PlatformStoreInfo.h"
#include "wire/messages/Matches.h"

namespace startup {
namespace {

using core::RegisterCommands;

std::string GetDeviceInfo() {
  const platform::DeviceFacts& device = platform::Device();
  // Empty facts drop out, so an unknown manufacturer leaves no stray comma. The count and the
  // memory carry their unit and are thus never empty: a count of 0 still shows as "0 processors".
  return core::JoinNotEmpty(
      {device.manufacturer, device.model, device.operatingSystem, std::to_string(device.processorCount) + " processors",
       std::to_string(device.memoryMegabytes) + " MB", platform::Graphics::Current().Facts().name},
      ", ");
}

// The setting belongs to an instance, and the table takes a plain function, so this wrapper and
// the next one stand between them.
void ChangeSetting(const std::string& name, const std::string& newValue) {
  services::QualityController::I().ChangeSetting(name, newValue);
}
std::string GetSetting(const std::string& name) { return services::QualityController::I().GetSetting(name); }

// With what was measured since the last time.
void FlushPerformanceKxTracking() {
  // Finishing comes first, as starting at once opens the next span. Two flushes in a row thus cut
  // off just what lies between them.
  services::PerformanceTrackerKx::FinishTracking({});
  services::PerformanceTrackerKx::StartTracking();
}

}  // namespace

void RegisterRoomCommands() {
  namespace Handlers = communication::Handlers;
  // The inner lists name the arguments in the order of the function's parameters, so a changed
  // signature needs its list changed too.
  RegisterCommands("Handlers", {{"FinishDayForSponsorshipTest", &Handlers::FinishDayForSponsorshipTest},
                                {"TestStartLeagueMatch", &Handlers::TestStartLeagueMatch},
                                {"UpdateWalletTest", &Handlers::UpdateWalletTest, {"hard", "soft", "goals"}},
                                {"ClaimTrophyTest", &Handlers::ClaimTrophyTest, {"fans"}},
                                {"GetLeaderboardsTest", &Handlers::GetLeaderboardsTest},
                                {"SubscribeToAllPaymentBroadcasts", &Handlers::SubscribeToAllPaymentBroadcasts},
                                {"SetDivisionForUser", &Handlers::SetDivisionForUser, {"division"}},
                                {"SetMatchesPlayed", &Handlers::SetMatchesPlayed, {"matchType", "count"}}});
  RegisterCommands("DownloadManager", {{"ClearFileCache", &content::DownloadManager::ClearFileCache}});

  using services::PlatformStoreInfo;
  using Tuner = services::QualityTuner;
  RegisterCommands("DeviceInfo", {{"GetDeviceInfo", &GetDeviceInfo}});
  RegisterCommands("LocalNotificationManager",
                   {{"ScheduleNotifications", &services::LocalNotificationManager::ScheduleNotifications}});
  RegisterCommands("PerformanceTrackerKx", {{"FlushPerformanceKxTracking", &FlushPerformanceKxTracking}});
  RegisterCommands(
      "PlatformStoreInfo",
      {{"GetStoreName", &PlatformStoreInfo::GetStoreName}, {"GetStoreType", &PlatformStoreInfo::GetStoreType}}, true);
  RegisterCommands("QualityController",
                   {{"ChangeSetting", &ChangeSetting, {"name", "value"}}, {"GetSetting", &GetSetting, {"name"}}}, true);
  RegisterCommands("QualityTuner", {{"SwitchMode", &Tuner::SwitchMode}}, true);
  // The group's name itself holds a dot, so a full name has two, as in
  // "QualityTuner.Debug.SwitchQualityConfig".
  RegisterCommands("QualityTuner.Debug",
                   {{"ClearAllQualityConfigsCache", &Tuner::Debug::ClearAllQualityConfigsCache},
                    {"SetServerUrlOverride", &Tuner::Debug::SetServerUrlOverride, {"address"}},
                    {"ClearServerUrlOverride", &Tuner::Debug::ClearServerUrlOverride},
                    {"ListAllAvailableQualityConfigs", &Tuner::Debug::ListAllAvailableQualityConfigs},
                    {"SwitchQualityConfig", &Tuner::Debug::SwitchQualityConfig, {"name"}}},
                   true);
}

}  // namespace startup
