/*
 * Defines the chat handler codes and the strategy that turns chat messages into records and back.
 */
#pragma once

#include "communication/session/SerializationStrategy.h"

namespace communication {

struct HandlerCodeChat {
  static constexpr int32_t NEW_MESSAGE_BROADCAST = 2300;
  static constexpr int32_t SEND_MESSAGE = 2310;
  static constexpr int32_t GET_HISTORY = 2312;
  static constexpr int32_t CHAT_LOGIN = 2320;
};

// The chat server's messages. From any thread.
class ChatSerializationStrategy : public ISerializationStrategy {
 public:
  // The type to read for a code. Null means there is nothing to read, and an unknown code throws.
  const Communication::RecordType* FromHandlerCode(int32_t handlerCode) const override;
  // Empty bytes stand for a failure, which is logged.
  Communication::Bytes Serialize(const Communication::Record& record) const override;
  std::shared_ptr<Communication::Record> Deserialize(std::span<const std::byte> payload,
                                                     const Message& message) const override;
  std::shared_ptr<Communication::Record> DeepClone(const Communication::Record& record) const override;

 private:
  Communication::ChatSerializer serializer;
};

}  // namespace communication
