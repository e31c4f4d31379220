/*
 * Writes states as plain bytes and reads them back in the same order. Objects go through a table
 * on either side: the writer maps pointers to numbers, the reader numbers to objects, so shared
 * and circular references survive. Reading passes through Take, which moves the start of the
 * remaining bytes forward and throws when too few are left.
 */
#include "football/match/BinarySerializationStream.h"

#include <bit>

#include "base/Exception.h"
#include "football/match/StateFields.h"

// Values are copied byte for byte from memory, so another byte order would silently produce a
// different format.
static_assert(std::endian::native == std::endian::little);

namespace football {

void BinarySerializationStreamWriter::WriteString(std::string_view value) {
  // The length counts bytes and no terminator follows: "Run" takes 4 + 3 = 7 bytes.
  Append(int32_t(value.size()));
  const auto* bytes = reinterpret_cast<const std::byte*>(value.data());
  output.insert(output.end(), bytes, bytes + value.size());
}

void BinarySerializationStreamWriter::WriteObject(const SerializableObject* object) {
  if (!object) return Append(int32_t(0));
  // The size is read before the insertion, so the first object gets 1 and 0 stays free for null.
  const auto [entry, isNew] = numbers.emplace(object, int32_t(numbers.size()) + 1);
  Append(entry->second);
  // This also ends cycles, since the number is entered before the fields are visited.
  if (!isNew) return;
  Append(SerializationClassInstantiator::ClassId(object->ClassName()));
  StateFields fields(*this);
  const_cast<SerializableObject*>(object)->VisitFields(fields);  // writing changes nothing
}

BinarySerializationStreamReader::BinarySerializationStreamReader(std::span<const std::byte> input,
                                                                 FootballMatchContext& match,
                                                                 const SerializationClassInstantiator& classes)
    : rest(input), match(match), classes(classes) {}

std::span<const std::byte> BinarySerializationStreamReader::Take(int64_t count) {
  if (count < 0 || size_t(count) > rest.size()) throw base::IOException("The stored state ends early");
  // A view into the input, not a copy.
  const auto taken = rest.first(size_t(count));
  rest = rest.subspan(size_t(count));
  return taken;
}

std::string BinarySerializationStreamReader::ReadString() {
  const auto bytes = Take(ReadInt32());
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::shared_ptr<SerializableObject> BinarySerializationStreamReader::ReadObject() {
  const int32_t number = ReadInt32();
  if (number == 0) return nullptr;
  // Enters a null placeholder for a new number, which is filled before any field is read.
  const auto [entry, isNew] = objects.try_emplace(number);
  if (!isNew) return entry->second;

  // Known before it is read, as it may refer to itself.
  const auto object = entry->second = classes.Instantiate(ReadInt32());
  StateFields fields(*this);
  // Nested objects may grow the table and invalidate entry, so from here on the local pointer is
  // used.
  object->VisitFields(fields);
  return object;
}

int32_t BinarySerializationStreamReader::ReadListCount() {
  const int32_t count = ReadInt32();
  // Expects at least one byte per element: with 10 bytes left, a count of 11 is refused before
  // anybody reserves room for it.
  if (count < 0 || size_t(count) > rest.size()) throw base::IOException("A stored list has an impossible length");
  return count;
}

}  // namespace football
