/*
 * Measures frames of a host without a window, and work on its scene: moving nodes, resuming
 * routines, posing skeletons, casting a ray, and creating and destroying nodes. Each benchmark
 * makes its own host first and fills the scene through it. EmptyFrame shows the share that the
 * host itself has in the others that run frames.
 */
#include <benchmark/benchmark.h>

#include "platform/hosts/HeadlessHost.h"
#include "platform/physics/Raycast.h"

namespace platform {
namespace {

struct Mover : Behaviour {
  void OnUpdate() override { Node().SetLocalPosition({float(Time().Now()), 0, 0}); }
};

// Its routine never ends, so there is one to resume in every frame.
struct Routiner : Behaviour {
  void OnStart() override { StartRoutine(Run()); }
  base::Routine Run() {
    for (;;) co_await base::NextFrame();
  }
};

void EmptyFrame(benchmark::State& state) {
  HeadlessHost host;
  for (auto _ : state) host.RunFrame();
}
BENCHMARK(EmptyFrame);

template <class Part>
void FrameOfAThousand(benchmark::State& state) {
  HeadlessHost host;
  for (int i = 0; i < 1000; ++i) Scenes().Create("Node").AddComponent<Part>();
  for (auto _ : state) host.RunFrame();
}
BENCHMARK(FrameOfAThousand<Mover>);
BENCHMARK(FrameOfAThousand<Routiner>);

// 22 players with 60 bones, all of which turn, and are then asked where they are.
void PoseOfTwoTeams(benchmark::State& state) {
  HeadlessHost host;
  std::vector<SceneNode*> bones;
  for (int player = 0; player < 22; ++player) {
    SceneNode* parent = &Scenes().Create("Player");
    for (int bone = 0; bone < 60; ++bone) {
      bones.push_back(&Scenes().Create("Bone", parent));
      // Every fifth bone is a leaf: bones 0 to 3 form a chain, and 4 and 5 both hang on 3. That
      // makes a chain of 48 bones with 12 leaves beside it for each player.
      if (bone % 5 != 4) parent = bones.back();
    }
  }
  const auto turn = base::Quaternion::Euler(1, 2, 3);
  for (auto _ : state) {
    // All bones turn before the first is asked, so each answer has to take in the turns of all its
    // ancestors.
    for (SceneNode* bone : bones) bone->SetLocalRotation(turn);
    for (const SceneNode* bone : bones) benchmark::DoNotOptimize(&bone->World());
  }
}
BENCHMARK(PoseOfTwoTeams);

void RayThroughAHundredColliders(benchmark::State& state) {
  HeadlessHost host;
  for (int i = 0; i < 100; ++i) {
    SceneNode& node = Scenes().Create("Box");
    // The boxes stand in one row, at z = 2, 4 and so on up to 200.
    node.SetPosition({0, 0, float(2 + 2 * i)});
    node.AddComponent<BoxCollider>();
  }
  for (auto _ : state) benchmark::DoNotOptimize(Raycast({{}, base::Forward}));
}
BENCHMARK(RayThroughAHundredColliders);

void CreateAndDestroyANode(benchmark::State& state) {
  HeadlessHost host;
  for (auto _ : state) {
    for (int i = 0; i < 1000; ++i) Scenes().Create("Node").AddComponent<Mover>().Node().Destroy();
    // Inside the timing, so that whatever the host does in a frame after such changes counts as
    // well.
    host.RunFrame();
  }
  state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(CreateAndDestroyANode);

}  // namespace
}  // namespace platform
