#include "model/user/UserDataWrapper.h"

#include <algorithm>
#include <array>

#include "core/QvTime.h"
#include "core/helpers/StringFormat.h"
#include "model/squad/SquadDataWrapper.h"

namespace model {
namespace {

// "28.03.2026 17:05:09", "3/28/2026 5:05:09 PM", "2026-03-28 17:05": as devices of all countries write it.
std::optional<base::DateTime> ParseLocalised(std::string_view text) {
  std::array<int, 6> numbers = {};
  size_t count = 0;
  for (size_t at = 0; at < text.size(); ++at) {
    if (text[at] < '0' || text[at] > '9') continue;
    const bool isNew = at == 0 || text[at - 1] < '0' || text[at - 1] > '9';
    if (isNew && ++count > numbers.size()) break;
    numbers[count - 1] = std::min(numbers[count - 1] * 10 + text[at] - '0', 99'999);
  }
  if (count < 3) return std::nullopt;

  auto [month, day, year, hour, minute, second] = numbers;
  if (month > 31) {
    std::tie(year, month, day) = std::tuple(month, day, year);
  } else if (month > 12 || text.find('.') != text.npos) {
    std::swap(month, day);
  }
  const bool isAfternoon = text.ends_with("PM");
  if (isAfternoon || text.ends_with("AM")) hour = hour % 12 + (isAfternoon ? 12 : 0);
  return base::DateTime::Parse(
      core::Substitute("{0:D2}/{1:D2}/{2:D4} {3:D2}:{4:D2}:{5:D2}", month, day, year, hour, minute, second));
}

}  // namespace

base::DateTime UserDataWrapper::ParseRegistrationDate(const std::string& text) {
  auto date = base::DateTime::ParseRoundTrip(text);
  if (!date) date = ParseLocalised(text);
  if (!date) return {};
  return date->kind == base::DateTimeKind::Local ? date->ToUtc() : base::DateTime{date->ticks, base::DateTimeKind::Utc};
}

UserDataWrapper::UserDataWrapper(const Communication::UserData& userData)
    : userId(userData.UserId),
      userName(userData.UserName),
      clubData(userData.ClubData ? ClubData(*userData.ClubData) : ClubData()),
      appVersion(userData.AppVersion),
      buildVersion(userData.BuildVersion),
      registrationDate(ParseRegistrationDate(userData.RegistrationDate)),
      unlockedFeatures(userData.UnlockedFeatures) {}

UserDataWrapper::UserDataWrapper(const Communication::UserSquadInfo& user, const TrainingSettings& trainingSettings) {
  if (user.user) {
    userId = user.user->userId;
    userName = user.user->name;
  }
  if (user.clubInfo) clubData = ClubData(*user.clubInfo);
  if (user.squadInfo) squad = std::make_shared<SquadDataWrapper>(*user.squadInfo, &trainingSettings, false);
}

std::shared_ptr<Communication::UserData> UserDataWrapper::ToProto() const {
  return Communication::New<Communication::UserData>({
      .UserId = userId,
      .UserName = userName,
      .ClubData = clubData.ToProto(),
      .AppVersion = appVersion,
      .BuildVersion = buildVersion,
      .RegistrationDate = registrationDate.ToRoundTripText(),
      .UnlockedFeatures = unlockedFeatures,
  });
}

std::shared_ptr<Communication::UserInfo> UserDataWrapper::ToUserInfoProto() const {
  return Communication::New<Communication::UserInfo>({.userId = userId, .name = userName});
}

int32_t UserDataWrapper::Day() const { return (core::QvTime::UtcNow() - registrationDate).Days(); }

}  // namespace model
