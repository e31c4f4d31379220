/*
 * Times two loads: making and destroying a hundred controls of one type under a vertical group,
 * and running frames while forty buttons animate. Both set up their UiWorld before the timed loop,
 * so that only the loop body counts.
 */
#include <benchmark/benchmark.h>

#include "ui/controls/Button.h"
#include "ui/controls/TextInput.h"
#include "ui/motion/AnimationPlayer.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

template <class T>
void MakeControls(benchmark::State& state) {
  UiWorld world;
  const auto list = world.app->AddChild<VerticalGroup>();
  for (auto _ : state) {
    {
      // The lock covers all hundred additions and ends with this block, before the children are
      // destroyed again.
      const auto lock = LayoutingManager::AutoLock();
      for (int i = 0; i < 100; ++i) list->AddChild<T>()->SetHeight(ScaledPixels(10));
    }
    list->DestroyAllChildren();
    world.Frame();
  }
  // Lets the report give a rate per control: 50 iterations count as 5,000 items.
  state.SetItemsProcessed(state.iterations() * 100);
}
BENCHMARK(MakeControls<Label>);
BENCHMARK(MakeControls<Button>);
BENCHMARK(MakeControls<TextInput>);

// A squad's cards that all fade and grow at once.
void PlayAnimations(benchmark::State& state) {
  UiWorld world;
  const auto collection = std::make_shared<AnimationCollection>();
  const auto ramp = AnimationCurve::EaseInOut(0, 0, 1000, 1);
  collection->triggeredAnimations = {
      {TriggerType::Custom,
       "",
       {{{}, {}, {{AnimatedPropertyName::Alpha, ramp}, {AnimatedPropertyName::Scale, ramp}}}}}};
  std::vector<AnimationPlayerCollection> cards;
  for (int i = 0; i < 40; ++i) {
    cards.emplace_back(collection, *world.app->AddChild<Button>());
    cards.back().StartAnimations(TriggerType::Custom);
  }
  for (auto _ : state) world.Frame();
}
BENCHMARK(PlayAnimations);

}  // namespace
}  // namespace ui
