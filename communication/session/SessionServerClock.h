#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "communication/session/Session.h"
#include "communication/session/SessionSettings.h"
#include "core/ServerClock.h"

namespace core {
class ITimer;
}

namespace communication {

struct ServerClockEvents {
  static constexpr core::EventType Updated{"Synchronization updated event"};  // after every answer of the server
};

// Finds out what time it is for a session's server, by asking it until the answer is accurate enough.
//
// An answer tells that the server's time lies within the request's way there and back. Each narrows what the others
// have left; the accuracy is the width of what remains.
class SessionServerClock : public core::ServerClock {
 public:
  // The session must outlive it, or call Terminate.
  SessionServerClock(Session& server, const SessionSettings& settings);
  ~SessionServerClock() override { Terminate(); }

  void Terminate();

  int64_t Accuracy() const override { return accuracy; }
  bool DesiredAccuracyAchieved() const override { return accuracy <= desiredAccuracy; }
  bool RequiredAccuracyAchieved() const override { return accuracy <= requiredAccuracy; }

  core::ServerTime CurrentTime() const override;
  int64_t GetLocalTime(core::ServerTime serverTime) const override { return serverTime - serverTimeOffset; }
  core::ServerTime GetServerTime(int64_t localTimestamp) const override { return localTimestamp + serverTimeOffset; }
  int64_t GetMargin(int64_t proposition = 0) const override;
  int64_t InverseMargin() const override { return -(accuracy / 2); }

 protected:
  // How the server is asked.
  virtual std::shared_ptr<Communication::Record> CreateServerTimeRequest() const;
  virtual int32_t ServerTimeRequestHandlerCode() const;
  virtual core::ServerTime GetServerTime(const std::shared_ptr<Communication::Record>& serverMessage) const;

 private:
  static constexpr int64_t Unknown = std::numeric_limits<int64_t>::max();

  void OnSessionEvent(Session::SessionEventCode code, const HostInfo* host);
  void RetryIfNeeded();
  void SendRequest();
  void OnServerTime(const std::shared_ptr<Communication::Record>& answer);
  void Update(int64_t serverTime);

  Session* server;
  int64_t serverTimeOffset = 0;  // the server's time minus ours
  int64_t accuracy = Unknown;
  int64_t desiredAccuracy;
  int64_t requiredAccuracy;
  int32_t retryCount = 0;
  float marginMultiplier;
  int64_t lastRequestTimestamp = 0;
  std::shared_ptr<core::ITimer> retryTimer;
  std::vector<int32_t> retryDelays;
  int32_t maxTries;
  std::shared_ptr<int> life = std::make_shared<int>();  // answers that come after it reach nobody
};

}  // namespace communication
