#include <malloc.h>

#include <cmath>
#include <cstdio>

#include "core/HostraQvLoggerImpl.h"
#include "core/QvLog.h"
#include "core/QvProfiler.h"
#include "core/commands/Commands.h"
#include "core/commands/DeveloperCommands.h"
#include "core/json/JsonMapper.h"

namespace core {
namespace {

template <class Change>
void ChangeSettings(const Change& change) {
  QvLoggerSettings settings = *QvLog::Logger()->Settings();
  change(settings);
  QvLog::Logger()->SetSettings(std::move(settings));
}

void SaveConfigAsOverride() {
  JsonWriter text;
  text.SetPrettyPrint(true);
  JsonMapper::ToJson(*QvLog::Logger()->Settings(), text);
  platform::WriteFile(HostraQvLoggerImpl::SettingsOverrideFilePath(), text.ToString());
}

void SetTag(const std::string& tag, bool info, bool warning, bool error) {
  ChangeSettings([&](QvLoggerSettings& settings) { settings.AddOrUpdateTagConfig(tag, info, warning, error); });
  SaveConfigAsOverride();
}

void ChangeLogConfig(const std::string& tag, bool info, bool warning, bool error) {
  const auto text = [](bool flag) { return flag ? "True" : "False"; };
  QvLog::Logger()->Info("Changing log config for tag: " + tag + " to: [I:" + text(info) + ",W:" + text(warning) +
                        ",E:" + text(error) + "]");
  SetTag(tag, info, warning, error);
}

void EnableLogConfig(const std::string& tag) { SetTag(tag, true, true, true); }
void DisableLogConfig(const std::string& tag) { SetTag(tag, false, false, false); }

std::string GetOverrideConfig() {
  const auto path = HostraQvLoggerImpl::SettingsOverrideFilePath();
  return std::filesystem::exists(path) ? platform::ReadText(path) : "Override file doesn't exist";
}

void DeleteOverrideConfig() { std::filesystem::remove(HostraQvLoggerImpl::SettingsOverrideFilePath()); }

void DisableGlobally(bool info, bool warning, bool error) {
  ChangeSettings([&](QvLoggerSettings& settings) {
    settings.globalInfoDisabled = info;
    settings.globalWarningDisabled = warning;
    settings.globalErrorDisabled = error;
  });
}

// "12 B", "1.5KB", "2.0GB".
std::string HumanReadableByteCount(size_t bytes) {
  if (bytes < 1024) return std::to_string(bytes) + " B";
  double value = double(bytes);
  size_t unit = 0;
  for (value /= 1024; value >= 1024 && unit < 5; ++unit) value /= 1024;
  char text[32];
  std::snprintf(text, sizeof(text), "%.1f%cB", value, "KMGTPE"[unit]);
  return text;
}

std::string GetTotalAllocatedMemory() { return HumanReadableByteCount(mallinfo2().uordblks + mallinfo2().hblkhd); }
std::string GetTotalReservedMemory() { return HumanReadableByteCount(mallinfo2().arena + mallinfo2().hblkhd); }
std::string GetTotalUnusedReservedMemory() { return HumanReadableByteCount(mallinfo2().fordblks); }

}  // namespace

void RegisterLoggerCommands() {
  RegisterCommands("LoggerCommands",
                   {{"ChangeLogConfig", &ChangeLogConfig, {"tag", "info", "warning", "error"}},
                    {"EnableLogConfig", &EnableLogConfig, {"tag"}},
                    {"DisableLogConfig", &DisableLogConfig, {"tag"}},
                    {"SaveConfigAsOverride", &SaveConfigAsOverride},
                    {"GetOverrideConfig", &GetOverrideConfig},
                    {"DeleteOverrideConfig", &DeleteOverrideConfig},
                    {"DisableGlobally", &DisableGlobally, {"info", "warning", "error"}}},
                   true);
  RegisterCommands("ProfilerCommands",
                   {{"GetTotalAllocatedMemory", &GetTotalAllocatedMemory},
                    {"GetTotalReservedMemory", &GetTotalReservedMemory},
                    {"GetTotalUnusedReservedMemory", &GetTotalUnusedReservedMemory}},
                   true);
  RegisterCommands("QvProfiler", {{"PrintAllProfilers", &QvProfiler::PrintAllProfilers},
                                  {"ResetAllProfilers", &QvProfiler::ResetAllProfilers}});
}

}  // namespace core
