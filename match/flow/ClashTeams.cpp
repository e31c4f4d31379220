#include "match/flow/ClashTeams.h"

#include "match/clash/VodaRarezedaSettings.h"
#include "match/data/MatchData.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/traits/TraitsModel.h"
#include "model/user/UserDataWrapper.h"
#include "wire/messages/Packs.h"

namespace match {

using model::PlayerAttributeType;
using model::TraitsModel;

namespace {

// Who plays at each place of the line-up. Where nobody does, a youth player would: he is as good as the weakest card.
constexpr int32_t YouthRating = 40;

VodaRarezeda::Players CardsOf(const model::UserDataWrapper& user, bool isHome) {
  VodaRarezeda::Players cards;
  for (const auto& player : user.squad->PlayersOnPitch()) {
    const auto place = int32_t(cards.size());
    const int32_t number = isHome ? place : place + football::PlayersInTeam;
    cards.push_back(std::make_shared<VodaRarezeda::PlayerData>(VodaRarezeda::PlayerData{
        .id = number,
        .index = number,
        .stats = VodaRarezeda::PlayerData::CreateAllStats(player ? player->Ovr() : YouthRating),
        .position = model::SquadFormationUtil::GetPositionAt(user.squad->Formation(), place),
        .name = player ? player->lastName : ""}));
  }
  return cards;
}

// The engine numbers the user's players from 0 also when he plays away.
void TellStats(const model::UserDataWrapper& user, size_t firstNumber) {
  auto& traits = TraitsModel::Instance();
  const std::pair<std::vector<int32_t>&, PlayerAttributeType> stats[] = {
      {traits.movementStats, PlayerAttributeType::Physical},
      {traits.passingStats, PlayerAttributeType::Passing},
      {traits.shootingStats, PlayerAttributeType::Shooting},
      {traits.tacklingStats, PlayerAttributeType::Defending},
      {traits.goalkeepingStats, PlayerAttributeType::Goalkeeping}};
  const auto players = user.squad->PlayersOnPitch();
  for (size_t place = 0; place < std::min<size_t>(players.size(), football::PlayersInTeam); ++place) {
    const auto& player = players[place];
    if (!player) continue;
    traits.ovrs.at(firstNumber + place) = player->Ovr();
    if (!player->stats.attributes) continue;  // then he is as good at everything as his team
    for (const auto& [stat, type] : stats) stat.at(firstNumber + place) = player->GetAttributeWithModifiers(type);
  }
}

}  // namespace

void SetUpClashTeams(const MatchData& match) {
  auto& settings = VodaRarezedaSettings::I();
  const TacticsData tactics = settings.UserTeam().tacticsData;
  settings.isUserHome = match.isUserHome;
  settings.homeTeam = {CardsOf(*match.homeUser, true), VodaRarezedaSettings::UsualTactics};
  settings.awayTeam = {CardsOf(*match.awayUser, false), VodaRarezedaSettings::UsualTactics};
  settings.UserTeam().tacticsData = tactics;

  const auto &user = *match.LocalUser(), &opponent = *match.NonLocalUser();
  TraitsModel::Instance().SetDefaultValues(user.squad->OverallQualityOnPitchFloored(),
                                           opponent.squad->OverallQualityOnPitchFloored());
  TellStats(user, 0);
  TellStats(opponent, football::PlayersInTeam);
}

}  // namespace match
