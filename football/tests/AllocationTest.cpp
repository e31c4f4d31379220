// Sanitizers count on their own operators.
#if !defined(__SANITIZE_ADDRESS__) && !defined(__SANITIZE_THREAD__)

#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/tests/ShippedLibrary.h"
#include "football/tests/ThinkingMatch.h"

namespace {

thread_local int64_t allocations = 0;

}  // namespace

// Those of the whole test program; the others that the language knows lead here. Inlined, the compiler would take them
// for a mismatch.
[[gnu::noinline]] void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept {  // sanitizers have one of their own
  ++allocations;
  return std::malloc(size);
}
// Pools get their blocks here.
[[gnu::noinline]] void* operator new(size_t size, std::align_val_t alignment) {
  ++allocations;
  const auto step = size_t(alignment);
  if (void* memory = std::aligned_alloc(step, (size + step - 1) / step * step)) return memory;
  throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { operator delete(memory); }
void operator delete(void* memory, std::align_val_t) noexcept { operator delete(memory); }
void operator delete(void* memory, size_t, std::align_val_t) noexcept { operator delete(memory); }

namespace football {
namespace {

// Kicks and tells players what to do in every tick, as much as teams that think.
struct BusyMatch : IGameSystem {
  void OnAfterAIUpdate() override {
    FootballMatchContext& context = match.MatchContext();
    context.ballController->PrepareForNextTick();
    for (const int32_t id : {3, 14}) {
      auto& player = static_cast<FootballPlayer&>(*context.footballPlayers[PlayerId{id}]);
      auto command = context.memory.New<DravelFootballerAnimationCommand>();
      command->AddEntry(context.CurrentTime().time, {.speed = SpeedCategory::Run, .orientation = float(++orders)});
      command->kickDescriptor = context.memory.New<KickDescriptor>(Vector3{5, 1, 0});
      player.AnimationController().SetCommand(command);
      context.eventHub->ReportDribbleEvent(player, context.CurrentTime());
    }
    if (orders % 100 == 0) context.ballController->Kick(KickDescriptor({8, 5, 0}));
  }

  int orders = 0;
  FootballMatch match{{.animationLibrary = ShippedLibrary(),
                       .gameSystems = {std::shared_ptr<IGameSystem>(std::shared_ptr<void>(), this)}}};
};

TEST(FootballMatch, AllocatesNothingOnceItHasRunForSomeSeconds) {
  BusyMatch busy;
  DIdidizudDefaultDeploymentProvider kickOff;
  busy.match.Initialize(StadiumSetupData::WithoutScene(), kickOff);
  busy.match.Update(5);
  const int64_t before = allocations;
  busy.match.Update(60);
  EXPECT_EQ(allocations, before);
}

TEST(ThinkingMatch, AllocatesNothingOnceItHasRunForSomeSeconds) {
  ThinkingMatch thinking;
  thinking.match.Update(10);
  const int64_t before = allocations;
  thinking.match.Update(20);
  EXPECT_EQ(allocations, before);
}

}  // namespace
}  // namespace football

#endif
