/*
 * Keeps the version numbers and tells listeners when one of three of them changes. Those three go
 * through Set, which stores the value and then raises the one event that all VersionSettings
 * objects share. The id of the build is also shared but lies outside the described settings and
 * raises nothing.
 */
#include "communication/settings/VersionSettings.h"

#include "core/NeverDestroyed.h"

namespace communication {
namespace {

core::NeverDestroyed<std::string> currentBuildUniqueId;

}  // namespace

void VersionSettings::Set(int32_t& version, int32_t value) {
  // An equal value raises no event, so applying the same settings twice does not disturb the
  // listeners.
  if (version == value) return;
  // Stored before the event is raised: the event carries no arguments, so listeners have to read
  // the new number from the settings.
  version = value;
  OnVersionChanged().Dispatch();
}

core::QvDelegate<>& VersionSettings::OnVersionChanged() {
  // Made at the first call, so it can be used however early that comes, and never destroyed, so it
  // can still be used while the program ends.
  static core::NeverDestroyed<core::QvDelegate<>> event;
  return event.value;
}

std::string VersionSettings::BuildUniqueId() { return currentBuildUniqueId.value; }
void VersionSettings::SetBuildUniqueId(std::string value) { currentBuildUniqueId.value = std::move(value); }

void VersionSettings::Describe(base::Description<VersionSettings>& type) {
  type.Name("VersionSettings");
  // Properties go through the setters, so a value read in here raises the event if it differs.
  // Latest and Minimal are plain fields and change silently.
  type.Property<&VersionSettings::ApplicationVersion, &VersionSettings::SetApplicationVersion>("ApplicationVersion");
  type.Property<&VersionSettings::AssetBundlesVersion, &VersionSettings::SetAssetBundlesVersion>("AssetBundlesVersion");
  type.Field<&VersionSettings::latest>("Latest").Field<&VersionSettings::minimal>("Minimal");
  type.Property<&VersionSettings::Localization, &VersionSettings::SetLocalization>("Localization");
}

VersionSettingsClean::VersionSettingsClean() {
  // The numbers start at 0, so both calls count as changes and each raises the event while the
  // object is still being made.
  SetApplicationVersion(2278);
  SetLocalization(180);
}

VersionSettingsClean* VersionSettingsClean::I() {
  return dynamic_cast<VersionSettingsClean*>(&core::QvSettings<VersionSettings>::I());
}

void VersionSettingsClean::Describe(base::Description<VersionSettingsClean>& type) {
  type.Name("VersionSettingsClean").Base<VersionSettings>();
  type.Field<&VersionSettingsClean::minimalAssetBundleVersion>("MinimalAssetBundleVersion");
  // By default this and the embedded version are both -1, so UseEmbeddedTellmarSettings is true. A
  // 5 here against an embedded 4 makes it false.
  type.Field<&VersionSettingsClean::tellmarSettingsVersion>("TellmarSettingsVersion");
  type.Field<&VersionSettingsClean::tellmarVideosVersion>("TellmarVideosVersion");
}

}  // namespace communication
