/*
 * Checks how messages become bytes and come back out of a stream, whatever the size of the pieces
 * it arrives in.
 */
#include "communication/session/ProtocolParser.h"

#include <gtest/gtest.h>

namespace communication {
namespace {

std::vector<std::byte> Bytes(std::initializer_list<int> values) {
  std::vector<std::byte> bytes;
  for (int value : values) bytes.push_back(std::byte(value));
  return bytes;
}

TEST(ProtocolParser, WritesTheAgreedBytes) {
  // The length, highest byte first, counts what follows it: 1 byte of type, 4 of transaction id
  // and 2 of handler code make 7. 3004 is 0x0BBC.
  EXPECT_EQ(ProtocolParser::Pack({.messageType = 5, .transactionId = 9, .handlerCode = 3004}),
            Bytes({0, 0, 0, 7, 5, 0, 0, 0, 9, 0x0B, 0xBC}));
}

TEST(ProtocolParser, CutsMessagesOutOfAStreamHoweverItArrives) {
  const std::vector<Message> sent = {
      {.messageType = 5, .transactionId = 9, .handlerCode = 3004},
      {.messageType = 1, .transactionId = -1, .handlerCode = -1001, .payload = Bytes({'a', 'b', 'c'})},
      {.messageType = 0, .transactionId = 10, .handlerCode = -32002, .payload = Bytes({0})},
  };
  std::vector<std::byte> stream;
  for (const auto& message : sent)
    for (std::byte byte : ProtocolParser::Pack(message)) stream.push_back(byte);

  for (size_t chunk = 1; chunk <= stream.size(); ++chunk) {
    // The messages take 11, 14 and 12 bytes, so the pieces run from 1 byte to all 37 at once. One
    // piece may complete several messages, hence Unpack is called until it gives nothing.
    ProtocolParser parser;
    std::vector<std::vector<std::byte>> received;
    for (size_t at = 0; at < stream.size(); at += chunk) {
      parser.AppendBytes(std::span(stream).subspan(at, std::min(chunk, stream.size() - at)));
      while (auto message = parser.Unpack()) received.push_back(ProtocolParser::Pack(*message));
    }
    ASSERT_EQ(received.size(), sent.size()) << "chunks of " << chunk;
    for (size_t i = 0; i < sent.size(); ++i) EXPECT_EQ(received[i], ProtocolParser::Pack(sent[i]));
  }
}

TEST(ProtocolParser, RefusesLengthsThatCannotBe) {
  for (int firstByte : {0x00, 0x7F, 0xFF}) {  // 3 bytes, 2 GB, negative
    ProtocolParser parser;
    // Without a payload the length is 7, so 3 is too short for a message even though 11 bytes are
    // there.
    parser.AppendBytes(Bytes({firstByte, 0, 0, 3, 0, 0, 0, 0, 0, 0, 0}));
    EXPECT_ANY_THROW(parser.Unpack());
  }
}

}  // namespace
}  // namespace communication
