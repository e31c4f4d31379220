#pragma once

#include "communication/chat/ChatSerializationStrategy.h"
#include "communication/session/Session.h"
#include "core/registry/GenericSingletonEventDispatcher.h"
#include "wire/messages/Chat.h"

namespace core {
class ITimer;
}

namespace communication {

// What all chat models have in common, whatever their class.
class ChatRoom {
 public:
  static constexpr int32_t DefaultMaximumMessageLength = 100;
  static constexpr double DefaultReconnectInterval = 5;

  static constexpr core::EventType ChatServerConnectionErrorEvent{"ChatServerConnectionErrorEvent"};
  static constexpr core::EventType ChatServerConnectionEstablishedEvent{"ChatServerConnectionEstablishedEvent"};

  enum class DefaultChatTypes : int32_t { Text, Online, Away, Offline, Join, Leave, Kick };

  static Session& ChatServerSession();

  // One at a time: after an error too, Clear must come first.
  void LoginToChatServer(const std::string& chatServerUrl, int32_t port, const std::string& alias,
                         const std::string& user, const std::string& pass, const std::string& room,
                         std::shared_ptr<Communication::ChatClientInfo> clientInfo);

  // False when nothing was sent: without a login, or for blank texts. Too long ones are cut.
  bool SendMessage(const std::string& text);

  int64_t ServerTimeDelta() const { return serverTimeDelta; }  // our clock minus the server's, in milliseconds
  void SetServerTimeDelta(int64_t value) { serverTimeDelta = value; }
  int32_t MaximumMessageLength() const { return maximumMessageLength; }  // in 16-bit units
  void SetMaximumMessageLength(int32_t value);                           // from 1 up, others are ignored
  double ReconnectInterval() const { return reconnectInterval; }         // seconds
  void SetReconnectInterval(double value);                               // from 0 up, others are ignored

 protected:
  ChatRoom() = default;
  ~ChatRoom();

  virtual core::EventDispatcher& Dispatcher() = 0;

  virtual void OnChatServerLogin(const std::shared_ptr<Communication::ChatHistory>&) { isLoggedIn = true; }
  virtual void OnNewMessageReceived(const Communication::ChatMessage&) {}
  virtual void OnFriendOnlineStatusChanged(const std::string& /*userId*/, int32_t /*messageType*/) {}
  virtual void OnConnectionError() { isLoggedIn = false; }

  void Leave();

  std::shared_ptr<core::ITimer> reconnectTimer;  // for models that connect again
  bool isLoggedIn = false;

 private:
  void Connect();
  void OnConnected(Session::SessionEventCode code, const HostInfo* host);
  void WatchSession(Session::SessionEventCode code, const HostInfo* host);
  void SendLogin();
  void OnLoginResponse(int32_t handlerCode, const std::shared_ptr<Communication::Record>& message);
  void OnBroadcast(int32_t handlerCode, const std::shared_ptr<Communication::Record>& message);
  void ReportConnectionError();
  void Unsubscribe(Session& from);

  std::string serverUrl, alias, username, password, roomId;
  int32_t serverPort = -1;
  std::shared_ptr<Communication::ChatClientInfo> clientInfo;
  bool isInitialized = false;
  int32_t maximumMessageLength = DefaultMaximumMessageLength;
  double reconnectInterval = DefaultReconnectInterval;
  int64_t serverTimeDelta = 0;
  std::weak_ptr<Session> session;  // the one we have subscribed to
  std::shared_ptr<int> life = std::make_shared<int>();
};

// Takes part in one chat room. A game's model derives from it and overrides what it wants to hear of.
//
//   class ClubChat : public ChatModelBase<ClubChat> { void OnNewMessageReceived(const ChatMessage&) override; };
//   ClubChat::Instance().LoginToChatServer(url, port, alias, user, pass, room, clientInfo);
template <class T>
class ChatModelBase : public core::BaseModel<T>, public ChatRoom {
 public:
  // Leaves the room. Subscriptions to the model's events stay.
  void Clear() override { Leave(); }

 protected:
  core::EventDispatcher& Dispatcher() override { return *this; }
};

}  // namespace communication
