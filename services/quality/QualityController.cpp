/*
 * Applies a frame rate and render size to the platform, and exchanges device facts and
 * measurements with a quality server. Init applies the stored configuration first, then sends the
 * server a description of the device; a readable answer is filled into the configuration, stored
 * and applied. ChangeSetting and Use apply their changes without storing them. Report sends
 * measurements to the same address, so it needs an Init that found one.
 */
#include "services/quality/QualityController.h"

#include "base/Inspection.h"
#include "base/Rounding.h"
#include "base/Value.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/device/DeviceFacts.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Screen.h"
#include "platform/render/Graphics.h"
#include "services/device/PlatformInfo.h"

namespace services {
namespace {

// Replaces the configured target while the configuration is marked as under test.
constexpr int32_t UsualFps = 60;

// Both the question for a configuration and every report begin with these facts, so a key changed
// here changes in both.
core::JsonData DescribeDevice() {
  const platform::DeviceFacts& device = platform::Device();
  core::JsonData facts;
  facts.Set("deviceModel", device.model);
  facts.Set("deviceOS", device.operatingSystem);
  facts.Set("gpuName", platform::Graphics::Current().Facts().name);
  facts.Set("memory", device.memoryMegabytes);
  facts.Set("cpuCount", device.processorCount);
  facts.Set("appVersion", BuildVersion());
  return facts;
}

platform::HttpRequest Post(const std::string& address, const core::JsonData& data) {
  return {.address = address,
          .method = platform::HttpRequest::Method::Post,
          .headers = {{"Content-Type", "application/json"}},
          .body = data.ToJson()};
}

}  // namespace

// These names serve the server's answer, the stored configuration, ChangeSetting and GetSetting
// alike. A renamed one no longer matches what devices have stored.
void QualityConfiguration::Describe(base::Description<QualityConfiguration>& type) {
  using Self = QualityConfiguration;
  type.Name("QualityConfiguration").Field<&Self::normalMap>("NormalMap").Field<&Self::reflections>("Reflections");
  type.Field<&Self::shadowTextureResolution>("ShadowTextureResolution").Field<&Self::antiAliasing>("AntiAliasing");
  type.Field<&Self::targetFps>("TargetFps")
      .Field<&Self::renderSize>("RenderSize")
      .Field<&Self::isUnderTest>("IsUnderTest");
}

core::PlayerPrefsVariable<std::string>& QualityController::Cached() {
  return core::PlayerPrefVariables::GetString("Quality Configuration");
}
core::PlayerPrefsVariable<std::string>& QualityController::ServerOverride() {
  return core::PlayerPrefVariables::GetString("Quality Server");
}

QualityController& QualityController::I() {
  static QualityController& controller = *new QualityController;  // not destroyed with the process
  return controller;
}

void QualityController::Init(std::string address) {
  // A stored override wins; the address passed in is only the fallback.
  serverAddress = ServerOverride().GetValueOrDefault(std::move(address));
  // Applied before the server is asked, so the game has usable settings while it waits, or if no
  // answer comes.
  if (Cached().HasValue()) core::JsonMapper::ToObject(configuration, Cached().Value());
  Apply();
  if (serverAddress.empty()) return;
  // The callback can hold a plain pointer, as the controller from I() is not destroyed.
  request = platform::Http().Send(Post(serverAddress + "/api/quality", DescribeDevice()),
                                  [this](platform::HttpTransfer& transfer) { OnAnswer(transfer); });
}

void QualityController::Reset() {
  // The stored configuration and server override stay, so the next Init picks them up again.
  // Nothing is applied here.
  request = report = nullptr;
  configuration = {};
  serverAddress.clear();
}

void QualityController::OnAnswer(platform::HttpTransfer& transfer) {
  // A failed transfer leaves the settings from Init in force.
  if (transfer.Error() != platform::HttpError::None) return;
  try {
    core::JsonMapper::ToObject(configuration, transfer.Body());
    // What is stored is the resulting configuration, not the answer's own text. An answer that
    // can't be read does not get this far, so it never replaces the stored one.
    Cached().SetValue(core::JsonMapper::ToJson(configuration));
    Apply();
  } catch (const base::Exception& error) {
    core::QvLog::Error("The quality server's answer can't be read", error, "Quality");
  }
}

void QualityController::Apply() {
  platform::Time().SetTargetFrameRate(configuration.isUnderTest ? UsualFps : configuration.targetFps);
  platform::ScreenState& screen = platform::Screen();  // as large as it is now: windows change while the server thinks
  // Never wider than the screen itself, and the height follows its shape: a render size of 720 on
  // a screen of 1080 by 2400 gives 720 by 1600. Tablets, and a width of zero or less, keep the
  // resolution as it is.
  const int32_t width = std::min(configuration.renderSize, screen.NativeWidth());
  if (width > 0 && !PlatformInfo::I().IsTablet())
    screen.SetResolution(width, base::ToNearestAway(double(width) * screen.NativeHeight() / screen.NativeWidth()));
  Applied.Dispatch();
}

void QualityController::ChangeSetting(const std::string& name, const std::string& newValue) {
  // Unknown names are ignored, without applying anything.
  if (!base::TypeOf<QualityConfiguration>().Find(name)) return;
  // The new value is put in as it stands, so it must already be JSON: "TargetFps" and "30" give
  // {"TargetFps":30}, while a text would need its own quotes.
  core::JsonMapper::ToObject(configuration, "{\"" + name + "\":" + newValue + "}");
  Apply();
}

std::string QualityController::GetSetting(const std::string& name) const {
  const base::FoundMember found = base::TypeOf<QualityConfiguration>().Find(name);
  // An unknown name leaves the value empty, which gives an empty text.
  const base::Value value = found ? base::Value::Of(found, &configuration) : base::Value();
  return value ? base::TextOf(value.GetType(), value.Address()) : "";
}

void QualityController::Use(const QualityConfiguration& value) {
  configuration = value;
  Apply();
}

void QualityController::Report(const PerformanceMeter::Measurement& measured,
                               const PerformanceTrackerKx::CustomData& customData) {
  if (serverAddress.empty()) return;
  // The measurement is added to the device's facts in one flat object, so its keys must differ
  // from theirs.
  core::JsonData data = DescribeDevice();
  data.Set("scene", measured.scene);
  data.Set("frames", measured.frames);
  // Frame times are sent in seconds.
  data.Set("averageFrame", double(measured.averageFrame));
  data.Set("longestFrame", double(measured.longestFrame));
  data.Set("slowFrames", measured.slowFrames);
  // Sent as its number, from 0 for Tutorial to 3 for Timeline, so reordering the enum would change
  // what the server reads.
  data.Set("trackingType", int32_t(customData.trackingType));
  data.Set("highlightId", customData.highlightId);
  data.Set("matchId", customData.matchId);
  data.Set("subScreen", customData.subScreen);
  data.Set("isBotAttacking", customData.isBotAttacking);
  data.Set("numOfMatches", customData.numOfMatches);
  data.Set("tutorialStep", customData.tutorialStep);
  data.Set("matchIndex", customData.matchIndex);
  data.Set("matchType", customData.matchType);
  // Kept apart from the request for a configuration, so a report does not replace one that is
  // still under way. There is no callback, so its outcome is not looked at.
  report = platform::Http().Send(Post(serverAddress + "/api/report", data));
}

}  // namespace services
