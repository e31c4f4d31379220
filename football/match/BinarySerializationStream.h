#pragma once

#include <cstring>
#include <span>
#include <unordered_map>
#include <vector>

#include "football/match/SerializationClassInstantiator.h"

namespace football {

// A state as bytes: one value after the other, little-endian, without names. An object has a number, from 1 upwards in
// the order of meeting; where it is met first its class and its fields follow. 0 is no object.
class BinarySerializationStreamWriter final : public SerializationStreamWriter {
 public:
  explicit BinarySerializationStreamWriter(std::vector<std::byte>& output) : output(output) {}

  void WriteByte(uint8_t value) override { Append(value); }
  void WriteInt32(int32_t value) override { Append(value); }
  void WriteInt64(int64_t value) override { Append(value); }
  void WriteUInt32(uint32_t value) override { Append(value); }
  void WriteSingle(float value) override { Append(value); }
  void WriteDouble(double value) override { Append(value); }
  void WriteBoolean(bool value) override { Append(uint8_t(value)); }
  void WriteString(std::string_view value) override;
  void WriteVector2(Vector2 value) override { Append(value); }
  void WriteVector3(Vector3 value) override { Append(value); }
  void WriteVector4(Vector4 value) override { Append(value); }
  void WriteQuaternion(Quaternion value) override { Append(value); }
  void WritePresence(bool present) override { WriteBoolean(present); }
  void WriteObject(const SerializableObject* object) override;
  void BeginList(int32_t count) override { Append(count); }

 private:
  template <class Value>
  void Append(Value value) {
    const auto* bytes = reinterpret_cast<const std::byte*>(&value);
    output.insert(output.end(), bytes, bytes + sizeof(Value));
  }

  std::vector<std::byte>& output;
  std::unordered_map<const SerializableObject*, int32_t> numbers;
};

// Throws where the bytes end early, or tell of something that cannot be.
class BinarySerializationStreamReader final : public SerializationStreamReader {
 public:
  // The bytes must outlive it. `match` is where ids become players and clips again.
  BinarySerializationStreamReader(std::span<const std::byte> input, FootballMatchContext& match,
                                  const SerializationClassInstantiator& classes);

  uint8_t ReadByte() override { return Take<uint8_t>(); }
  int32_t ReadInt32() override { return Take<int32_t>(); }
  int64_t ReadInt64() override { return Take<int64_t>(); }
  uint32_t ReadUInt32() override { return Take<uint32_t>(); }
  float ReadSingle() override { return Take<float>(); }
  double ReadDouble() override { return Take<double>(); }
  bool ReadBoolean() override { return Take<uint8_t>() != 0; }
  std::string ReadString() override;
  Vector2 ReadVector2() override { return Take<Vector2>(); }
  Vector3 ReadVector3() override { return Take<Vector3>(); }
  Vector4 ReadVector4() override { return Take<Vector4>(); }
  Quaternion ReadQuaternion() override { return Take<Quaternion>(); }
  bool ReadPresence() override { return ReadBoolean(); }
  std::shared_ptr<SerializableObject> ReadObject() override;
  int32_t ReadListCount() override;
  FootballMatchContext& MatchContext() const override { return match; }

 private:
  std::span<const std::byte> Take(int64_t count);
  template <class Value>
  Value Take() {
    Value value;
    std::memcpy(&value, Take(sizeof(Value)).data(), sizeof(Value));
    return value;
  }

  std::span<const std::byte> rest;
  FootballMatchContext& match;
  const SerializationClassInstantiator& classes;
  std::unordered_map<int32_t, std::shared_ptr<SerializableObject>> objects;
};

}  // namespace football
