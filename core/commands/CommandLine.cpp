#include "core/commands/CommandLine.h"

#include "base/Text.h"

namespace core {
namespace {

// Both give where the word ends.
size_t ReadJson(std::string_view line, CommandWord& word) {
  int depth = 0;
  bool isQuoted = false;
  size_t at = word.begin;
  do {
    const char letter = line[at++];
    if (letter == '"') isQuoted = !isQuoted;
    if (isQuoted && letter == '\\') ++at;
    if (!isQuoted) depth += letter == '{' || letter == '[' ? 1 : letter == '}' || letter == ']' ? -1 : 0;
  } while (depth > 0 && at < line.size());
  word.isOpen = depth > 0;
  word.text = line.substr(word.begin, at - word.begin);
  return at;
}

size_t ReadWord(std::string_view line, CommandWord& word) {
  size_t at = word.begin;
  for (; at < line.size() && (line[at] != ' ' || word.isOpen); ++at) {
    const bool isEscaped = line.substr(at).starts_with("\\\"");
    if (line[at] == '"')
      word.isOpen = !word.isOpen;
    else
      word.text += line[at += isEscaped];
  }
  return at;
}

// JSON stays as it is only where the whole word is JSON.
std::string Written(const std::string& word) {
  const auto read = ReadCommandLine(word);
  if (read.size() == 1 && !read.front().isOpen && read.front().text == word) return word;
  return '"' + base::Replace(word, "\"", "\\\"") + '"';
}

}  // namespace

std::vector<CommandWord> ReadCommandLine(std::string_view line) {
  std::vector<CommandWord> words;
  for (size_t at = 0; (at = line.find_first_not_of(' ', at)) != line.npos;) {
    const bool isJson = line[at] == '{' || line[at] == '[';
    words.push_back({.begin = at});
    at = isJson ? ReadJson(line, words.back()) : ReadWord(line, words.back());
  }
  return words;
}

std::string WriteCommandLine(std::span<const std::string> words) {
  std::string line;
  for (const std::string& word : words) line += (line.empty() ? "" : " ") + Written(word);
  return line;
}

}  // namespace core
