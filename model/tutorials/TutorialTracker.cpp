#include "model/tutorials/TutorialTracker.h"

#include <algorithm>

#include "services/device/CrashlyticsWrapper.h"
#include "services/quality/PerformanceMeter.h"

namespace model {
namespace {

using enum TutorialTrackingStep;
using services::PerformanceTrackerKx;

constexpr int32_t StepEvent = 11000;
constexpr int32_t CorrectionEvent = 11040;
constexpr int32_t AssistanceEvent = 11050;

// Stretches of the tutorial whose frame rates are measured.
struct Beat {
  const char* name;
  TutorialTrackingStep start;
  TutorialTrackingStep finish;
};
constexpr Beat Beats[] = {
    {"BEAT_1_1", WelcomeMessage, TapToMove2},
    {"BEAT_1_2", TapToMove2, PassToPlayer2},
    {"BEAT_1_34", PassToPlayer2, ScoreAGoal4},
    {"BEAT_2", ScoreAGoal4, HomeScreenPlayButton},
    {"BEAT_3", HomeScreenPlayButton, Challenge5},
    {"BEAT_4", Challenge5, HomeScreenPlayButton2},
    {"BEAT_5", HomeScreenPlayButton2, Match1Summary},
    {"BEAT_6", Match1Summary, TrophyRoadHomeButton},
    {"BEAT_7", HomeScreenPlayButtonOther, Match2Summary},
    {"BEAT_8", Match2Summary, Match3Summary},
    {"BEAT_9", Match3Summary, Match4Summary},
    {"BEAT_10", Match4Summary, Match5Summary},
};

std::string& StepName() {
  static std::string name;
  return name;
}

}  // namespace

const std::string& TutorialTracker::CurrentStepName() { return StepName(); }

void TutorialTracker::TrackTutorialStep(TutorialTrackingStep step, bool isFinished, const std::string& matchId,
                                        std::optional<Communication::HighlightActionType> outcome) {
  lastTrackedTutorialStep = step;
  if (const auto* beat = std::ranges::find(Beats, step, &Beat::finish); beat != std::end(Beats))
    PerformanceTrackerKx::FinishTracking(
        {.trackingType = PerformanceTrackerKx::TrackingType::Tutorial, .tutorialStep = beat->name});
  if (std::ranges::count(Beats, step, &Beat::start)) PerformanceTrackerKx::StartTracking();

  Parameters parameters = StepParameters();
  if (!matchId.empty()) parameters.emplace_back("match_id", matchId);
  if (outcome) parameters.emplace_back("highlight_outcome", base::ToText(*outcome));
  parameters.emplace_back("is_finished", isFinished ? "True" : "False");
  Send(StepEvent, parameters);

  StepName() = step == Beat6EnterNameClose ? "" : base::ToText(step);
  services::CrashlyticsWrapper::SetCustomKeyAndMetadata("tutorial_step_name", StepName());
}

void TutorialTracker::TrackCorrectionToast(const std::string& toastType, const std::string& matchId) {
  Parameters parameters = StepParameters();
  parameters.emplace_back("correction_type", toastType);
  if (!matchId.empty()) parameters.emplace_back("match_id", matchId);
  Send(CorrectionEvent, parameters);
}

void TutorialTracker::TrackAssistanceMechanic(const std::string& assistanceType, const std::string& trigger,
                                              const std::string& matchId) {
  Parameters parameters = StepParameters();
  parameters.emplace_back("assistanace_type", assistanceType);  // spelled as analytics know it
  parameters.emplace_back("trigger", trigger);
  if (!matchId.empty()) parameters.emplace_back("match_id", matchId);
  Send(AssistanceEvent, parameters);
}

TutorialTracker::Parameters TutorialTracker::StepParameters() const {
  return {{"tutorial_step_id", std::to_string(int32_t(lastTrackedTutorialStep))},
          {"tutorial_step_name", base::ToText(lastTrackedTutorialStep)}};
}

void TutorialTracker::Send(int32_t eventId, const Parameters& parameters) const {
  using namespace Communication;
  const auto event = New<TrackingEvent>({.userId = userId, .eventId = eventId});
  for (const auto& [name, value] : parameters)
    event->parameters.push_back(New<TrackingParameter>({.name = name, .value = value}));
  forwarder.TrackThroughServer({event});
}

}  // namespace model
