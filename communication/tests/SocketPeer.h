#pragma once

#include <gtest/gtest.h>

#include <functional>

#include "communication/session/ProtocolParser.h"
#include "core/tests/TestWorld.h"
#include "platform/network/Socket.h"

namespace communication {

// The other end of a real connection, played by the test.
struct SocketPeer {
  void Accept() { socket = listener.Accept(); }

  void Send(const Message& message) { socket->SendAll(ProtocolParser::Pack(message)); }

  // Waits for the next message of the client, which has been queued.
  Message Receive() {
    for (;;) {
      if (auto message = parser.Unpack()) return *message;
      std::byte buffer[1024];
      parser.AppendBytes(std::span(buffer).first(socket->Receive(buffer)));
    }
  }

  platform::Listener listener;
  std::shared_ptr<platform::Socket> socket;
  ProtocolParser parser;
};

// Runs short frames until then; the test fails when it takes too long.
inline void RunUntil(core::TestWorld& world, const std::function<bool()>& condition) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!condition()) {
    world.Frame(0.0002f);
    ASSERT_LT(std::chrono::steady_clock::now(), end);
  }
}

}  // namespace communication
