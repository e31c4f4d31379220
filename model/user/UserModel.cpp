#include "model/user/UserModel.h"

#include <algorithm>

#include "base/Text.h"
#include "communication/handlers/User.h"
#include "communication/login/LoginModel.h"
#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "core/helpers/RandomUtil.h"
#include "core/helpers/StringExtensions.h"
#include "core/registry/AppInfo.h"
#include "model/settings/MetaSettings.h"
#include "model/squad/SquadModel.h"
#include "model/visuals/VisualSettings.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

using content::QvLocalization;

constexpr int32_t ShortestName = 3;
constexpr int32_t LongestName = 19;
constexpr int32_t FirstColorId = 9;

// The server refuses others. Those signs would begin a tag of the labels that show the name.
bool HasGoodCharacters(const std::string& name) {
  const int32_t length = base::Length16(name);
  return length >= ShortestName && length <= LongestName && name.find_first_of("<>") == std::string::npos;
}

std::string NewBuildVersion() {
  const core::AppInfo& app = core::AppInfo::I();
  return app.branchName + "-" + app.versionCode;
}

}  // namespace

std::string UserModel::ShownName(const std::string& userName) {
  return userName == DefaultUserName ? content::QvLocalization::Get("UserName_Default") : userName;
}

bool UserModel::HasUserNameSet() const { return data && data->userName != DefaultUserName; }

bool UserModel::IsNextStadiumMatchRigged() const {
  const auto& settings = SquadModel::Instance().BasicSettings();
  return allStadiumMatchesStats && settings &&
         allStadiumMatchesStats->matchesPlayed < settings->matchSettings.riggedStadiumMatchesCount;
}

int32_t UserModel::Day() {
  if (!data) return 0;
  if (data->registrationDate == base::DateTime()) {
    data->registrationDate = core::QvTime::UtcNow();
    NotifyModelUpdated(true);
  }
  return data->Day();
}

bool UserModel::IsFeatureUnlocked(Communication::NewFeatureType type) const {
  return std::ranges::count(MetaSettings::Instance().unlockedFeaturesByDefault, type) > 0 ||
         (data && std::ranges::count(data->unlockedFeatures, int32_t(type)) > 0);
}

void UserModel::SetFeatureUnlocked(Communication::NewFeatureType type) {
  if (!data || std::ranges::count(data->unlockedFeatures, int32_t(type))) return;
  data->unlockedFeatures.push_back(int32_t(type));
  NotifyModelUpdated(true);
}

void UserModel::OverrideSquadData(std::shared_ptr<SquadDataWrapper> squad) {
  if (data) data->squad = std::move(squad);
}

Result UserModel::ChangeUserInfo(const std::string& newUserName, const std::string& newClubName, int32_t teamColorId) {
  const std::string userName(base::Trim(newUserName)), clubName(base::Trim(newClubName));
  const auto fail = [](const char* reason) { return Result::Fail(QvLocalization::Get(reason)); };
  if (userName.empty()) return fail("Info_ErrorNameEmpty");
  if (!HasGoodCharacters(userName)) return fail("Info_ErrorNameCharacters");
  if (core::EqualsIgnoreCase(userName, DefaultUserName)) return fail("Info_ErrorInvalidName");
  if (clubName.empty()) return fail("Info_ErrorTeamNameEmpty");
  if (!HasGoodCharacters(clubName)) return fail("Info_ErrorTeamNameCharacters");

  data->userName = userName;
  data->clubData.name = clubName;
  if (teamColorId >= 0) data->clubData.primaryColorId = teamColorId;
  hasNewNames = true;
  NotifyModelUpdated(true);
  communication::Handlers::ChangeUsername.Send({.username = userName});
  return Result::Succeed();
}

void UserModel::Subscribe() { QvLocalization::LanguageChanged() += {this, &UserModel::OnLanguageChanged}; }
void UserModel::Unsubscribe() { QvLocalization::LanguageChanged() -= {this, &UserModel::OnLanguageChanged}; }

// A club that has no name of its own yet is called anew.
void UserModel::OnLanguageChanged(std::optional<int32_t>) {
  if (!data || HasUserNameSet()) return;
  data->clubData.name = QvLocalization::Get("Tutorial_Your_Team");
  NotifyModelUpdated(true);
}

void UserModel::SendStateUpdate() {
  const bool sendsNewNames = std::exchange(hasNewNames, false);
  communication::Handlers::UpdateUserData.Send({.userData = data->ToProto()}, [this, sendsNewNames](const auto&) {
    if (sendsNewNames) NamesSaved.Dispatch();
  });
}

std::shared_ptr<UserDataWrapper> UserModel::CreateDemoData() {
  const auto emblems = int32_t(VisualSettings::I().teamEmblemSrcs.size());
  const auto created = std::make_shared<UserDataWrapper>();
  created->userId = communication::LoginModel::Instance().UserId();
  created->userName = DefaultUserName;
  created->clubData.name = QvLocalization::Get("Tutorial_Your_Team");
  created->clubData.primaryColorId = FirstColorId;
  created->clubData.emblemId = core::RandomUtil::GetRandomInt(0, emblems);
  created->buildVersion = NewBuildVersion();
  created->registrationDate = core::QvTime::UtcNow();
  return created;
}

void UserModel::Initialize(const LoginResponse& loginResponse) {
  const auto& known = loginResponse.userData;
  if (known && !base::Trim(known->RegistrationDate).empty()) {
    data = std::make_shared<UserDataWrapper>(*known);
  } else {
    data = CreateDemoData();
    SendStateUpdate();
  }
  allStadiumMatchesStats = loginResponse.allMatchesStats ? loginResponse.allMatchesStats->stadiumMatches : nullptr;
}

}  // namespace model
