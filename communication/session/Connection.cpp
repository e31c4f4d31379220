/*
 * Runs a socket with two detached threads: one takes messages from the queue and writes them, the
 * other reads bytes and turns them into messages. What either learns is posted to the main thread,
 * where the observer hears it unless the connection has been closed by then. The lock guards the
 * queue and the two flags, and one condition variable wakes both the writer and whoever waits in
 * Flush.
 */
#include "communication/session/Connection.h"

#include <thread>

#include "base/Exception.h"
#include "communication/session/ProtocolParser.h"
#include "core/AppEvents.h"

namespace communication {

Connection::Connection(std::shared_ptr<platform::Socket> socket, bool hasFrames, std::weak_ptr<Observer> observer)
    : socket(std::move(socket)), hasFrames(hasFrames), observer(std::move(observer)) {}

void Connection::Start() {
  // Both threads hold a shared_ptr to the connection, so it must already be owned by one, and the
  // destructor can't run before both have ended.
  std::thread(&Connection::Receive, shared_from_this()).detach();
  std::thread(&Connection::SendQueued, shared_from_this()).detach();
}

void Connection::Send(Message message, bool isFramed) {
  {
    const std::lock_guard guard(lock);
    if (isClosed) return;
    queue.push_back({std::move(message), isFramed});
  }
  changed.notify_all();
}

void Connection::Close() {
  {
    const std::lock_guard guard(lock);
    isClosed = true;
    queue.clear();
    changed.notify_all();
  }
  socket->Close();
}

void Connection::Flush(std::chrono::milliseconds timeout) {
  std::unique_lock held(lock);
  // An empty queue isn't enough: the last message has left it while its bytes are still being
  // written.
  changed.wait_for(held, timeout, [this] { return isClosed || (queue.empty() && !isWriting); });
}

template <class Report>
void Connection::Post(Report report) {
  core::AppEvents::InvokeOnNextUpdate(
      [self = shared_from_this(), report = std::move(report)]() mutable {
        const auto alive = self->observer.lock();
        // Asked at delivery, so a report posted before Close but run after it is dropped. The lock
        // is released before the observer is called, which may therefore call Send or Close
        // itself.
        const bool isOver = [&] {
          const std::lock_guard guard(self->lock);
          return self->isClosed;
        }();
        if (alive && !isOver) report(*alive, *self);
      },
      false);
}

std::optional<Connection::Outgoing> Connection::TakeNext() {
  std::unique_lock held(lock);
  // Coming back for more means that the previous message is written, so Flush has to be woken
  // before the wait below.
  isWriting = false;
  changed.notify_all();
  changed.wait(held, [this] { return isClosed || !queue.empty(); });
  if (isClosed) return std::nullopt;
  Outgoing next = std::move(queue.front());
  queue.pop_front();
  isWriting = true;
  return next;
}

void Connection::SendQueued() {
  while (auto next = TakeNext()) {
    // Taken before the write, so that an answer counts even if it arrives before SendAll returns:
    // with 5 here and 6 when the report runs, the message is answered.
    const int32_t receivedBefore = receivedCount;
    Message& message = next->message;
    try {
      socket->SendAll(next->isFramed ? ProtocolParser::Pack(message) : message.payload);
    } catch (const base::IOException&) {
      Post([message = std::move(message)](Observer& to, Connection& self) mutable { to.OnSendFailed(self, message); });
      return;
    }
    Post([message = std::move(message), receivedBefore](Observer& to, Connection& self) mutable {
      to.OnSent(self, message, self.receivedCount != receivedBefore);
    });
  }
}

void Connection::Receive() {
  ProtocolParser parser;
  try {
    std::vector<std::byte> buffer(size_t(socket->ReceiveBufferSize()));
    while (const size_t count = socket->Receive(buffer)) {
      const auto received = std::span(buffer).first(count);
      std::vector<Message> messages;
      const auto report = [&] {
        // Must come before the move below, which empties the list. A read with only part of a
        // frame adds 0.
        receivedCount += int32_t(messages.size());
        Post([messages = std::move(messages)](Observer& to, Connection& self) mutable {
          to.OnReceived(self, messages);
        });
      };
      if (!hasFrames) {
        messages.push_back({.payload = {received.begin(), received.end()}});
        report();
        continue;
      }

      parser.AppendBytes(received);
      try {
        while (auto message = parser.Unpack()) messages.push_back(std::move(*message));
      } catch (...) {
        report();  // what came before the broken frame
        throw;
      }
      report();
    }
    Post([](Observer& to, Connection& self) { to.OnClosedByPeer(self); });
  } catch (const base::IOException&) {
    Post([](Observer& to, Connection& self) { to.OnReceiveFailed(self); });
  }
}

}  // namespace communication
