#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/registry/SingletonDataAssetResources.h"
#include "football/match/PlayerId.h"
#include "platform/input/KeyCode.h"

namespace football {

// Which overlays answer one question about a match. assets/Settings/RevaziroVivariGizmoSettings.json has them.
struct GizmoSettingsPreset {
  // What it doesn't name is on, or as "*" is.
  using Switches = std::map<std::string, bool, std::less<>>;

  std::string name;
  platform::KeyCode key = platform::KeyCode::None;  // that chooses it
  Switches gizmoSettingsDictionary;                 // of matches and players alike
  Switches hUDSettingsDictionary;                   // of the lines above players' heads
  int32_t onlyShowGizmosForPlayerId = InvalidPlayerId.id;
  bool isForOnePlayer = false;  // too much for all: whoever is on the ball is shown until somebody is chosen

  static void Describe(base::Description<GizmoSettingsPreset>& type);
};

struct RevaziroVivariGizmoSettings : core::SingletonDataAssetResources<RevaziroVivariGizmoSettings> {
  std::vector<std::shared_ptr<GizmoSettingsPreset>> gizmoSettingsPresets;  // the first one counts at first

  static void Describe(base::Description<RevaziroVivariGizmoSettings>& type);
};

}  // namespace football
