#pragma once

#include <memory>
#include <vector>

#include "wire/messages/General.h"

namespace services {

// Tells the game server of events that it keeps itself. Nobody waits for an answer.
struct ServerAnalyticsForwarder {
  void TrackThroughServer(std::vector<std::shared_ptr<Communication::TrackingEvent>> events) const;
};

}  // namespace services
