#pragma once

#include <memory>
#include <span>

#include "communication/session/Message.h"
#include "wire/Serializer.h"

namespace communication {

// Knows the messages of one server, by their handler codes.
class ISerializationStrategy {
 public:
  virtual ~ISerializationStrategy() = default;

  // The type of what comes with this code; null where it means nothing to us. Throws for unknown codes.
  virtual const Communication::RecordType* FromHandlerCode(int32_t handlerCode) const = 0;

  // What can't be written is reported and leaves nothing.
  virtual Communication::Bytes Serialize(const Communication::Record& record) const = 0;

  // Throws when the payload can't be read.
  virtual std::shared_ptr<Communication::Record> Deserialize(std::span<const std::byte> payload,
                                                             const Message& message) const = 0;

  virtual std::shared_ptr<Communication::Record> DeepClone(const Communication::Record& record) const = 0;
};

// The game world's messages. From any thread.
class SerializationStrategy : public ISerializationStrategy {
 public:
  // At start-up, by Handlers::Register. Each code has one type.
  static void RegisterResponseType(int32_t handlerCode, const Communication::RecordType& type);
  static void ForgetRegisteredTypes();

  const Communication::RecordType* FromHandlerCode(int32_t handlerCode) const override;
  Communication::Bytes Serialize(const Communication::Record& record) const override;
  std::shared_ptr<Communication::Record> Deserialize(std::span<const std::byte> payload,
                                                     const Message& message) const override;
  std::shared_ptr<Communication::Record> DeepClone(const Communication::Record& record) const override;

  // For messages inside of others: strategy.Deserialize<CleanLoginResponse>(response.customPayload)
  std::shared_ptr<Communication::Record> Deserialize(std::span<const std::byte> payload,
                                                     const Communication::RecordType& type) const;
  template <class Record>
  std::shared_ptr<Record> Deserialize(std::span<const std::byte> payload) const {
    return Communication::Cast<Record>(Deserialize(payload, Record::Info));
  }

 private:
  Communication::Serializer serializer;
};

}  // namespace communication
