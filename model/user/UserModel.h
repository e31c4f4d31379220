#pragma once

#include "model/state/Result.h"
#include "model/state/ServerSerializableModel.h"
#include "model/user/UserDataWrapper.h"
#include "wire/messages/Matches.h"

namespace model {

// The user himself: names, club, and the features that he has unlocked.
class UserModel : public ServerSerializableModel<UserModel, UserDataWrapper> {
 public:
  static constexpr const char* DefaultUserName = "You";  // until he chooses one

  core::QvDelegate<> NamesSaved{"NamesSaved"};  // the server knows new ones: ask again for what shows the user's club

  const std::shared_ptr<UserDataWrapper>& Data() const { return data; }  // null before the first login
  const std::shared_ptr<Communication::MatchesStats>& AllStadiumMatchesStats() const { return allStadiumMatchesStats; }
  void SetAllStadiumMatchesStats(std::shared_ptr<Communication::MatchesStats> stats) {
    allStadiumMatchesStats = std::move(stats);
  }

  bool HasUserNameSet() const;
  static std::string ShownName(const std::string& userName);  // the default one in the user's language
  bool IsNextStadiumMatchRigged() const;                      // the first ones go well
  int32_t Day();                                              // whole days since the registration

  bool IsFeatureUnlocked(Communication::NewFeatureType type) const;
  void SetFeatureUnlocked(Communication::NewFeatureType type);

  void OverrideSquadData(std::shared_ptr<SquadDataWrapper> squad);

  // Fails with the text that tells why. A negative colour keeps the club's.
  Result ChangeUserInfo(const std::string& userName, const std::string& clubName, int32_t teamColorId = -1);

  // Tells analytics how the user's club stands at a moment: "login".
  static void TrackUserSnapshot(const std::string& onEvent);

  void Subscribe() override;
  void Unsubscribe() override;

 protected:
  void SendStateUpdate() override;
  std::shared_ptr<UserDataWrapper> CreateDemoData() override;
  void Initialize(const LoginResponse& loginResponse) override;

 private:
  void OnLanguageChanged(std::optional<int32_t> oldLanguageId);

  std::shared_ptr<Communication::MatchesStats> allStadiumMatchesStats;
  bool hasNewNames = false;  // that the server doesn't know
};

}  // namespace model
