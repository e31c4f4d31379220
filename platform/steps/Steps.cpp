/*
 * Turns a script of one step per line into a list of Steps, without carrying any of them out.
 * ParseSteps cuts each line into a verb and the rest; ParseAction picks the action by the verb and
 * has the small helpers check the rest. Helpers report just what is wrong, by a FormatException,
 * and ParseSteps puts the place in front. The first bad line ends the parsing, so a caller gets
 * all steps or none.
 */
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
  // from_chars stops at the first character that doesn't fit, so "1.5x" would pass as 1.5 without
  // the test of the end.
  if (error != std::errc() || end != text.data() + text.size())
    throw FormatException(std::string(text) + " is no number");
  return number;
}

// The numbers of a line that holds nothing else.
std::vector<float> Numbers(std::string_view text, size_t count) {
  std::vector<float> numbers;
  for (const std::string& part : base::Split(text, " ", false)) numbers.push_back(Number(part));
  // Callers index the result without a check of their own and rely on this count.
  if (numbers.size() != count) throw FormatException("it takes " + std::to_string(count) + " numbers");
  return numbers;
}

std::string Text(std::string_view text, std::string_view what) {
  if (text.empty()) throw FormatException("the " + std::string(what) + " is missing");
  return std::string(text);
}

std::string Word(std::string_view text, std::string_view what) {
  // Tested on the whole rest of the line, so a second word is an error and isn't dropped silently.
  if (text.find(' ') != text.npos) throw FormatException("the " + std::string(what) + " is one word");
  return Text(text, what);
}

KeyCode Key(std::string_view name) {
  const auto key = base::ParseEnum<KeyCode>(name);
  if (!key || !base::IsDefined(*key)) throw FormatException("there is no key of this name");
  return *key;
}

// Tells "tap 120 40" from "tap Menu 2": the first word has to consist of digits, dots and minus
// signs, and another has to follow. "tap 7" has no space, so 7 is an id.
bool IsPoint(std::string_view text) {
  return text.find(' ') != text.npos && text.find_first_not_of("-.0123456789") == text.find(' ');
}

decltype(Step::action) ParseAction(std::string_view verb, std::string_view rest) {
  if (verb == "wait") return steps::Wait{Numbers(rest, 1)[0]};
  if (verb == "tap" && !IsPoint(rest)) return steps::Tap{Text(rest, "id"), {}};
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
  // A verb that takes nothing but is followed by something matches no branch and ends as an
  // unknown step.
  if (verb == "drop" && rest.empty()) return steps::Drop{};
  if (verb == "rest") {
    const auto numbers = Numbers(rest, 2);
    return steps::Rest{{numbers[0], numbers[1]}};
  }
  if (verb == "lift" && rest.empty()) return steps::Lift{};
  if (verb == "right") {
    // "right 10 20" has one space and gets the same point as start and end; "right 10 20 30 40"
    // has three and goes from the first point to the second. Three numbers count as a drag and
    // fail for want of a fourth.
    const bool isDrag = std::ranges::count(rest, ' ') > 1;
    const auto numbers = Numbers(rest, isDrag ? 4 : 2);
    return steps::Right{{numbers[0], numbers[1]}, {numbers[isDrag ? 2 : 0], numbers[isDrag ? 3 : 1]}};
  }
  if (verb == "wheel") return steps::Wheel{Numbers(rest, 1)[0]};
  if (verb == "type") return steps::Type{Text(rest, "text")};
  if (verb == "key") return steps::Key{Key(rest)};
  if (verb == "hold") return steps::Hold{Key(rest)};
  if (verb == "release") return steps::Release{Key(rest)};
  // Has to come before the plain form, where Word would refuse the space after "all".
  if (verb == "open" && rest.starts_with("all ")) return steps::Open{Word(rest.substr(4), "class"), true};
  if (verb == "open") return steps::Open{Word(rest, "class")};
  if (verb == "picture") return steps::Picture{Text(rest, "file")};
  if (verb == "expect") return steps::Expect{Text(rest, "id")};
  if (verb == "see") return steps::See{Text(rest, "text")};
  if (verb == "let") return steps::Let{Text(rest, "event")};
  if (verb == "end" && rest.empty()) return steps::End{};
  if (verb == "quit" && rest.empty()) return steps::Quit{};
  throw FormatException(
      "unknown step; there are wait, tap, drag, carry, drop, rest, lift, right, wheel, type, key, hold, release, open, "
      "picture, expect, see, let, end and quit");
}

}  // namespace

std::vector<Step> ParseSteps(std::string_view name, std::string_view text) {
  std::vector<Step> parsed;
  int number = 0;
  for (const std::string& whole : base::Split(text, "\n")) {
    // Counted before lines are skipped, so that comments count too; the first line is 1.
    ++number;
    const std::string_view line = base::Trim(whole);
    if (line.empty() || line.starts_with('#')) continue;
    // A lone verb such as "drop" has no space; the line's size then stands in for npos, with which
    // substr would throw, and the rest is empty.
    const size_t space = std::min(line.find(' '), line.size());
    std::string place = std::string(name) + ":" + std::to_string(number) + ": " + std::string(line);
    try {
      parsed.push_back({ParseAction(line.substr(0, space), base::Trim(line.substr(space))), place});
    } catch (const FormatException& error) {
      // In a script named "intro", a third line "wait x" gives "intro:3: wait x: x is no number".
      throw FormatException(place + ": " + error.Message());
    }
  }
  return parsed;
}

}  // namespace platform
