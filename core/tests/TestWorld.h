#pragma once

#include "core/AppEvents.h"
#include "core/MainThread.h"
#include "core/QvTime.h"
#include "core/tests/LogRecorder.h"

namespace core {

// The services of this room for one test, with a log that is recorded and a clock that moves only by frames.
//
//   struct ToasterTest : testing::Test { TestWorld world; };
//   world.Frame(0.5f);
//   EXPECT_THAT(world.log.Take(), IsEmpty());
class TestWorld {
 public:
  TestWorld() {
    QvTime::Init(clock);
    MainThread::Init();
    AppEvents::Init();
  }
  ~TestWorld() {
    AppEvents::Shutdown();
    MainThread::Reset();
    QvTime::Init(nullptr);
  }

  void Frame(float seconds = 1 / 64.0f) {
    clock->now = clock->now + base::TimeSpan::FromSeconds(seconds);
    AppEvents::EarlyUpdate.Dispatch();
    AppEvents::Update.Dispatch();
    AppEvents::LateUpdate.Dispatch();
    AppEvents::FrameEnded.Dispatch();
  }

  LogRecorder log;

 private:
  struct Clock : ITimeProvider {
    base::TimeSpan TimeSinceStartup() const override { return now - Start; }
    base::DateTime UtcNow() const override { return now; }

    const base::DateTime Start = base::DateTime::From(2024, 5, 1, 12, 0, 0, 0, base::DateTimeKind::Utc);
    base::DateTime now = Start;
  };
  std::shared_ptr<Clock> clock = std::make_shared<Clock>();
};

}  // namespace core
