/*
 * Turns calls into JSON text, with a stack of contexts that says what may come next; its bottom
 * entry stands for the level outside the outermost value. Begin checks a call and puts the comma
 * and line break before it, and Put adds the indentation and the token. In an object,
 * expectingValue links a name to its value: it suppresses the comma, the break and the indentation
 * between the two.
 */
#include "core/json/JsonWriter.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Text.h"
#include "core/json/JsonException.h"

namespace core {
namespace {

constexpr int IndentationStep = 4;
// Fewer than the 17 that tell all doubles apart: 0.1 + 0.2 is written as 0.3, not as
// 0.30000000000000004.
constexpr int SignificantDigits = 15;

// The general format, always recognisable as a real number: 0.5, 3.0, 1E+20.
std::string RealText(double value) {
  if (std::isnan(value)) throw JsonException("NaN can't be written as JSON");
  // JSON has no infinity, so a number beyond the range of a double stands for it; JsonReader reads
  // it back as an infinity.
  if (std::isinf(value)) return value > 0 ? "1e+9999" : "-1e+9999";

  // Enough for the longest form of 22 characters: a sign, 15 digits, a point and e-308.
  char buffer[32];
  const auto end =
      std::to_chars(buffer, buffer + sizeof(buffer), value, std::chars_format::general, SignificantDigits).ptr;
  std::string text(buffer, end);
  std::replace(text.begin(), text.end(), 'e', 'E');
  // Keeps 3.0 from becoming 3, which JsonReader would report as an Int.
  if (text.find_first_of(".E") == std::string::npos) text += ".0";
  return text;
}

void AppendUnit(std::string& text, char16_t unit) {
  constexpr char Digits[] = "0123456789ABCDEF";
  text += "\\u";
  for (int shift = 12; shift >= 0; shift -= 4) text += Digits[unit >> shift & 0xF];
}

}  // namespace

void JsonWriter::Write(bool value) { WriteBare(value ? "true" : "false"); }
void JsonWriter::Write(double value) { WriteBare(RealText(value)); }
void JsonWriter::Write(std::nullptr_t) { WriteBare("null"); }

void JsonWriter::Write(std::string_view value) {
  Begin(Condition::Value);
  PutQuoted(value);
  // Cleared only after the text is out, because Put looks at it to tell whether the token shares a
  // line with its name.
  contexts.back().expectingValue = false;
}

void JsonWriter::WriteBare(std::string_view token) {
  Begin(Condition::Value);
  Put(token);
  contexts.back().expectingValue = false;
}

void JsonWriter::WriteObjectStart() { Open('{', {.inObject = true}); }
void JsonWriter::WriteObjectEnd() { Close('}', Condition::InObject); }
void JsonWriter::WriteArrayStart() { Open('[', {.inArray = true}); }
void JsonWriter::WriteArrayEnd() { Close(']', Condition::InArray); }

void JsonWriter::WritePropertyName(std::string_view name) {
  Begin(Condition::Property);
  std::string written(name);
  if (lowerCaseProperties)
    for (char& c : written) c = c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c;
  PutQuoted(written);

  Context& context = contexts.back();
  if (prettyPrint) {
    const int length = base::Length16(written);
    // Colons line up with the longest name so far. After id and goals, x gets five spaces, but the
    // earlier id keeps its one.
    context.padding = std::max(context.padding, length);
    output->append(size_t(context.padding - length + 1), ' ').append(": ");
  } else {
    *output += ':';
  }
  context.expectingValue = true;
}

void JsonWriter::Reset() {
  // Text already appended to somebody else's output stays there.
  own.clear();
  contexts = {Context()};
  hasReachedEnd = false;
  indentation = 0;
}

void JsonWriter::Begin(Condition condition) {
  // Comes before any change, so a refused call leaves the text and the count as they were.
  Check(condition);
  Context& context = contexts.back();
  // The name has already been counted and has its comma.
  if (context.expectingValue) return;
  if (++context.count > 1) *output += ',';
  if (prettyPrint) *output += '\n';
}

void JsonWriter::Check(Condition condition) const {
  if (!validate) return;
  if (hasReachedEnd) throw JsonException("A complete JSON symbol has already been written");

  const Context& context = contexts.back();
  const bool takesProperty = context.inObject && !context.expectingValue;
  // Outside the outermost value neither of the two holds: a lone scalar is refused there, while
  // NotAProperty still lets a bracket open.
  const bool takesValue = context.inArray || (context.inObject && context.expectingValue);
  switch (condition) {
    case Condition::InArray:
      if (!context.inArray) throw JsonException("Can't close an array here");
      break;
    case Condition::InObject:
      if (!takesProperty) throw JsonException("Can't close an object here");
      break;
    case Condition::NotAProperty:
      if (takesProperty) throw JsonException("Expected a property");
      break;
    case Condition::Property:
      if (!takesProperty) throw JsonException("Can't add a property here");
      break;
    case Condition::Value:
      if (!takesValue) throw JsonException("Can't add a value here");
      break;
  }
}

void JsonWriter::Put(std::string_view text) {
  // With validation off, surplus closing calls can bring the indentation below zero.
  if (prettyPrint && !contexts.back().expectingValue) output->append(size_t(std::max(indentation, 0)), ' ');
  *output += text;
}

void JsonWriter::PutQuoted(std::string_view text) {
  constexpr std::string_view Escaped = "\b\t\n\f\r\"\\";
  constexpr std::string_view Marks = "btnfr\"\\";

  Put("\"");
  for (size_t at = 0; at < text.size();) {
    if (const size_t escape = Escaped.find(text[at]); escape != Escaped.npos) {
      *output += '\\';
      *output += Marks[escape];
      ++at;
    } else if (text[at] >= 0x20 && text[at] < 0x7F) {
      *output += text[at++];
    } else {
      const size_t start = at;
      base::NextCharacter(text, at);
      for (const char16_t unit : base::ToUtf16(text.substr(start, at - start))) AppendUnit(*output, unit);
    }
  }
  *output += '"';
}

void JsonWriter::Open(char bracket, Context context) {
  Begin(Condition::NotAProperty);
  Put({&bracket, 1});
  // Pushed only now, since the comma, the break and the indentation of the bracket belong to the
  // enclosing context. That one's expectingValue stays set until Close.
  contexts.push_back(context);
  if (prettyPrint) indentation += IndentationStep;
}

void JsonWriter::Close(char bracket, Condition condition) {
  Check(condition);
  if (prettyPrint && !contexts.back().expectingValue) *output += '\n';
  // The bottom context is never removed, so contexts.back() stays valid even for surplus calls
  // without validation.
  if (contexts.size() > 1) contexts.pop_back();
  hasReachedEnd = contexts.size() == 1;
  // This and the smaller indentation must precede Put, so that the bracket lines up with the line
  // that opened it.
  contexts.back().expectingValue = false;
  if (prettyPrint) indentation -= IndentationStep;
  Put({&bracket, 1});
}

}  // namespace core
