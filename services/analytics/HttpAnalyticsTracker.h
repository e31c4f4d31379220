#pragma once

#include <memory>

#include "platform/network/HttpClient.h"
#include "services/analytics/EventJournal.h"
#include "services/analytics/QvAnalytics.h"

namespace core {
class ITimer;
}

namespace services {

// Posts events in batches to the analytics server. An event stays on the device until a server has taken it; one that
// is sent again after a lost answer has the same unique id, by which the server knows it.
class HttpAnalyticsTracker : public IAnalyticsTracker {
 public:
  struct Settings {
    std::string serverAddress;  // without a slash at its end
    std::string game;
    std::string env;  // where it is empty, nothing is tracked
    platform::Path backupFilesPath;
    std::string fileNameSuffix;
  };
  explicit HttpAnalyticsTracker(Settings settings);
  ~HttpAnalyticsTracker() override;

  void Track(AnalyticsEvent& event) override;
  void SetUserId(int64_t value) override { loginId = value; }
  std::string TrackingSessionId() const override { return trackingSessionId; }
  void EnteredBackground() override;
  void EnteredForeground() override;

  void Flush();  // sends what there is now, unless a batch is on its way

 private:
  void OnSent(platform::HttpTransfer& transfer, int64_t lastOrder);
  void FlushLater();

  const Settings settings;
  EventJournal journal;
  std::string trackingDeviceId;
  std::string trackingSessionId;
  int64_t nextOrder = 0;
  int64_t loginId = 0;
  std::shared_ptr<platform::HttpTransfer> sending;
  std::shared_ptr<core::ITimer> timer;
};

}  // namespace services
