/*
 * Turns one description of a record's fields into both writing and reading. A StateFields holds
 * either a writer or a reader, and passes each named field to Visit, which picks the treatment by
 * the field's type at compile time. Records and containers lead back to Visit for their parts, so
 * nesting needs no extra code. Names go to the writer only and reading never asks for them, so a
 * stream can be read only by visiting the same types in the same order in which they were written.
 */
#pragma once

#include <array>
#include <map>
#include <optional>
#include <type_traits>
#include <vector>

#include "base/Checked.h"
#include "football/match/SerializationStream.h"

namespace football {

// Walks the fields of a state record. A record describes itself once, and that description writes, reads, hashes and
// clones it:
//
//   struct TeamState {
//     float lastPossessionTime = 0;
//     std::optional<Vector3> target;
//     Player* designatedPlayer = nullptr;
//
//     void VisitFields(StateFields& fields) {
//       fields("LastPossessionTime", lastPossessionTime)("Target", target)("DesignatedPlayer", designatedPlayer);
//     }
//   };
//
// Fields may be numbers, enumerations, texts, vectors, records, optionals, lists, arrays and maps of these, and
// shared objects. A pointer to a living object (a player, a clip) travels as its id: write, beside the class,
//
//   void VisitField(StateFields& fields, Player*& player);
//
// by means of Reference. A type without either does not compile.
class StateFields {
 public:
  // Each constructor sets one pointer and leaves the other null. The methods test writer to choose
  // their direction and then use reader without a test.
  explicit StateFields(SerializationStreamWriter& writer) : writer(&writer) {}
  explicit StateFields(SerializationStreamReader& reader) : reader(&reader) {}

  template <class Value>
  StateFields& operator()(std::string_view name, Value& value) {
    if (writer) writer->SetNameOfFieldThatWillBeWrittenNext(name);
    Visit(value);
    return *this;
  }

  template <class Value>
  void Visit(Value& value);

  // `idOf(object)` gives what is written for an object, and `find(match, id)` the object again. No object is no object.
  template <class Object, class IdOf, class Find>
  void Reference(Object*& object, IdOf idOf, Find find) {
    // An absent object is written without an id after it, so reading has to stop after the
    // presence as well.
    if (writer) {
      writer->WritePresence(object != nullptr);
      if (!object) return;
      auto id = idOf(*object);
      Visit(id);
      return;
    }
    // Cleared first, so that an absent object gives null and not what the field held before.
    object = nullptr;
    if (!reader->ReadPresence()) return;
    // The call inside decltype is not evaluated: it only names the id's type, and idOf never runs
    // on the null object.
    std::remove_cvref_t<decltype(idOf(*object))> id{};
    Visit(id);
    object = find(reader->MatchContext(), id);
  }

  bool IsReading() const { return reader != nullptr; }

 private:
  template <class Value, class Write, class Read>
  void Transfer(Value& value, Write write, Read read) {
    if (writer)
      (writer->*write)(value);
    else
      value = (reader->*read)();
  }

  template <class Record>
  void VisitRecord(Record& record) {
    if (writer) writer->BeginRecord();
    record.VisitFields(*this);
    if (writer) writer->EndRecord();
  }
  template <class Array>
  void VisitArray(Array& array) {
    // No count is handed over. Reading fills as many elements as the array already has, so its
    // size must be the same as when it was written.
    if (writer) writer->BeginArray();
    for (auto& element : array) Visit(element);
    if (writer) writer->EndArray();
  }
  template <class Value>
  void VisitOptional(std::optional<Value>& value);
  template <class List>
  void VisitList(List& list);
  template <class Map>
  void VisitMap(Map& map);
  template <class Object>
  void VisitObject(std::shared_ptr<Object>& object);

  SerializationStreamWriter* writer = nullptr;
  SerializationStreamReader* reader = nullptr;
};

namespace detail {

template <class Value>
inline constexpr bool IsOptional = false;
template <class Value>
inline constexpr bool IsOptional<std::optional<Value>> = true;

template <class Value>
inline constexpr bool IsMap = false;
template <class Key, class Value>
inline constexpr bool IsMap<std::map<Key, Value>> = true;

template <class Value>
concept IsList = requires(Value& value) {
  value.clear(), value.emplace_back(), value.size();
};

// Has data and size but cannot grow, as std::array. A std::string has no emplace_back and would
// pass for an array too, so Visit has to test for strings earlier.
template <class Value>
concept IsArray = !IsList<Value> && requires(Value & value) {
  value.data(), value.size();
};

template <class Value>
inline constexpr bool IsSharedObject = false;
template <class Object>
inline constexpr bool IsSharedObject<std::shared_ptr<Object>> = true;

// False for each type, but dependent on one, so that the static_assert in Visit fails only for a
// type that reaches the last branch.
template <class Value>
inline constexpr bool Undescribed = false;

}  // namespace detail

template <class Value>
void StateFields::Visit(Value& value) {
  using Writer = SerializationStreamWriter;
  using Reader = SerializationStreamReader;
  // The first match wins: a VisitField beside the type goes before its own VisitFields, and both
  // go before the kinds listed below.
  if constexpr (requires { VisitField(*this, value); })
    VisitField(*this, value);
  else if constexpr (requires { value.VisitFields(*this); })
    VisitRecord(value);
  else if constexpr (std::same_as<Value, bool>)
    Transfer(value, &Writer::WriteBoolean, &Reader::ReadBoolean);
  else if constexpr (std::same_as<Value, uint8_t>)
    Transfer(value, &Writer::WriteByte, &Reader::ReadByte);
  else if constexpr (std::same_as<Value, int32_t>)
    Transfer(value, &Writer::WriteInt32, &Reader::ReadInt32);
  else if constexpr (std::same_as<Value, int64_t>)
    Transfer(value, &Writer::WriteInt64, &Reader::ReadInt64);
  else if constexpr (std::same_as<Value, uint32_t>)
    Transfer(value, &Writer::WriteUInt32, &Reader::ReadUInt32);
  else if constexpr (std::same_as<Value, float>)
    Transfer(value, &Writer::WriteSingle, &Reader::ReadSingle);
  else if constexpr (std::same_as<Value, double>)
    Transfer(value, &Writer::WriteDouble, &Reader::ReadDouble);
  else if constexpr (std::same_as<Value, std::string>)
    Transfer(value, &Writer::WriteString, &Reader::ReadString);
  else if constexpr (std::same_as<Value, Vector2>)
    Transfer(value, &Writer::WriteVector2, &Reader::ReadVector2);
  else if constexpr (std::same_as<Value, Vector3>)
    Transfer(value, &Writer::WriteVector3, &Reader::ReadVector3);
  else if constexpr (std::same_as<Value, Vector4>)
    Transfer(value, &Writer::WriteVector4, &Reader::ReadVector4);
  else if constexpr (std::same_as<Value, Quaternion>)
    Transfer(value, &Writer::WriteQuaternion, &Reader::ReadQuaternion);
  else if constexpr (std::is_enum_v<Value>) {
    // Enumerations travel as int32_t, whatever their underlying type. When writing, the last line
    // only assigns the same value again.
    auto number = int32_t(value);
    Visit(number);
    value = Value(number);
  } else if constexpr (detail::IsOptional<Value>)
    VisitOptional(value);
  else if constexpr (detail::IsMap<Value>)
    VisitMap(value);
  else if constexpr (detail::IsArray<Value>)
    VisitArray(value);
  else if constexpr (detail::IsList<Value>)
    VisitList(value);
  else if constexpr (detail::IsSharedObject<Value>)
    VisitObject(value);
  else
    static_assert(detail::Undescribed<Value>, "Give this type a VisitFields, or a VisitField beside it");
}

template <class Value>
void StateFields::VisitOptional(std::optional<Value>& value) {
  if (writer) {
    writer->WritePresence(value.has_value());
    if (value) Visit(*value);
    return;
  }
  // What the optional held is dropped before reading. A present value starts as a fresh default
  // that Visit then fills.
  value.reset();
  if (reader->ReadPresence()) Visit(value.emplace());
}

template <class List>
void StateFields::VisitList(List& list) {
  if (writer) {
    writer->BeginList(int32_t(list.size()));
    for (auto& element : list) Visit(element);
    writer->EndList();
    return;
  }
  list.clear();
  // The count comes first in the stream. Each element is default-constructed in place and then
  // filled, so the element type needs a default constructor.
  for (int32_t left = reader->ReadListCount(); left > 0; --left) {
    list.emplace_back();
    Visit(list.back());
  }
}

template <class Map>
void StateFields::VisitMap(Map& map) {
  using Key = typename Map::key_type;
  if (writer) {
    writer->BeginList(int32_t(map.size()));
    for (auto& [key, value] : map) {
      // Keys inside a map are const, while Visit takes a reference that it may assign to, so the
      // key is visited as a copy.
      Key copy = key;
      Visit(copy);
      Visit(value);
    }
    writer->EndList();
    return;
  }
  map.clear();
  for (int32_t left = reader->ReadListCount(); left > 0; --left) {
    Key key{};
    Visit(key);
    // The entry can be created only once its key is complete, hence the key goes first in both
    // directions.
    Visit(map[key]);
  }
}

template <class Object>
void StateFields::VisitObject(std::shared_ptr<Object>& object) {
  // The stream hands out and takes back objects by their common base, so another type is stopped
  // at compile time.
  static_assert(std::derived_from<Object, SerializableObject>);
  if (writer)
    writer->WriteObject(object.get());
  else
    object = base::Cast<Object>(reader->ReadObject());
}

}  // namespace football
