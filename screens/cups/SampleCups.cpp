#include "screens/cups/SampleCups.h"

#include "core/QvTime.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "world/sample/World.h"

namespace screens {
namespace {

std::shared_ptr<model::ChampionsLeagueDataWrapper> NewChampionsLeague() {
  return std::make_shared<model::ChampionsLeagueDataWrapper>(
      Communication::SampleChampionsLeague(core::QvTime::UtcNow().ToUnixMilliseconds()), nullptr);
}

}  // namespace

std::shared_ptr<const model::CupDataWrapper> SampleCup() {
  auto& cup = model::CupModel::Instance();
  if (!cup.CupData() || cup.CupData()->rounds.empty())
    cup.UpdateCupData(std::make_shared<model::CupDataWrapper>(
        Communication::SampleCup(core::QvTime::UtcNow().ToUnixMilliseconds()), nullptr));
  return cup.CupData();
}

std::shared_ptr<const model::ChampionsLeagueDataWrapper> SampleChampionsLeague() {
  auto& league = model::ChampionsLeagueModel::Instance();
  if (!league.CLData() || league.CLData()->groups.empty()) league.UpdateCLData(NewChampionsLeague());
  return league.CLData();
}

std::shared_ptr<const model::ChampionsLeagueGroupTableWrapper> SampleGroupTable() {
  const auto league = model::ChampionsLeagueModel::Instance().CLData();
  return (league && league->myGroup ? league->myGroup : NewChampionsLeague()->myGroup)->table;
}

}  // namespace screens
