/*
 * Holds the rules behind the server addresses and gives the fields the names they go by in the
 * settings. LocationSettingsClean first points the addresses it sets at HomeServers, and values
 * taken in through the descriptions can then replace them. GetLocalizationFileUrl puts its address
 * together anew at each call, so a changed cdnAddress or template takes effect with the next one.
 */
#include "communication/settings/LocationSettings.h"

#include "base/Text.h"
#include "communication/settings/HomeServers.h"
#include "content/text/LanguageInfo.h"

namespace communication {

void LocationSettings::SetGeoId(int32_t value) {
  // IsGeoIdValid is virtual, so a derived class that narrows it also decides what is kept here.
  if (IsGeoIdValid(value)) geoId = value;
}

std::string LocationSettings::GetLocalizationFileUrl(int32_t localizationVersion,
                                                     const content::LanguageInfo& languageInfo) const {
  // The slash between the two parts has to come from the end of cdnAddress. Version 180 and the
  // code "en" turn the default template into locales/v180/hostra/en.zip.
  const std::string address = cdnAddress + localizationFileUrlTemplate;
  return base::Replace(base::Replace(address, "{0}", std::to_string(localizationVersion)), "{1}", languageInfo.code);
}

bool LocationSettings::IsGeoIdValid(int32_t) const { return true; }

void LocationSettings::Describe(base::Description<LocationSettings>& type) {
  type.Name("LocationSettings");
  type.Field<&LocationSettings::cdnAddress>("CdnAddress");
  type.Field<&LocationSettings::worldAddress>("WorldAddress");
  type.Field<&LocationSettings::worldPort>("WorldPort");
  type.Field<&LocationSettings::weaverAddress>("WeaverAddress");
  type.Field<&LocationSettings::weaverPort>("WeaverPort");
  type.Field<&LocationSettings::updateAddress>("UpdateAddress");
  type.Field<&LocationSettings::settingsUrl>("SettingsUrl");
  type.Field<&LocationSettings::rateThisAppUrl>("RateThisAppUrl");
  type.Property<&LocationSettings::GeoId, &LocationSettings::SetGeoId>("GeoId");
  type.Field<&LocationSettings::localizationFileUrlTemplate>("LocalizationFileUrlTemplate");
}

LocationSettingsClean::LocationSettingsClean() {
  const HomeServers& home = HomeServers::I();
  worldAddress = home.world;
  worldPort = home.worldPort;
  updateAddress = home.web + "update";
  settingsUrl = home.web + "settings/";
  cdnAddress = home.web + "content/tellmar/";
  // Copied from cdnAddress as it was set just above, so this must come after it; a later change to
  // cdnAddress does not carry over.
  cdnAddressForTellmarSettings = cdnAddress + "Settings/";
  scenarioServiceAddress = home.web + "scenarios";
}

LocationSettingsClean* LocationSettingsClean::I() {
  // This casts a pointer and not a reference, so a section of another type gives null and no
  // exception.
  return dynamic_cast<LocationSettingsClean*>(&core::QvSettings<LocationSettings>::I());
}

void LocationSettingsClean::Describe(base::Description<LocationSettingsClean>& type) {
  type.Name("LocationSettingsClean").Base<LocationSettings>();
  type.Field<&LocationSettingsClean::cdnAddressForTellmarSettings>("CdnAddressForTellmarSettings");
  type.Field<&LocationSettingsClean::scenarioServiceAddress>("ScenarioServiceAddress");
  type.Field<&LocationSettingsClean::feedbackChannelAddress>("FeedbackChannelAddress");
}

}  // namespace communication
