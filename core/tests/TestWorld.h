#pragma once

#include "core/AppEvents.h"
#include "core/HostraProxy.h"
#include "core/MainThread.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "core/registry/GenericSingleton.h"
#include "core/registry/IoCContainer.h"
#include "core/storage/PlayerPrefVariables.h"
#include "core/tests/LogRecorder.h"
#include "platform/hosts/HeadlessHost.h"

namespace core {

// A running game without a screen, with the services of this room, for one test. Its clock moves only by frames, and
// its log is recorded.
//
//   struct ToasterTest : testing::Test { core::TestWorld world; };
//   world.Frame(0.5f);
//   EXPECT_THAT(world.log.Take(), IsEmpty());
class TestWorld {
 public:
  TestWorld() {
    SimpleTimeProvider::Init();
    QvTime::Init(std::make_shared<SimpleTimeProvider>());
    MainThread::Init();
    AppEvents::Init();
    HostraProxy::Init();
  }
  ~TestWorld() {
    Singletons::Clear();
    InjectionMapper::Clear();
    PlayerPrefVariables::Reset();
    QvTimer::Init();
    AppEvents::Shutdown();
    HostraProxy::Clear();
    MainThread::Reset();
    QvTime::Init(nullptr);
  }

  void Frame(float seconds = 1 / 64.0f) {
    host.SetFrameSeconds(seconds);
    host.RunFrame();
  }

  LogRecorder log;
  platform::HeadlessHost host;
};

}  // namespace core
