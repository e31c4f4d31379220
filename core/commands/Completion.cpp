#include "core/commands/Completion.h"

#include <algorithm>

#include "core/commands/Commands.h"
#include "core/helpers/StringExtensions.h"

namespace core {
namespace {

// A line whose last word isn't finished.
struct TypedLine {
  explicit TypedLine(std::string_view line) {
    const bool isQuoteOpen = std::ranges::count(line, '"') % 2 == 1;
    words = SplitCommandLine(std::string(line) + (isQuoteOpen ? "\"" : ""));
    if (words.empty() || (line.ends_with(' ') && !isQuoteOpen)) words.emplace_back();
    size_t begin = line.rfind(words.back());
    if (begin > 0 && begin <= line.size() && line[begin - 1] == '"') --begin;
    before = line.substr(0, begin);
  }

  std::vector<std::string> words;  // the last one is being typed
  std::string before;              // it
};

std::string Quoted(const std::string& word) { return word.find(' ') == std::string::npos ? word : '"' + word + '"'; }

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
      Add(completion, mostChoices, value, typed.before + Quoted(value) + " ");
  return completion;
}

}  // namespace core
