#include "core/commands/Commands.h"
#include "model/trophyroad/TrophyRoadModel.h"

namespace model {

void RegisterTrophyroadTypes() {
  core::RegisterCommands("TrophyRoadModel",
                         {{"ClaimTrophyRoadMilestone", &TrophyRoadModel::ClaimTrophyRoadMilestone, {"fans"}},
                          {"UnlockNewFeature", &TrophyRoadModel::UnlockNewFeature, {"feature"}},
                          {"AddFans", &TrophyRoadModel::AddFans, {"fans"}}});
}

}  // namespace model
