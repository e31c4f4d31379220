#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// A word of a command line. Quotes hold one with blanks together; \" is a quote. JSON, from its first bracket to the
// one that closes it, is one word and stays as it is.
struct CommandWord {
  std::string text;
  size_t begin = 0;     // in the line
  bool isOpen = false;  // its quote or bracket has no end
};
std::vector<CommandWord> ReadCommandLine(std::string_view line);

std::string WriteCommandLine(std::span<const std::string> words);  // which reads back as the same words

}  // namespace core
