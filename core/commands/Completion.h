#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace core {

// Helps whoever types a command: at first with the names of commands, then with what its arguments take.
//
//   for (const auto& choice : CompleteCommand(line, 8).choices)
//     if (Button(choice.text)) line = choice.line;
struct Completion {
  struct Choice {
    std::string text;
    std::string line;  // with it
  };
  std::string usage;  // of the command that the line names; empty before
  std::vector<Choice> choices;
  bool hasMore = false;  // than were wanted
};
Completion CompleteCommand(std::string_view line, size_t mostChoices);

}  // namespace core
