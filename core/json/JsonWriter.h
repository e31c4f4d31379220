#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace core {

// Writes JSON text token by token.
//
//   JsonWriter writer;
//   writer.WriteObjectStart();
//   writer.WritePropertyName("Goals");
//   writer.Write(2);
//   writer.WriteObjectEnd();
//   Send(writer.ToString());
//
// Calls that don't nest into proper JSON throw a JsonException, unless validation is off.
class JsonWriter {
 public:
  JsonWriter() = default;
  explicit JsonWriter(std::string& output) : output(&output) {}  // appends to it; it must outlive the writer
  JsonWriter(const JsonWriter&) = delete;
  JsonWriter& operator=(const JsonWriter&) = delete;

  void Write(bool value);
  void Write(double value);  // with at most 15 digits; NaN has no JSON form and throws
  void Write(std::string_view value);
  void Write(const char* value) { Write(std::string_view(value)); }
  void Write(std::nullptr_t);
  void Write(std::integral auto value) {
    if constexpr (std::unsigned_integral<decltype(value)>)
      WriteBare(std::to_string(uint64_t(value)));
    else
      WriteBare(std::to_string(int64_t(value)));
  }

  void WriteObjectStart();
  void WriteObjectEnd();
  void WriteArrayStart();
  void WriteArrayEnd();
  void WritePropertyName(std::string_view name);

  // Ready for a new text. The options stay.
  void Reset();

  // The text so far; empty when the writer appends to somebody's output.
  const std::string& ToString() const { return own; }

  bool PrettyPrint() const { return prettyPrint; }
  void SetPrettyPrint(bool on) { prettyPrint = on; }
  bool Validate() const { return validate; }
  void SetValidate(bool on) { validate = on; }
  bool LowerCaseProperties() const { return lowerCaseProperties; }
  void SetLowerCaseProperties(bool on) { lowerCaseProperties = on; }

 private:
  enum class Condition { InArray, InObject, NotAProperty, Property, Value };

  struct Context {
    int count = 0;  // of the values or property names written in it
    bool inArray = false;
    bool inObject = false;
    bool expectingValue = false;  // a property's name stands, its value doesn't
    int padding = 0;              // the length of the longest property name so far
  };

  void Begin(Condition condition);
  void Check(Condition condition) const;
  void Put(std::string_view text);
  void PutQuoted(std::string_view text);
  void WriteBare(std::string_view token);
  void Open(char bracket, Context context);
  void Close(char bracket, Condition condition);

  std::string own;
  std::string* output = &own;
  std::vector<Context> contexts = {Context()};
  bool hasReachedEnd = false;
  int indentation = 0;
  bool prettyPrint = false;
  bool validate = true;
  bool lowerCaseProperties = false;
};

}  // namespace core
