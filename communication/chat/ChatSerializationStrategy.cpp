/*
 * Turns chat records into bytes and back, choosing the type to read from the handler code alone.
 * The two directions fail differently: Serialize logs and yields empty bytes, while Deserialize
 * throws with the message's codes added.
 */
#include "communication/chat/ChatSerializationStrategy.h"

#include "core/QvLog.h"
#include "wire/messages/Chat.h"

namespace communication {

using Communication::Record;
using Communication::RecordType;

const RecordType* ChatSerializationStrategy::FromHandlerCode(int32_t handlerCode) const {
  switch (handlerCode) {
    case HandlerCodeChat::CHAT_LOGIN: return &Communication::ChatLoginResponse::Info;
    case HandlerCodeChat::NEW_MESSAGE_BROADCAST: return &Communication::NewMessageBroadcast::Info;
    // A reply to a sent message isn't read: null here makes Deserialize return null instead of
    // throwing.
    case HandlerCodeChat::SEND_MESSAGE: return nullptr;
    default:
      throw base::ArgumentException("Couldn't find Type for chat service handler code " + std::to_string(handlerCode));
  }
}

Communication::Bytes ChatSerializationStrategy::Serialize(const Record& record) const {
  try {
    return serializer.Serialize(record);
  } catch (...) {
    core::QvLog::FatalError("The chat message you're trying to send is not of a valid protobuf type " +
                                std::string(record.recordType->name),
                            base::Exception::Current());
    return {};
  }
}

std::shared_ptr<Record> ChatSerializationStrategy::Deserialize(std::span<const std::byte> payload,
                                                               const Message& message) const {
  try {
    // Inside the try, so an unknown handler code is reported in the same way as a broken payload.
    const RecordType* const type = FromHandlerCode(message.handlerCode);
    return type ? serializer.Deserialize(payload, *type) : nullptr;
  } catch (...) {
    throw base::Exception("The chat message could not be deserialized into a valid protobuf type, bailing. (MT = " +
                              std::to_string(message.messageType) + ", HC = " + std::to_string(message.handlerCode) +
                              ")",
                          base::Exception::Current());
  }
}

std::shared_ptr<Record> ChatSerializationStrategy::DeepClone(const Record& record) const {
  // Uses the serializer directly: our own Serialize would turn a failure into empty bytes, and the
  // copy would then be read from those.
  return serializer.Deserialize(serializer.Serialize(record), *record.recordType);
}

}  // namespace communication
