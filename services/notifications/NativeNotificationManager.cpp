#include "services/notifications/NativeNotificationManager.h"

namespace services {

void NativeNotificationManager::Init() {
  notifications = core::InjectionMapper::ResolveInstanceSafe<INotifications>();
  if (!notifications) return;
  const base::Handle<NativeNotificationManager> self = this;
  notifications->Register([self](const std::string& token) {
    if (self) self->deviceToken = token;
  });
}

void NativeNotificationManager::ScheduleLocalNotification(const LocalNotificationData& notification) {
  if (notifications) notifications->Schedule(notification);
}

}  // namespace services
