/*
 * Holds the switch for tracking the squad at login and the addresses for privacy, terms and
 * support, with the names under which they are described.
 */
#pragma once

#include "communication/settings/HomeServers.h"
#include "model/settings/TellmarSettingsBase.h"

namespace model {

struct AnalyticsSettings : TellmarSettingsBase<AnalyticsSettings> {
  bool disableTrackingSquadSnapshotOnLogin = false;
  // The path is appended as it stands, so the web address has to bring its own separator.
  std::string privacyPolicyUrl = communication::HomeServers::I().web + "privacy";
  std::string termsOfServiceUrl = communication::HomeServers::I().web + "terms";
  std::string supportEmail;
};

inline void Describe(base::Description<AnalyticsSettings>& type) {
  type.Name("AnalyticsSettings");
  type.Field<&AnalyticsSettings::disableTrackingSquadSnapshotOnLogin>("DisableTrackingSquadSnapshotOnLogin");
  type.Field<&AnalyticsSettings::privacyPolicyUrl>("PrivacyPolicyUrl");
  type.Field<&AnalyticsSettings::termsOfServiceUrl>("TermsOfServiceUrl");
  type.Field<&AnalyticsSettings::supportEmail>("SupportEmail");
}

}  // namespace model
