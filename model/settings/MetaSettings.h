/*
 * Holds the features that are unlocked for everyone, beside a group of unused values that are
 * still described by name.
 */
#pragma once

#include "model/settings/TellmarSettingsBase.h"
#include "wire/messages/Users.h"

namespace model {

struct MetaSettings : TellmarSettingsBase<MetaSettings> {
  std::vector<Communication::NewFeatureType> unlockedFeaturesByDefault;  // for every user

  // --- Nothing reads these; stored files may have them
  float openNowPricePerMinute = 0.8f;
  float timeToRecoverEnergyMinutes = 60;
  int32_t squadOVRRange = 5;
  int32_t ovrRange = 15;
  int32_t numberOfOpponentPlayers = 11;
  int32_t timeForFreeRestingMinutes = 0;
  int32_t ovrStatRange = 5;
};

// The names are given as text, so renaming a member doesn't change them, while changing a text
// breaks the match with files stored under the old one.
inline void Describe(base::Description<MetaSettings>& type) {
  type.Name("MetaSettings").Field<&MetaSettings::openNowPricePerMinute>("OpenNowPricePerMinute");
  type.Field<&MetaSettings::timeToRecoverEnergyMinutes>("TimeToRecoverEnergyMinutes");
  type.Field<&MetaSettings::squadOVRRange>("SquadOVRRange").Field<&MetaSettings::ovrRange>("OvrRange");
  type.Field<&MetaSettings::numberOfOpponentPlayers>("NumberOfOpponentPlayers");
  type.Field<&MetaSettings::timeForFreeRestingMinutes>("TimeForFreeRestingMinutes");
  // Spelled with a capital OVR, unlike OvrRange above, so the names can't be derived from the
  // members by one rule.
  type.Field<&MetaSettings::ovrStatRange>("OVRStatRange");
  type.Field<&MetaSettings::unlockedFeaturesByDefault>("UnlockedFeaturesByDefault");
}

}  // namespace model
