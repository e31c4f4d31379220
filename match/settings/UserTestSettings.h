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
};

// Who plays whom in play tests. One of the users' teams is the first, then the opponents come as they are offered.
struct UserTestSettings : core::SingletonDataAssetResources<UserTestSettings> {
  std::vector<TeamSetting> teams;
  int32_t opponentIndex = 0;  // that the user has chosen

  const TeamSetting& UserTeam() const;  // that the user has chosen; else the first
  const TeamSetting& OpponentTeam() const;

  static void Describe(base::Description<UserTestSettings>& type);
};

void Describe(base::Description<TeamSetting>& type);

}  // namespace match
