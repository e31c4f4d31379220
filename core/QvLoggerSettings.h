#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace base {
template <class Class>
class Description;
}

namespace core {

// No tag differs from an empty one: only the latter can be switched off.
using LogTag = std::optional<std::string_view>;

// Which levels are written, for each tag. Tags without a configuration write everything.
struct QvLoggerSettings {
  struct LoggerTagConfiguration {
    std::string tag;
    bool info = true;
    bool warning = true;
    bool error = true;
  };

  std::vector<LoggerTagConfiguration> tagConfigurations;  // of two with the same tag the later one counts
  bool globalInfoDisabled = false;
  bool globalWarningDisabled = false;
  bool globalErrorDisabled = false;

  void AddTagConfig(LoggerTagConfiguration configuration);
  void AddOrUpdateTagConfig(std::string_view tag, bool info, bool warning, bool error);

  bool CanLogInfo(LogTag tag) const;
  bool CanLogWarning(LogTag tag) const;
  bool CanLogError(LogTag tag) const;
};

void Describe(base::Description<QvLoggerSettings::LoggerTagConfiguration>& type);
void Describe(base::Description<QvLoggerSettings>& type);

}  // namespace core
