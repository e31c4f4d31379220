#pragma once

#include <chrono>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "base/Event.h"
#include "communication/session/Connection.h"
#include "communication/session/DnsResolver.h"
#include "platform/frame/OutsideWork.h"

namespace core {
class ITimer;
}
namespace communication {

enum class Protocol : int32_t { Tcp = 6, Udp = 17 };

struct HostInfo {
  std::string hostname;
  int32_t port = 0;
  Protocol protocol = Protocol::Tcp;

  std::string ToText() const;  // "Tcp://world.example:1935"
  friend bool operator==(const HostInfo&, const HostInfo&) = default;
};

enum class EventCode : int32_t {
  ConnectFinished,
  ConnectFailed,
  SendFinished,
  SendFailed,
  Receiving,
  ReceiveFinished,
  ReceiveFailed,
  Disconnected,         // by the peer
  DisconnectedTimeout,  // the peer was silent for too long
};

constexpr auto EnumNames(EventCode) {
  using enum EventCode;
  return std::to_array<base::EnumName<EventCode>>({{ConnectFinished, "ConnectFinished"},
                                                   {ConnectFailed, "ConnectFailed"},
                                                   {SendFinished, "SendFinished"},
                                                   {SendFailed, "SendFailed"},
                                                   {Receiving, "Receiving"},
                                                   {ReceiveFinished, "ReceiveFinished"},
                                                   {ReceiveFailed, "ReceiveFailed"},
                                                   {Disconnected, "Disconnected"},
                                                   {DisconnectedTimeout, "DisconnectedTimeout"}});
}

// What happened to a connection. Good during the call only.
struct CommunicatorEvent {
  EventCode code;
  int32_t context;  // as it was given to Connect
  const HostInfo& host;
  Message* message = nullptr;  // the one that was sent, not sent or received; a datagram is only a payload
};

// The transport under a session. Events come on the main thread, never inside a call; all failures are events.
class ICommunicator {
 public:
  virtual ~ICommunicator() = default;

  base::Event<const CommunicatorEvent&> EventDelegates;

  int32_t connectTimeoutMillis = 10000;
  int32_t requestTimeoutMillis = 10000;
  bool useNagle = true;  // small packets wait for each other

  virtual bool IsConnected() const = 0;
  virtual bool IsCurrentHost(const HostInfo& host) const = 0;
  virtual void Connect(const HostInfo& host, int32_t context) = 0;  // after a Disconnect
  virtual void Disconnect() = 0;                                    // raises no event

  // From any thread. What is sent without a connection is dropped.
  virtual void Send(Message message) = 0;
  virtual void Send(std::vector<std::byte> rawBytes) = 0;

  // Waits until all has been written, at most that long.
  virtual void Flush(std::chrono::milliseconds timeout) = 0;
};

// Connects to whichever of a host's addresses answers first, and reports what happens there.
//
// The time-out for requests measures silence. It begins when a message that expects an answer was written, begins anew
// with whatever comes, and is over when a whole message has come.
class Communicator final : public ICommunicator,
                           private Connection::Observer,
                           public std::enable_shared_from_this<Communicator> {
 public:
  ~Communicator() override;

  bool IsConnected() const override;
  bool IsCurrentHost(const HostInfo& host) const override;
  void Connect(const HostInfo& host, int32_t context) override;
  void Disconnect() override;
  void Send(Message message) override;
  void Send(std::vector<std::byte> rawBytes) override;
  void Flush(std::chrono::milliseconds timeout) override;

  // Since it was made.
  int32_t ConnectionTimedOutCount() const { return connectionTimedOutCount; }
  int32_t ConnectionFailureCount() const { return connectionFailureCount; }
  int32_t SendFailedCount() const { return sendFailedCount; }
  int32_t DnsResolveFailedCount() const { return dnsResolveFailedCount; }

 private:
  struct ConnectChannel;

  void OnDnsResolved(const DnsResolver::Job& job, const DnsResolver::Addresses& addresses);
  void StartConnecting(const platform::IpAddress& address);
  void OnConnectEnded(const std::shared_ptr<ConnectChannel>& channel);
  void OnConnectTimeout();

  void OnSent(Connection& from, Message& message, bool isAnswered) override;
  void OnReceived(Connection& from, std::vector<Message>& messages) override;
  void OnSendFailed(Connection& from, Message& message) override;
  void OnReceiveFailed(Connection& from) override;
  void OnClosedByPeer(Connection& from) override;
  void OnRequestTimeout();
  void RestartRequestTimer();
  void StopRequestTimer();

  void Queue(Message message, bool isFramed);
  void End(EventCode code, Message* message = nullptr);
  void Raise(EventCode code, Message* message = nullptr);
  void RaiseInNextFrame(EventCode code);
  void NotifyDelegates(EventCode code, int32_t ofContext, const HostInfo& host, Message* message);

  std::optional<HostInfo> currentHost;  // of the latest Connect; none when disconnected
  int32_t context = 0;
  DnsResolver::Job dnsResolveJob;
  std::vector<std::shared_ptr<ConnectChannel>> connectChannels;  // attempts under way
  std::shared_ptr<core::ITimer> connectTimer;
  std::shared_ptr<core::ITimer> requestTimer;

  mutable std::mutex connectionLock;  // guards the next two, which Send uses from any thread
  std::shared_ptr<Connection> connection;
  std::optional<platform::OutsideWork> awaitsAnswer;

  int32_t connectionTimedOutCount = 0;
  int32_t connectionFailureCount = 0;
  int32_t sendFailedCount = 0;
  int32_t dnsResolveFailedCount = 0;
};

}  // namespace communication
