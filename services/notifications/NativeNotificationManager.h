#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/registry/GenericMonoSingleton.h"

namespace services {

struct LocalNotificationData {
  int32_t id = 0;
  std::string title;
  std::string message;
  int32_t seconds = 0;  // from now
  std::string campaign;
  std::string medium;
  std::string screen;
  std::string icon;
  std::string soundName;
  bool isExact = false;
  bool allowWhileIdle = false;
  std::string channelId;
};

// The device's notifications. Start-up registers one with the registry; without it there are none.
class INotifications {
 public:
  virtual ~INotifications() = default;
  // Calls the first with the device's token, and the second with the text of every notification that servers send.
  virtual void Register(base::Callback<void(const std::string& deviceToken)> onToken,
                        base::Callback<void(const std::string& text)> onArrived) = 0;
  virtual void Schedule(const LocalNotificationData& notification) = 0;
  virtual void CancelAll() = 0;
};

// Knows the token by which servers can send notifications to this device, passes them on to the DeepLinkManager, and
// schedules those of the game itself.
class NativeNotificationManager : public core::GenericMonoSingleton<NativeNotificationManager> {
 public:
  static void Describe(base::Description<NativeNotificationManager>& type) { type.Name("NativeNotificationManager"); }

  const std::string& DeviceToken() const { return deviceToken; }  // empty before it has come
  void ScheduleLocalNotification(const LocalNotificationData& notification);

 protected:
  void Init() override;

 private:
  std::shared_ptr<INotifications> notifications;
  std::string deviceToken;
};

}  // namespace services
