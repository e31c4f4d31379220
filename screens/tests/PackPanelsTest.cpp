#include "screens/packs/PackPanels.h"

#include <gtest/gtest.h>

#include "platform/frame/Engine.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

using Communication::PackState;

TEST(PackPanels, ShowWhatThePackWaitsFor) {
  testing::ScreenWorld world;
  const int64_t now = platform::UtcNow().ToUnixMilliseconds();
  const struct {
    PackState state;
    int64_t unlockedAt;
    const char *goalsView, *freeView;
  } cases[] = {
      {PackState::Ready, now - 1, "claimGroup", "claimGroup"},
      {PackState::Opening, now - 1, "goalsGroup", "timerGroup"},
      {PackState::Locked, now + 3'600'000, "timerGroup", "timerGroup"},
      {PackState::Locked, 0, "timerGroup", "timerGroup"},
  };
  for (const auto& each : cases) {
    Communication::PackData pack;
    pack.state = each.state;
    pack.unlockedAt = each.unlockedAt;
    const model::PackModelDataWrapper::Slots slots = {std::make_shared<model::PackDataWrapper>(pack)};
    const auto check = [&](PackPanel& panel, std::string_view expected) {
      panel.SetData(slots);
      for (const char* view : {"claimGroup", "goalsGroup", "timerGroup"})
        EXPECT_EQ(panel.GetById(view)->Visible(), view == expected) << view << " for " << base::ToText(each.state);
      panel.Destroy();
    };
    check(*world.app->SceneHolder().AddChild<GoalsPackControl>(), each.goalsView);
    check(*world.app->SceneHolder().AddChild<FreePacksControl>(), each.freeView);
  }
}

}  // namespace
}  // namespace screens
