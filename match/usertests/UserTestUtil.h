#pragma once

#include <string>

#include "content/text/LanguageInfo.h"
#include "core/storage/PlayerPrefVariables.h"
#include "match/settings/UserTestSettings.h"
#include "platform/device/SystemLanguage.h"

namespace match {

// What the device remembers of whoever tries the game out, whoever is logged in.
//
//   auto& name = UserTestPlayerPrefsKeys::MyUsername();
//   if (!name.HasValue()) AskForName();
struct UserTestPlayerPrefsKeys {
  static core::PlayerPrefsVariable<int32_t>& MyTeam();  // a TeamName
  static core::PlayerPrefsVariable<std::string>& MyUsername();
  static core::PlayerPrefsVariable<int32_t>& MatchesPlayed();
  static core::PlayerPrefsVariable<bool>& PlayButtonPressed();
  static core::PlayerPrefsVariable<bool>& TutorialPlayed();
  static core::PlayerPrefsVariable<int32_t>& MyLanguage();  // the id of a LanguageInfo

  // During a match that of the match, from 0.
  static int32_t MatchIndex() { return MatchesPlayed().Value(); }

  static void SetMatchesPlayedPrefs(int32_t matchesPlayed) { MatchesPlayed().SetValue(matchesPlayed); }
  static void SetMyTeam(TeamName teamName) { MyTeam().SetValue(int32_t(teamName)); }

  static void ClearAllUserTestPlayerPrefs();
  // The next start of the game logs in somebody new. The server deletes the user that there was.
  static void CreateNewUser();
};

struct UserTestUtil {
  static TeamName GetTeamNameBasedOnCountryCode(const std::string& countryCode);
  static std::string LocalizeTeamName(TeamName team);
};

// Play tests are held in three countries, and everybody may also play in English.
struct VeskLanguageUtil {
  static const content::LanguageInfo& GetLanguageInfoBySystemLanguage(platform::SystemLanguage systemLanguage);
  static bool IsUsersSystemLanguageSupported(platform::SystemLanguage systemLanguage);
  static const content::LanguageInfo& GetLanguageInfoByTeamName(TeamName team);  // throws for an opponent's
  // The device's language, or else that of his team.
  static const content::LanguageInfo& GetLanguageOfUser();
};

}  // namespace match
