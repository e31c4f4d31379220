/*
 * A pull tokenizer: each Read passes over white space and comments, lets the expected state decide
 * what the grammar allows next, and takes one token. Nesting is kept in depth and isObject instead
 * of in recursion, so a caller can stop between tokens. Strings come out as views, into the text
 * where they have no escapes and into one reused buffer where they have. Errors throw from the
 * spot where the text goes wrong.
 */
#include "core/json/JsonReader.h"

#include <charconv>
#include <cstdlib>
#include <limits>

#include "base/Text.h"
#include "core/json/JsonException.h"

namespace core {
namespace {

constexpr const char* Incomplete = "Input doesn't evaluate to proper JSON text";

bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsQuote(char c) { return c == '"' || c == '\''; }

// Comments too may follow a number.
bool EndsNumber(char c) { return IsSpace(c) || c == ',' || c == ']' || c == '}' || c == '/'; }

// A number too large or too small for a double becomes an infinity or zero.
double ParseReal(std::string_view text) {
  double number = 0;
  if (std::from_chars(text.data(), text.data() + text.size(), number).ec == std::errc()) return number;
  // For 1e999 or 1e-999, from_chars reports an error and leaves the number untouched, while
  // strtod_l gives the infinity or the zero. It needs a terminated copy, and a fixed locale
  // because the process's own may expect a decimal comma.
  static const locale_t Invariant = newlocale(LC_ALL_MASK, "C", nullptr);
  return strtod_l(std::string(text).c_str(), nullptr, Invariant);
}

}  // namespace

JsonReader::JsonReader(std::string_view text) : at(text.data()), end(text.data() + text.size()) {}

bool JsonReader::Read() {
  SkipSpace();
  if (at == end) {
    // A blank text fails here as well, since no value was ever opened, and so does one that ends
    // inside a container.
    if (!EndOfJson()) throw JsonException(Incomplete);
    endOfInput = true;
    token = JsonToken::None;
    value = {};
    return false;
  }

  if (expected == Expected::Separator) {
    const bool inObject = isObject[depth - 1];
    if (*at == (inObject ? '}' : ']')) return Close(inObject ? JsonToken::ObjectEnd : JsonToken::ArrayEnd);
    if (*at != ',') FailAtToken();
    ++at;
    SkipSpace();
    // Member and Value, unlike their First forms, don't take a closing bracket: [] passes, but
    // [1,] fails.
    expected = inObject ? Expected::Member : Expected::Value;
  }
  // The comma may have been the last character, and the cases below look at the next one.
  if (at == end) throw JsonException(Incomplete);

  switch (expected) {
    case Expected::Outermost:
      if (*at != '{' && *at != '[') FailAtToken();
      return ReadValue();
    case Expected::FirstMember:
      if (*at == '}') return Close(JsonToken::ObjectEnd);
      return ReadPropertyName();
    case Expected::Member: return ReadPropertyName();
    case Expected::FirstElement:
      if (*at == ']') return Close(JsonToken::ArrayEnd);
      return ReadValue();
    default: return ReadValue();
  }
}

// The depth already counts the container whose start was just read, so reading goes on until its
// own end brings the depth below that. On a scalar nothing moves.
void JsonReader::Skip() {
  if (token != JsonToken::ObjectStart && token != JsonToken::ArrayStart) return;
  for (const size_t outside = depth - 1; depth > outside;) Read();
}

void JsonReader::SkipSpace() {
  for (; at != end; ++at) {
    if (IsSpace(*at)) continue;
    if (*at != '/') return;
    SkipComment();
    // Without this, the loop would step past the end after a comment that closes the text.
    if (at == end) return;
  }
}

// Stops at the comment's last character.
void JsonReader::SkipComment() {
  ++at;
  if (at == end || (*at != '/' && *at != '*')) FailAtCharacter();
  const std::string_view rest(at + 1, end);
  const std::string_view closing = *at == '/' ? "\n" : "*/";
  const size_t found = rest.find(closing);
  at = found == rest.npos ? end : rest.data() + found + closing.size() - 1;
}

bool JsonReader::ReadValue() {
  switch (*at) {
    case '{': return Open(JsonToken::ObjectStart, true);
    case '[': return Open(JsonToken::ArrayStart, false);
    case '"':
    case '\'': return Found(JsonToken::String, ReadString());
    case 't': ReadWord("true"); return Found(JsonToken::Boolean, true);
    case 'f': ReadWord("false"); return Found(JsonToken::Boolean, false);
    case 'n': ReadWord("null"); return Found(JsonToken::Null, {});
    default:
      if (*at == '-' || IsDigit(*at)) return ReadNumber();
      FailAtToken();
  }
}

// Takes the colon along with the name, so it never shows up as a token and the next Read starts at
// the member's value.
bool JsonReader::ReadPropertyName() {
  if (!IsQuote(*at)) FailAtToken();
  value = ReadString();
  token = JsonToken::PropertyName;

  SkipSpace();
  if (at == end) throw JsonException(Incomplete);
  if (*at != ':') FailAtToken();
  ++at;
  expected = Expected::Value;
  return true;
}

bool JsonReader::Open(JsonToken start, bool opensObject) {
  // Also keeps the index into isObject in range: the 256th level still opens, the 257th throws.
  if (depth == MaxDepth) throw JsonException("JSON text is nested deeper than " + std::to_string(MaxDepth) + " levels");
  ++at;
  isObject[depth++] = opensObject;
  hasValue = true;
  token = start;
  value = {};
  expected = opensObject ? Expected::FirstMember : Expected::FirstElement;
  return true;
}

bool JsonReader::Close(JsonToken closing) {
  ++at;
  --depth;
  token = closing;
  value = {};
  // Back at depth 0 another value may follow without a comma. Further in, the closed container was
  // itself an element or a member's value, so a separator is due.
  expected = depth == 0 ? Expected::Outermost : Expected::Separator;
  return true;
}

bool JsonReader::Found(JsonToken scalar, JsonScalar held) {
  token = scalar;
  value = held;
  expected = Expected::Separator;
  return true;
}

bool JsonReader::ReadNumber() {
  const char* const start = at;
  const bool isNegative = *at == '-';
  if (isNegative) ++at;

  const char* const digits = at;
  // A leading zero stands alone: 012 stops after the 0 and then fails, because 1 can't end a
  // number.
  if (at != end && *at == '0') {
    ++at;
  } else {
    ReadDigits();
  }
  const char* const integerEnd = at;
  if (at != end && *at == '.') {
    ++at;
    ReadDigits();
  }
  if (at != end && (*at == 'e' || *at == 'E')) {
    ++at;
    if (at != end && (*at == '+' || *at == '-')) ++at;
    ReadDigits();
  }
  if (at != end && !EndsNumber(*at)) FailAtCharacter();

  // With neither fraction nor exponent it is an integer; 1.0 and 1e2 are Doubles even though their
  // values are whole.
  if (at == integerEnd) return FoundInteger({digits, at}, isNegative);
  return Found(JsonToken::Double, ParseReal({start, at}));
}

// Takes the digits without their sign, so that the magnitude of the lowest int64_t, which is one
// more than the highest, still fits. What neither 64-bit type can hold becomes an Int of 0 and no
// error.
bool JsonReader::FoundInteger(std::string_view digits, bool isNegative) {
  uint64_t magnitude = 0;
  const auto error = std::from_chars(digits.data(), digits.data() + digits.size(), magnitude).ec;

  constexpr uint64_t MaxLong = std::numeric_limits<int64_t>::max();
  const bool isTooLarge = error != std::errc() || (isNegative && magnitude > MaxLong + 1);
  if (isTooLarge) return Found(JsonToken::Int, 0);
  if (!isNegative && magnitude > MaxLong) return Found(JsonToken::Long, magnitude);

  // The subtraction is unsigned and wraps: 3 becomes 2^64 - 3, which converts to -3. Negating as
  // int64_t would overflow for the lowest value.
  const int64_t number = int64_t(isNegative ? 0 - magnitude : magnitude);
  // Narrowing changes what doesn't fit: 2147483648 would turn into -2147483648, so it stays a
  // Long.
  if (number != int32_t(number)) return Found(JsonToken::Long, number);
  return Found(JsonToken::Int, int32_t(number));
}

void JsonReader::ReadDigits() {
  // At least one digit is required, which rules out a bare minus, "1." and "1e".
  if (at == end || !IsDigit(*at)) FailAtCharacter();
  while (at != end && IsDigit(*at)) ++at;
}

// What follows the word isn't looked at: [truex] first gives the Boolean, and the next Read fails
// at the x.
void JsonReader::ReadWord(std::string_view word) {
  for (const char letter : word) {
    if (at == end || *at != letter) FailAtCharacter();
    ++at;
  }
}

std::string_view JsonReader::ReadString() {
  const char quote = *at++;
  const char* run = at;
  while (at != end && *at != quote && *at != '\\') ++at;
  if (at != end && *at == quote) return {run, at++};

  // Reached at an escape, or at the end of an unclosed string, where the loop throws at once.
  // Clearing ends the view handed out for the previous string with escapes. The loop then copies
  // whole runs between escapes: for ab\ncd it appends ab, the line feed and cd.
  unescaped.clear();
  for (;; ++at) {
    if (at == end) throw JsonException(Incomplete);
    if (*at != quote && *at != '\\') continue;
    unescaped.append(run, at);
    if (*at == quote) break;
    ReadEscape();
    run = at + 1;
  }
  ++at;
  return unescaped;
}

// Stops at the escape's last character.
void JsonReader::ReadEscape() {
  // The two run in parallel: n is at index 6 of the first, and the line feed at index 6 of the
  // second.
  constexpr std::string_view Marks = "\"'/\\bfnrt";
  constexpr std::string_view Meanings = "\"'/\\\b\f\n\r\t";

  ++at;
  if (at != end && *at == 'u') {
    char16_t units[2] = {ReadUnit(), 0};
    const bool isFirstHalf = (units[0] & 0xFC00) == 0xD800;
    if (isFirstHalf && end - at > 2 && at[1] == '\\' && at[2] == 'u') {
      const char* const first = at;
      at += 2;
      units[1] = ReadUnit();
      const bool isPair = (units[1] & 0xFC00) == 0xDC00;
      if (!isPair) at = first;  // the second one stands for itself
      unescaped += base::FromUtf16({units, isPair ? 2u : 1u});
      return;
    }
    unescaped += base::FromUtf16({units, 1});
    return;
  }

  const size_t meaning = at == end ? Marks.npos : Marks.find(*at);
  if (meaning == Marks.npos) FailAtCharacter();
  unescaped += Meanings[meaning];
}

// Of "u00E9", stopping at its last character.
char16_t JsonReader::ReadUnit() {
  char16_t unit = 0;
  for (int i = 0; i < 4; ++i) {
    ++at;
    uint8_t digit = 0;
    // One hexadecimal digit at a time, so a sign or a space among the four is refused.
    if (at == end || std::from_chars(at, at + 1, digit, 16).ec != std::errc()) FailAtCharacter();
    unit = char16_t(unit << 4 | digit);
  }
  return unit;
}

void JsonReader::FailAtCharacter() const {
  if (at == end) throw JsonException(Incomplete);
  size_t length = 0;
  // The length comes back as that of the whole character, so one of several bytes isn't cut apart
  // in the message.
  base::NextCharacter({at, end}, length);
  throw JsonException("Invalid character '" + std::string(at, length) + "' in input string");
}

// Names what stands here as the grammar calls it, unless it is no token at all.
void JsonReader::FailAtToken() {
  // Punctuation is named by its character code, a comma as 44, and both kinds of quote as 34. The
  // caller must not be at the end of the text.
  std::string found = std::to_string(int(IsQuote(*at) ? '"' : *at));
  // Numbers and words are read through first, so a malformed one is reported by its bad character:
  // tru} fails at the brace, not as True.
  if (*at == '-' || IsDigit(*at)) {
    ReadNumber();
    found = "Number";
  } else if (*at == 't') {
    ReadWord("true");
    found = "True";
  } else if (*at == 'f') {
    ReadWord("false");
    found = "False";
  } else if (*at == 'n') {
    ReadWord("null");
    found = "Null";
  } else if (std::string_view("{}[],:\"'").find(*at) == std::string_view::npos) {
    FailAtCharacter();
  }
  throw JsonException("Invalid token '" + found + "' in input string");
}

}  // namespace core
