#include "core/QvLoggerSettings.h"

#include <algorithm>

#include "base/Describe.h"

namespace core {
namespace {

using Configuration = QvLoggerSettings::LoggerTagConfiguration;

bool IsOn(const QvLoggerSettings& settings, LogTag tag, bool Configuration::*level) {
  if (!tag) return true;
  const auto& all = settings.tagConfigurations;
  const auto found = std::find_if(all.rbegin(), all.rend(), [&](const auto& each) { return each.tag == *tag; });
  return found == all.rend() || (*found).*level;
}

}  // namespace

void QvLoggerSettings::AddTagConfig(LoggerTagConfiguration configuration) {
  tagConfigurations.push_back(std::move(configuration));
}

void QvLoggerSettings::AddOrUpdateTagConfig(std::string_view tag, bool info, bool warning, bool error) {
  auto found = std::find_if(tagConfigurations.begin(), tagConfigurations.end(),
                            [&](const auto& each) { return each.tag == tag; });
  if (found == tagConfigurations.end()) found = tagConfigurations.insert(found, {.tag = std::string(tag)});
  found->info = info;
  found->warning = warning;
  found->error = error;
}

bool QvLoggerSettings::CanLogInfo(LogTag tag) const {
  return !globalInfoDisabled && IsOn(*this, tag, &Configuration::info);
}
bool QvLoggerSettings::CanLogWarning(LogTag tag) const {
  return !globalWarningDisabled && IsOn(*this, tag, &Configuration::warning);
}
bool QvLoggerSettings::CanLogError(LogTag tag) const {
  return !globalErrorDisabled && IsOn(*this, tag, &Configuration::error);
}

void Describe(base::Description<Configuration>& type) {
  type.Name("LoggerTagConfiguration")
      .Field<&Configuration::tag>("Tag")
      .Field<&Configuration::info>("Info")
      .Field<&Configuration::warning>("Warning")
      .Field<&Configuration::error>("Error");
}

void Describe(base::Description<QvLoggerSettings>& type) {
  type.Name("QvLoggerSettings")
      .Field<&QvLoggerSettings::tagConfigurations>("TagConfigurations")
      .Field<&QvLoggerSettings::globalInfoDisabled>("GlobalInfoDisabled")
      .Field<&QvLoggerSettings::globalWarningDisabled>("GlobalWarningDisabled")
      .Field<&QvLoggerSettings::globalErrorDisabled>("GlobalErrorDisabled");
}

}  // namespace core
