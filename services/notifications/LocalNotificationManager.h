#pragma once

#include "services/notifications/NativeNotificationManager.h"

namespace services {

// Hands the game's own notifications to the device each time that the game goes to the background.
class LocalNotificationManager : public core::GenericMonoSingleton<LocalNotificationManager> {
 public:
  static void Describe(base::Description<LocalNotificationManager>& type) { type.Name("LocalNotificationManager"); }

  std::vector<LocalNotificationData> allNotifications;

  static void ScheduleNotifications();  // at once, whatever the settings say

 protected:
  void Init() override;
  void OnDestroyed() override;

 private:
  void OnGoToBackground();
};

}  // namespace services
