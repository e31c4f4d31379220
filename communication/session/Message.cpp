/*
 * Describes a message in one line of text, with its type freed of the encryption bits.
 */
#include "communication/session/Message.h"

namespace communication {

std::string Message::ToText() const {
  return "[Message: MessageType=" + base::ToText(Type()) + ", TransactionId=" + std::to_string(transactionId) +
         ", HandlerCode=" + std::to_string(handlerCode) + ", Payload=" + std::to_string(payload.size()) + " bytes]";
}

}  // namespace communication
