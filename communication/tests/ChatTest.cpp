/*
 * Runs the chat client against a real socket on this machine, with the test playing the server.
 * ClubChat writes down what it is told, Login brings the connection up, and Say and Broadcast send
 * messages in the server's format. The tests follow one session from login to a lost connection,
 * and then two logins that are refused at the start. Nothing moves without frames, so the tests
 * wait with RunUntil before they look at results.
 */
#include <gmock/gmock.h>

#include "communication/chat/ChatModelBase.h"
#include "communication/session/HandlerCode.h"
#include "communication/tests/SocketPeer.h"

namespace communication {
namespace {

using Communication::ChatMessage;
using testing::ElementsAre;

// Puts messages and status changes into one list, so a test can check their order across both
// kinds.
struct ClubChat : ChatModelBase<ClubChat> {
  void OnNewMessageReceived(const ChatMessage& message) override { heard.push_back(message.msg); }
  void OnFriendOnlineStatusChanged(const std::string& userId, int32_t type) override {
    heard.push_back(userId + " is " + std::to_string(type));
  }
  std::vector<std::string> heard;
};

struct ChatTest : testing::Test {
  ChatTest() { HandlerCode::Init(); }
  // The session factory is global, so it is cleared to keep one test from affecting the next.
  ~ChatTest() override { Session::ClearSessionFactory(); }

  void Login() {
    chat.LoginToChatServer("127.0.0.1", peer.listener.Port(), "", "user", "pass", "room", nullptr);
    RunUntil(world, [&] { return Session::Instance()[ServerType::Chat]->IsConnected(); });
    // The client can count as connected before the server side accepts, because the system
    // completes connections to a listening socket by itself. Accepting is still needed before peer
    // can send or receive.
    peer.Accept();
    for (int i = 0; i < 4; ++i) world.Frame();
  }
  void Say(MessageType type, int32_t code, const Communication::Record& record, int32_t id = 0) {
    peer.Send({.messageType = uint8_t(type),
               .transactionId = id,
               .handlerCode = code,
               .payload = ChatSerializationStrategy().Serialize(record)});
  }
  // Without a type the message arrives as chat; with one, the test below sees it arrive as a
  // change of the sender's online status.
  void Broadcast(const std::string& text, std::optional<int32_t> type = {}) {
    const auto message = Communication::New<ChatMessage>({.msg = text, .senderId = "anna"});
    if (type) message->type = *type;
    Say(MessageType::Broadcast, HandlerCodeChat::NEW_MESSAGE_BROADCAST,
        Communication::NewMessageBroadcast({.msg = message}));
  }
  template <class Request>
  std::shared_ptr<Request> ReceiveRequest() {
    return Communication::ChatSerializer().Deserialize<Request>(peer.Receive().payload);
  }

  core::TestWorld world;
  SocketPeer peer;
  ClubChat& chat = ClubChat::Instance();
};

TEST_F(ChatTest, HearsTheRoomOnceItIsLoggedIn) {
  std::vector<std::string> events;
  chat.Subscribe(ClubChat::ChatServerConnectionEstablishedEvent, [&] { events.push_back("connected"); });
  chat.Subscribe(ClubChat::ChatServerConnectionErrorEvent, [&] { events.push_back("error"); });
  Login();
  const auto request = ReceiveRequest<Communication::ChatLoginRequest>();
  EXPECT_EQ(request->userId, std::string("user"));
  EXPECT_EQ(request->chatNodeAddress, "127.0.0.1:" + std::to_string(peer.listener.Port()));
  EXPECT_FALSE(chat.SendMessage("too early"));

  // Both are sent before the answer to the login. The test requires that neither is lost and that
  // their order is kept.
  Broadcast("first");  // while the login is under way
  Broadcast("", 2);
  Communication::ChatLoginResponse response;
  response.settings =
      Communication::New<Communication::ChatSettings>({.maxMsgLengthChars = 8, .reconnectIntervalMillis = 2500});
  Say(MessageType::Response, HandlerCodeChat::CHAT_LOGIN, response);
  RunUntil(world, [&] { return chat.heard.size() == 2; });
  EXPECT_THAT(chat.heard, ElementsAre("first", "anna is 2"));
  // The server gives 2500 milliseconds, and the model answers in seconds.
  EXPECT_EQ(chat.ReconnectInterval(), 2.5);

  EXPECT_FALSE(chat.SendMessage("  "));
  EXPECT_TRUE(chat.SendMessage("  Goal goal goal "));
  // The spaces at the ends go first, and then the text is cut to the 8 characters that the server
  // allows: "Goal goal goal" becomes "Goal goa".
  EXPECT_EQ(ReceiveRequest<Communication::SendMessageRequest>()->msg->msg, std::string("Goal goa"));

  // Closing the server's end must reach the subscriber as an error, after which sending is refused
  // again.
  peer.socket->Close();
  RunUntil(world, [&] { return events.size() == 2; });
  EXPECT_THAT(events, ElementsAre("connected", "error"));
  EXPECT_FALSE(chat.SendMessage("too late"));
}

TEST_F(ChatTest, RefusesALoginThatCannotWorkAndTellsNoPassword) {
  chat.LoginToChatServer("127.0.0.1", 0, "", "user", "pass", "room", nullptr);
  // The first call has no port and the second no room. Each must leave exactly one line in the
  // log.
  chat.LoginToChatServer("127.0.0.1", 1, "", "user", "pass", "", nullptr);
  const auto log = world.log.Take();
  ASSERT_EQ(log.size(), 2u);
  // The search is for the password itself, "pass", so a log line that merely contained the word
  // "password" would fail too.
  for (const std::string& line : log) EXPECT_EQ(line.find("pass"), line.npos);
}

}  // namespace
}  // namespace communication
