#include "platform/steps/Steps.h"

#include <charconv>

#include "base/Exception.h"
#include "base/Text.h"

namespace platform {
namespace {

using base::FormatException;

float Number(std::string_view text) {
  float number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size())
    throw FormatException(std::string(text) + " is no number");
  return number;
}

// The numbers of a line that holds nothing else.
std::vector<float> Numbers(std::string_view text, size_t count) {
  std::vector<float> numbers;
  for (const std::string& part : base::Split(text, " ", false)) numbers.push_back(Number(part));
  if (numbers.size() != count) throw FormatException("it takes " + std::to_string(count) + " numbers");
  return numbers;
}

std::string Text(std::string_view text, std::string_view what) {
  if (text.empty()) throw FormatException("the " + std::string(what) + " is missing");
  return std::string(text);
}

std::string Word(std::string_view text, std::string_view what) {
  if (text.find(' ') != text.npos) throw FormatException("the " + std::string(what) + " is one word");
  return Text(text, what);
}

decltype(Step::action) ParseAction(std::string_view verb, std::string_view rest) {
  if (verb == "wait") return steps::Wait{Numbers(rest, 1)[0]};
  if (verb == "tap" && rest.find(' ') == rest.npos) return steps::Tap{Text(rest, "id"), {}};
  if (verb == "tap") {
    const auto numbers = Numbers(rest, 2);
    return steps::Tap{"", {numbers[0], numbers[1]}};
  }
  if (verb == "drag") {
    const auto numbers = Numbers(rest, 4);
    return steps::Drag{{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
  }
  if (verb == "carry") {
    const auto numbers = Numbers(rest, 4);
    return steps::Carry{{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
  }
  if (verb == "drop" && rest.empty()) return steps::Drop{};
  if (verb == "type") return steps::Type{Text(rest, "text")};
  if (verb == "key") {
    const auto key = base::ParseEnum<KeyCode>(rest);
    if (!key || !base::IsDefined(*key)) throw FormatException("there is no key of this name");
    return steps::Key{*key};
  }
  if (verb == "open" && rest.starts_with("all ")) return steps::Open{Word(rest.substr(4), "class"), true};
  if (verb == "open") return steps::Open{Word(rest, "class")};
  if (verb == "picture") return steps::Picture{Text(rest, "file")};
  if (verb == "expect") return steps::Expect{Word(rest, "id")};
  if (verb == "see") return steps::See{Text(rest, "text")};
  if (verb == "let") return steps::Let{Text(rest, "event")};
  if (verb == "end" && rest.empty()) return steps::End{};
  if (verb == "quit" && rest.empty()) return steps::Quit{};
  throw FormatException(
      "unknown step; there are wait, tap, drag, carry, drop, type, key, open, picture, expect, see, let, end and quit");
}

}  // namespace

std::vector<Step> ParseSteps(std::string_view name, std::string_view text) {
  std::vector<Step> parsed;
  int number = 0;
  for (const std::string& whole : base::Split(text, "\n")) {
    ++number;
    const std::string_view line = base::Trim(whole);
    if (line.empty() || line.starts_with('#')) continue;
    const size_t space = std::min(line.find(' '), line.size());
    std::string place = std::string(name) + ":" + std::to_string(number) + ": " + std::string(line);
    try {
      parsed.push_back({ParseAction(line.substr(0, space), base::Trim(line.substr(space))), place});
    } catch (const FormatException& error) {
      throw FormatException(place + ": " + error.Message());
    }
  }
  return parsed;
}

}  // namespace platform
