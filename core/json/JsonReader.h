#pragma once

#include <bitset>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

namespace core {

enum class JsonToken : int32_t {
  None,
  ObjectStart,
  PropertyName,
  ObjectEnd,
  ArrayStart,
  ArrayEnd,
  Int,
  Long,
  Double,
  String,
  Boolean,
  Null
};

// What a token holds. An Int holds an int32_t; a Long an int64_t, or a uint64_t where the number needs it.
using JsonScalar = std::variant<std::monostate, bool, int32_t, int64_t, uint64_t, double, std::string_view>;

// Cuts JSON text into tokens.
//
//   JsonReader reader(text);
//   while (reader.Read())
//     if (reader.Token() == JsonToken::PropertyName) names.emplace_back(reader.Text());
//
// Comments and single-quoted strings are taken as well. The outermost value must be an object or an array. Broken text
// throws a JsonException, and so does text that is nested deeper than MaxDepth: it may come from anywhere.
// The text must outlive the reader.
class JsonReader {
 public:
  static constexpr size_t MaxDepth = 256;

  explicit JsonReader(std::string_view text);

  // Moves to the next token. False at the end of the text, which may hold several values one after another.
  bool Read();

  // Moves from the first token of a value to its last one.
  void Skip();

  JsonToken Token() const { return token; }
  const JsonScalar& Value() const { return value; }

  // Of property names and strings, until the next Read.
  std::string_view Text() const { return std::get<std::string_view>(value); }

  bool EndOfInput() const { return endOfInput; }
  bool EndOfJson() const { return depth == 0 && hasValue; }  // a complete value has been read

  // Whether a mapper passes over members that its target doesn't have; else they are errors.
  bool SkipNonMembers() const { return skipNonMembers; }
  void SetSkipNonMembers(bool skip) { skipNonMembers = skip; }

 private:
  enum class Expected : uint8_t { Outermost, FirstMember, Member, FirstElement, Value, Separator };

  void SkipSpace();
  void SkipComment();
  bool ReadValue();
  bool ReadPropertyName();
  bool Open(JsonToken start, bool isObject);
  bool Close(JsonToken end);
  bool Found(JsonToken scalar, JsonScalar held);
  bool ReadNumber();
  bool FoundInteger(std::string_view digits, bool isNegative);
  void ReadDigits();
  void ReadWord(std::string_view word);
  std::string_view ReadString();
  void ReadEscape();
  char16_t ReadUnit();

  [[noreturn]] void FailAtCharacter() const;
  [[noreturn]] void FailAtToken();

  const char* at;
  const char* end;
  JsonToken token = JsonToken::None;
  JsonScalar value;
  Expected expected = Expected::Outermost;
  size_t depth = 0;
  std::bitset<MaxDepth> isObject;  // of the open containers, the outermost first
  std::string unescaped;           // the last string that had escapes
  bool hasValue = false;
  bool endOfInput = false;
  bool skipNonMembers = true;
};

}  // namespace core
