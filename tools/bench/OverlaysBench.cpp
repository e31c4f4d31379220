// What overlays cost in a frame: a match with 22 players that stands still, drawn without a graphics card.
//
//   tools_bench --benchmark_filter=Overlays
//
// "off" must be as fast as "none", and "everything" leave most of a sixtieth of a second to the game.

#include <benchmark/benchmark.h>

#include "core/registry/GenericSingleton.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/overlays/OverlayControls.h"
#include "tools/scenarios/MatchScene.h"

namespace football {
namespace {

enum Overlays : int64_t { None, Off, Everything };

void BM_Overlays(benchmark::State& state) {
  {
    platform::HeadlessHost host({.width = 1280, .height = 720});
    const platform::TemporaryFolder scratch;
    const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
    std::optional<OverlayControls> overlays;
    if (state.range(0) != None) overlays.emplace(OverlayControls::Settings{.showsPanel = state.range(0) == Everything});
    LoadMatchScene();
    host.RunFor(10);
    if (state.range(0) == Everything) overlays->Show(std::make_shared<GizmoSettingsPreset>());
    platform::Time().SetHeld(true);
    for (auto _ : state) {
      host.RunFrame();
      platform::DrawCameras();
    }
  }
  core::Singletons::Clear();
}
BENCHMARK(BM_Overlays)->ArgName("overlays")->Arg(None)->Arg(Off)->Arg(Everything)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace football
