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
//
// A tracking session ends when the user is away for some minutes. Those of one run of the game have the same id up to a
// dot: 3f0c1a5e-9d27-4b60-8e11-52c7d0aa94f3, then 3f0c1a5e-9d27-4b60-8e11-52c7d0aa94f3.2. So have those of a run that
// goes on after the game was closed.
class HttpAnalyticsTracker : public IAnalyticsTracker {
 public:
  struct Settings {
    std::string serverAddress;  // without a slash at its end
    std::string game;
    std::string env;  // where it is empty, nothing is tracked
    platform::Path backupFilesPath;
    std::string fileNameSuffix;
    std::string earlierRun = {};  // that goes on with this one; none where it is empty
  };
  explicit HttpAnalyticsTracker(Settings settings);
  ~HttpAnalyticsTracker() override;

  void Track(AnalyticsEvent& event) override;
  void SetUserId(int64_t value) override { loginId = value; }
  std::string TrackingSessionId() const override { return trackingSessionId; }
  static std::string RunOf(const std::string& sessionId) { return sessionId.substr(0, sessionId.find('.')); }
  void EnteredBackground() override;
  void EnteredForeground() override;

  void Flush();  // sends what there is now, unless a batch is on its way

 private:
  void OnSent(platform::HttpTransfer& transfer, int64_t lastOrder);
  void FlushLater();

  const Settings settings;
  EventJournal journal;
  std::string trackingDeviceId;
  const std::string firstSessionId;
  std::string trackingSessionId;
  int32_t sessions = 1;
  int64_t nextOrder = 0;
  int64_t loginId = 0;
  std::shared_ptr<platform::HttpTransfer> sending;
  std::shared_ptr<core::ITimer> timer;
};

}  // namespace services
