/*
 * Measures frame times between a start and a finish, and separately how long scenes take to load.
 * While a measurement runs, the app's Update event adds each frame to the current one; finishing
 * stops it, clears it and hands out a copy. Load times go to analytics, while PerformanceTrackerKx
 * passes its results to QualityController.
 */
#include "services/quality/PerformanceMeter.h"

#include "core/AppEvents.h"
#include "platform/device/DeviceFacts.h"
#include "platform/frame/Clock.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Graphics.h"
#include "services/analytics/QvAnalytics.h"
#include "services/device/PlatformInfo.h"
#include "services/quality/QualityController.h"

namespace services {
namespace {

constexpr float ShortestMeasurement = 10;  // seconds

}  // namespace

PerformanceMeter& PerformanceMeter::I() {
  static PerformanceMeter& meter = *new PerformanceMeter;  // not destroyed with the process
  return meter;
}

void PerformanceMeter::StartMeasurement() {
  // Starting again drops the frames counted so far and removes the old handler, so no frame is
  // counted twice.
  DiscardMeasurement();
  current.scene = sceneName;
  isMeasuring = true;
  core::AppEvents::Update += {this, &PerformanceMeter::OnUpdate};
}

void PerformanceMeter::DiscardMeasurement() {
  core::AppEvents::Update -= {this, &PerformanceMeter::OnUpdate};
  isMeasuring = false;
  current = {};
}

PerformanceMeter::Measurement PerformanceMeter::FinishMeasurement() {
  // Copied before DiscardMeasurement clears it. The meter has stopped by the time Measured is
  // raised, so a handler can start a new measurement. Short ones are still returned, just not
  // announced.
  const Measurement finished = current;
  DiscardMeasurement();
  if (finished.seconds >= ShortestMeasurement) Measured.Dispatch(finished);
  return finished;
}

void PerformanceMeter::OnUpdate() {
  const float frame = platform::Time().UnscaledDelta();
  ++current.frames;
  current.seconds += frame;
  current.longestFrame = std::max(current.longestFrame, frame);
  current.averageFrame = current.seconds / float(current.frames);
  // The product is the frame's length in units of the intended one. At 60 frames a second, 0.04
  // seconds gives 2.4 and is slow, while 0.03 gives 1.8 and is not.
  if (frame * float(platform::Time().TargetFrameRate()) > 2) ++current.slowFrames;
}

void PerformanceMeter::SetCurrentSceneName(const std::string& value) {
  if (value == sceneName) return;
  const bool wasMeasuring = isMeasuring;
  // A measurement belongs to one scene, so it is finished under the old name before that changes,
  // and a new one starts under the new name.
  if (wasMeasuring) FinishMeasurement();
  sceneName = value;
  if (wasMeasuring) StartMeasurement();
}

void PerformanceMeter::StartSceneLoadTiming(const std::string& newSceneName, const std::string& type) {
  // A second start for a scene that is still loading keeps the first time. The old scene's name is
  // stored now because it may change before the loading completes.
  loadings.try_emplace(newSceneName, Loading{platform::RealTime(), sceneName, type});
}

void PerformanceMeter::CompleteSceneLoadTiming(const std::string& newSceneName) {
  // Takes the entry out of the map but keeps its content for the event below. Completing a scene
  // twice, or one that was never started, reports nothing.
  const auto loading = loadings.extract(newSceneName);
  if (loading.empty()) return;
  const platform::DeviceFacts& device = platform::Device();
  QvAnalytics::Track(AnalyticsEvent(4210)
                         .Add("newSceneName", newSceneName)
                         .Add("oldSceneName", loading.mapped().oldSceneName)
                         .Add("type", loading.mapped().type)
                         .Add("timeMs", int64_t((platform::RealTime() - loading.mapped().begin).TotalMilliseconds()))
                         .Add("appVersion", BuildVersion())
                         .Add("platformType", PlatformInfo::I().Name())
                         .Add("deviceModel", device.model)
                         .Add("deviceOS", device.operatingSystem)
                         .Add("gpuName", platform::Graphics::Current().Facts().name));
}

void PerformanceTrackerKx::StartTracking() { PerformanceMeter::I().StartMeasurement(); }

void PerformanceTrackerKx::FinishTracking(const CustomData& customData) {
  const PerformanceMeter::Measurement measured = PerformanceMeter::I().FinishMeasurement();
  // Without a single frame there is nothing to report. Shorter measurements than Measured asks for
  // do go to the server.
  if (measured.frames > 0) QualityController::I().Report(measured, customData);
}

}  // namespace services
