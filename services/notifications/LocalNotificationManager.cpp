/*
 * Hands the game's own notifications to the device whenever the app goes to the background, unless
 * the optional settings turn that off. It listens from Init until OnDestroyed.
 */
#include "services/notifications/LocalNotificationManager.h"

#include "communication/settings/OptionalModulesSettings.h"
#include "core/AppEvents.h"

namespace services {

void LocalNotificationManager::Init() {
  core::AppEvents::EnteredBackground += {this, &LocalNotificationManager::OnGoToBackground};
}

void LocalNotificationManager::OnDestroyed() {
  // Must name the same object and method as Init, or the event would keep calling a destroyed
  // object.
  core::AppEvents::EnteredBackground -= {this, &LocalNotificationManager::OnGoToBackground};
  GenericMonoSingleton::OnDestroyed();
}

void LocalNotificationManager::OnGoToBackground() {
  const auto* settings = communication::OptionalModulesSettingsClean::I();
  // Missing settings count as permission.
  if (!settings || !settings->disableLocalNotification) ScheduleNotifications();
}

void LocalNotificationManager::ScheduleNotifications() {
  for (const LocalNotificationData& notification : Instance().allNotifications)
    NativeNotificationManager::Instance().ScheduleLocalNotification(notification);
}

}  // namespace services
