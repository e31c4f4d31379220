#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <functional>
#include <optional>

#include "backend/web/WebServer.h"
#include "core/settings/SettingsKeeper.h"
#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"

namespace services {

// One run of the game on a device whose folder outlives it.
struct GameRun {
  explicit GameRun(const platform::Path& data) : platform(platform::FolderPaths::Under(data, data)) {}
  ~GameRun() { core::SettingsKeeper::Reset(); }

  // For a minute at most: a busy machine may take its time.
  void WaitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!condition()) {
      world.Frame(0.02f);
      ASSERT_LT(std::chrono::steady_clock::now(), end) << "It takes too long";
    }
  }

  core::TestWorld world;
  platform::Services platform;
};

}  // namespace services
