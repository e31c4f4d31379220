#pragma once

#include <unordered_map>

#include "core/json/JsonWriter.h"
#include "football/match/FEStateCollector.h"

namespace football {

// Shows the state of a match to people and tools as JSON:
//
//   std::string text;
//   JsonSerializationStreamWriter writer(text);
//   StateFields(writer).Visit(record);
//
// A shared object is written in full with "Ref_id": "!7" where it is met first, and as {"Ref_id": "#7"} from then on.
// What is absent is null. It can't be read back into a match; the binary stream can.
class JsonSerializationStreamWriter final : public SerializationStreamWriter {
 public:
  explicit JsonSerializationStreamWriter(std::string& output) : writer(output) {}  // appends

  void SetNameOfFieldThatWillBeWrittenNext(std::string_view name) override;

  void WriteByte(uint8_t value) override { writer.Write(int32_t(value)); }
  void WriteInt32(int32_t value) override { writer.Write(value); }
  void WriteInt64(int64_t value) override { writer.Write(value); }
  void WriteUInt32(uint32_t value) override { writer.Write(value); }
  void WriteSingle(float value) override { WriteDouble(value); }
  void WriteDouble(double value) override;
  void WriteBoolean(bool value) override { writer.Write(value); }
  void WriteString(std::string_view value) override { writer.Write(value); }
  void WriteVector2(Vector2 value) override;
  void WriteVector3(Vector3 value) override;
  void WriteVector4(Vector4 value) override;
  void WriteQuaternion(Quaternion value) override { WriteVector4({value.x, value.y, value.z, value.w}); }
  void WritePresence(bool present) override;
  void WriteObject(const SerializableObject* object) override;
  void BeginList(int32_t) override { writer.WriteArrayStart(); }
  void EndList() override { writer.WriteArrayEnd(); }
  void BeginRecord() override;
  void EndRecord() override;
  void BeginArray() override { writer.WriteArrayStart(); }
  void EndArray() override { writer.WriteArrayEnd(); }

 private:
  void WriteComponents(std::initializer_list<std::pair<std::string_view, float>> components);

  core::JsonWriter writer;
  std::unordered_map<const SerializableObject*, int32_t> numbers;
  int32_t openObjects = 0;
};

// All records of a match as they are now, under their titles, with each section as an object.
std::string ToJson(const FEStateCollector::CollectedData& match);

}  // namespace football
