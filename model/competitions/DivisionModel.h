#pragma once

#include <optional>

#include "model/state/GameModel.h"
#include "wire/messages/Divisions.h"

namespace model {

struct RewardContentWrapper;

// A division of the league and its rules. Positions count from 1.
struct DivisionInfoWrapper {
  // Active is the user's current division, unless the caller knows better.
  explicit DivisionInfoWrapper(const Communication::DivisionInfo& divisionInfo, std::optional<bool> forceActive = {});

  int32_t divisionId;
  int32_t promotionEnds;     // the last position that is promoted
  int32_t relegationStarts;  // the first one that is relegated
  int32_t championsLeagueQualifierPosition;
  float bonusMultiplier;
  bool isActive;
  std::shared_ptr<const RewardContentWrapper> rewardContent;  // null without a reward
};

// All divisions of the league, once somebody has asked for them. ModelUpdated tells when a request begins and ends.
class DivisionModel : public GameModel<DivisionModel> {
 public:
  using DivisionList = std::vector<std::shared_ptr<const DivisionInfoWrapper>>;

  const DivisionList& Divisions() const { return divisions; }
  bool IsLoading() const { return isLoading; }

  void GetAllDivisions();

  void Clear() override;

 private:
  DivisionList divisions;
  bool isLoading = false;
};

}  // namespace model
