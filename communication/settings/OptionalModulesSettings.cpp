/*
 * Ties the switches and limits of optional features to the names they have in the settings. There
 * are two levels: the base section, and the game's own, which extends it through Base. The
 * constructor of the game's own turns seamlessLoginEnabled off, which is a changed default and not
 * a lock, since the entry described for the base can still set it.
 */
#include "communication/settings/OptionalModulesSettings.h"

namespace communication {

void OptionalModulesSettings::Describe(base::Description<OptionalModulesSettings>& type) {
  using Self = OptionalModulesSettings;
  type.Name("OptionalModulesSettings");
  type.Field<&Self::seamlessLoginEnabled>("SeamlessLoginEnabled");
  type.Field<&Self::helpshiftEnabled>("HelpshiftEnabled");
  type.Field<&Self::appsFlyerEnabled>("AppsFlyerEnabled");
  // The units differ from entry to entry: this one counts seconds, the next milliseconds (2000 is
  // 2 seconds), and the time to live seconds again (3600 is an hour).
  type.Field<&Self::socialNetworkTimeOutDuration>("SocialNetworkTimeOutDuration");
  type.Field<&Self::dnsResolveTimeoutMillis>("DnsResolveTimeoutMillis");
  type.Field<&Self::dnsCacheTimeToLiveSeconds>("DnsCacheTimeToLiveSeconds");
  type.Field<&Self::dnsResolveRetryCount>("DnsResolveRetryCount");
  type.Field<&Self::enabledAssetBundlePatchingDefaultEnabled>("EnabledAssetBundlePatchingDefaultEnabled");
  type.Field<&Self::enabledAssetBundlePatchingRawEnabled>("EnabledAssetBundlePatchingRawEnabled");
  type.Field<&Self::enabledSessionEventsTracking>("EnabledSessionEventsTracking");
}

OptionalModulesSettingsClean* OptionalModulesSettingsClean::I() {
  // The section is looked up under its base type, as that is the type QvSettings is instantiated
  // with; the cast then gives the game's own or null.
  return dynamic_cast<OptionalModulesSettingsClean*>(&core::QvSettings<OptionalModulesSettings>::I());
}

void OptionalModulesSettingsClean::Describe(base::Description<OptionalModulesSettingsClean>& type) {
  using Self = OptionalModulesSettingsClean;
  type.Name("OptionalModulesSettingsClean").Base<OptionalModulesSettings>();
  type.Field<&Self::disableLocalNotification>("DisableLocalNotification");
  type.Field<&Self::enabledUnloadingOfAssetBundles>("EnabledUnloadingOfAssetBundles");
  type.Field<&Self::doNotLoadAudio>("DoNotLoadAudio");
  type.Field<&Self::enableAssetBundleCRCCheck>("EnableAssetBundleCRCCheck");
  type.Field<&Self::appsFlyerDeveloperKey>("AppsFlyerDeveloperKey");
  type.Field<&Self::supportDeskAddress>("SupportDeskAddress");
  type.Field<&Self::supportDeskApiKey>("SupportDeskApiKey");
  type.Field<&Self::supportDeskTag>("SupportDeskTag");
  type.Field<&Self::supportDeskTicketTitle>("SupportDeskTicketTitle");
  // The default of 86,400,000 milliseconds is 24 hours. The field has 64 bits because 32 signed
  // ones would end at just under 25 days.
  type.Field<&Self::offerPopupDelay>("OfferPopupDelay");
}

}  // namespace communication
