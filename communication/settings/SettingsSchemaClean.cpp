/*
 * Lists the sections under their names in the settings, in the order in which the structure
 * declares them. Keep Versions and Locations ahead of AssetBundles, whose constructor reads the
 * application version and cdnAddress from those two sections.
 */
#include "communication/settings/SettingsSchemaClean.h"

namespace communication {

void SettingsSchemaClean::Describe(base::Description<SettingsSchemaClean>& type) {
  using Self = SettingsSchemaClean;
  type.Name("SettingsSchemaClean");
  type.Field<&Self::versions>("Versions");
  type.Field<&Self::locations>("Locations");
  type.Field<&Self::optionalModules>("OptionalModules");
  type.Field<&Self::redeemCodes>("RedeemCodes");
  type.Field<&Self::localizations>("Localizations");
  type.Field<&Self::socialNetworkSettings>("SocialNetworkSettings");
  type.Field<&Self::serverCommunication>("ServerCommunication");
  type.Field<&Self::downloadSettings>("DownloadSettings");
  type.Field<&Self::clientInfo>("ClientInfo");
  type.Field<&Self::guestSettings>("GuestSettings");
  type.Field<&Self::payments>("Payments");
  type.Field<&Self::assetBundles>("AssetBundles");
  type.Field<&Self::userTestSettings>("UserTestSettings");
}

}  // namespace communication
