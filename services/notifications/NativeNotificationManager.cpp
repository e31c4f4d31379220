/*
 * Links the device's notification service to the game: the token is kept here, arriving texts go
 * on to DeepLinkManager, and local notifications are passed down. Without a registered service
 * nothing happens.
 */
#include "services/notifications/NativeNotificationManager.h"

#include "services/links/DeepLinkManager.h"

namespace services {

void NativeNotificationManager::Init() {
  notifications = core::InjectionMapper::ResolveInstanceSafe<INotifications>();
  if (!notifications) return;
  // The token may come after this object is gone, so the callback tests a handle before it writes.
  const base::Handle<NativeNotificationManager> self = this;
  notifications->Register(
      [self](const std::string& token) {
        if (self) self->deviceToken = token;
      },
      [](const std::string& text) { DeepLinkManager::I().RemoteNotification.Dispatch(text); });
}

void NativeNotificationManager::ScheduleLocalNotification(const LocalNotificationData& notification) {
  if (notifications) notifications->Schedule(notification);
}

}  // namespace services
