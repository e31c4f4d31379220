#pragma once

#include <string>
#include <string_view>

#include "base/Event.h"
#include "base/Exception.h"

namespace platform {

// The place where developers read what the game says: the error output of the process.
enum class ConsoleEntry { Info, Warning, Error, Exception };

// From any thread; entries never mix.
void WriteToConsole(ConsoleEntry kind, std::string_view text, std::string_view stackTrace = {});
void WriteToConsole(const base::Exception& error);

// Raised on the main thread with kind, text and stack trace: at once for what the main thread writes, at the beginning
// of the next frame for the others.
base::Event<ConsoleEntry, const std::string&, const std::string&>& ConsoleWritten();
void RaiseEntriesOfOtherThreads();

// Runs something and reports what it throws, so that one failing object does not stop the frame.
template <class Function>
void Guard(Function&& function) {
  try {
    function();
  } catch (...) {
    WriteToConsole(base::Exception::Current());
  }
}

// Raises an event with a guard around each handler.
template <class... Args>
void RaiseGuarded(base::Event<Args...>& event, std::type_identity_t<Args>... args) {
  event.ForEach([&](const auto& handler) { Guard([&] { handler(args...); }); });
}

}  // namespace platform
