/*
 * Lets developers swap the drawing configuration while the game runs, and keeps the stored values
 * that QualityController owns. Switches copy or pick a whole QualityConfiguration and hand it to
 * Use, which stores nothing. The cache and the server override work the other way: they change
 * just the stored values and leave the current picture alone.
 */
#include "services/quality/QualityTuner.h"

#include "services/quality/QualityController.h"

namespace services {
namespace {

struct NamedConfiguration {
  std::string_view name;
  QualityConfiguration configuration;
};

// Settings that are left out keep the defaults of QualityConfiguration: Medium still has normal
// maps and antiAliasing 2, and High is all defaults, with renderSize 1080 at 60 fps.
const NamedConfiguration Configurations[] = {
    {"Low",
     {.normalMap = false,
      .reflections = false,
      .shadowTextureResolution = 256,
      .antiAliasing = 0,
      .targetFps = 30,
      .renderSize = 540}},
    {"Medium", {.reflections = false, .shadowTextureResolution = 512, .targetFps = 30, .renderSize = 720}},
    {"High", {}},
};

}  // namespace

std::string QualityTuner::SwitchMode() {
  QualityConfiguration configuration = QualityController::I().Configuration();
  configuration.isUnderTest = !configuration.isUnderTest;
  QualityController::I().Use(configuration);
  return configuration.isUnderTest ? "The device is being measured" : "The device's own quality";
}

std::string QualityTuner::Debug::ListAllAvailableQualityConfigs() {
  std::string names;
  for (const auto& each : Configurations) names.append(names.empty() ? "" : ", ").append(each.name);
  return names;
}

std::string QualityTuner::Debug::SwitchQualityConfig(const std::string& name) {
  for (const auto& each : Configurations)
    if (each.name == name) return QualityController::I().Use(each.configuration), name;
  // An unknown name leaves the configuration as it was and answers with the names to choose from.
  return "There is none but " + ListAllAvailableQualityConfigs();
}

void QualityTuner::Debug::ClearAllQualityConfigsCache() { QualityController::Cached().DeleteKey(); }
void QualityTuner::Debug::SetServerUrlOverride(const std::string& address) {
  QualityController::ServerOverride().SetValue(address);
}
void QualityTuner::Debug::ClearServerUrlOverride() { QualityController::ServerOverride().DeleteKey(); }

}  // namespace services
