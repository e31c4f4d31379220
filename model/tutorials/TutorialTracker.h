#pragma once

#include <optional>
#include <string>

#include "model/tutorials/TutorialTrackingStep.h"
#include "services/analytics/ServerAnalyticsForwarder.h"
#include "wire/messages/Scenarios.h"

namespace model {

// Tells analytics, by way of the game server, how far a new user comes. Each screen that reports has one of its own.
class TutorialTracker {
 public:
  explicit TutorialTracker(int64_t userId) : userId(userId) {}

  void TrackTutorialStep(TutorialTrackingStep step, bool isFinished, const std::string& matchId = {},
                         std::optional<Communication::HighlightActionType> outcome = {});

  // What helps the user in a match belongs to the last step tracked here.
  void TrackCorrectionToast(const std::string& toastType, const std::string& matchId = {});
  void TrackAssistanceMechanic(const std::string& assistanceType, const std::string& trigger,
                               const std::string& matchId = {});

  static const std::string& CurrentStepName();  // of all trackers; empty while none is under way

 private:
  using Parameters = std::vector<std::pair<const char*, std::string>>;
  Parameters StepParameters() const;
  void Send(int32_t eventId, const Parameters& parameters) const;

  const int64_t userId;
  TutorialTrackingStep lastTrackedTutorialStep{};
  services::ServerAnalyticsForwarder forwarder;
};

}  // namespace model
