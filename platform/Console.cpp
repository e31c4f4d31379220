#include "platform/Console.h"

#include <cstdio>
#include <string>

namespace platform {

void WriteToConsole(ConsoleEntry kind, std::string_view text) {
  std::string entry;
  entry.reserve(text.size() + 3);
  entry += "IWE"[int(kind)];
  entry += ' ';
  entry += text;
  entry += '\n';
  std::fwrite(entry.data(), 1, entry.size(), stderr);  // one call: the stream's own lock keeps it whole
}

}  // namespace platform
