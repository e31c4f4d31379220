#pragma once

#include <cstdint>
#include <limits>
#include <vector>

#include "base/Describe.h"

namespace communication {

// Kinds of servers; each has one session.
struct ServerType {
  static constexpr int32_t World = 1001;
  static constexpr int32_t QuorvixAnalytics = 1002;
  static constexpr int32_t Chat = 1003;
};

struct SessionSettings {
  bool useSessionLayerLogic = false;  // a lost connection is made again, and the session goes on
  int32_t connectTimeout = 10000;     // milliseconds, as all that follow
  int32_t requestTimeout = 15000;
  int32_t pingInterval = 15000;
  int32_t reconnectInterval = 10000;
  int32_t sessionLength = 15;  // minutes in the background after which the session ends
  int32_t udpPingInterval = 200;
  int32_t udpConnectionLostInterval = 600;
  bool synchronizeTime = false;  // the session has a server clock
  int32_t desiredTimeAccuracy = 1000;
  int32_t requiredTimeAccuracy = std::numeric_limits<int32_t>::max();  // none is required
  float timeMarginMultiplier = 1;
  int32_t timeSyncTries = 10;
  std::vector<int32_t> timeSyncRetryDelays = {2, 5, 5, 10};  // seconds; the last one repeats
};

inline void Describe(base::Description<SessionSettings>& type) {
  type.Name("SessionSettings")
      .Field<&SessionSettings::useSessionLayerLogic>("UseSessionLayerLogic")
      .Field<&SessionSettings::connectTimeout>("ConnectTimeout")
      .Field<&SessionSettings::requestTimeout>("RequestTimeout")
      .Field<&SessionSettings::pingInterval>("PingInterval")
      .Field<&SessionSettings::reconnectInterval>("ReconnectInterval")
      .Field<&SessionSettings::sessionLength>("SessionLength")
      .Field<&SessionSettings::udpPingInterval>("UDPPingInterval")
      .Field<&SessionSettings::udpConnectionLostInterval>("UDPConnectionLostInterval")
      .Field<&SessionSettings::synchronizeTime>("SynchronizeTime")
      .Field<&SessionSettings::desiredTimeAccuracy>("DesiredTimeAccuracy")
      .Field<&SessionSettings::requiredTimeAccuracy>("RequiredTimeAccuracy")
      .Field<&SessionSettings::timeMarginMultiplier>("TimeMarginMultiplier")
      .Field<&SessionSettings::timeSyncTries>("TimeSyncTries")
      .Field<&SessionSettings::timeSyncRetryDelays>("TimeSyncRetryDelays");
}

}  // namespace communication
