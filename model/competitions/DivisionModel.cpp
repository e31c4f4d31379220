#include "model/competitions/DivisionModel.h"

#include "communication/handlers/Competitions.h"
#include "model/competitions/LeagueModel.h"
#include "model/rewards/RewardWrappers.h"

namespace model {
namespace {

bool IsMyDivision(int32_t divisionId) {
  const auto& mine = LeagueModel::Instance().CurrentDivision();
  return mine && mine->divisionId == divisionId;
}

}  // namespace

DivisionInfoWrapper::DivisionInfoWrapper(const Communication::DivisionInfo& divisionInfo,
                                         std::optional<bool> forceActive)
    : divisionId(divisionInfo.division),
      promotionEnds(divisionInfo.maxPromotionPosition),
      relegationStarts(divisionInfo.minRelegationPosition),
      championsLeagueQualifierPosition(divisionInfo.championsLeagueQualifierPosition),
      bonusMultiplier(divisionInfo.bonusMultiplier),
      isActive(forceActive ? *forceActive : IsMyDivision(divisionId)) {
  if (divisionInfo.divisionReward) rewardContent = std::make_shared<RewardContentWrapper>(*divisionInfo.divisionReward);
}

void DivisionModel::GetAllDivisions() {
  isLoading = true;
  DispatchModelUpdated();
  communication::Handlers::GetAllDivisionsHandler.Send({}, [this](const auto& response) {
    isLoading = false;
    if (response) {
      divisions.clear();
      for (const auto& division : response->divisions)
        divisions.push_back(std::make_shared<DivisionInfoWrapper>(*division));
    }
    DispatchModelUpdated();
  });
}

void DivisionModel::Clear() {
  GameModel::Clear();
  isLoading = false;
  divisions.clear();
}

}  // namespace model
