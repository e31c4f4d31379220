#pragma once

#include <string_view>

namespace platform {

// The place where developers read what the game says: the error output of the process.
enum class ConsoleEntry { Info, Warning, Error };

// From any thread; entries never mix.
void WriteToConsole(ConsoleEntry kind, std::string_view text);

}  // namespace platform
