/*
 * Fills values into format texts. Format copies the plain text and hands what stands between
 * braces to FormatItem, which picks the argument, has FormatArgument::Text write it and pads the
 * result. Text chooses by the kind set when the argument was made: numbers go to FormatNumber,
 * dates and durations to their patterns. FormatDate and FormatDuration share FillPattern and
 * differ in what they give for a run of letters.
 */
#include "core/helpers/StringFormat.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdlib>

#include "base/Exception.h"
#include "core/helpers/NumberFormat.h"

namespace core {
namespace {

// Indexed by DayOfWeek(), so Sunday has to stay first.
constexpr std::array<const char*, 7> Days = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                             "Thursday", "Friday", "Saturday"};
constexpr std::array<const char*, 12> Months = {"January", "February", "March",     "April",   "May",      "June",
                                                "July",    "August",   "September", "October", "November", "December"};

// Fills up with zeros but never cuts: 7 in width 2 gives "07", and 2024 in width 3 stays "2024".
std::string Padded(int64_t number, size_t width) {
  const std::string digits = std::to_string(number);
  return std::string(width > digits.size() ? width - digits.size() : 0, '0') + digits;
}

// Three letters give the short name, more the full one: "ddd" writes "Mon" and "dddd" "Monday".
std::string Named(const char* name, size_t letters) { return letters > 3 ? name : std::string(name, 3); }

// Padding to seven digits comes before the cut, so that zeros after the point survive: 500000
// ticks are "0500000", and "ff" keeps "05". The rest is dropped, not rounded.
std::string SecondFraction(int64_t ticks, size_t letters) {
  return Padded(ticks % base::TicksPerSecond, 7).substr(0, letters);
}

// Replaces each run of one letter by what `read` gives for it; quoted and escaped characters stand for themselves.
template <class Read>
std::string FillPattern(std::string_view pattern, Read read) {
  std::string text;
  for (size_t i = 0; i < pattern.size();) {
    const char c = pattern[i];
    // A backslash at the very end has nothing to escape and is read as a run like any other
    // character.
    if (c == '\\' && i + 1 < pattern.size()) {
      text += pattern[i + 1];
      i += 2;
    } else if (c == '\'' || c == '"') {
      // A quote that is never closed takes in the rest of the pattern; `i` then lies past the end,
      // which stops the loop.
      const size_t end = std::min(pattern.find(c, i + 1), pattern.size());
      text += pattern.substr(i + 1, end - i - 1);
      i = end + 1;
    } else {
      const size_t end = std::min(pattern.find_first_not_of(c, i), pattern.size());
      text += read(c, end - i);
      i = end;
    }
  }
  return text;
}

// Days appear only from one day on, and the fraction only if there is one: minus 90.5 seconds
// reads "-00:01:30.5000000". The sign is written here because FormatDuration drops it.
std::string DefaultDuration(base::TimeSpan duration) {
  const base::TimeSpan positive{std::abs(duration.ticks)};
  std::string text = duration.ticks < 0 ? "-" : "";
  if (positive.Days() > 0) text += std::to_string(positive.Days()) + ".";
  text += FormatDuration(positive, "hh':'mm':'ss");
  if (positive.ticks % base::TicksPerSecond != 0) text += "." + SecondFraction(positive.ticks, 7);
  return text;
}

constexpr const char* BrokenFormat = "Input string was not in a correct format.";
constexpr int64_t MaxWidth = 1'000'000;  // a text from outside may ask for any

// Reads a whole number at the start of the text and moves past it.
int TakeNumber(std::string_view& text) {
  // from_chars takes a minus, which widths such as "-8" need, but no plus and no leading space. A
  // number too large for an int throws like a missing one.
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc()) throw base::FormatException(BrokenFormat);
  text.remove_prefix(size_t(end - text.data()));
  return number;
}

// "1,-8:F2", without its braces.
std::string FormatItem(std::string_view item, std::span<const FormatArgument> arguments) {
  // For "1,-8:F2" this takes the 1, then the width -8, and leaves ":F2", whose part after the
  // colon is the format.
  const int index = TakeNumber(item);
  if (index < 0 || index >= int(arguments.size()))
    throw base::FormatException(
        "Index (zero based) must be greater than or equal to zero and less than the size of the argument list.");

  int width = 0;
  if (item.starts_with(',')) {
    // Spaces around the width are allowed, as in "{0, 8}".
    item = base::Trim(item.substr(1));
    width = TakeNumber(item);
    // Widened first, because the lowest int has no positive counterpart.
    if (std::abs(int64_t(width)) >= MaxWidth) throw base::FormatException(BrokenFormat);
  }
  if (!item.empty() && item[0] != ':') throw base::FormatException(BrokenFormat);

  std::string text = arguments[size_t(index)].Text(item.empty() ? item : item.substr(1));
  // A positive width puts the spaces in front, a negative one behind: -8 with "3.50" appends four.
  // Longer texts are not cut.
  const int missing = std::abs(width) - base::Length16(text);
  if (missing > 0) text.insert(width > 0 ? 0 : text.size(), size_t(missing), ' ');
  return text;
}

}  // namespace

std::string FormatDate(base::DateTime time, std::string_view pattern) {
  return FillPattern(pattern, [&](char letter, size_t count) -> std::string {
    switch (letter) {
      case 'd': return count > 2 ? Named(Days[size_t(time.DayOfWeek())], count) : Padded(time.Day(), count);
      case 'M': return count > 2 ? Named(Months[size_t(time.Month() - 1)], count) : Padded(time.Month(), count);
      case 'y': return count > 2 ? Padded(time.Year(), count) : Padded(time.Year() % 100, count);
      case 'H': return Padded(time.Hour(), count);
      // Maps 0 and 12 to 12, and 13 to 1: (13 + 11) % 12 + 1.
      case 'h': return Padded((time.Hour() + 11) % 12 + 1, count);
      case 'm': return Padded(time.Minute(), count);
      case 's': return Padded(time.Second(), count);
      case 'f': return SecondFraction(time.ticks, count);
      case 't': return std::string(time.Hour() < 12 ? "AM" : "PM").substr(0, count);
      // Separators such as '_' and unknown letters come out as they are.
      default: return std::string(count, letter);
    }
  });
}

std::string FormatDuration(base::TimeSpan duration, std::string_view pattern) {
  duration.ticks = std::abs(duration.ticks);  // only the default form shows the sign
  return FillPattern(pattern, [&](char letter, size_t count) -> std::string {
    switch (letter) {
      case 'd': return Padded(duration.Days(), count);
      case 'h': return Padded(duration.Hours(), count);
      case 'm': return Padded(duration.Minutes(), count);
      case 's': return Padded(duration.Seconds(), count);
      case 'f': return SecondFraction(duration.ticks, count);
      default: return std::string(count, letter);
    }
  });
}

std::string FormatArgument::Text(std::string_view format) const {
  switch (kind) {
    case Kind::Number: return FormatNumber(text, format);
    case Kind::Date: return format.empty() ? time.ToText() : FormatDate(time, format);
    // A duration keeps its ticks in `time`, so it is rebuilt from there.
    case Kind::Duration: return format.empty() ? DefaultDuration({time.ticks}) : FormatDuration({time.ticks}, format);
    default: return text;
  }
}

std::string Format(std::string_view format, std::span<const FormatArgument> arguments) {
  std::string text;
  for (size_t at = 0; at < format.size();) {
    const size_t brace = std::min(format.find_first_of("{}", at), format.size());
    text += format.substr(at, brace - at);
    if (brace == format.size()) break;

    // Assumes a doubled brace; the size check below also ensures that there is a character after
    // the brace to compare. In "{{{0}}}" the first pair gives "{", then comes the item, then the
    // last pair gives "}".
    at = brace + 2;
    if (at <= format.size() && format[brace + 1] == format[brace]) {
      text += format[brace];
      continue;
    }
    // A single closing brace is treated like an opening one without its end: both throw.
    const size_t end = format[brace] == '{' ? format.find('}', brace) : format.npos;
    if (end == format.npos) throw base::FormatException(BrokenFormat);
    text += FormatItem(format.substr(brace + 1, end - brace - 1), arguments);
    at = end + 1;
  }
  return text;
}

}  // namespace core
