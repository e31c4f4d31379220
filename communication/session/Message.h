#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "base/EnumNames.h"

namespace communication {

enum class MessageType : uint8_t { Request, Response, Broadcast, Handshake, SessionKill, Ack, PING };

constexpr auto EnumNames(MessageType) {
  using enum MessageType;
  return std::to_array<base::EnumName<MessageType>>({{Request, "Request"},
                                                     {Response, "Response"},
                                                     {Broadcast, "Broadcast"},
                                                     {Handshake, "Handshake"},
                                                     {SessionKill, "SessionKill"},
                                                     {Ack, "Ack"},
                                                     {PING, "PING"}});
}

// The only encryption there is so far.
constexpr uint8_t NoEncryption = 0;

constexpr uint8_t PackMessageType(uint8_t encryption, MessageType type) {
  return uint8_t(encryption << 4 | (uint8_t(type) & 0x0F));
}
constexpr uint8_t UnpackEncryptionType(uint8_t typeByte) { return typeByte >> 4; }
constexpr MessageType UnpackMessageType(uint8_t typeByte) { return MessageType(typeByte & 0x0F); }

// What travels in one frame.
struct Message {
  uint8_t messageType = 0;  // a MessageType, with the encryption in the high nibble
  int32_t transactionId = 0;
  int32_t handlerCode = 0;  // says what the payload is
  std::vector<std::byte> payload = {};
  bool timeoutEnabled = true;  // an answer is expected soon after it was sent

  MessageType Type() const { return UnpackMessageType(messageType); }

  // For logs. Payloads hold credentials, so only their length is told.
  std::string ToText() const;
};

}  // namespace communication
