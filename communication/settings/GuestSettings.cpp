/*
 * Decides whether a device's serial or Android id is too common or too short to identify a guest,
 * by fixed rules and by lists from the settings.
 */
#include "communication/settings/GuestSettings.h"

#include <algorithm>

#include "base/Text.h"

namespace communication {
namespace {

constexpr size_t ShortestGoodId = 8;

// What manufacturers leave where a number of its own should be.
constexpr std::string_view FixedBadSerialIds[] = {
    "0123456789ABCDEF", "0123456789",   "00000000000000000000", "Unavailable",
    "Default0string",   "MSM8225QSKUD", "msm7630surf",          "111111111",
};

// Blank ids and those shorter than 8 are bad: "1234567" is, "12345678" only if listed. The list is
// compared exactly, with case and surrounding spaces.
bool IsBad(const std::string& id, const std::vector<std::string>& badIds) {
  if (base::Trim(id).empty() || base::Length16(id) < int32_t(ShortestGoodId)) return true;
  return std::find(badIds.begin(), badIds.end(), id) != badIds.end();
}

}  // namespace

bool GuestSettings::IsSerialBad(const std::string& serial) const {
  // The fixed serials are all long enough to pass the length test, so they need this lookup of
  // their own.
  const bool isFixed = std::ranges::find(FixedBadSerialIds, serial) != std::end(FixedBadSerialIds);
  return isFixed || IsBad(serial, badSerialIdsArray);
}

bool GuestSettings::IsAndroidIdBad(const std::string& androidId) const { return IsBad(androidId, badAndroidIdsArray); }

void GuestSettings::Describe(base::Description<GuestSettings>& type) {
  type.Name("GuestSettings");
  type.Field<&GuestSettings::badSerialIdsArray>("BadSerialIdsArray");
  type.Field<&GuestSettings::badAndroidIdsArray>("BadAndroidIdsArray");
  type.Field<&GuestSettings::retryAutoLinkingDaysCount>("RetryAutoLinkingDaysCount");
  type.Field<&GuestSettings::validationDataPrefixAndroid>("ValidationDataPrefixAndroid");
}

}  // namespace communication
