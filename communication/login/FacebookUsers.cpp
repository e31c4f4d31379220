/*
 * Writes the field lists that ask the network for a user, and turns the JSON that comes back into
 * SocialNetworkUser objects. FacebookFields and ReadFacebookUser take the same level of fields, so
 * callers pass one value to both. Texts that are missing or of another type become empty rather
 * than an error. App requests in the answer are unpacked into sender ids and custom params on the
 * user.
 */
#include "communication/login/FacebookUsers.h"

#include "base/Text.h"
#include "core/QvLog.h"
#include "core/QvTime.h"
#include "core/json/JsonMapper.h"

namespace communication {
namespace {

constexpr int32_t MaxAppRequests = 10;
constexpr base::TimeSpan AppRequestLife = base::TimeSpan::FromDays(7);

std::string TextAt(const core::JsonData& data, const char* key) {
  const core::JsonData* value = MemberOf(data, key);
  return value && value->IsString() ? value->GetString() : "";
}

// "2026-03-01T12:30:00+0000"
std::optional<base::DateTime> ParseTime(const std::string& text) {
  int year, month, day, hour, minute, second;
  // Reading stops after the seconds: the offset at the end isn't looked at, and the time is taken
  // as UTC. Fewer than six numbers give nothing.
  if (std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second) != 6)
    return std::nullopt;
  try {
    return base::DateTime::From(year, month, day, hour, minute, second, 0, base::DateTimeKind::Utc);
  } catch (const base::Exception&) {
    // Six numbers can still be no date, for instance with month 13.
    return std::nullopt;
  }
}

void ReadCustomParams(const std::string& json, SocialNetworkUser& user) {
  if (base::Trim(json).empty() || base::ToUpper(json) == "NULL") return;
  try {
    // The text is parsed before anything is added, so an unreadable one leaves no entry.
    user.customAppRequestParams.push_back(core::JsonMapper::ToObject<std::map<std::string, std::string>>(json));
  } catch (...) {
    core::QvLog::FatalError("Error parsing custom params from Facebook app request", base::Exception::Current());
  }
}

void ReadAppRequest(const core::JsonData& request, SocialNetworkUser& user) {
  const auto created = ParseTime(TextAt(request, "created_time"));
  std::string data = TextAt(request, "data");
  // A request counts for seven days: one of 1 March 12:30 is dropped after 8 March 12:30. One
  // without a readable time or without data is dropped too.
  if (!created || *created + AppRequestLife < core::QvTime::UtcNow() || base::Trim(data).empty()) return;

  if (data.starts_with('N')) data.erase(0, 1);
  // "NloginId=42;customParams={}" adds the sender "42" and one empty set of params. The split
  // needs JSON without bare semicolons, which SendFriendInvites sees to.
  for (const std::string& part : base::Split(data, ";")) {
    constexpr std::string_view LoginId = "loginId=", CustomParams = "customParams=";
    if (part.starts_with(LoginId)) user.userIdsThatSentRequests.push_back(part.substr(LoginId.size()));
    if (part.starts_with(CustomParams)) ReadCustomParams(part.substr(CustomParams.size()), user);
  }
}

Gender ParseGender(const std::string& text) {
  const std::string lower = base::ToLower(text);
  return lower == "male" ? Gender::Male : lower == "female" ? Gender::Female : Gender::Unknown;
}

}  // namespace

const core::JsonData* MemberOf(const core::JsonData& data, const char* key) {
  // The pointer leads into data, so it is valid only as long as data lives. The type is tested
  // first, which lets callers pass any JSON value.
  return data.IsObject() && data.ContainsKey(key) ? &data[key] : nullptr;
}

std::string FacebookFields(int32_t fields, int32_t pictureWidth) {
  const std::string width = std::to_string(pictureWidth);
  const std::string picture = "picture.width(" + width + ").height(" + width + ").type(square)";
  // Only exactly Basic gets the short list; any other value asks for the long one with the app
  // requests.
  if (fields == SocialNetworkUser::Basic) return "id,name,first_name,last_name,gender," + picture;
  return "id,name,first_name,last_name,gender,third_party_id,email,birthday,locale," + picture + ",apprequests.limit(" +
         std::to_string(MaxAppRequests) + ")";
}

SocialNetworkUserPtr ReadFacebookUser(const core::JsonData& data, int32_t fields) {
  auto user = std::make_shared<SocialNetworkUser>();
  // Records the level that was asked for, not what the answer held, and the cache goes by it.
  user->fieldsLoaded = fields;
  user->id = TextAt(data, "id");
  user->validationData = TextAt(data, "third_party_id");
  user->username = TextAt(data, "username");
  user->firstName = TextAt(data, "first_name");
  user->lastName = TextAt(data, "last_name");
  user->name = TextAt(data, "name");
  user->email = TextAt(data, "email");
  user->SetBirthday(TextAt(data, "birthday"));
  user->locale = TextAt(data, "locale");
  // Without a gender in the answer, the user's default stays. A text other than male or female, in
  // any case of letters, gives Unknown.
  if (const std::string gender = TextAt(data, "gender"); !gender.empty()) user->gender = ParseGender(gender);

  if (const core::JsonData* picture = MemberOf(data, "picture"))
    if (const core::JsonData* inner = MemberOf(*picture, "data")) user->pictureUri = TextAt(*inner, "url");
  if (const core::JsonData* requests = MemberOf(data, "apprequests"))
    if (const core::JsonData* list = MemberOf(*requests, "data"); list && list->IsArray())
      for (const core::JsonData& request : list->Elements()) ReadAppRequest(request, *user);
  return user;
}

}  // namespace communication
