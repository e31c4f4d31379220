/*
 * Keeps the latest console messages and, about once a second, a sample of frame rate, memory and
 * active scene. The constructor takes a first sample before it subscribes, so an arriving message
 * finds one to refer to. Messages name their sample by a running number, not by its place:
 * firstSample is the number of the front one and grows as old ones are dropped.
 */
#include "tools/console/Reporter.h"

#include <malloc.h>

#include <algorithm>
#include <limits>

#include "platform/frame/FrameLoop.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Scenes.h"

namespace tools {
namespace {

constexpr size_t MostLogs = 2000;
constexpr float SecondsBetweenSamples = 1;

float MemoryInUse() { return float(mallinfo2().uordblks + mallinfo2().hblkhd) / 1024 / 1024; }

}  // namespace

Reporter::Reporter() {
  TakeSample();
  platform::ConsoleWritten() += {this, &Reporter::OnConsoleWritten};
  platform::Frames().Update += {this, &Reporter::OnUpdate};
}

Reporter::~Reporter() {
  platform::ConsoleWritten() -= {this, &Reporter::OnConsoleWritten};
  platform::Frames().Update -= {this, &Reporter::OnUpdate};
}

void Reporter::OnConsoleWritten(platform::ConsoleEntry kind, const std::string& text, const std::string& stackTrace) {
  logs.push_back({.logType = kind,
                  .condition = text,
                  .stacktrace = stackTrace,
                  .sampleId = firstSample + int32_t(samples.size()) - 1});
  if (logs.size() > MostLogs) logs.pop_front();
}

void Reporter::OnUpdate() {
  ++framesSinceSample;
  if (platform::Time().UnscaledNow() - lastSampleAt >= SecondsBetweenSamples) TakeSample();
}

void Reporter::TakeSample() {
  const double now = platform::Time().UnscaledNow();
  const double seconds = now - lastSampleAt;
  samples.push_back({.time = float(now),
                     .loadedScene = NumberOfScene(platform::Scenes().Active().Path()),
                     .memory = MemoryInUse(),
                     .fps = seconds > 0 ? float(framesSinceSample / seconds) : 0});
  lastSampleAt = now;
  framesSinceSample = 0;
  // Samples older than the oldest message are dropped; without messages just the newest stays. The
  // needed number never exceeds the newest one, so samples can't become empty and LastSample has
  // something to return.
  const int32_t needed = logs.empty() ? firstSample + int32_t(samples.size()) - 1 : logs.front().sampleId;
  for (; firstSample < needed; ++firstSample) samples.pop_front();
}

// Whoever has seen more scenes than there are numbers sees the later ones under the last.
uint8_t Reporter::NumberOfScene(const std::string& path) {
  const auto known = std::ranges::find(scenes, path);
  if (known != scenes.end()) return uint8_t(known - scenes.begin());
  // With 256 scenes known, the newcomer takes over number 255, and older samples with that number
  // then show its path.
  if (scenes.size() > std::numeric_limits<uint8_t>::max()) scenes.pop_back();
  scenes.push_back(path);
  return uint8_t(scenes.size() - 1);
}

float Reporter::GetMemoryUsage() const {
  float bytes = Sample::MemSize() * float(samples.size());
  for (const Log& log : logs) bytes += log.GetMemoryUsage();
  return bytes;
}

std::vector<Log> Reporter::CollapsedLogs() const {
  std::vector<Log> collapsed;
  MultiKeyDictionary<std::string, std::string, size_t> places;
  for (const Log& log : logs) {
    if (places.ContainsKey(log.condition, log.stacktrace)) {
      ++collapsed[places[log.condition][log.stacktrace]].count;
      continue;
    }
    // The size before the push is the index that the message is about to get.
    places[log.condition][log.stacktrace] = collapsed.size();
    collapsed.push_back(log);
  }
  return collapsed;
}

const Sample& Reporter::SampleOf(const Log& log) const {
  // With samples 5 to 7 kept, number 6 gives index 1; a copied message whose sample 2 is gone gets
  // index 0.
  return samples[size_t(std::clamp(log.sampleId - firstSample, 0, int32_t(samples.size()) - 1))];
}

// Samples stay until the next TakeSample, which trims them to the newest.
void Reporter::Clear() { logs.clear(); }

std::string Reporter::ToText() const {
  std::string text;
  for (const Log& log : logs) text += log.condition + "\n" + log.stacktrace + (log.stacktrace.empty() ? "" : "\n");
  return text;
}

}  // namespace tools
