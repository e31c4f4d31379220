#pragma once

#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace content {

// Where the analytics events of this room go. Start-up registers one with the registry; without it they are dropped.
// For the main thread.
class AnalyticsOutlet {
 public:
  using Value = std::variant<std::string, int32_t, int64_t, float>;
  using Parameters = std::vector<std::pair<std::string, Value>>;
  struct Build {
    std::string appVersion;
    std::string platformType;
    int32_t platformId = 0;
  };

  virtual ~AnalyticsOutlet() = default;
  virtual Build GetBuild() const = 0;
  virtual void Track(int32_t eventId, const Parameters& parameters) = 0;

  // Adds "appVersion", "platformType" and "platformId" between both lists.
  static void TrackWithBuild(int32_t eventId, Parameters before, Parameters after);

  // Of an error that is told over many.
  static std::string FirstLine(const std::string& text);
};

}  // namespace content
