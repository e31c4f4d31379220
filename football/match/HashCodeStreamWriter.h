/*
 * Implements the stream interface without a stream: writes end up in one running 32-bit value,
 * which can be read at any time. The result depends on the order of the writes. Neither the value
 * nor the object numbers are ever reset, so each state to be compared needs a fresh writer.
 */
#pragma once

#include <unordered_map>

#include "football/match/SerializationStream.h"

namespace football {

// Folds a state into one number, by which two ticks are compared. Both zeros count as one.
class HashCodeStreamWriter final : public SerializationStreamWriter {
 public:
  int32_t CurrentHash() const { return int32_t(currentHash); }

  void WriteByte(uint8_t value) override { Mix(value); }
  void WriteInt32(int32_t value) override { Mix(uint32_t(value)); }
  // Folds the upper half onto the lower one. Small non-negative values mix as they would through
  // WriteInt32.
  void WriteInt64(int64_t value) override { Mix(uint32_t(value) ^ uint32_t(uint64_t(value) >> 32)); }
  void WriteUInt32(uint32_t value) override { Mix(value); }
  void WriteSingle(float value) override;
  void WriteDouble(double value) override;
  void WriteBoolean(bool value) override { Mix(value); }
  void WriteString(std::string_view value) override;
  void WriteVector2(Vector2 value) override;
  void WriteVector3(Vector3 value) override;
  void WriteVector4(Vector4 value) override;
  void WriteQuaternion(Quaternion value) override { WriteVector4({value.x, value.y, value.z, value.w}); }
  void WritePresence(bool present) override;
  void WriteObject(const SerializableObject* object) override;
  void BeginList(int32_t count) override { WriteInt32(count); }

 private:
  static constexpr uint32_t Multiplier = 397;
  // Unsigned, so overflow wraps. From the initial 397, mixing 1 gives 397 * 397 ^ 1 = 157608.
  void Mix(uint32_t value) { currentHash = currentHash * Multiplier ^ value; }

  uint32_t currentHash = Multiplier;
  // Keyed by address: objects have to outlive the writing, or a reused address would pass for an
  // object already seen.
  std::unordered_map<const SerializableObject*, int32_t> numbers;
};

}  // namespace football
