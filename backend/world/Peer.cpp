#include "backend/world/Peer.h"

#include <thread>
#include <utility>

#include "base/Exception.h"
#include "communication/session/ProtocolParser.h"

namespace backend {
namespace {

constexpr size_t MaxWaiting = 64 << 20;  // bytes

}  // namespace

void Peer::Queue(const communication::Message& message) {
  const auto frame = communication::ProtocolParser::Pack(message);
  const std::lock_guard guard(lock);
  if (!socket->IsConnected()) return;                      // the session keeps what the client has to get later
  if (outbox.size() > MaxWaiting) return socket->Close();  // it doesn't read; what it missed comes when it is back
  outbox.insert(outbox.end(), frame.begin(), frame.end());
}

void Peer::Flush() { Flush(true); }
void Peer::FlushNow() { Flush(false); }

void Peer::Flush(bool waits) {
  std::unique_lock held(lock);
  if (isFlushing) return;  // that thread will see what came meanwhile
  isFlushing = true;
  while (!outbox.empty()) {
    const std::vector<std::byte> bytes = std::exchange(outbox, {});
    held.unlock();
    const size_t sent = Send(bytes, waits);
    held.lock();
    if (sent == bytes.size()) continue;
    outbox.insert(outbox.begin(), bytes.begin() + ptrdiff_t(sent), bytes.end());
    break;
  }
  isFlushing = false;
}

size_t Peer::Send(std::span<const std::byte> bytes, bool waits) {
  if (const auto delay = faults.TakeDelay(); delay.count() > 0) std::this_thread::sleep_for(delay);
  const auto share = faults.Sending(bytes.size());
  try {
    if (!waits && !share.isCut) return socket->SendNow(bytes);
    socket->SendAll(bytes.first(share.count));
  } catch (const base::IOException&) {
    return bytes.size();  // the client has gone; what it missed comes with its next connection
  }
  if (share.isCut) Cut(share.isPolite);
  return bytes.size();
}

void Peer::Close() {
  socket->Close();
  const std::lock_guard guard(lock);
  outbox = {};
}

std::span<const std::byte> Peer::Receive(std::span<std::byte> into) {
  try {
    const size_t count = socket->Receive(into);
    if (count == 0) return {};
    socket->AcknowledgeAtOnce();
    const auto share = faults.Receiving(count);
    if (share.isCut) Cut(share.isPolite);
    return into.first(share.count);
  } catch (const base::IOException&) {
    return {};
  }
}

void Peer::Cut(bool isPolite) {
  if (!isPolite) socket->SetLinger(0);
  socket->Close();
}

}  // namespace backend
