/*
 * Tests the connection beneath the sessions with real sockets on this machine: connecting,
 * failing, framing, timeouts and datagrams. The fixture turns each event into text made of its
 * code and the context given to Connect, so a test can tell which connection an event belongs to.
 * Events arrive during frames of the test world, which is why the tests run frames before they
 * compare lists. Several tests run a few frames more to show that nothing else follows.
 */
#include "communication/session/Communicator.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include "communication/tests/SocketPeer.h"
#include "platform/tests/RefusedThread.h"

namespace communication {
namespace {

using testing::ElementsAre;

struct CommunicatorTest : testing::Test {
  CommunicatorTest() {
    // The cache outlives a single test, so an address found earlier could otherwise hide the
    // lookup.
    DnsResolver::ClearCache();
    communicator->EventDelegates += [this](const CommunicatorEvent& event) {
      events.push_back(base::ToText(event.code) + " " + std::to_string(event.context));
    };
  }
  void Connect(int32_t context = 1) {
    communicator->Connect({"localhost", peer.listener.Port()}, context);
    RunUntil(world, [&] { return communicator->IsConnected(); });
    peer.Accept();
    // Drops the events of connecting, so that tests start with an empty list.
    events.clear();
  }
  void WaitForEvent() {
    RunUntil(world, [&] { return !events.empty(); });
  }

  core::TestWorld world;
  SocketPeer peer;
  std::shared_ptr<Communicator> communicator = std::make_shared<Communicator>();
  std::vector<std::string> events;
};

TEST_F(CommunicatorTest, ConnectsToWhicheverAddressAnswers) {
  communicator->Connect({"localhost", peer.listener.Port()}, 7);  // which may be ::1 too, where nobody listens
  // Connect itself reports nothing; the result has to wait for a frame.
  EXPECT_TRUE(events.empty());
  WaitForEvent();
  EXPECT_THAT(events, ElementsAre("ConnectFinished 7"));
  EXPECT_TRUE(communicator->IsCurrentHost({"localhost", peer.listener.Port()}));
  // The host is compared letter by letter, so a different case counts as another host although it
  // names the same machine.
  EXPECT_FALSE(communicator->IsCurrentHost({"LOCALHOST", peer.listener.Port()}));
}

TEST_F(CommunicatorTest, ReportsOnceThatNobodyIsThere) {
  uint16_t unused = 0;
  {
    // Gets a free port from the system and gives it up at the end of the block, which leaves a
    // number where nobody listens.
    const platform::Listener gone;
    unused = gone.Port();
  }
  for (const char* host : {"localhost", "127.0.0.1", "no.such.host.invalid"}) {
    communicator->Connect({host, unused}, 1);
    WaitForEvent();
    // A host may have several addresses that fail one by one; these frames would bring out a
    // second report.
    for (int i = 0; i < 5; ++i) world.Frame();
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("ConnectFailed 1")) << host;
  }
  // The first two hosts are found and then refuse the connection. Names under .invalid are
  // reserved never to exist, so the last is the one failed lookup.
  EXPECT_EQ(communicator->DnsResolveFailedCount(), 1);
}

// One finds the address, one connects, one receives and one sends.
TEST_F(CommunicatorTest, ReportsThatTheSystemRefusesAThread) {
  for (int which = 1; which <= 4; ++which) {
    SCOPED_TRACE(which);
    // A remembered address could spare the thread that looks it up, and the number in which would
    // then mean another thread.
    DnsResolver::ClearCache();
    const platform::RefusedThread refused(which);
    communicator->Connect({"127.0.0.1", peer.listener.Port()}, 1);
    WaitForEvent();
    EXPECT_THAT(events, ElementsAre("ConnectFailed 1"));
    // After each refusal the same communicator must still be able to connect.
    Connect(2);
  }
}

TEST_F(CommunicatorTest, EndsWithBrokenFramesButDeliversWhatCameBefore) {
  Connect();
  auto stream = ProtocolParser::Pack({.messageType = 1, .transactionId = 5});
  // Follows the good frame in the same stream, so the parser has to deliver the first message
  // before it gives up on the rest.
  for (int byte : {0xFF, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}) stream.push_back(std::byte(byte));
  peer.socket->SendAll(stream);
  RunUntil(world, [&] { return !communicator->IsConnected(); });
  EXPECT_THAT(events, ElementsAre("ReceiveFinished 1", "ReceiveFailed 1"));
  communicator->Send(Message{.messageType = 0});  // to nobody
}

// The clock of the test counts, not that of the wall.
TEST_F(CommunicatorTest, MeasuresTheSilenceAfterARequest) {
  communicator->requestTimeoutMillis = 400;
  Connect();
  communicator->Send(Message{.messageType = uint8_t(MessageType::Ack), .timeoutEnabled = false});
  WaitForEvent();
  // One second is well over the limit of 400 milliseconds, yet no timeout may follow, because
  // timeoutEnabled is off.
  world.Frame(1);
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("SendFinished 1"));  // nobody waits for an answer to that

  communicator->Send(Message{.messageType = uint8_t(MessageType::Request)});
  WaitForEvent();
  const auto answer = ProtocolParser::Pack({.messageType = 1, .payload = std::vector<std::byte>(20)});
  // Each byte is followed by 4 frames of 5 milliseconds, a gap of 20. The 20 bytes of payload
  // alone take 400 milliseconds, so with the header the answer lasts longer than the limit, and it
  // passes because each byte ends the silence.
  for (std::byte byte : answer) {  // slow, but never silent for long
    peer.socket->SendAll({&byte, 1});
    for (int i = 0; i < 4; ++i) world.Frame(0.005f);
  }
  RunUntil(world, [&] { return events.size() == 2; });
  // Half a second without traffic is also over the limit, but the request has been answered, so
  // nobody is waiting any more.
  world.Frame(0.5f);
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("SendFinished 1", "ReceiveFinished 1"));

  communicator->Send(Message{.messageType = uint8_t(MessageType::Request)});
  RunUntil(world, [&] { return events.size() == 2; });
  EXPECT_THAT(events, ElementsAre("SendFinished 1", "DisconnectedTimeout 1"));
}

TEST_F(CommunicatorTest, HearsNothingMoreOfAnEarlierConnection) {
  Connect(1);
  // Keeps the first socket open, since the second Connect makes peer accept another one.
  const auto earlier = peer.socket;
  communicator->Send(Message{.messageType = 0});
  Connect(2);
  // Neither this close nor the first message sent may show up under context 1, and the second
  // connection must stay up.
  earlier->Close();
  communicator->Send(Message{.messageType = 0});
  WaitForEvent();
  for (int i = 0; i < 5; ++i) world.Frame();
  EXPECT_THAT(events, ElementsAre("SendFinished 2"));
  EXPECT_TRUE(communicator->IsConnected());
}

TEST_F(CommunicatorTest, CarriesDatagramsAsTheyAre) {
  const int handle = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in address = {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t length = sizeof(address);
  // The port in the address is 0, so the system picks a free one, and getsockname then reads
  // which.
  bind(handle, reinterpret_cast<sockaddr*>(&address), length);
  getsockname(handle, reinterpret_cast<sockaddr*>(&address), &length);

  communicator->Connect({"127.0.0.1", ntohs(address.sin_port), Protocol::Udp}, 1);
  RunUntil(world, [&] { return communicator->IsConnected(); });
  communicator->Send(std::vector<std::byte>(3, std::byte(7)));
  char received[10];
  // Exactly the 3 bytes that were sent arrive, with no header around them. The call also writes
  // the sender's address over address, and the reply below goes there.
  ASSERT_EQ(recvfrom(handle, received, sizeof(received), 0, reinterpret_cast<sockaddr*>(&address), &length), 3);

  std::vector<std::byte> answer;
  communicator->EventDelegates += [&](const CommunicatorEvent& event) {
    if (event.code == EventCode::ReceiveFinished) answer = event.message->payload;
  };
  sendto(handle, "\5\5", 2, 0, reinterpret_cast<sockaddr*>(&address), length);
  RunUntil(world, [&] { return !answer.empty(); });
  EXPECT_EQ(answer, std::vector<std::byte>(2, std::byte(5)));
  close(handle);
}

}  // namespace
}  // namespace communication
