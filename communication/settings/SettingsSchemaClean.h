#pragma once

#include "communication/settings/AppSettings.h"
#include "communication/settings/GuestSettings.h"
#include "communication/settings/LocationSettings.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "communication/settings/PaymentsSettings.h"
#include "communication/settings/ServerCommunicationSettings.h"
#include "communication/settings/SocialNetworkSettings.h"
#include "communication/settings/UserTestSettings.h"
#include "communication/settings/VersionSettings.h"
#include "content/download/DownloadManagerSettings.h"
#include "content/resources/AssetBundleSettings.h"
#include "content/text/LocalizationSettingsClean.h"

namespace communication {

// Takes its defaults from the sections that say where the content is and which version this game has.
struct AssetBundlesSettingsClean : content::AssetBundleSettings {
  AssetBundlesSettingsClean() {
    cdnAddress = LocationSettings::I().cdnAddress + "PRODUCTION/";
    version = VersionSettings::I().ApplicationVersion();
  }

  static void Describe(base::Description<AssetBundlesSettingsClean>& type) {
    type.Name("AssetBundlesSettingsClean").Base<content::AssetBundleSettings>();
  }
};

// All settings that the server can change. They are made in this order, and later ones look at earlier ones.
struct SettingsSchemaClean {
  std::shared_ptr<VersionSettingsClean> versions;
  std::shared_ptr<LocationSettingsClean> locations;
  std::shared_ptr<OptionalModulesSettingsClean> optionalModules;
  std::shared_ptr<RedeemSettings> redeemCodes;
  std::shared_ptr<content::LocalizationSettingsClean> localizations;
  std::shared_ptr<SocialNetworkSettings> socialNetworkSettings;
  std::shared_ptr<ServerCommunicationSettingsClean> serverCommunication;
  std::shared_ptr<content::DownloadManagerSettingsClean> downloadSettings;
  std::shared_ptr<ClientInfo> clientInfo;
  std::shared_ptr<GuestSettings> guestSettings;
  std::shared_ptr<PaymentsSettings> payments;
  std::shared_ptr<AssetBundlesSettingsClean> assetBundles;
  std::shared_ptr<UserTestSettings> userTestSettings;

  static void Describe(base::Description<SettingsSchemaClean>& type);
};

}  // namespace communication
