#include "platform/network/Socket.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <future>
#include <thread>

#include "base/Exception.h"

namespace platform {
namespace {

using namespace std::chrono_literals;

std::vector<std::byte> Pattern(size_t size) {
  std::vector<std::byte> bytes(size);
  for (size_t i = 0; i < size; ++i) bytes[i] = std::byte(i * 31 >> 3);
  return bytes;
}

struct Pair {
  Pair() {
    client = std::make_shared<Socket>(false, Socket::Kind::Stream);
    client->Connect(IpAddress::Loopback(), listener.Port());
    server = listener.Accept();
  }
  Listener listener;
  std::shared_ptr<Socket> client, server;
};

TEST(Socket, CarriesMoreThanTheSystemBuffersAndTellsTheEnd) {
  Pair pair;
  const auto sent = Pattern(8 << 20);
  std::thread sender([&] {
    pair.client->SendAll(sent);
    pair.client->Close();
  });
  std::vector<std::byte> received, buffer(8192);
  while (const size_t count = pair.server->Receive(buffer))
    received.insert(received.end(), buffer.begin(), buffer.begin() + count);
  sender.join();
  EXPECT_TRUE(received == sent);
  EXPECT_FALSE(pair.server->IsConnected());
}

// Has no room for further peers, so that they wait for ever.
struct FullListener {
  FullListener() {
    sockaddr_in own = {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof(own);
    bind(handle, reinterpret_cast<sockaddr*>(&own), length);
    listen(handle, 0);
    getsockname(handle, reinterpret_cast<sockaddr*>(&own), &length);
    port = ntohs(own.sin_port);
    first.Connect(IpAddress::Loopback(), port);
  }
  ~FullListener() { close(handle); }

  int handle = socket(AF_INET, SOCK_STREAM, 0);
  uint16_t port = 0;
  Socket first{false, Socket::Kind::Stream};
};

// Each waits for something that never comes.
TEST(Socket, EndsWaitingCallsFromAnotherThread) {
  Pair pair;
  FullListener full;
  const std::shared_ptr<Socket> toNowhere = std::make_shared<Socket>(false, Socket::Kind::Stream);
  const struct {
    const char* name;
    std::shared_ptr<Socket> socket;
    std::function<void()> call;
  } cases[] = {
      {"receive", pair.client,
       [&] {
         std::byte one;
         pair.client->Receive({&one, 1});
       }},
      {"send", pair.server, [&] { pair.server->SendAll(std::vector<std::byte>(32 << 20)); }},
      {"connect", toNowhere, [&] { toNowhere->Connect(IpAddress::Loopback(), full.port); }},
  };
  for (const auto& [name, socket, call] : cases) {
    auto ended = std::async(std::launch::async, [&] { EXPECT_THROW(call(), base::IOException) << name; });
    std::this_thread::sleep_for(20ms);
    socket->Close();
    ASSERT_EQ(ended.wait_for(60s), std::future_status::ready) << name;
    EXPECT_FALSE(socket->IsConnected()) << name;
    EXPECT_THROW(call(), base::IOException) << name << " after the end";
  }

  auto accepted = std::async(std::launch::async, [&] { return pair.listener.Accept(); });
  std::this_thread::sleep_for(20ms);
  pair.listener.Close();
  EXPECT_EQ(accepted.get(), nullptr);
}

TEST(Socket, ReportsARefusedConnectionAndAPeerThatHasGone) {
  uint16_t unusedPort;
  {
    Pair pair;
    unusedPort = pair.listener.Port();
    pair.server->SetLinger(0);
    pair.server->Close();
    EXPECT_THROW(for (int i = 0; i < 100; ++i) pair.client->SendAll(Pattern(1 << 20)), base::IOException);  // no signal
  }
  Socket socket(false, Socket::Kind::Stream);
  EXPECT_THROW(socket.Connect(IpAddress::Loopback(), unusedPort), base::IOException);
}

TEST(IpAddress, ReadsWhatItWrites) {
  for (const char* text : {"127.0.0.1", "::1", "2001:db8::17"}) {
    const auto address = IpAddress::Parse(text);
    ASSERT_TRUE(address) << text;
    EXPECT_EQ(address->ToText(), text);
    EXPECT_EQ(LookUpHost(text), std::vector{*address});
  }
  EXPECT_FALSE(IpAddress::Parse("localhost"));
  EXPECT_FALSE(IpAddress::Parse(""));
  EXPECT_THROW(LookUpHost(std::string(300, 'a')), base::IOException);
}

TEST(ReservedPort, ServesOneListenerAfterTheOther) {
  const ReservedPort port;
  for (int i = 0; i < 2; ++i) {
    {
      Listener listener(IpAddress::Loopback(), port.Number());
      Socket(false, Socket::Kind::Stream).Connect(IpAddress::Loopback(), port.Number());
      EXPECT_TRUE(listener.Accept());
    }
    Socket late(false, Socket::Kind::Stream);
    EXPECT_THROW(late.Connect(IpAddress::Loopback(), port.Number()), base::IOException);
  }
}

TEST(Listener, HearsAgainWhenTheProcessHasHandlesAgain) {
  Listener listener;
  rlimit usual;
  getrlimit(RLIMIT_NOFILE, &usual);
  // Sanitizers need handles when they see a type for the first time: an error comes before there are none, and the
  // first peer while there are enough. A connection needs two.
  EXPECT_THROW(LookUpHost(std::string(300, 'a')), base::IOException);
  for (const int left : {9, 0, 1}) {
    Socket peer(false, Socket::Kind::Stream);
    const int next = dup(0);
    close(next);
    const rlimit none = {.rlim_cur = rlim_t(next + left), .rlim_max = usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    auto accepted = std::async(std::launch::async, [&listener] { return listener.Accept(); });
    peer.Connect(IpAddress::Loopback(), listener.Port());
    EXPECT_EQ(accepted.wait_for(left < 2 ? 100ms : 60s),
              left < 2 ? std::future_status::timeout : std::future_status::ready);
    setrlimit(RLIMIT_NOFILE, &usual);
    if (left == 1) Socket(false, Socket::Kind::Stream).Connect(IpAddress::Loopback(), listener.Port());
    EXPECT_TRUE(accepted.get());
  }
}

}  // namespace
}  // namespace platform
