#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace core {

class JsonReader;
class JsonWriter;

enum class JsonType : int32_t { None, Object, Array, String, Int, Long, Double, Boolean };

// A JSON value whose shape is known at run time only.
//
//   JsonData order;
//   order.Set("productId", "gold_10");
//   order.Set("amount", 2);
//   Send(order.ToJson());  // {"productId":"gold_10","amount":2}
//
// Copies of an object or array are the same container. A new value is nothing yet: it becomes an object or an array on
// its first use as one, and inside a container it stands for null. Using a value as what it isn't throws an
// InvalidOperationException.
class JsonData {
 public:
  using Member = std::pair<std::string, JsonData>;

  JsonData() = default;
  JsonData(bool boolean) : value(boolean) {}
  JsonData(int32_t number) : value(number) {}
  JsonData(int64_t number) : value(number) {}
  JsonData(double number) : value(number) {}
  JsonData(std::string text) : value(std::move(text)) {}
  JsonData(std::string_view text) : value(std::string(text)) {}
  JsonData(const char* text) : value(std::string(text)) {}

  // Reads the value that begins at the reader's token.
  static JsonData Read(JsonReader& reader);

  JsonType Type() const { return JsonType(value.index()); }
  bool IsObject() const { return Type() == JsonType::Object; }
  bool IsArray() const { return Type() == JsonType::Array; }
  bool IsString() const { return Type() == JsonType::String; }
  bool IsInt() const { return Type() == JsonType::Int; }
  bool IsLong() const { return Type() == JsonType::Long; }
  bool IsDouble() const { return Type() == JsonType::Double; }
  bool IsBoolean() const { return Type() == JsonType::Boolean; }

  bool GetBoolean() const;
  double GetDouble() const;
  int32_t GetInt() const;
  int64_t GetLong() const;
  const std::string& GetString() const;

  void SetJsonType(JsonType type);  // an empty value of that type

  // Of objects and arrays. Positions in an object count its members in the order in which they were added.
  size_t Count() const;
  const JsonData& operator[](int position) const;
  void RemoveAt(int position);
  void Clear();

  // Of objects. An existing member keeps its position when it is set.
  bool ContainsKey(std::string_view name) const;
  const JsonData& operator[](std::string_view name) const;  // KeyNotFoundException where there is none
  const JsonData& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  void Set(std::string_view name, JsonData value);
  bool Remove(std::string_view name);
  const std::vector<Member>& Members() const;

  // Of arrays.
  void Add(JsonData value);
  void Insert(int position, JsonData value);
  void Set(int position, JsonData value);
  const std::vector<JsonData>& Elements() const;

  std::string ToJson() const;  // a value that is nothing yet gives an empty text
  void ToJson(JsonWriter& writer) const;
  std::string ToString() const;

  // By value; an Int may equal a Long. Containers are equal only when they are the same.
  friend bool operator==(const JsonData& a, const JsonData& b);

 private:
  struct Object;
  using Array = std::vector<JsonData>;

  Object& AsObject();
  const Object& AsObject() const;
  Array& AsArray();
  const Array& AsArray() const;
  void Write(JsonWriter& writer) const;

  // In the order of JsonType.
  std::variant<std::monostate, std::shared_ptr<Object>, std::shared_ptr<Array>, std::string, int32_t, int64_t, double,
               bool>
      value;
};

}  // namespace core
