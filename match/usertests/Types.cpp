/*
 * Registers developers' commands that wipe the play test's preferences, start over as a new user,
 * or set the matches played and the team, the last two taking a named argument.
 */
#include "core/commands/Commands.h"
#include "match/usertests/UserTestUtil.h"

namespace match {

void RegisterUsertestsTypes() {
  using Self = UserTestPlayerPrefsKeys;
  core::RegisterCommands("UserTestPlayerPrefsKeys",
                         {{"ClearAllUserTestPlayerPrefs", &Self::ClearAllUserTestPlayerPrefs},
                          {"CreateNewUser", &Self::CreateNewUser},
                          {"SetMatchesPlayedPrefs", &Self::SetMatchesPlayedPrefs, {"matchesPlayed"}},
                          {"SetMyTeam", &Self::SetMyTeam, {"teamName"}}});
}

}  // namespace match
