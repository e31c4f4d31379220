/*
 * Plays a time server to a session and checks the clock the session derives from it. Connect
 * brings the session to its first time request, and Answer replies to the request waiting in sent
 * after a chosen round trip. The clock takes that round trip as its accuracy, and goes on asking
 * until it is good enough.
 */
#include <gmock/gmock.h>

#include "communication/session/Handlers.h"
#include "communication/session/SessionServerClock.h"
#include "communication/tests/ScriptedCommunicator.h"
#include "core/TimeUtils.h"
#include "core/tests/TestWorld.h"
#include "wire/messages/General.h"

namespace communication {
namespace {

struct ServerClockTest : testing::Test {
  ServerClockTest() { Handlers::Register(); }

  void Connect(SessionSettings settings) {
    settings.useSessionLayerLogic = settings.synchronizeTime = true;
    session->Connect("world", 1935, settings, std::make_shared<SerializationStrategy>());
    link.Raise(EventCode::ConnectFinished);
    link.Receive({.messageType = uint8_t(MessageType::Handshake), .payload = std::vector<std::byte>(4)});
    link.FinishSending();
    for (int i = 0; i < 3; ++i) world.Frame(0.001f);
  }
  // The request that waits, answered after that time by a server whose clock is ahead.
  void Answer(float seconds, int64_t ahead) {
    ASSERT_EQ(link.sent.size(), 1u);
    const Message request = link.sent[0];
    link.FinishSending();
    const int64_t sentAt = Now();
    // The last millisecond is left for the frame that ends Answer. With 0.08 seconds the reply
    // comes after 79 ms and is handled by 80, and the server read its clock at 40, halfway.
    world.Frame(seconds - 0.001f);
    const int64_t readAt = sentAt + int64_t(seconds * 500);
    link.Receive({.messageType = uint8_t(MessageType::Response),
                  .transactionId = request.transactionId,
                  .handlerCode = request.handlerCode,
                  .payload = Communication::Serializer().Serialize(
                      Communication::GetServerTimeResponse({.serverTime = readAt + ahead}))});
    world.Frame(0.001f);
  }
  static int64_t Now() { return core::TimeUtils::ToEpochTimestamp(core::QvTime::UtcNow()); }

  core::TestWorld world;
  std::shared_ptr<ScriptedCommunicator> shared = std::make_shared<ScriptedCommunicator>();
  ScriptedCommunicator& link = *shared;
  std::shared_ptr<Session> session = std::make_shared<Session>(shared);
};

TEST_F(ServerClockTest, AsksUntilItKnowsTheTimeWellEnough) {
  Connect({.desiredTimeAccuracy = 10,
           .requiredTimeAccuracy = 50,
           .timeMarginMultiplier = 1.5f,
           .timeSyncRetryDelays = {3}});
  const SessionServerClock& clock = *session->ServerClock();
  EXPECT_FALSE(clock.RequiredAccuracyAchieved());
  // Until an answer has come, the clock shows local time and the margin is the greatest there is.
  EXPECT_EQ(clock.CurrentTime(), Now());
  EXPECT_EQ(clock.GetMargin(5), std::numeric_limits<int64_t>::max());

  Answer(0.08f, 60'000);
  EXPECT_NEAR(double(clock.Accuracy()), 80, 2);
  Answer(0.04f, 60'000);  // asked at once, as more is required
  EXPECT_NEAR(double(clock.Accuracy()), 40, 2);
  EXPECT_TRUE(clock.RequiredAccuracyAchieved());
  EXPECT_NEAR(double(clock.CurrentTime() - Now()), 60'000, 2);
  // The accuracy of 40 x 1.5 is 60, and 40 - 60 is -20.
  EXPECT_NEAR(double(clock.GetMargin(10)), 60, 3);
  EXPECT_NEAR(double(clock.InverseMargin()), -20, 1);

  EXPECT_TRUE(link.sent.empty());  // now there is time
  // This is past the retry delay of 3 seconds. The round trip of 6 ms then beats the desired 10,
  // and after that no more time requests are expected.
  world.Frame(3.1f);
  Answer(0.006f, 60'010);
  EXPECT_TRUE(clock.DesiredAccuracyAchieved());
  EXPECT_NEAR(double(clock.CurrentTime() - Now()), 60'010, 5);
  world.Frame(10);
  EXPECT_TRUE(link.sent.empty() || link.sent[0].Type() == MessageType::PING);
}

TEST_F(ServerClockTest, IgnoresWhatIsNoTime) {
  Connect({.requiredTimeAccuracy = 500});
  // Half of the greatest value, so that adding the present time to it can't overflow. The clock
  // keeps local time and one line is logged.
  Answer(0.01f, std::numeric_limits<int64_t>::max() / 2);
  EXPECT_EQ(session->ServerClock()->CurrentTime(), Now());
  EXPECT_EQ(world.log.Take().size(), 1u);
}

}  // namespace
}  // namespace communication
