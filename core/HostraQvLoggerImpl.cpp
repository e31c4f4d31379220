#include "core/HostraQvLoggerImpl.h"

#include "platform/Console.h"

namespace core {
namespace {

platform::ConsoleEntry EntryFor(LogLevel level) {
  switch (level) {
    case LogLevel::Info:
      return platform::ConsoleEntry::Info;
    case LogLevel::Warning:
      return platform::ConsoleEntry::Warning;
    case LogLevel::Error:
    case LogLevel::Fatal:
      return platform::ConsoleEntry::Error;
  }
  throw base::ArgumentOutOfRangeException("level");
}

}  // namespace

void HostraQvLoggerImpl::DoLog(LogLevel level, const std::string& line) {
  platform::WriteToConsole(EntryFor(level), line);
}

void HostraQvLoggerImpl::DoLogException(LogLevel, const base::Exception& exception) {
  platform::WriteToConsole(platform::ConsoleEntry::Error, exception.Text() + "\n" + exception.StackTrace());
}

}  // namespace core
