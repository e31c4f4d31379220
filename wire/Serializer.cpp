/*
 * Finds a type by its key and leaves the work to the functions in its RecordType. Calls that name
 * a type go through KeyOf, which throws for a type of another model; calls that give an unknown
 * key write nothing, or return null.
 */
#include "wire/Serializer.h"

#include "wire/codec/Reader.h"
#include "wire/codec/Writer.h"

namespace Communication {
namespace {

void CheckType(const Record& record, const RecordType& expected) {
  if (expected.isEnum ? !EnumValue::Is(record) : record.recordType != &expected) throw base::InvalidCastException();
}

}  // namespace

const RecordType* TypeModel::TypeOf(int32_t key) const {
  return key >= 0 && size_t(key) < types.size() ? types[size_t(key)] : nullptr;
}

// Models number their types independently, so the same key may belong to another type here.
// Comparing addresses tells them apart.
int32_t TypeModel::GetKeyImpl(const RecordType& type) const { return TypeOf(type.key) == &type ? type.key : -1; }

void TypeModel::Serialize(int32_t key, const Record* record, Bytes& appendTo) const {
  const RecordType* const type = TypeOf(key);
  if (!type) return;
  if (!record) throw base::NullReferenceException();
  CheckType(*record, *type);

  // The bytes are gathered apart first, so appendTo is unchanged if writing throws.
  WriteBuffer buffer;
  const auto written = type->write(*record, Writer(buffer)).Written();
  appendTo.insert(appendTo.end(), written.begin(), written.end());
}

std::shared_ptr<Record> TypeModel::Deserialize(int32_t key, std::shared_ptr<Record> into,
                                               std::span<const std::byte> bytes) const {
  const RecordType* const type = TypeOf(key);
  if (!type) return nullptr;
  if (into) CheckType(*into, *type);

  // The old value of an enumeration plays no part.
  auto record = into && !type->isEnum ? std::move(into) : type->create();
  // Shared by the readers of all nested messages, so that the memory limit holds for the whole.
  Reader::Memory memory;
  type->read(*record, Reader(bytes, memory));
  return record;
}

Bytes TypeModel::Serialize(const Record& record) const {
  Bytes bytes;
  Serialize(KeyOf(*record.recordType), &record, bytes);
  return bytes;
}

std::shared_ptr<Record> TypeModel::Deserialize(std::span<const std::byte> bytes, const RecordType& type) const {
  return Deserialize(KeyOf(type), nullptr, bytes);
}

int32_t TypeModel::KeyOf(const RecordType& type) const {
  const int32_t key = GetKeyImpl(type);
  if (key < 0) throw base::InvalidOperationException("Type is not expected: " + std::string(type.name));
  return key;
}

}  // namespace Communication
