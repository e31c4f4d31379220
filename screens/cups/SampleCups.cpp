#include "screens/cups/SampleCups.h"

#include "core/QvTime.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "wire/sample/World.h"

namespace screens {

std::shared_ptr<const model::CupDataWrapper> SampleCup() {
  auto& cup = model::CupModel::Instance();
  if (!cup.CupData() || cup.CupData()->rounds.empty())
    cup.UpdateCupData(std::make_shared<model::CupDataWrapper>(
        Communication::SampleCup(core::QvTime::UtcNow().ToUnixMilliseconds()), nullptr));
  return cup.CupData();
}

std::shared_ptr<const model::ChampionsLeagueDataWrapper> SampleChampionsLeague() {
  auto& league = model::ChampionsLeagueModel::Instance();
  if (!league.CLData() || league.CLData()->groups.empty())
    league.UpdateCLData(std::make_shared<model::ChampionsLeagueDataWrapper>(
        Communication::SampleChampionsLeague(core::QvTime::UtcNow().ToUnixMilliseconds()), nullptr));
  return league.CLData();
}

}  // namespace screens
