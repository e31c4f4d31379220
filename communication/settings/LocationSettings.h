#pragma once

#include <string>

#include "core/settings/SettingsKeeper.h"

namespace content {
struct LanguageInfo;
}

namespace communication {

// Where the servers are. Addresses of folders end with a slash.
class LocationSettings : public core::QvSettings<LocationSettings> {
 public:
  virtual ~LocationSettings() = default;

  std::string cdnAddress;  // of everything that is downloaded
  std::string worldAddress;
  int32_t worldPort = 0;
  std::string weaverAddress;
  int32_t weaverPort = 0;
  std::string updateAddress;  // where a newer version of the game is
  std::string settingsUrl;
  std::string rateThisAppUrl;
  std::string localizationFileUrlTemplate = "locales/v{0}/hostra/{1}.zip";

  int32_t GeoId() const { return geoId; }
  void SetGeoId(int32_t value);  // an invalid one changes nothing

  virtual std::string GetLocalizationFileUrl(int32_t localizationVersion,
                                             const content::LanguageInfo& languageInfo) const;
  virtual bool IsGeoIdValid(int32_t geoId) const;

  static void Describe(base::Description<LocationSettings>& type);

 private:
  int32_t geoId = 1;
};

// The game's own. Until the settings server says otherwise, all servers are those of this machine.
class LocationSettingsClean : public LocationSettings {
 public:
  LocationSettingsClean();

  std::string cdnAddressForTellmarSettings;
  std::string scenarioServiceAddress;
  std::string feedbackChannelAddress;  // shown to the user where there is one

  static LocationSettingsClean* I();  // none where the section is only a LocationSettings
  static void Describe(base::Description<LocationSettingsClean>& type);
};

}  // namespace communication
