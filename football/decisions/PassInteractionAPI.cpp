#include "football/decisions/PassInteractionAPI.h"

#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/KickData.h"

namespace football {

PassInteractionAPI::Result PassInteractionAPI::GetInteractionForActivePass(
    OpponentPassInteractionType type, std::optional<float> maxHorizontalOffsetPerSecond) {
  return GetInteractionForPassData(humanoid.MatchContext().passContext->ActivePass().get(), type,
                                   maxHorizontalOffsetPerSecond);
}

PassInteractionAPI::Result PassInteractionAPI::GetInteractionForPassData(const PassData*, OpponentPassInteractionType,
                                                                         std::optional<float>) {
  return nullptr;
}

PlayerCommand PassInteractionAPI::ApplyPassInteraction(const std::shared_ptr<PassData>&, const Result&,
                                                       OpponentPassInteractionType) {
  return PlayerCommand::New(humanoid.MatchContext());
}

}  // namespace football
