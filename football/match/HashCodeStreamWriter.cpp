/*
 * Breaks each kind of value down into 32-bit steps, so that equal states visited in the same order
 * give equal hashes. Vectors go in by component, strings through a hash of their own, and objects
 * under a number given at first sight, which keeps their addresses out of the result.
 */
#include "football/match/HashCodeStreamWriter.h"

#include <bit>

#include "base/Text.h"
#include "football/match/SerializationClassInstantiator.h"
#include "football/match/StateFields.h"

namespace football {

void HashCodeStreamWriter::WriteSingle(float value) { Mix(value == 0 ? 0 : std::bit_cast<uint32_t>(value)); }

void HashCodeStreamWriter::WriteDouble(double value) { WriteInt64(value == 0 ? 0 : std::bit_cast<int64_t>(value)); }

void HashCodeStreamWriter::WriteString(std::string_view value) {
  uint32_t halves[2] = {5381, 5381};  // of the characters at even and at odd places
  size_t place = 0;
  for (const char16_t unit : base::ToUtf16(value)) {
    uint32_t& half = halves[place++ % 2];
    // The product comes before the xor and wraps on overflow: a lone "A" makes the even half 5381
    // * 33 ^ 65 = 177636.
    half = half * 33 ^ unit;
  }
  Mix(halves[0] + halves[1] * 1566083941);
}

void HashCodeStreamWriter::WriteVector2(Vector2 value) {
  WriteSingle(value.x);
  WriteSingle(value.y);
}

void HashCodeStreamWriter::WriteVector3(Vector3 value) {
  WriteVector2({value.x, value.y});
  WriteSingle(value.z);
}

void HashCodeStreamWriter::WriteVector4(Vector4 value) {
  WriteVector3({value.x, value.y, value.z});
  WriteSingle(value.w);
}

void HashCodeStreamWriter::WritePresence(bool present) {
  // Absence flips all bits, as mixing 0xFFFFFFFF would, and so differs from the step for a plain
  // 0.
  if (present)
    Mix(1);
  else
    currentHash = ~(currentHash * Multiplier);
}

void HashCodeStreamWriter::WriteObject(const SerializableObject* object) {
  if (!object) return Mix(Multiplier);
  // Numbered before its fields are visited: an object that leads back to itself is then found here
  // and ends with its number instead of recursing for ever.
  const auto [entry, isNew] = numbers.emplace(object, int32_t(numbers.size()) + 1);
  WriteInt32(entry->second);
  if (!isNew) return;
  WriteInt32(SerializationClassInstantiator::ClassId(object->ClassName()));
  StateFields fields(*this);
  const_cast<SerializableObject*>(object)->VisitFields(fields);  // writing changes nothing
}

}  // namespace football
