/*
 * Turns messages into length-prefixed frames, and cuts a stream of bytes back into messages.
 * AppendBytes collects what has come, and Unpack takes one frame at a time from frameStart, moving
 * it on. An unfinished frame stays until more bytes follow, so a parser must serve a single
 * stream.
 */
#include "communication/session/ProtocolParser.h"

#include "base/Exception.h"

namespace communication {
namespace {

constexpr size_t LengthSize = 4;
constexpr size_t HeaderSize = 7;  // type byte, transaction id, handler code
constexpr int32_t MaxLength = 64 << 20;

template <class Integer>
void Write(std::vector<std::byte>& out, Integer value) {
  // Highest byte first: an int16_t of 300 gives 01, then 2C.
  for (int shift = 8 * (sizeof(Integer) - 1); shift >= 0; shift -= 8) out.push_back(std::byte(value >> shift));
}

template <class Integer>
Integer Read(std::span<const std::byte> from) {
  uint32_t value = 0;
  for (size_t i = 0; i < sizeof(Integer); ++i) value = value << 8 | std::to_integer<uint32_t>(from[i]);
  // The cast brings back the sign: FF FF read as int16_t is -1.
  return Integer(value);
}

}  // namespace

std::vector<std::byte> ProtocolParser::Pack(const Message& message) {
  std::vector<std::byte> frame;
  frame.reserve(LengthSize + HeaderSize + message.payload.size());
  // A payload of 5 bytes gives a length of 12 and a frame of 16 bytes.
  Write(frame, int32_t(HeaderSize + message.payload.size()));
  Write(frame, message.messageType);
  Write(frame, message.transactionId);
  // Only two bytes travel, so a code must lie between -32768 and 32767 to arrive unchanged.
  Write(frame, int16_t(message.handlerCode));
  frame.insert(frame.end(), message.payload.begin(), message.payload.end());
  return frame;
}

void ProtocolParser::AppendBytes(std::span<const std::byte> received) {
  incoming.erase(incoming.begin(), incoming.begin() + ptrdiff_t(frameStart));
  frameStart = 0;
  incoming.insert(incoming.end(), received.begin(), received.end());
}

std::optional<Message> ProtocolParser::Unpack() {
  const auto held = std::span(incoming).subspan(frameStart);
  if (held.size() < LengthSize + HeaderSize) return std::nullopt;

  const auto length = Read<int32_t>(held);
  if (length < int32_t(HeaderSize) || length > MaxLength)
    throw base::IOException("Broken frame: length " + std::to_string(length));
  // Nothing has been consumed yet, so the next call reads the same length again. The subtraction
  // can't wrap, as at least 11 bytes are held.
  if (held.size() - LengthSize < size_t(length)) return std::nullopt;

  const auto frame = held.subspan(LengthSize, size_t(length));
  const auto payload = frame.subspan(HeaderSize);
  frameStart += LengthSize + size_t(length);
  return Message{
      .messageType = Read<uint8_t>(frame),
      .transactionId = Read<int32_t>(frame.subspan(1)),
      .handlerCode = Read<int16_t>(frame.subspan(5)),  // signed on the wire: FC 17 is -1001
      .payload = {payload.begin(), payload.end()},
  };
}

}  // namespace communication
