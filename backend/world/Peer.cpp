#include "backend/world/Peer.h"

#include <thread>

#include "base/Exception.h"
#include "communication/session/ProtocolParser.h"

namespace backend {

void Peer::Queue(const communication::Message& message) {
  const auto frame = communication::ProtocolParser::Pack(message);
  const std::lock_guard guard(lock);
  outbox.insert(outbox.end(), frame.begin(), frame.end());
}

void Peer::Flush() {
  std::unique_lock held(lock);
  if (isFlushing) return;  // that thread will see what came meanwhile
  isFlushing = true;
  while (!outbox.empty()) {
    std::vector<std::byte> bytes = std::exchange(outbox, {});
    held.unlock();
    Send(std::move(bytes));
    held.lock();
  }
  isFlushing = false;
}

void Peer::Send(std::vector<std::byte> bytes) {
  if (const auto delay = faults.TakeDelay(); delay.count() > 0) std::this_thread::sleep_for(delay);
  const auto share = faults.Sending(bytes.size());
  try {
    socket->SendAll(std::span(bytes).first(share.count));
  } catch (const base::IOException&) {
    return;  // the client has gone; what it missed comes with its next connection
  }
  if (share.isCut) Cut(share.isPolite);
}

std::span<const std::byte> Peer::Receive() {
  try {
    const size_t count = socket->Receive(inbox);
    if (count == 0) return {};
    socket->AcknowledgeAtOnce();
    const auto share = faults.Receiving(count);
    if (share.isCut) Cut(share.isPolite);
    return std::span(inbox).first(share.count);
  } catch (const base::IOException&) {
    return {};
  }
}

void Peer::Cut(bool isPolite) {
  if (!isPolite) socket->SetLinger(0);
  socket->Close();
}

}  // namespace backend
