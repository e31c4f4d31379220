/*
 * Binds console-style commands to methods of the competition models, grouped under the model's
 * name. The names are plain strings, so renaming a method doesn't rename its command. The methods
 * of LeagueModel and TripleCrownModel are static, so registering them needs no model instance.
 */
#include "core/commands/Commands.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/competitions/TripleCrownModel.h"

namespace model {

void RegisterCompetitionsTypes() {
  core::RegisterCommands("LeagueModel", {{"WinMatchesInLeagueRound", &LeagueModel::WinMatchesInLeagueRound}});
  core::RegisterCommands("CupModel", {{"WinMatchesInCupRound", &CupModel::WinMatchesInCupRound}});
  core::RegisterCommands("ChampionsLeagueModel",
                         {{"WinMatchesInChampionsLeagueRound", &ChampionsLeagueModel::WinMatchesInChampionsLeagueRound},
                          {"RescheduleNextScheduledMatch", &ChampionsLeagueModel::RescheduleNextScheduledMatch}});
  core::RegisterCommands("TripleCrownModel", {{"GiveTripleCrownReward", &TripleCrownModel::GiveTripleCrownReward},
                                              {"GiveDoubleCrownReward", &TripleCrownModel::GiveDoubleCrownReward}});
}

}  // namespace model
