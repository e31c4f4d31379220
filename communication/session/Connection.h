#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "communication/session/Message.h"
#include "platform/network/Socket.h"

namespace communication {

// A connected socket, with a thread that writes queued messages and one that cuts messages out of what comes. It ends
// with the first failure, or by Close, after which it reports nothing more.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  // Reports come on the main thread, in the order in which things happened.
  class Observer {
   public:
    // `isAnswered`: something has come since it was written.
    virtual void OnSent(Connection& connection, Message& message, bool isAnswered) = 0;
    virtual void OnReceived(Connection& connection, std::vector<Message>& messages) = 0;  // none: only a part of one
    virtual void OnSendFailed(Connection& connection, Message& message) = 0;
    virtual void OnReceiveFailed(Connection& connection) = 0;
    virtual void OnClosedByPeer(Connection& connection) = 0;

   protected:
    ~Observer() = default;
  };

  // Datagrams travel as payloads, without a frame.
  Connection(std::shared_ptr<platform::Socket> socket, bool hasFrames, std::weak_ptr<Observer> observer);
  ~Connection() { Close(); }

  void Start();

  // From any thread.
  void Send(Message message, bool isFramed = true);
  void Close();
  bool IsConnected() const { return socket->IsConnected(); }
  void Flush(std::chrono::milliseconds timeout);  // until all has been written, or it closes

 private:
  struct Outgoing {
    Message message;
    bool isFramed;
  };

  void SendQueued();
  void Receive();
  std::optional<Outgoing> TakeNext();

  template <class Report>
  void Post(Report report);

  const std::shared_ptr<platform::Socket> socket;
  const bool hasFrames;
  const std::weak_ptr<Observer> observer;
  std::atomic<int32_t> receivedCount = 0;

  std::mutex lock;  // guards all below
  std::condition_variable changed;
  std::deque<Outgoing> queue;
  bool isWriting = false;
  bool isClosed = false;
};

}  // namespace communication
