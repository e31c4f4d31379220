#pragma once

#include <deque>
#include <vector>

#include "tools/console/LiveConsoleData.h"

namespace tools {

// Collects what the game says, with what it was like meanwhile. The oldest messages make room for new ones.
class Reporter {
 public:
  Reporter();
  ~Reporter();
  Reporter(const Reporter&) = delete;
  Reporter& operator=(const Reporter&) = delete;

  const std::deque<Log>& Logs() const { return logs; }
  std::vector<Log> CollapsedLogs() const;  // equal ones once, with their number
  const Sample& SampleOf(const Log& log) const;
  const Sample& LastSample() const { return samples.back(); }
  const std::string& SceneOf(const Sample& sample) const { return scenes[sample.loadedScene]; }
  float GetMemoryUsage() const;  // of what it keeps, in bytes
  void Clear();
  std::string ToText() const;

 private:
  void OnConsoleWritten(platform::ConsoleEntry kind, const std::string& text, const std::string& stackTrace);
  void OnUpdate();
  void TakeSample();
  uint8_t NumberOfScene(const std::string& path);

  std::deque<Log> logs;
  std::deque<Sample> samples;
  std::vector<std::string> scenes;
  int32_t firstSample = 0;  // the number of the oldest one that is kept
  double lastSampleAt = 0;
  int32_t framesSinceSample = 0;
};

}  // namespace tools
