/*
 * Writes the lines and exceptions of BaseLogger to the platform's console, and finds the text from
 * which its settings are loaded.
 */
#include "core/HostraQvLoggerImpl.h"

#include "base/Text.h"
#include "platform/Console.h"
#include "platform/Services.h"
#include "platform/StackReader.h"

namespace core {
namespace {

platform::ConsoleEntry EntryFor(LogLevel level) {
  switch (level) {
    case LogLevel::Info: return platform::ConsoleEntry::Info;
    case LogLevel::Warning: return platform::ConsoleEntry::Warning;
    case LogLevel::Error:
    case LogLevel::Fatal: return platform::ConsoleEntry::Error;
  }
  // Reached only by a value outside the enumeration, as each named level returns above.
  throw base::ArgumentOutOfRangeException("level");
}

}  // namespace

platform::Path HostraQvLoggerImpl::SettingsOverrideFilePath() {
  return platform::Folders().persistentData / "logger.override";
}

void HostraQvLoggerImpl::LoadDeviceSettings() {
  platform::Guard([this] {
    std::string text;
    if (std::filesystem::exists(SettingsOverrideFilePath())) {
      platform::WriteToConsole(platform::ConsoleEntry::Info, "Loading overridden QvLogger settings file.");
      text = platform::ReadText(SettingsOverrideFilePath());
    } else {
      text = platform::Resources().FindText("logger").value_or("");
    }
    // A blank text, which is also what a missing resource gives, leaves the settings as they are
    // instead of failing as JSON. A blank override file still counts as an override: the shipped
    // resource is not read.
    if (!base::Trim(text).empty()) LoadSettings(text);
  });
}

void HostraQvLoggerImpl::DoLog(LogLevel level, const std::string& line) {
  platform::WriteToConsole(EntryFor(level), line);
}

// The level is ignored, so exceptions appear as errors. The lambda captures copies and doesn't
// depend on the caller's exception.
void HostraQvLoggerImpl::DoLogException(LogLevel, const base::Exception& exception) {
  platform::ReportWithStack(
      [exception, text = exception.Text()] {
        platform::WriteToConsole(platform::ConsoleEntry::Error, text + "\n" + exception.StackTrace());
      },
      exception.Text());
}

}  // namespace core
