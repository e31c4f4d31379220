/*
 * Picks the two teams of a play test: the user's by a stored preference, the opponent's by an
 * index into a filtered list. What is returned points into teams, so it is valid only as long as
 * that vector stays unchanged.
 */
#include "match/settings/UserTestSettings.h"

#include "base/Checked.h"
#include "platform/Services.h"

namespace match {

void Describe(base::Description<TeamSetting>& type) {
  type.Name("TeamSetting");
  type.Field<&TeamSetting::teamName>("TeamName");
  type.Field<&TeamSetting::players>("Players");
  type.Field<&TeamSetting::emblem>("Emblem");
  type.Field<&TeamSetting::nationalityId>("NationalityId");
}

void UserTestSettings::Describe(base::Description<UserTestSettings>& type) {
  type.Name("UserTestSettings");
  type.Field<&UserTestSettings::teams>("Teams");
  type.Field<&UserTestSettings::opponentIndex>("OpponentIndex");
}

const TeamSetting& UserTestSettings::UserTeam() const {
  // Without a stored choice this is 0, Serbia.
  const auto chosen = TeamName(platform::Preferences().GetInt("UserTest_MyTeamName", 0));
  const auto team = std::ranges::find(teams, chosen, &TeamSetting::teamName);
  // A number that fits no team falls back to the first; with no teams at all, at(0) throws.
  return team == teams.end() ? teams.at(0) : *team;
}

std::vector<const TeamSetting*> UserTestSettings::Opponents() const {
  std::vector<const TeamSetting*> opponents;
  // The countries that hold the tests are no opponents. The rest keep their order in teams.
  for (const TeamSetting& team : teams)
    if (team.teamName != TeamName::Serbia && team.teamName != TeamName::Turkey && team.teamName != TeamName::Italy)
      opponents.push_back(&team);
  return opponents;
}

// The index counts in the filtered list: with Serbia, Scotland and Netherlands, 1 means
// Netherlands.
const TeamSetting& UserTestSettings::OpponentTeam() const { return *base::At(Opponents(), opponentIndex); }

}  // namespace match
