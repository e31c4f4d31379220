#pragma once

#include "core/settings/SettingsKeeper.h"

namespace content {

// How sounds that come from a place are heard. Distances are metres.
struct AudioModuleSettings : core::QvSettings<AudioModuleSettings> {
  float Sound3DMinDistance = 1;
  float Sound3DMaxDistance = 500;
  float SpatialBlend = 0;  // 0: as if they came from everywhere

  static void Describe(base::Description<AudioModuleSettings>& type) {
    type.Name("AudioModuleSettings");
    type.Field<&AudioModuleSettings::Sound3DMinDistance>("Sound3DMinDistance");
    type.Field<&AudioModuleSettings::Sound3DMaxDistance>("Sound3DMaxDistance");
    type.Field<&AudioModuleSettings::SpatialBlend>("SpatialBlend");
  }
};

}  // namespace content
