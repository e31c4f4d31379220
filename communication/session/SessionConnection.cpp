/*
 * Takes a session through making, losing and remaking its connection. Connect starts an attempt
 * under a new connectionId; OnCommunicatorEvent drops events of earlier ones and handles the rest
 * by state: plain connection, handshake, established session, or ending. ReconnectLater and
 * ConnectAnew keep sessionId and the queue, so that the next handshake can resume the session,
 * while Abandon clears both and ends the pending requests. connectionLock must be recursive,
 * because these methods call one another while they hold it.
 */
#include "base/Text.h"
#include "communication/session/Session.h"
#include "communication/session/SessionServerClock.h"
#include "core/AppEvents.h"
#include "core/QvTimer.h"
#include "core/registry/IoCContainer.h"

namespace communication {
namespace {

float Seconds(int32_t milliseconds) { return float(milliseconds) / 1000; }

void Terminate(std::shared_ptr<core::ITimer>& timer) {
  if (timer) timer->Terminate();
  timer = nullptr;
}

std::shared_ptr<SessionTracker> Tracker() {
  if (!core::InjectionMapper::HasInstance<SessionTracker>()) return nullptr;
  return core::InjectionMapper::ResolveInstance<SessionTracker>();
}

std::shared_ptr<SessionServerClock> MakeServerClock(Session& session, const SessionSettings& settings) {
  if (core::InjectionMapper::Has<SessionServerClock, Session&, const SessionSettings&>())
    return core::InjectionMapper::Resolve<SessionServerClock, Session&, const SessionSettings&>(session, settings);
  return std::make_shared<SessionServerClock>(session, settings);
}

// Empty for bytes that are no text.
std::string TextOf(const std::vector<std::byte>& bytes) {
  std::string text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  // One character that can't be decoded makes the whole id count as no text.
  for (size_t position = 0; position < text.size();)
    if (base::NextCharacter(text, position) == base::ReplacementCharacter) return "";
  return text;
}

// Whether nothing more comes from that connection.
bool IsEnd(EventCode code) {
  using enum EventCode;
  return code == ConnectFailed || code == SendFailed || code == ReceiveFailed || code == Disconnected ||
         code == DisconnectedTimeout;
}

std::unique_ptr<Session::Registry>& SharedSessionFactory() {
  static std::unique_ptr<Session::Registry> factory;
  return factory;
}

}  // namespace

Session::Registry& Session::Instance() {
  auto& factory = SharedSessionFactory();
  if (!factory) factory = std::make_unique<Registry>();
  return *factory;
}

void Session::ClearSessionFactory() { SharedSessionFactory() = nullptr; }

Session::Session(std::shared_ptr<ICommunicator> communicator) : communicator(std::move(communicator)) {
  // `this->` is needed, as the parameter of the same name has just been moved from.
  this->communicator->EventDelegates += {this, &Session::OnCommunicatorEvent};
  core::AppEvents::Quit += {this, &Session::OnQuit};
}

Session::~Session() {
  // Unsubscribed before anything else: an event raised by Disconnect could reach
  // OnCommunicatorEvent, whose shared_from_this throws once the last owner is gone.
  core::AppEvents::Quit -= {this, &Session::OnQuit};
  communicator->EventDelegates -= {this, &Session::OnCommunicatorEvent};
  communicator->Disconnect();
  Terminate(pingTimer);
  Terminate(reconnectTimer);
  if (serverClock) serverClock->Terminate();
  EndPendingWithoutAnswer([](int32_t) { return true; });
}

void Session::Connect(const std::string& hostname, int32_t port, const SessionSettings& settings,
                      std::shared_ptr<const ISerializationStrategy> strategy, bool useNagle) {
  {
    // Send reads both of these on other threads.
    const std::lock_guard guard(connectionLock);
    useSessionLayerLogic = settings.useSessionLayerLogic;
    serializationStrategy = std::move(strategy);
  }
  communicator->connectTimeoutMillis = settings.connectTimeout;
  communicator->requestTimeoutMillis = settings.requestTimeout;
  communicator->useNagle = useNagle;
  pingInterval = settings.pingInterval;
  reconnectInterval = settings.reconnectInterval;

  if (serverClock) serverClock->Terminate();
  serverClock = settings.synchronizeTime ? MakeServerClock(*this, settings) : nullptr;
  Connect({.hostname = hostname, .port = port});
}

void Session::Connect(const HostInfo& host) {
  const std::lock_guard guard(connectionLock);
  if (!communicator->IsCurrentHost(host)) communicator->Disconnect();
  if (communicator->IsConnected()) return;

  Terminate(pingTimer);
  Terminate(reconnectTimer);
  // sessionId is left alone: when there is one, the handshake shows it to the server to resume the
  // session.
  isHandshaking = useSessionLayerLogic;
  sessionKillSent = false;
  currentHostInfo = host;
  // With the new number, events that still come from the attempt before are ignored.
  communicator->Connect(host, ++connectionId);
}

void Session::Disconnect() {
  const std::lock_guard guard(connectionLock);
  Terminate(reconnectTimer);
  if (sessionKillSent) return;  // it ends already
  if (!useSessionLayerLogic || !communicator->IsConnected() || !HandshakeDone()) return Abandon();

  // The owners may let go before the message is out; Abandon resets this when it was sent or the
  // connection ended.
  self = shared_from_this();
  sessionKillSent = true;
  communicator->Send(NewMessage(MessageType::SessionKill));
}

// There will be no more frames in which to hear that the server was told.
void Session::OnQuit() {
  Disconnect();
  communicator->Flush(std::chrono::milliseconds(300));
  // Abandon, which would do this, may not run any more. It comes last because it may release the
  // last owner.
  self = nullptr;
}

void Session::OnCommunicatorEvent(const CommunicatorEvent& event) {
  // Declared before the guard, so that it is destroyed after it: the lock must be released before
  // the session, and the mutex in it, can go.
  const auto alive = shared_from_this();
  const std::lock_guard guard(connectionLock);
  if (event.context != connectionId || !currentHostInfo) return;  // of an earlier connection

  if (const auto tracker = Tracker()) {
    isHandshaking ? tracker->SessionHandshakeEvent(event.code, currentHostInfo->hostname)
                  : tracker->SessionConnectionEvent(event.code, currentHostInfo->hostname);
  }
  if (sessionKillSent) {
    const bool isKill = event.message && event.message->Type() == MessageType::SessionKill;
    // Messages sent earlier finish too; only the kill's own SendFinished, or the end of the
    // connection, completes the ending.
    if (IsEnd(event.code) || (event.code == EventCode::SendFinished && isKill)) Abandon();
    return;
  }

  if (!useSessionLayerLogic)
    OnPlainConnectionEvent(event);
  else if (isHandshaking)
    OnHandshakeEvent(event);
  else
    OnConnectionEvent(event);
  UpdateOutsideWork();
}

void Session::OnHandshakeEvent(const CommunicatorEvent& event) {
  switch (event.code) {
    case EventCode::ConnectFinished: {
      Terminate(reconnectTimer);
      Message handshake = NewMessage(MessageType::Handshake);
      handshake.payload = sessionId;
      return communicator->Send(std::move(handshake));
    }
    case EventCode::ConnectFailed:
    case EventCode::SendFailed:
    case EventCode::ReceiveFailed: return ReconnectLater();
    case EventCode::ReceiveFinished: return ProcessHandshakeResponse(*event.message);
    case EventCode::Disconnected: return Abandon();
    case EventCode::DisconnectedTimeout:
      RaiseSessionEvent(SessionEventCode::ServerDisconnected, currentHostInfo);  // else nobody hears of a mute server
      return Connect(HostInfo(*currentHostInfo));
    case EventCode::SendFinished:
    case EventCode::Receiving: return;
  }
}

void Session::ProcessHandshakeResponse(const Message& response) {
  if (UnpackEncryptionType(response.messageType) != NoEncryption) {
    // Copied first, because Abandon clears currentHostInfo.
    const HostInfo host = *currentHostInfo;
    Abandon();
    return Connect(host);
  }
  if (response.Type() != MessageType::Handshake) {
    core::QvLog::Error("No answer to the handshake: " + response.ToText(), "Session");
    return ReconnectLater();
  }
  // Another id than ours means that the session we wanted to resume is gone. SessionExpired is
  // then followed by Disconnected, which Abandon raises.
  if (!sessionId.empty() && sessionId != response.payload) {
    RaiseSessionEvent(SessionEventCode::SessionExpired, std::nullopt);
    return Abandon();
  }

  // Tested before sessionId is set: Connected is raised once for a session, ServerConnected after
  // each handshake.
  if (sessionId.empty()) RaiseSessionEvent(SessionEventCode::Connected, currentHostInfo);
  sessionId = response.payload;
  sessionIdString = TextOf(sessionId);
  RaiseSessionEvent(SessionEventCode::ServerConnected, currentHostInfo);

  // Before sending, since CanSend refuses during a handshake.
  isHandshaking = false;
  for (Message& acknowledgement : std::exchange(unsentAcks, {})) communicator->Send(std::move(acknowledgement));
  // With nothing to send, a ping asks the server for a sign of life; the ping timer starts only
  // when something is received.
  if (!SendNextQueued()) SendPing(true);
}

void Session::OnConnectionEvent(const CommunicatorEvent& event) {
  switch (event.code) {
    case EventCode::ReceiveFinished: return Receive(*event.message);
    case EventCode::SendFinished: SendNextQueued(); return;
    case EventCode::SendFailed:
      // A request that needs no acknowledgement left the queue when it was sent, but this one is
      // known to have failed and may go again. It is put back before OnConnectionLost, which would
      // otherwise end it. If it is still queued, Add keeps the entry there.
      if (event.message->Type() == MessageType::Request)
        queuedMessages.Add(std::move(*event.message));
      else if (event.message->Type() == MessageType::Ack)
        unsentAcks.push_back(std::move(*event.message));
      OnConnectionLost();
      return ReconnectLater();
    case EventCode::ConnectFailed:
    case EventCode::ReceiveFailed: OnConnectionLost(); return ReconnectLater();
    case EventCode::Disconnected:
    case EventCode::DisconnectedTimeout: return ConnectAnew();
    case EventCode::ConnectFinished:
    case EventCode::Receiving: return;
  }
}

void Session::OnPlainConnectionEvent(const CommunicatorEvent& event) {
  if (event.code == EventCode::ConnectFinished) RaiseSessionEvent(SessionEventCode::Connected, event.host);
  if (event.code == EventCode::ReceiveFinished) Receive(*event.message);
  // Nothing is resumed without the session layer, so even a failed attempt to connect ends here.
  if (IsEnd(event.code)) Abandon();
}

// Whatever is unanswered goes out again with the next connection, except what may be lost: nobody knows whether that
// has arrived.
void Session::OnConnectionLost() {
  queuedMessages.Rewind();
  // A request that is not in the queue was sent and needs no acknowledgement; those not yet sent
  // are still queued and survive.
  EndPendingWithoutAnswer([this](int32_t id) { return !queuedMessages.Contains(id); });
}

void Session::ConnectAnew() {
  OnConnectionLost();
  RaiseSessionEvent(SessionEventCode::ServerDisconnected, currentHostInfo);
  communicator->Disconnect();
  Connect(HostInfo(*currentHostInfo));
}

bool Session::FetchLostAnswers() {
  // IsNew clears the flag with each answer it takes, so a server that has lost an answer for good
  // doesn't make us connect anew again and again.
  if (std::exchange(hasFetchedLostAnswers, true)) return false;
  ConnectAnew();
  return true;
}

void Session::ReconnectLater() {
  communicator->Disconnect();
  Terminate(pingTimer);
  RaiseSessionEvent(SessionEventCode::ServerDisconnected, currentHostInfo);
  if (reconnectInterval < 1) return Connect(HostInfo(*currentHostInfo));

  Terminate(reconnectTimer);
  // currentHostInfo is set when this runs, because Abandon, which clears it, also terminates the
  // timer.
  reconnectTimer = core::QvTimer::Starter().Start(Seconds(reconnectInterval), [this] {
    if (!communicator->IsConnected()) Connect(HostInfo(*currentHostInfo));
  });
}

void Session::Abandon() {
  // Taken first: OnCommunicatorEvent ignores events while there is no host, so what Disconnect
  // raises can't lead back here.
  const auto host = std::exchange(currentHostInfo, std::nullopt);
  communicator->Disconnect();
  Terminate(pingTimer);
  Terminate(reconnectTimer);
  sessionKillSent = false;
  isHandshaking = false;
  sessionId.clear();
  sessionIdString.clear();
  queuedMessages.Clear();
  postponedBroadcasts.clear();
  unsentAcks.clear();
  // The next session may start with any broadcast id. lastReceivedTransactionID stays, as
  // transactionId isn't reset either and later ids are higher.
  lastReceivedBroadcastID = 0;
  hasFetchedLostAnswers = false;
  EndPendingWithoutAnswer([](int32_t) { return true; });
  RaiseSessionEvent(SessionEventCode::Disconnected, host);
  UpdateOutsideWork();
  self = nullptr;
}

void Session::RaiseSessionEvent(SessionEventCode code, const std::optional<HostInfo>& host) {
  // When there is no handler now, one added within the next two frames doesn't hear of this event.
  if (!sessionEventHandlers.IsEmpty()) {
    // The host is copied, because currentHostInfo may have changed or be empty by then.
    const auto dispatch = [alive = shared_from_this(), code, host] {
      alive->sessionEventHandlers.Call("Exception caught in a SessionEvent handler.", code, host ? &*host : nullptr);
    };
    core::AppEvents::InvokeAfterFrames(2, dispatch, false);
  }
  if (const auto tracker = Tracker()) tracker->SessionEvent(code, CurrentHost());
}

void Session::RestartPingTimer() {
  Terminate(pingTimer);  // not moved: the date may have been set since the last frame
  pingTimer =
      core::QvTimer::Starter().Start(base::TimeSpan::FromMilliseconds(pingInterval), [this] { SendPing(true); });
}

void Session::SendPing(bool isRequest) {
  // Pings skip the queue, so a lost one isn't repeated, but each takes a transaction id. The
  // timeout is on only for one that asks.
  Message ping = NewMessage(MessageType::PING, isRequest ? 0 : 1);
  ping.timeoutEnabled = isRequest;
  communicator->Send(std::move(ping));
}

}  // namespace communication
