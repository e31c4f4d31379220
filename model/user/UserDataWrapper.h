#pragma once

#include "base/DateTime.h"
#include "model/user/ClubData.h"
#include "wire/messages/Squad.h"

namespace model {

class SquadDataWrapper;
class TrainingSettings;

// What a user keeps about himself.
struct UserDataWrapper {
  int64_t userId = 0;
  std::string userName;
  ClubData clubData;
  int32_t appVersion = 0;
  std::string buildVersion;         // of the client that made the record
  base::DateTime registrationDate;  // UTC; the year 1 where it is unknown
  std::vector<int32_t> unlockedFeatures;
  std::shared_ptr<SquadDataWrapper> squad;  // null in a record that was only read

  UserDataWrapper() = default;
  explicit UserDataWrapper(const Communication::UserData& userData);
  UserDataWrapper(const Communication::UserSquadInfo& user, const TrainingSettings& trainingSettings);  // an opponent

  std::shared_ptr<Communication::UserData> ToProto() const;
  std::shared_ptr<Communication::UserInfo> ToUserInfoProto() const;
  int32_t Day() const;  // whole days since the registration

  // Dates travel as "2026-03-28T17:05:09.0000000Z". Those of older clients, "03/28/2026 17:05:09" and the like, are
  // understood too; the year 1 for what is no date.
  static base::DateTime ParseRegistrationDate(const std::string& text);
};

}  // namespace model
