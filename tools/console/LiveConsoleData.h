#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

#include "base/Text.h"
#include "platform/Console.h"

namespace tools {

// A message of the game, and how often it came.
struct Log {
  int32_t count = 1;
  platform::ConsoleEntry logType = platform::ConsoleEntry::Info;
  std::string condition;
  std::string stacktrace;
  int32_t sampleId = 0;  // what the game was like then

  float GetMemoryUsage() const { return float(12 + 2 * (condition.size() + stacktrace.size())); }
};

// What the game was like at some moment.
struct Sample {
  float time = 0;
  uint8_t loadedScene = 0;  // its place among those that the Reporter has seen
  float memory = 0;         // megabytes
  float fps = 0;

  std::string FpsText() const { return base::ToFixed(double(fps), 0); }
  static constexpr float MemSize() { return 3 * sizeof(float) + sizeof(uint8_t); }
};

template <class K1, class K2, class V>
struct MultiKeyDictionary : std::unordered_map<K1, std::unordered_map<K2, V>> {
  bool ContainsKey(const K1& first, const K2& second) const {
    const auto found = this->find(first);
    return found != this->end() && found->second.contains(second);
  }
};

}  // namespace tools
