/*
 * Keeps a play tester's choices in named preferences and derives the team and language from them.
 * A country code leads to a team, and the team to a language when the device's own is not
 * supported. English doubles as the mark for an unsupported device language, which ties the
 * language lookups together.
 */
#include "match/usertests/UserTestUtil.h"

#include "base/Exception.h"
#include "communication/login/CheckForLastIdNode.h"
#include "content/text/QvLocalization.h"
#include "core/storage/Storage.h"
#include "model/state/UserStateModel.h"
#include "platform/Services.h"

namespace match {

using communication::LoginConstants;
using content::LanguageInfo;
using core::PlayerPrefVariables;
using platform::SystemLanguage;

// --- Preferences -----------------------------------------------------------------------------------------------------

core::PlayerPrefsVariable<int32_t>& UserTestPlayerPrefsKeys::MyTeam() {
  // The name is the key in storage, here and in the getters below; renaming one loses what devices
  // have already saved under it.
  return PlayerPrefVariables::GetInt("UserTest_MyTeamName");
}

core::PlayerPrefsVariable<std::string>& UserTestPlayerPrefsKeys::MyUsername() {
  return PlayerPrefVariables::GetString("UserTest_UserName");
}

core::PlayerPrefsVariable<int32_t>& UserTestPlayerPrefsKeys::MatchesPlayed() {
  return PlayerPrefVariables::GetInt("UserTest_MatchesPlayed");
}

core::PlayerPrefsVariable<bool>& UserTestPlayerPrefsKeys::PlayButtonPressed() {
  // This key and the two below lack the "UserTest_" prefix, so they can't be found by it.
  return PlayerPrefVariables::GetBool("PlayButton_Pressed");
}

core::PlayerPrefsVariable<bool>& UserTestPlayerPrefsKeys::TutorialPlayed() {
  return PlayerPrefVariables::GetBool("Tutorial_Played");
}

core::PlayerPrefsVariable<int32_t>& UserTestPlayerPrefsKeys::MyLanguage() {
  return PlayerPrefVariables::GetInt("MyLanguage");
}

// Deletes key by key, so a new preference has to be added here too or it will survive into the
// next tester's session.
void UserTestPlayerPrefsKeys::ClearAllUserTestPlayerPrefs() {
  MyTeam().DeleteKey();
  MyUsername().DeleteKey();
  MatchesPlayed().DeleteKey();
  PlayButtonPressed().DeleteKey();
  TutorialPlayed().DeleteKey();
  MyLanguage().DeleteKey();
}

// Drops the remembered login as well as the preferences and the user's state; with the login keys
// left in place, the next start could still find the last user.
void UserTestPlayerPrefsKeys::CreateNewUser() {
  core::Storage::Instance().ClearKey(LoginConstants::LastIdKey);
  core::Storage::Instance().ClearKey(LoginConstants::LastValidationDataKey);
  ClearAllUserTestPlayerPrefs();
  model::UserStateModel::Instance().ClearData();
}

// --- Teams -----------------------------------------------------------------------------------------------------------

TeamName UserTestUtil::GetTeamNameBasedOnCountryCode(const std::string& countryCode) {
  if (countryCode == "RS") return TeamName::Serbia;
  if (countryCode == "TR" || countryCode == "TUR") return TeamName::Turkey;
  return TeamName::Italy;
}

std::string UserTestUtil::LocalizeTeamName(TeamName team) {
  // Builds a key such as "UserTest_ChooseDifficulty_TeamItaly".
  return content::QvLocalization::Get("UserTest_ChooseDifficulty_" + ("Team" + base::ToText(team)));
}

// --- Languages -------------------------------------------------------------------------------------------------------

const LanguageInfo& VeskLanguageUtil::GetLanguageInfoBySystemLanguage(SystemLanguage systemLanguage) {
  switch (systemLanguage) {
    case SystemLanguage::Italian: return LanguageInfo::Italian;
    case SystemLanguage::SerboCroatian: return LanguageInfo::Serbian;
    case SystemLanguage::Turkish: return LanguageInfo::Turkish;
    default: return LanguageInfo::English;
  }
}

bool VeskLanguageUtil::IsUsersSystemLanguageSupported(SystemLanguage systemLanguage) {
  // Compares addresses, which works because the lookup returns references to the constants and not
  // copies. A device set to English counts as unsupported too.
  return &GetLanguageInfoBySystemLanguage(systemLanguage) != &LanguageInfo::English;
}

const LanguageInfo& VeskLanguageUtil::GetLanguageInfoByTeamName(TeamName team) {
  switch (team) {
    case TeamName::Serbia: return LanguageInfo::Serbian;
    case TeamName::Turkey: return LanguageInfo::Turkish;
    case TeamName::Italy: return LanguageInfo::Italian;
    // Opponents' teams have no language here, so a caller must pass one of the three teams above.
    default: throw base::ArgumentOutOfRangeException("team");
  }
}

// A Turkish device gives Turkish whatever the team; an English or German one gives the language of
// the team, Serbian for Serbia. The stored MyLanguage is not consulted.
const LanguageInfo& VeskLanguageUtil::GetLanguageOfUser() {
  const SystemLanguage language = platform::Device().language;
  if (IsUsersSystemLanguageSupported(language)) return GetLanguageInfoBySystemLanguage(language);
  return GetLanguageInfoByTeamName(UserTestSettings::I().UserTeam().teamName);
}

}  // namespace match
