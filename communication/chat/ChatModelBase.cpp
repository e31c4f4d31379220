/*
 * Logs a user in to one chat room over the shared chat session and passes what the server sends on
 * to overridable hooks. LoginToChatServer stores the credentials and starts a chain of callbacks:
 * Connect subscribes and opens the session, OnConnected sends the login, and OnLoginResponse
 * applies the server's settings, hands over the history and only then releases the held-back
 * broadcasts. After that OnBroadcast sorts incoming messages and WatchSession reports a lost
 * connection. Leave resets the room and has to come before another login, because isInitialized
 * stays set after errors.
 */
#include "communication/chat/ChatModelBase.h"

#include "base/Text.h"
#include "communication/settings/ServerCommunicationSettings.h"
#include "core/QvLog.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "core/TimeUtils.h"

namespace communication {

using Communication::Record;

// The weak pointer leads to the very session Connect subscribed to. It is empty without a login or
// once that session is gone, and then there is nothing to take back.
ChatRoom::~ChatRoom() {
  if (const auto subscribed = session.lock()) Unsubscribe(*subscribed);
}

Session& ChatRoom::ChatServerSession() { return *Session::Instance()[ServerType::Chat]; }

void ChatRoom::SetMaximumMessageLength(int32_t value) {
  if (value >= 1) maximumMessageLength = value;
}

void ChatRoom::SetReconnectInterval(double value) {
  if (value >= 0) reconnectInterval = value;
}

void ChatRoom::LoginToChatServer(const std::string& chatServerUrl, int32_t port, const std::string& newAlias,
                                 const std::string& user, const std::string& pass, const std::string& room,
                                 std::shared_ptr<Communication::ChatClientInfo> newClientInfo) {
  if (port < 1 || chatServerUrl.empty() || user.empty() || pass.empty() || room.empty()) {
    core::QvLog::FatalError("Wrong chat server arguments: " + chatServerUrl + ":" + std::to_string(port) + ", alias " +
                            newAlias + ", user " + user + ", room " + room);
    return;
  }
  if (ChatServerSession().IsConnected() || isInitialized) {
    core::QvLog::FatalError("Tried loging to chat even though already logged.");
    return;
  }
  isInitialized = true;
  serverUrl = chatServerUrl;
  alias = newAlias;
  username = user;
  password = pass;
  roomId = room;
  serverPort = port;
  clientInfo = std::move(newClientInfo);
  Connect();
}

void ChatRoom::Connect() {
  if (reconnectTimer) reconnectTimer->Terminate();
  session = Session::Instance()[ServerType::Chat];
  Session& chat = ChatServerSession();
  chat.Subscribe(HandlerCodeChat::NEW_MESSAGE_BROADCAST, {this, &ChatRoom::OnBroadcast});
  chat.SubscribeForSessionEvents({this, &ChatRoom::OnConnected});
  // Holds broadcasts back until OnLoginResponse has delivered the history, so that a new message
  // can't reach the model before the older ones. It has to be on before the session opens.
  chat.SetPostponeBroadcasts(true);
  chat.Connect(serverUrl, serverPort, ServerCommunicationSettings::I()[ServerType::Chat],
               std::make_shared<ChatSerializationStrategy>());
}

void ChatRoom::OnConnected(Session::SessionEventCode code, const HostInfo*) {
  Session& chat = ChatServerSession();
  chat.UnubscribeFromSessionEvents({this, &ChatRoom::OnConnected});
  if (code != Session::SessionEventCode::Connected) return;
  try {
    Dispatcher().Dispatch(ChatServerConnectionEstablishedEvent);
    chat.SubscribeForSessionEvents({this, &ChatRoom::WatchSession});
    SendLogin();
  } catch (...) {
    core::QvLog::FatalError("Error in connecting to chat server.", base::Exception::Current());
    ReportConnectionError();
  }
}

void ChatRoom::SendLogin() {
  Communication::ChatLoginRequest request;
  request.userId = username;
  request.pass = password;
  request.roomId = roomId;
  request.clientInfo = clientInfo;
  request.chatNodeAddress = serverUrl + ":" + std::to_string(serverPort);
  request.alias = alias;
  // The reply handler is bound to life, so the destructor needn't cancel a pending login. The
  // subscriptions have no such tie and need Unsubscribe.
  ChatServerSession().Send(
      HandlerCodeChat::CHAT_LOGIN, &request,
      base::WhileAlive<int32_t, const std::shared_ptr<Record>&>(life, {this, &ChatRoom::OnLoginResponse}));
}

void ChatRoom::OnLoginResponse(int32_t, const std::shared_ptr<Record>& message) {
  if (!message || !Communication::ChatLoginResponse::Is(*message)) return;
  const auto& response = static_cast<const Communication::ChatLoginResponse&>(*message);
  if (response.settings) {
    SetMaximumMessageLength(response.settings->maxMsgLengthChars);
    // Milliseconds become seconds: 2500 gives 2.5. The division is in floating point, so the
    // fraction survives.
    if (response.settings->reconnectIntervalMillis.IsSpecified())
      SetReconnectInterval(float(response.settings->reconnectIntervalMillis.Get()) / 1000);
  }
  // Positive when our clock is ahead: 10600 here and 10000 on the server give 600. Without a
  // server time the old delta stays.
  if (response.serverTime.IsSpecified())
    serverTimeDelta = core::TimeUtils::ToEpochTimestamp(core::QvTime::UtcNow()) - response.serverTime.Get();
  // The base hook sets isLoggedIn, so an override has to call it or set the flag itself, or
  // SendMessage keeps returning false.
  OnChatServerLogin(response.history);
  ChatServerSession().SetPostponeBroadcasts(false);
}

void ChatRoom::WatchSession(Session::SessionEventCode code, const HostInfo*) {
  if (code != Session::SessionEventCode::Disconnected) return;
  ChatServerSession().UnubscribeFromSessionEvents({this, &ChatRoom::WatchSession});
  ReportConnectionError();
}

void ChatRoom::ReportConnectionError() {
  // The hook comes first so that, with the base version, isLoggedIn is already false when
  // listeners get the event.
  OnConnectionError();
  Dispatcher().Dispatch(ChatServerConnectionErrorEvent);
}

void ChatRoom::OnBroadcast(int32_t, const std::shared_ptr<Record>& message) {
  if (!message || !Communication::NewMessageBroadcast::Is(*message)) return;
  const auto& received = static_cast<const Communication::NewMessageBroadcast&>(*message).msg;
  if (!received) return;
  // A number outside the enum survives the cast, matches none of the three presence values and
  // goes out as an ordinary message, as Join, Leave and Kick do.
  const auto type = DefaultChatTypes(received->type.Get());
  const bool isPresence =
      type == DefaultChatTypes::Online || type == DefaultChatTypes::Away || type == DefaultChatTypes::Offline;
  isPresence ? OnFriendOnlineStatusChanged(received->senderId, received->type) : OnNewMessageReceived(*received);
}

bool ChatRoom::SendMessage(const std::string& text) {
  const std::string_view trimmed = base::Trim(text);
  if (!isLoggedIn || trimmed.empty() || !ChatServerSession().IsConnected()) return false;
  Communication::SendMessageRequest request;
  request.msg = Communication::New<Communication::ChatMessage>();
  // Cut after trimming, so blanks at the ends don't use up the limit: with the default of 100, 3
  // leading blanks and 100 plain letters go out as all 100 letters.
  request.msg->msg = std::string(base::Substring16(trimmed, 0, maximumMessageLength));
  request.roomId = roomId;
  ChatServerSession().Send(HandlerCodeChat::SEND_MESSAGE, &request);
  return true;
}

void ChatRoom::Leave() {
  isInitialized = isLoggedIn = false;
  serverPort = -1;
  for (std::string* text : {&serverUrl, &alias, &username, &password, &roomId}) text->clear();
  clientInfo = nullptr;
  serverTimeDelta = 0;
  maximumMessageLength = DefaultMaximumMessageLength;
  reconnectInterval = DefaultReconnectInterval;
  if (reconnectTimer) reconnectTimer->Terminate();
  Session& chat = ChatServerSession();
  // Both go before Disconnect, or WatchSession could take our own leaving for a lost connection
  // and report an error.
  chat.UnubscribeFromSessionEvents({this, &ChatRoom::OnConnected});
  chat.UnubscribeFromSessionEvents({this, &ChatRoom::WatchSession});
  chat.Disconnect();
}

void ChatRoom::Unsubscribe(Session& from) {
  from.UnubscribeFromSessionEvents({this, &ChatRoom::OnConnected});
  from.UnubscribeFromSessionEvents({this, &ChatRoom::WatchSession});
  from.Unsubscribe(HandlerCodeChat::NEW_MESSAGE_BROADCAST, {this, &ChatRoom::OnBroadcast});
}

}  // namespace communication
