#pragma once

#include "core/registry/SingletonDataAssetResources.h"
#include "match/clash/ClashData.h"

namespace match {

enum class TeamName : int32_t { Serbia, Scotland, Netherlands, France, Germany, Turkey, Italy };

constexpr auto EnumNames(TeamName) {
  using enum TeamName;
  return std::to_array<base::EnumName<TeamName>>({{Serbia, "Serbia"},
                                                  {Scotland, "Scotland"},
                                                  {Netherlands, "Netherlands"},
                                                  {France, "France"},
                                                  {Germany, "Germany"},
                                                  {Turkey, "Turkey"},
                                                  {Italy, "Italy"}});
}

// A national team, for play tests.
struct TeamSetting {
  match::TeamName teamName = TeamName::Serbia;
  VodaRarezeda::Players players;  // as they line up
  std::string emblem;             // a picture
  int32_t nationalityId = 0;

  int32_t TeamOvr() const { return VodaRarezeda::TeamData{.players = players}.Ovr(); }
};

// Who plays whom in play tests: teams of the countries in which they are held, and their opponents.
struct UserTestSettings : core::SingletonDataAssetResources<UserTestSettings> {
  std::vector<TeamSetting> teams;
  int32_t opponentIndex = 0;  // that the user has chosen

  const TeamSetting& UserTeam() const;                // by his country; else the first
  std::vector<const TeamSetting*> Opponents() const;  // as they are offered, the easiest first
  const TeamSetting& OpponentTeam() const;            // that the user has chosen

  static void Describe(base::Description<UserTestSettings>& type);
};

void Describe(base::Description<TeamSetting>& type);

}  // namespace match
