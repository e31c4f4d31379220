#pragma once

#include "wire/Record.h"

namespace Communication {

// Turns messages into bytes and back.
//
//   const Bytes sent = Serializer().Serialize(*request);
//   const auto wallet = Serializer().Deserialize<Wallet>(received);
//
// A message that can't be written or read throws, and leaves nothing behind: a value that names no member of its
// enumeration, a null in a list of messages, bytes that are no message. Has no state: use it from any thread.
class TypeModel {
 public:
  Bytes Serialize(const Record& record) const;

  std::shared_ptr<Record> Deserialize(std::span<const std::byte> bytes, const RecordType& type) const;
  template <class Message>
  std::shared_ptr<Message> Deserialize(std::span<const std::byte> bytes) const {
    return Cast<Message>(Deserialize(bytes, Message::Info));
  }

  // Shares nothing with the original.
  template <class Message>
  std::shared_ptr<Message> DeepClone(const Message& message) const {
    return Deserialize<Message>(Serialize(message));
  }

  // Every type has a key: its place among all names, sorted without regard to case. -1 for types of another model.
  int32_t GetKeyImpl(const RecordType& type) const;

  // Nothing happens for a key that there is not. The record must be of the key's type, or any EnumValue where that is
  // an enumeration.
  void Serialize(int32_t key, const Record* record, Bytes& appendTo) const;

  // Reads into the given record where there is one: lists grow, messages merge, other fields are replaced.
  std::shared_ptr<Record> Deserialize(int32_t key, std::shared_ptr<Record> into,
                                      std::span<const std::byte> bytes) const;

  std::span<const RecordType* const> Types() const { return types; }

 protected:
  explicit TypeModel(std::span<const RecordType* const> types) : types(types) {}

 private:
  const RecordType* TypeOf(int32_t key) const;
  int32_t KeyOf(const RecordType& type) const;

  std::span<const RecordType* const> types;
};

// The messages of the game's own servers.
struct Serializer : TypeModel {
  Serializer();
};

struct AnalyticsSerializer : TypeModel {
  AnalyticsSerializer();
};

struct ChatSerializer : TypeModel {
  ChatSerializer();
};

}  // namespace Communication
