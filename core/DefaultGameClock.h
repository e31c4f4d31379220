#pragma once

#include "core/ServerClock.h"
#include "core/registry/GenericSingleton.h"

namespace core {

// A server's clock where there is no server: the device's own, always exact. It raises no events.
class DefaultGameClock : public GenericSingleton<DefaultGameClock>, public ServerClock {
 public:
  int64_t Accuracy() const override { return 0; }
  bool DesiredAccuracyAchieved() const override { return true; }
  bool RequiredAccuracyAchieved() const override { return true; }
  ServerTime CurrentTime() const override;
  int64_t GetLocalTime(ServerTime serverTime) const override { return serverTime; }
  ServerTime GetServerTime(int64_t localTimestamp) const override { return localTimestamp; }
  int64_t GetMargin(int64_t proposition = 0) const override { return proposition; }
  int64_t InverseMargin() const override { return 0; }
};

}  // namespace core
