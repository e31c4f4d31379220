#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "base/math/Color.h"
#include "football/match/Vectors.h"

// Streams carry the state of a match in one format each: bytes, a hash, text. Records don't call them; they describe
// their fields once (StateFields.h), and that description drives any stream, in both directions.
namespace football {

struct FootballMatchContext;
class StateFields;

// An object that records refer to and may share, such as a command or a kick. Its fields are written where a stream
// meets it first, and a number wherever it is met again, so what was shared is shared again after reading.
class SerializableObject {
 public:
  virtual ~SerializableObject() = default;

  // Readers make the object anew by this name (see SerializationClassInstantiator).
  virtual std::string_view ClassName() const = 0;
  virtual void VisitFields(StateFields& fields) = 0;
};

class SerializationStreamWriter {
 public:
  virtual ~SerializationStreamWriter() = default;

  // Only streams that label their values care.
  virtual void SetNameOfFieldThatWillBeWrittenNext(std::string_view) {}

  virtual void WriteByte(uint8_t value) = 0;
  virtual void WriteInt32(int32_t value) = 0;
  virtual void WriteInt64(int64_t value) = 0;
  virtual void WriteUInt32(uint32_t value) = 0;
  virtual void WriteSingle(float value) = 0;
  virtual void WriteDouble(double value) = 0;
  virtual void WriteBoolean(bool value) = 0;
  virtual void WriteString(std::string_view value) = 0;
  virtual void WriteVector2(Vector2 value) = 0;
  virtual void WriteVector3(Vector3 value) = 0;
  virtual void WriteVector4(Vector4 value) = 0;
  virtual void WriteQuaternion(Quaternion value) = 0;

  // Stands before a value that may be absent; the value follows only when it is present.
  virtual void WritePresence(bool present) = 0;
  virtual void WriteObject(const SerializableObject* object) = 0;

  virtual void BeginList(int32_t count) = 0;
  virtual void EndList() {}

  // Around the fields of a record, and the elements of an array that is always equally long. Only texts need them.
  virtual void BeginRecord() {}
  virtual void EndRecord() {}
  virtual void BeginArray() {}
  virtual void EndArray() {}
};

// Gives back, in the same order, what the writer was given. Throws where the data ends early or cannot be.
class SerializationStreamReader {
 public:
  virtual ~SerializationStreamReader() = default;

  virtual uint8_t ReadByte() = 0;
  virtual int32_t ReadInt32() = 0;
  virtual int64_t ReadInt64() = 0;
  virtual uint32_t ReadUInt32() = 0;
  virtual float ReadSingle() = 0;
  virtual double ReadDouble() = 0;
  virtual bool ReadBoolean() = 0;
  virtual std::string ReadString() = 0;
  virtual Vector2 ReadVector2() = 0;
  virtual Vector3 ReadVector3() = 0;
  virtual Vector4 ReadVector4() = 0;
  virtual Quaternion ReadQuaternion() = 0;
  virtual bool ReadPresence() = 0;
  virtual std::shared_ptr<SerializableObject> ReadObject() = 0;
  virtual int32_t ReadListCount() = 0;

  // The match in which ids of players, teams and clips become the objects again.
  virtual FootballMatchContext& MatchContext() const = 0;
};

}  // namespace football
