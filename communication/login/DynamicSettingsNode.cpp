/*
 * Two steps of the login flow: one fetches the remote settings, the other checks the game's
 * version. Each ends in an event or, for an outdated version, in an interrupt at the LoginManager.
 */
#include "communication/login/DynamicSettingsNode.h"

#include "communication/login/LoginManager.h"
#include "communication/login/LoginServices.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/DynamicSettingsManager.h"
#include "communication/settings/VersionSettings.h"

namespace communication {

void DynamicSettingsNode::LoadDynamicSettings() {
  if (!AppSettings::Instance().loadDynamicSettings) return DispatchLater(LoginEvents::DynamicSettingsFetched);
  // The bool is ignored, so the login goes on whatever the fetch reports.
  DynamicSettingsManager::Instance().FetchGeneralSettings(
      Bound<bool>([this](bool) { DispatchLater(LoginEvents::DynamicSettingsFetched); }));
}

void DynamicSettingsNode::ShowVersionPopup() {
  const VersionSettings& versions = VersionSettings::I();
  const int32_t version = versions.ApplicationVersion();
  // With minimal 10 and latest 12, version 9 forces an update, 11 offers one and 12 skips the
  // popup.
  if (version >= versions.minimal && version >= versions.latest) return DispatchLater(LoginEvents::UpdateAppSkipped);

  LoginServices::I().Track(LoginEvent::VersionPopupShown);
  loginManager.HandleInterrupt(version < versions.minimal ? LoginInterruptCode::AppUpdateForce
                                                          : LoginInterruptCode::AppUpdateAvailable);
}

}  // namespace communication
