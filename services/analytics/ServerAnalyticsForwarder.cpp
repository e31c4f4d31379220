/*
 * Moves a batch of events into one request and sends it to the game server. An empty batch is sent
 * as well.
 */
#include "services/analytics/ServerAnalyticsForwarder.h"

#include "communication/handlers/User.h"

namespace services {

void ServerAnalyticsForwarder::TrackThroughServer(
    std::vector<std::shared_ptr<Communication::TrackingEvent>> events) const {
  Communication::TrackingThroughServerRequest request;
  request.events = std::move(events);
  communication::Handlers::TrackThroughServer.Send(request);
}

}  // namespace services
