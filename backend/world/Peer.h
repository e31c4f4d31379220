#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "backend/world/Faults.h"
#include "communication/session/Message.h"
#include "platform/network/Socket.h"

namespace backend {

// A client's connection. What is queued goes out in its order, whichever threads queue and flush.
class Peer {
 public:
  Peer(std::shared_ptr<platform::Socket> socket, FaultPlan& faults) : socket(std::move(socket)), faults(faults) {}

  void Queue(const communication::Message& message);
  void Flush();     // may wait for the client: without a lock that others need
  void FlushNow();  // what the client has room for

  // The part of `into` that has been filled; empty when the connection is over.
  std::span<const std::byte> Receive(std::span<std::byte> into);

  void Close();
  bool IsConnected() const { return socket->IsConnected(); }

 private:
  void Flush(bool waits);
  size_t Send(std::span<const std::byte> bytes, bool waits);  // how many need no other try
  void Cut(bool isPolite);

  const std::shared_ptr<platform::Socket> socket;
  FaultPlan& faults;

  std::mutex lock;  // guards the next two
  std::vector<std::byte> outbox;
  bool isFlushing = false;
};

}  // namespace backend
