/*
 * Turns records into payloads and back, finding the type of an incoming payload by its message's
 * handler code. The codes lead to types through one dictionary for the whole process, which starts
 * with the predefined pairs and grows through RegisterResponseType. Serialize reports a failure
 * and returns an empty payload, while Deserialize throws, so that its caller can end the request
 * the payload belongs to.
 */
#include "communication/session/SerializationStrategy.h"

#include <unordered_map>

#include "communication/session/HandlerCode.h"
#include "core/QvLog.h"
#include "wire/messages/Accounts.h"
#include "wire/messages/General.h"
#include "wire/messages/Login.h"
#include "wire/messages/Wallet.h"

namespace communication {

using Communication::RecordType;

namespace {

using TypeDictionary = std::unordered_map<int32_t, const RecordType*>;

// Besides those of the catalogue.
TypeDictionary PredefinedTypes() {
  return {
      {MessageCode::GET_SERVER_TIME, &Communication::GetServerTimeResponse::Info},
      {MessageCode::GAMEWORLD_LOGIN_OR_REGISTER, &Communication::GWLoginResponse::Info},
      {MessageCode::GET_USER_IDS, &Communication::GetUserIdsResponse::Info},
      {MessageCode::WALLET_BROADCAST, &Communication::Wallet::Info},
      {MessageCode::MAILS_BROADCAST, &Communication::StringMessage::Info},
      {MessageCode::MAIL_PERFORM_ACTION, &Communication::StringMessage::Info},
      {MessageCode::LINK_REQUEST, &Communication::LinkSNResponse::Info},
      {MessageCode::UNLINK_REQUEST, &Communication::UnlinkSNResponse::Info},
  };
}

// Only start-up changes it, so reading takes no lock.
TypeDictionary& Types() {
  // Allocated and never freed, so that it can still be read while other static objects are
  // destroyed at exit.
  static TypeDictionary& types = *new TypeDictionary(PredefinedTypes());
  return types;
}

const core::QvLogger& Logger() {
  static const auto& logger = *new core::QvLogger("SerializationStrategy");
  return logger;
}

}  // namespace

void SerializationStrategy::RegisterResponseType(int32_t handlerCode, const RecordType& type) {
  // emplace leaves an existing entry as it is, so a second registration throws without replacing
  // the first type, even when both are the same.
  if (!Types().emplace(handlerCode, &type).second)
    throw base::ArgumentException("Handler code " + std::to_string(handlerCode) + " has a type already");
}

// Goes back to the predefined pairs, after which the same codes can be registered again without an
// exception.
void SerializationStrategy::ForgetRegisteredTypes() { Types() = PredefinedTypes(); }

const RecordType* SerializationStrategy::FromHandlerCode(int32_t handlerCode) const {
  const auto found = Types().find(handlerCode);
  if (found == Types().end())
    throw base::ArgumentException("Could not find Type for handler code " + std::to_string(handlerCode));
  return found->second;
}

Communication::Bytes SerializationStrategy::Serialize(const Communication::Record& record) const {
  try {
    return serializer.Serialize(record);
  } catch (...) {
    Logger().FatalError(
        "The message you're trying to send is not of a valid protobuf type " + std::string(record.recordType->name),
        base::Exception::Current());
    // Session::Send goes on with this empty result and sends a message without a payload.
    return {};
  }
}

std::shared_ptr<Communication::Record> SerializationStrategy::Deserialize(std::span<const std::byte> payload,
                                                                          const Message& message) const {
  return Deserialize(payload, *FromHandlerCode(message.handlerCode));
}

std::shared_ptr<Communication::Record> SerializationStrategy::Deserialize(std::span<const std::byte> payload,
                                                                          const RecordType& type) const {
  try {
    return serializer.Deserialize(payload, type);
  } catch (...) {
    // The cause travels inside the new exception, which adds the type's name.
    throw base::Exception("The message could not be deserialized into a valid protobuf type, bailing. (type = " +
                              std::string(type.name) + ")",
                          base::Exception::Current());
  }
}

std::shared_ptr<Communication::Record> SerializationStrategy::DeepClone(const Communication::Record& record) const {
  // Goes through the wire format, so the copy has only what is written there. A failure reaches
  // the caller, as nothing is caught here.
  return serializer.Deserialize(serializer.Serialize(record), *record.recordType);
}

}  // namespace communication
