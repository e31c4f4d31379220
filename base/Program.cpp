/*
 * Takes a command line apart and turns the outcome of a program into its exit code. Arguments
 * hands out words and removes them, so End can tell what nobody asked for. Options have to be
 * taken before Next or Rest, which refuse words that still start with two dashes. RunProgram
 * catches what the program throws and prints it to the error output.
 */
#include "base/Program.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

namespace base {
namespace {

void RefuseOption(const std::string& word) {
  // A single dash passes, so that -5 can be read as a number.
  if (word.starts_with("--")) throw WrongUse("Unknown option " + word);
}

}  // namespace

// Removes repeats too, so an option given twice doesn't trouble End.
bool Arguments::Take(std::string_view option) { return std::erase(words, option) > 0; }

std::string Arguments::TakeValue(std::string_view option) {
  const auto found = std::ranges::find(words, option);
  if (found == words.end()) return "";
  if (found + 1 == words.end()) throw WrongUse(std::string(option) + " needs a value");
  std::string value = std::move(found[1]);
  // Only the first use goes, with its value; a second one stays and is refused later.
  words.erase(found, found + 2);
  return value;
}

std::pair<int, int> Arguments::TakeSize(std::string_view option, std::pair<int, int> otherwise) {
  const std::string text = TakeValue(option);
  if (text.empty()) return otherwise;
  std::pair<int, int> size;
  char rest = 0;
  // The last field catches trailing text: 1280x720 reads two, 1280x720p three, 1280 one. Five
  // characters at most keep each number within an int.
  const int read = std::sscanf(text.c_str(), "%5dx%5d%c", &size.first, &size.second, &rest);
  if (read != 2 || size.first <= 0 || size.second <= 0)
    throw WrongUse(std::string(option) + " is a size as 1280x720, not " + text);
  return size;
}

std::string Arguments::Next(std::string_view name, std::optional<std::string> otherwise) {
  if (words.empty() && !otherwise) throw WrongUse(std::string(name) + " is missing");
  if (words.empty()) return *otherwise;
  RefuseOption(words.front());
  std::string word = std::move(words.front());
  words.erase(words.begin());
  return word;
}

std::vector<std::string> Arguments::Rest() {
  std::ranges::for_each(words, RefuseOption);
  return std::exchange(words, {});
}

void Arguments::End() {
  if (words.empty()) return;
  RefuseOption(words.front());
  throw WrongUse("Not understood: " + words.front());
}

int RunProgram(const char* help, const std::function<int(Arguments&)>& program, int count, char** words) {
  // Skips the program's own name; with a count of 0 the range is empty.
  Arguments arguments({words + std::min(count, 1), words + count});
  if (arguments.Take("--help")) return std::fputs(help, stdout), 0;
  try {
    return program(arguments);
  } catch (const WrongUse& error) {
    std::fprintf(stderr, "%s\n\n%s", error.Message().c_str(), help);
    return 2;
  } catch (const std::filesystem::filesystem_error& error) {
    std::fprintf(stderr, "%s: %s\n", error.path1().c_str(), error.code().message().c_str());
    return 1;
  } catch (const IOException& error) {  // it names the file and what is wrong with it
    std::fprintf(stderr, "%s\n", error.Message().c_str());
    return 1;
  } catch (...) {
    std::fprintf(stderr, "%s\n", Exception::Current().Text().c_str());
    return 1;
  }
}

}  // namespace base
