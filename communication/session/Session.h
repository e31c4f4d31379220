#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "communication/session/Communicator.h"
#include "communication/session/GuardedHandlers.h"
#include "communication/session/RequestQueue.h"
#include "communication/session/SerializationStrategy.h"
#include "communication/session/SessionSettings.h"
#include "core/registry/LookupFactory.h"

namespace communication {

class SessionServerClock;

// The conversation with one server, which goes on when its connection is lost and made again.
//
//   Session& world = *Session::Instance()[ServerType::World];
//   world.Connect(address, port, settings, std::make_shared<SerializationStrategy>());
//   world.Send(code, &request, [](int32_t code, const std::shared_ptr<Communication::Record>& answer) { ... });
//
// Every request ends in its handler, once, in a later frame. It gets no answer when there is no session, when the
// session ends, when a request that may be lost was lost, when the answer doesn't come in time or can't be read, and
// when it has no content. Time counts only while there is a connection.
//
// The server gives the session an id at the first handshake and is shown it at the next ones. Requests stay in a queue
// until they are answered and go out again after a new handshake; the server and we both drop what comes twice. The
// server keeps answers until we have them, so one that was lost is fetched by connecting anew. Without the session
// layer a session is a plain connection and ends with it.
//
// For the main thread, except Send, IsConnected and IsServerConnected.
class Session : public std::enable_shared_from_this<Session> {
 public:
  enum class SessionEventCode : int32_t {
    Connected,
    Disconnected,
    SessionExpired,
    ServerDisconnected,
    ServerConnected
  };

  // The host is null where the session had none.
  using SessionEvent = base::Callback<void(SessionEventCode code, const HostInfo* host)>;
  using OnReceive = base::Callback<void(int32_t handlerCode, const std::shared_ptr<Communication::Record>& message)>;

  // The sessions by ServerType, made when they are first asked for.
  using Registry = core::LookupFactory<int32_t, Session>;
  static Registry& Instance();
  static void ClearSessionFactory();  // the next use makes new ones

  explicit Session(std::shared_ptr<ICommunicator> communicator = std::make_shared<Communicator>());
  ~Session();

  void Connect(const std::string& hostname, int32_t port, const SessionSettings& settings,
               std::shared_ptr<const ISerializationStrategy> serializationStrategy, bool useNagle = true);
  void Connect(const HostInfo& host);  // does nothing when it is connected there
  void Disconnect();                   // tells the server; Disconnected comes when that is done

  bool IsConnected() const;  // stays true while a lost connection is made again
  bool IsServerConnected() const { return communicator->IsConnected(); }  // at this moment
  bool HandshakeDone() const;

  // Both reach their handlers two frames after they were raised.
  void SubscribeForSessionEvents(SessionEvent handler) { sessionEventHandlers.Add(std::move(handler)); }
  void UnubscribeFromSessionEvents(const SessionEvent& handler) { sessionEventHandlers.Remove(handler); }

  // `proto` and `handler` may be null. The message is written at once.
  void Send(int32_t handlerCode, const Communication::Record* proto, OnReceive handler = {});

  // For everything that comes with a code, responses and pushes alike, or for all that comes.
  void Subscribe(int32_t handlerCode, OnReceive callback) {
    handlerCodeDelegates[handlerCode].Add(std::move(callback));
  }
  void Unsubscribe(int32_t handlerCode, const OnReceive& callback);
  void SubscribeAll(OnReceive callback) { subscribeAllDelegates.Add(std::move(callback)); }
  void UnsubscribeAll(const OnReceive& callback) { subscribeAllDelegates.Remove(callback); }

  // While set, pushes wait; they are delivered when it is cleared.
  bool PostponeBroadcasts() const { return postponeBroadcasts; }
  void SetPostponeBroadcasts(bool value);

  // To the subscribers, as if it had come from the server.
  void SimulateResponse(int32_t handlerCode, std::shared_ptr<Communication::Record> proto);

  const std::string& SessionID() const { return sessionIdString; }  // empty unless it is text
  std::string CurrentHost() const { return currentHostInfo ? currentHostInfo->hostname : ""; }
  int32_t CurrentPort() const { return currentHostInfo ? currentHostInfo->port : 0; }
  const std::shared_ptr<const ISerializationStrategy>& SerializationStrategy() const { return serializationStrategy; }
  const std::shared_ptr<SessionServerClock>& ServerClock() const { return serverClock; }  // null where none is wanted

  int32_t reconnectInterval = 5000;  // milliseconds, as the next one
  int32_t pingInterval = 0;          // silence after which the server is asked whether it is there

 private:
  struct PendingRequest {
    int32_t handlerCode = 0;
    OnReceive handler = {};
    base::CallStack sender = {};
  };

  // The connection's life: SessionConnection.cpp
  void OnCommunicatorEvent(const CommunicatorEvent& event);
  void OnHandshakeEvent(const CommunicatorEvent& event);
  void OnConnectionEvent(const CommunicatorEvent& event);
  void OnPlainConnectionEvent(const CommunicatorEvent& event);
  void ProcessHandshakeResponse(const Message& response);
  void OnConnectionLost();
  void ReconnectLater();
  void ConnectAnew();
  bool FetchLostAnswers();  // false where that has been tried since the last answer
  void Abandon();
  void OnQuit();
  void RaiseSessionEvent(SessionEventCode code, const std::optional<HostInfo>& host);
  void RestartPingTimer();
  void SendPing(bool isRequest);

  // What travels: Session.cpp
  Message NewMessage(MessageType type, int32_t handlerCode = 0);
  bool CanSend() const;
  bool SendNextQueued();
  void Receive(Message& message);
  bool IsNew(const Message& message);
  void Acknowledge(const Message& message);
  void Process(const Message& message);
  void Deliver(int32_t handlerCode, PendingRequest request, std::shared_ptr<Communication::Record> message);
  void EndWithoutAnswer(PendingRequest request);
  void EndPendingWithoutAnswer(const base::Callback<bool(int32_t transactionId)>& isOver);
  void UpdateOutsideWork();

  const std::shared_ptr<ICommunicator> communicator;
  std::shared_ptr<const ISerializationStrategy> serializationStrategy;
  std::shared_ptr<SessionServerClock> serverClock;
  bool useSessionLayerLogic = false;

  // Guards what Send uses; taken before the communicator's own lock.
  mutable std::recursive_mutex connectionLock;
  std::vector<std::byte> sessionId;  // empty when there is no session
  bool isHandshaking = false;        // nothing else may be sent yet
  int32_t transactionId = 0;
  std::map<int32_t, PendingRequest> transactionDelegates;  // by transaction id
  RequestQueue queuedMessages;
  std::optional<platform::OutsideWork> awaitsAnswers;

  std::string sessionIdString;
  std::optional<HostInfo> currentHostInfo;
  int32_t connectionId = 0;  // counts the attempts to connect
  bool sessionKillSent = false;
  std::shared_ptr<Session> self;  // while the server is told of the end, though everybody else has let go
  std::shared_ptr<core::ITimer> reconnectTimer;
  std::shared_ptr<core::ITimer> pingTimer;

  int32_t lastReceivedTransactionID = -1;
  int32_t lastReceivedBroadcastID = 0;  // 0 before the first
  bool hasFetchedLostAnswers = false;
  std::vector<Message> unsentAcks;
  bool postponeBroadcasts = false;
  std::vector<Message> postponedBroadcasts;

  GuardedHandlers<SessionEventCode, const HostInfo*> sessionEventHandlers;
  GuardedHandlers<int32_t, const std::shared_ptr<Communication::Record>&> subscribeAllDelegates;
  std::unordered_map<int32_t, GuardedHandlers<int32_t, const std::shared_ptr<Communication::Record>&>>
      handlerCodeDelegates;
};

constexpr auto EnumNames(Session::SessionEventCode) {
  using enum Session::SessionEventCode;
  return std::to_array<base::EnumName<Session::SessionEventCode>>({{Connected, "Connected"},
                                                                   {Disconnected, "Disconnected"},
                                                                   {SessionExpired, "SessionExpired"},
                                                                   {ServerDisconnected, "ServerDisconnected"},
                                                                   {ServerConnected, "ServerConnected"}});
}

// Hears of everything that happens to sessions. Start-up registers one with the registry, which leads to the analytics.
class SessionTracker {
 public:
  virtual ~SessionTracker() = default;
  virtual void SessionHandshakeEvent(EventCode code, const std::string& hostname) = 0;
  virtual void SessionConnectionEvent(EventCode code, const std::string& hostname) = 0;
  virtual void SessionEvent(Session::SessionEventCode code, const std::string& hostname) = 0;
};

}  // namespace communication
