#include "core/commands/Completion.h"

#include "core/commands/CommandLine.h"
#include "core/commands/Commands.h"
#include "core/helpers/StringExtensions.h"

namespace core {
namespace {

// A line whose last word isn't finished.
struct TypedLine {
  explicit TypedLine(std::string_view line) {
    const auto read = ReadCommandLine(line);
    for (const CommandWord& word : read) words.push_back(word.text);
    const bool isBetween = read.empty() || (line.ends_with(' ') && !read.back().isOpen);
    if (isBetween) words.emplace_back();
    before = line.substr(0, isBetween ? line.size() : read.back().begin);
  }

  std::vector<std::string> words;  // the last one is being typed
  std::string before;              // it
};

void Add(Completion& completion, size_t most, std::string text, std::string line) {
  completion.hasMore = completion.choices.size() == most;
  if (!completion.hasMore) completion.choices.push_back({std::move(text), std::move(line)});
}

}  // namespace

Completion CompleteCommand(std::string_view line, size_t mostChoices) {
  const TypedLine typed(line);
  Completion completion;
  const Command* const command = typed.words.size() > 1 ? FindCommand(typed.words.front()) : nullptr;
  if (!command) {
    for (const Command& each : AllCommands())
      if (!completion.hasMore && ContainsIgnoreCase(each.FullName(), typed.words.front()))
        Add(completion, mostChoices, each.Usage(), each.FullName() + " ");
    return completion;
  }
  completion.usage = command->Usage();
  const size_t argument = typed.words.size() - 2;
  if (argument >= command->arguments.size()) return completion;
  for (const std::string& value : command->arguments[argument].Choices())
    if (!completion.hasMore && ContainsIgnoreCase(value, typed.words.back()))
      Add(completion, mostChoices, value, typed.before + WriteCommandLine({&value, 1}) + " ");
  return completion;
}

}  // namespace core
