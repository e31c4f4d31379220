/*
 * Provides the guest user of this device and the id he logs in with. The id is read from the
 * secrets or made and stored there, the validation data is derived from it, and LoggedInUser
 * builds the guest from both on first use.
 */
#include "communication/login/GuestManager.h"

#include "base/Text.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/GuestSettings.h"
#include "core/QvTime.h"
#include "core/helpers/RandomUtil.h"
#include "platform/Console.h"
#include "platform/device/DeviceFacts.h"
#include "platform/storage/SecretStore.h"

namespace communication {
namespace {

constexpr int32_t SecondPartLength = 20;

}  // namespace

// This device has no number of its own but that of the installation.
std::string AndroidIdsProvider::AndroidSerial() { return std::string(base::Trim(platform::Device().uniqueId)); }
std::string AndroidIdsProvider::AndroidId() { return AndroidSerial(); }

std::string AndroidIdsProvider::AndroidLoginId() {
  // With this id anybody could log in as the guest, so it lies among the secrets.
  const std::string stored = platform::Secrets().Find(AndroidLoginIdKey).value_or("");
  // A stored id of nothing but blanks counts as missing.
  if (!base::Trim(stored).empty()) return stored;

  const GuestSettings& settings = GuestSettings::I();
  std::string id = AndroidSerial();
  // AndroidId() returns the same text here, so a bad serial is replaced only if IsAndroidIdBad
  // rejects it too. The substitute joins time and random number: 1700000000000 and 42 give
  // "NEWA170000000000042".
  if (settings.IsSerialBad(id)) id = AndroidId();
  if (settings.IsAndroidIdBad(id))
    id = "NEWA" + std::to_string(core::QvTime::UtcNow().ToUnixMilliseconds()) +
         std::to_string(core::RandomUtil::GetRandomInt(10, 9999));
  platform::Guard([&] { platform::Secrets().Set(AndroidLoginIdKey, id); });  // on a full disk it holds for this run
  return id;
}

void GuestUser::PopulateFromDefaults() {
  UpdateIdAndTPID(GuestManager::GetGuestId(), GuestManager::GetGuestValidationData());
  firstName = name = "Undefined";
  lastName.clear();
  gender = Gender::Male;
  friends.clear();
}

// The id is set first, because GetGuestImagePath is virtual and an override may build the path
// from it.
void GuestUser::UpdateIdAndTPID(const std::string& newId, const std::string& tpid) {
  id = newId;
  validationData = tpid;
  pictureUri = GetGuestImagePath();
}

std::string GuestManager::GetGuestId() {
  const AppSettings& settings = AppSettings::Instance();
  return settings.useDummyDeviceId ? std::to_string(settings.dummyDeviceId) : AndroidIdsProvider::AndroidLoginId();
}

// Puts the configured prefix before the start of the id, at most SecondPartLength characters, so
// it changes whenever the id does.
std::string GuestManager::GetGuestValidationData() {
  const std::string id = GetGuestId();
  return GuestSettings::I().validationDataPrefixAndroid + std::string(base::Substring16(id, 0, SecondPartLength));
}

// Makes the guest once; later calls return the same object, which is also cached under its id.
SocialNetworkUserPtr GuestManager::LoggedInUser() {
  if (loggedInUser) return loggedInUser;
  const auto guest = std::make_shared<GuestUser>();
  guest->PopulateFromDefaults();
  loggedInUser = guest;
  cachedUsers.emplace(guest->id, guest);
  return loggedInUser;
}

}  // namespace communication
