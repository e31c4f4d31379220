#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <vector>

#include "communication/session/Message.h"

namespace communication {

// Frames the messages of one connection.
//
//   parser.AppendBytes(received);
//   while (auto message = parser.Unpack()) Deliver(*message);
//
// A frame is a 4-byte length, the type byte, a 4-byte transaction id, a 2-byte handler code
// and the payload, all big-endian; the length counts what follows it.
class ProtocolParser {
 public:
  static std::vector<std::byte> Pack(const Message& message);

  void AppendBytes(std::span<const std::byte> received);

  // The next complete message, or nothing until its last byte has come.
  // Throws when the stream can't be framed any more; the connection is then lost.
  std::optional<Message> Unpack();

 private:
  std::vector<std::byte> incoming;
  size_t frameStart = 0;  // moves with every message; the bytes before it go at the next append
};

}  // namespace communication
