#pragma once

#include <cstdint>

#include "core/EventDispatcher.h"

namespace core {

// Epoch milliseconds by the server's clock.
struct ServerTime {
  int64_t timestamp = 0;

  constexpr ServerTime() = default;
  constexpr ServerTime(int64_t timestamp) : timestamp(timestamp) {}
  constexpr operator int64_t() const { return timestamp; }
};

// What time it is for a server, and how well that is known. All spans are in milliseconds.
class ServerClock : public EventDispatcher {
 public:
  virtual int64_t Accuracy() const = 0;
  virtual bool DesiredAccuracyAchieved() const = 0;
  virtual bool RequiredAccuracyAchieved() const = 0;

  virtual ServerTime CurrentTime() const = 0;
  virtual int64_t GetLocalTime(ServerTime serverTime) const = 0;  // as a timestamp of the device
  virtual ServerTime GetServerTime(int64_t localTimestamp) const = 0;
  virtual int64_t GetTimeTo(ServerTime serverTime) const { return serverTime - CurrentTime(); }
  virtual int64_t GetTimeSince(ServerTime serverTime) const { return CurrentTime() - serverTime; }

  // How much to stay away from a limit that the server watches, at least the proposition.
  virtual int64_t GetMargin(int64_t proposition = 0) const = 0;
  virtual int64_t InverseMargin() const = 0;
};

}  // namespace core
