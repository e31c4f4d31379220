/*
 * Looks up a host, tries all its addresses at once and keeps the first socket that connects.
 * Look-ups and attempts report back through callbacks that hold this object weakly, and late
 * results are recognised and dropped. From then on the Connection reports through the Observer
 * methods, which run the silence timer and turn what happened into events. Failures of a live
 * connection go through End, which disconnects before it tells anyone.
 */
#include "communication/session/Communicator.h"

#include <system_error>
#include <thread>

#include "core/AppEvents.h"
#include "core/QvLog.h"
#include "core/QvTimer.h"

namespace communication {
namespace {

constexpr int32_t ReceiveBufferSize = 8192;

float Seconds(int32_t milliseconds) { return float(milliseconds) / 1000; }

void Terminate(std::shared_ptr<core::ITimer>& timer) {
  if (timer) timer->Terminate();
  timer = nullptr;
}

}  // namespace

// An attempt to connect to one address.
struct Communicator::ConnectChannel {
  platform::IpAddress address;
  std::shared_ptr<platform::Socket> socket;
  platform::OutsideWork outsideWork;
};

std::string HostInfo::ToText() const {
  return (protocol == Protocol::Tcp ? "Tcp://" : "Udp://") + hostname + ":" + std::to_string(port);
}

Communicator::~Communicator() { Disconnect(); }

bool Communicator::IsConnected() const {
  const std::lock_guard guard(connectionLock);
  return connection && connection->IsConnected();
}

// False while attempts are still under way. The protocol isn't compared.
bool Communicator::IsCurrentHost(const HostInfo& host) const {
  const std::lock_guard guard(connectionLock);
  return connection && currentHost && currentHost->hostname == host.hostname && currentHost->port == host.port;
}

void Communicator::Connect(const HostInfo& host, int32_t newContext) {
  Disconnect();
  currentHost = host;
  context = newContext;
  connectTimer = core::QvTimer::Starter().Start(Seconds(connectTimeoutMillis), {this, &Communicator::OnConnectTimeout});

  dnsResolveJob = nullptr;
  // Disconnect doesn't stop a look-up. Its answer is dropped later, because the job is no longer
  // the current one or because there is no host.
  dnsResolveJob = DnsResolver::Resolve(
      host.hostname, [self = weak_from_this()](const DnsResolver::Job& job, const DnsResolver::Addresses& addresses) {
        if (const auto alive = self.lock()) alive->OnDnsResolved(job, addresses);
      });
}

void Communicator::Disconnect() {
  std::shared_ptr<Connection> ended;
  {
    const std::lock_guard guard(connectionLock);
    // Only the swap needs the lock; closing happens outside it, so that threads in Send don't wait
    // for it.
    ended.swap(connection);
    awaitsAnswer.reset();
  }
  if (ended) ended->Close();
  // An attempt that still runs holds its channel itself. When it ends, OnConnectEnded no longer
  // finds it in the list.
  for (const auto& channel : connectChannels) channel->socket->Close();
  connectChannels.clear();
  currentHost.reset();
  Terminate(connectTimer);
  Terminate(requestTimer);
}

void Communicator::OnDnsResolved(const DnsResolver::Job& job, const DnsResolver::Addresses& addresses) {
  if (job != dnsResolveJob) return core::QvLog::Error("Obsolete DNS resolve");
  dnsResolveJob = nullptr;
  if (!currentHost) return;

  for (const auto& address : addresses) {
    try {
      StartConnecting(address);
    } catch (...) {
      // One bad address doesn't keep the others from being tried.
      core::QvLog::Error("Error looking up " + address.ToText(), base::Exception::Current());
    }
  }
  if (!connectChannels.empty()) return;
  // Counts only look-ups without any address, not addresses that couldn't be tried.
  if (addresses.empty()) ++dnsResolveFailedCount;
  RaiseInNextFrame(EventCode::ConnectFailed);
}

void Communicator::StartConnecting(const platform::IpAddress& address) {
  const bool isTcp = currentHost->protocol == Protocol::Tcp;
  const auto socket = std::make_shared<platform::Socket>(
      address.isV6, isTcp ? platform::Socket::Kind::Stream : platform::Socket::Kind::Datagram);
  if (isTcp) {
    socket->SetLinger(0);
    socket->SetNoDelay(!useNagle);
  } else {
    socket->SetDontFragment();
  }
  socket->SetReceiveBufferSize(ReceiveBufferSize);

  const std::shared_ptr<ConnectChannel> channel(new ConnectChannel{address, socket, {}});
  // Connecting blocks, so each address has its own thread. The result is handled in a later
  // update, when the channel is already in the list.
  std::thread([channel, port = uint16_t(currentHost->port), self = weak_from_this()] {
    try {
      channel->socket->Connect(channel->address, port);
    } catch (const base::IOException&) {
      // the socket knows that it isn't connected
    }
    core::AppEvents::InvokeOnNextUpdate(
        [channel, self] {
          if (const auto alive = self.lock()) alive->OnConnectEnded(channel);
        },
        false);
  }).detach();
  connectChannels.push_back(channel);
}

void Communicator::OnConnectEnded(const std::shared_ptr<ConnectChannel>& channel) {
  if (std::erase(connectChannels, channel) == 0) return;  // another one was faster, or nobody waits any more

  if (!channel->socket->IsConnected()) {
    // Counted per address, while the event comes once: if both of two addresses fail, the count
    // grows by 2 and ConnectFailed is raised after the second.
    ++connectionFailureCount;
    if (connectChannels.empty()) Raise(EventCode::ConnectFailed);
    return;
  }

  for (const auto& slower : connectChannels) slower->socket->Close();
  connectChannels.clear();
  Terminate(connectTimer);
  // Shares ownership with this object but points to its Observer part. As that base is private,
  // the plain conversion between shared pointers wouldn't compile.
  const std::shared_ptr<Observer> observer(shared_from_this(), this);
  const auto winner = std::make_shared<Connection>(channel->socket, currentHost->protocol == Protocol::Tcp, observer);
  {
    const std::lock_guard guard(connectionLock);
    // Set before Start, so that End can close the connection if Start fails.
    connection = winner;
  }
  try {
    winner->Start();
  } catch (const std::system_error& error) {  // there are too many threads
    core::QvLog::Error("Can't use the connection: " + std::string(error.what()));
    ++connectionFailureCount;
    return End(EventCode::ConnectFailed);
  }
  Raise(EventCode::ConnectFinished);
}

// A look-up that still runs may yet lead to a connection.
void Communicator::OnConnectTimeout() {
  connectTimer = nullptr;
  for (const auto& channel : connectChannels) channel->socket->Close();
  connectChannels.clear();
  ++connectionTimedOutCount;
  // Raise and not End: the host must stay known for a look-up that is still running.
  Raise(EventCode::ConnectFailed);
}

void Communicator::Send(Message message) { Queue(std::move(message), true); }

void Communicator::Send(std::vector<std::byte> rawBytes) {
  Queue({.payload = std::move(rawBytes), .timeoutEnabled = false}, false);
}

void Communicator::Queue(Message message, bool isFramed) {
  // Held through the Send below, so that Disconnect can't take the connection away after the
  // check.
  const std::lock_guard guard(connectionLock);
  if (!connection) return;
  if (message.timeoutEnabled && !awaitsAnswer) awaitsAnswer.emplace();
  connection->Send(std::move(message), isFramed);
}

void Communicator::Flush(std::chrono::milliseconds timeout) {
  // Waiting under the lock would hold up every Send from other threads.
  if (connection) connection->Flush(timeout);
}

void Communicator::OnSent(Connection&, Message& message, bool isAnswered) {
  const bool isTimed = requestTimer && requestTimer->IsAlive();
  // A running timer isn't restarted by further messages: with 10 seconds allowed, one sent at 0
  // and another at 6, silence ends the connection at 10, not 16.
  if (message.timeoutEnabled && !isAnswered && !isTimed) RestartRequestTimer();
  Raise(EventCode::SendFinished, &message);
}

void Communicator::OnReceived(Connection& from, std::vector<Message>& messages) {
  // Something came, but no whole message yet: the peer is alive, so the silence is measured anew.
  if (messages.empty()) return RestartRequestTimer();
  StopRequestTimer();
  for (Message& message : messages) {
    // Without this check, Raise would read a host that Disconnect has already cleared.
    if (connection.get() != &from) return;  // a handler has disconnected
    Raise(EventCode::ReceiveFinished, &message);
  }
}

void Communicator::OnSendFailed(Connection&, Message& message) {
  ++sendFailedCount;
  End(EventCode::SendFailed, &message);
}

void Communicator::OnReceiveFailed(Connection&) { End(EventCode::ReceiveFailed); }
void Communicator::OnClosedByPeer(Connection&) { End(EventCode::Disconnected); }

void Communicator::OnRequestTimeout() {
  // The timer has just fired, so it is let go without being terminated.
  requestTimer = nullptr;
  End(EventCode::DisconnectedTimeout);
}

void Communicator::RestartRequestTimer() {
  Terminate(requestTimer);
  requestTimer = core::QvTimer::Starter().Start(Seconds(requestTimeoutMillis), {this, &Communicator::OnRequestTimeout});
}

void Communicator::StopRequestTimer() {
  Terminate(requestTimer);
  const std::lock_guard guard(connectionLock);
  awaitsAnswer.reset();
}

void Communicator::End(EventCode code, Message* message) {
  // Copied first, because Disconnect clears the host. As everything is closed before the event, a
  // handler may call Connect at once.
  const HostInfo host = *currentHost;
  Disconnect();
  NotifyDelegates(code, context, host, message);
}

void Communicator::Raise(EventCode code, Message* message) {
  // The copy keeps the event's host valid for the remaining handlers if one of them disconnects.
  NotifyDelegates(code, context, HostInfo(*currentHost), message);
}

void Communicator::RaiseInNextFrame(EventCode code) {
  core::AppEvents::InvokeOnNextUpdate(
      [self = weak_from_this(), code, context = context, host = *currentHost] {
        if (const auto alive = self.lock()) alive->NotifyDelegates(code, context, host, nullptr);
      },
      false);
}

void Communicator::NotifyDelegates(EventCode code, int32_t ofContext, const HostInfo& host, Message* message) {
  const CommunicatorEvent event = {code, ofContext, host, message};
  EventDelegates.ForEach([&](const base::Callback<void(const CommunicatorEvent&)>& handler) {
    // Each handler has its own try, so one that throws doesn't keep the event from the others.
    try {
      handler(event);
    } catch (...) {
      core::QvLog::FatalError("Error during Communicator.NotifyDelagates; eventCode = " + base::ToText(code) +
                                  ", socketInfo: " + host.ToText() +
                                  ", data = " + (message ? message->ToText() : host.ToText()),
                              base::Exception::Current());
    }
  });
}

}  // namespace communication
