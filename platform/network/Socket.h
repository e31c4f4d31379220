#pragma once

#include <atomic>
#include <cstddef>
#include <memory>
#include <mutex>
#include <span>

#include "platform/network/IpAddress.h"

namespace platform {

// A connection whose calls wait until they are done. Close ends them at once, from any thread:
//
//   auto socket = std::make_shared<Socket>(address.isV6, Socket::Kind::Stream);
//   socket->Connect(address, 1935);        on a thread of its own
//   while (size_t count = socket->Receive(buffer)) ...
//   socket->Close();                       on another
//
// One thread may send while another receives. Failures, and calls that were ended, throw a base::IOException.
class Socket {
 public:
  enum class Kind { Stream, Datagram };

  Socket(bool isV6, Kind kind);
  ~Socket();
  Socket(const Socket&) = delete;
  Socket& operator=(const Socket&) = delete;

  void SetNoDelay(bool value);              // small packets leave at once
  void AcknowledgeAtOnce();                 // what has come, for a peer whose small packets wait for that
  void SetLinger(int seconds);              // 0: closing resets the connection
  void SetReceiveBufferSize(int32_t size);  // the system may round it up
  int32_t ReceiveBufferSize();
  void SetDontFragment();

  void Connect(const IpAddress& address, uint16_t port);
  void SendAll(std::span<const std::byte> bytes);
  size_t SendNow(std::span<const std::byte> bytes);  // as many as go without waiting for the peer
  size_t Receive(std::span<std::byte> into);         // 0 when the peer has closed

  // As the last call found it.
  bool IsConnected() const { return isConnected; }

  void Close();

 private:
  friend class Listener;
  class Use;
  explicit Socket(int handle);

  bool WaitFor(short events);  // false when Close has been called
  void WaitForClose(int milliseconds);
  void Release();
  [[noreturn]] void Fail(const char* what, int error);

  // The system's handle is given back when the last call has left, as its number may then belong to another file.
  int handle;
  int wake;  // readable from Close on
  std::atomic<bool> isConnected = false;
  std::mutex lock;
  int users = 0;
  bool isClosed = false;
};

// Keeps a free port of this machine for listeners that come and go. Between them, connections to it are refused.
class ReservedPort {
 public:
  ReservedPort();
  uint16_t Number() const { return number; }

 private:
  Socket socket{false, Socket::Kind::Stream};
  uint16_t number;
};

// Waits for connections, on this machine or from outside.
class Listener {
 public:
  // Port 0 takes a free one.
  explicit Listener(const IpAddress& address = IpAddress::Loopback(), uint16_t port = 0);

  uint16_t Port() const { return port; }

  // Waits for the next one; none when Close has been called.
  std::shared_ptr<Socket> Accept();

  void Close() { socket.Close(); }

 private:
  friend class ReservedPort;
  static std::shared_ptr<Socket> Welcome(int peer);
  static uint16_t Bind(Socket& socket, const IpAddress& address, uint16_t port);  // which one it got

  Socket socket;
  uint16_t port;
};

}  // namespace platform
