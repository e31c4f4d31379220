#include "tools/overlays/RevaziroVivariGizmoSettings.h"

#include "platform/debug/Table.h"

namespace football {
namespace {

// How the file keeps a switch.
struct GizmoSettingsPair {
  std::string name;
  bool value = false;

  static void Describe(base::Description<GizmoSettingsPair>& type) {
    type.Name("GizmoSettingsPair")
        .Field<&GizmoSettingsPair::name>("Name", {"CellWidth 170"})
        .Field<&GizmoSettingsPair::value>("Value");
  }
};

template <auto Dictionary>
std::vector<GizmoSettingsPair> ToPairs(const GizmoSettingsPreset& preset) {
  std::vector<GizmoSettingsPair> pairs;
  for (const auto& [name, value] : preset.*Dictionary) pairs.push_back({name, value});
  return pairs;
}

template <auto Dictionary>
void FromPairs(GizmoSettingsPreset& preset, const std::vector<GizmoSettingsPair>& pairs) {
  (preset.*Dictionary).clear();
  for (const GizmoSettingsPair& pair : pairs) (preset.*Dictionary)[pair.name] = pair.value;
}

std::string KeyName(const GizmoSettingsPreset& preset) { return base::ToText(preset.key); }
void SetKeyName(GizmoSettingsPreset& preset, const std::string& name) {
  preset.key = base::ParseEnum<platform::KeyCode>(name).value_or(platform::KeyCode::None);
}

}  // namespace

void GizmoSettingsPreset::Describe(base::Description<GizmoSettingsPreset>& type) {
  using Self = GizmoSettingsPreset;
  type.Name("GizmoSettingsPreset").Field<&Self::name>("Name").Property<&KeyName, &SetKeyName>("Shortcut");
  type.Property<&ToPairs<&Self::gizmoSettingsDictionary>, &FromPairs<&Self::gizmoSettingsDictionary>>(
      "gizmoSettings", {platform::gui::TableAttribute});
  type.Property<&ToPairs<&Self::hUDSettingsDictionary>, &FromPairs<&Self::hUDSettingsDictionary>>(
      "hudSettings", {platform::gui::TableAttribute});
  type.Field<&Self::onlyShowGizmosForPlayerId>("OnlyShowGizmosForPlayerId");
  type.Field<&Self::isForOnePlayer>("IsForOnePlayer");
}

void RevaziroVivariGizmoSettings::Describe(base::Description<RevaziroVivariGizmoSettings>& type) {
  using Self = RevaziroVivariGizmoSettings;
  type.Name("RevaziroVivariGizmoSettings").Field<&Self::gizmoSettingsPresets>("GizmoSettingsPresets");
}

}  // namespace football
