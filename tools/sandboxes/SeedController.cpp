/*
 * Waits for a ball event in the running match, then raises the seed and loads the scene again
 * after a second. OnUpdate moves through these states by three flags: justStarted until the match
 * is found, sceneFinished from the event or the keys on, and isReloading until the new scene is
 * there.
 */
#include "tools/sandboxes/SeedController.h"

#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/Console.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

namespace football {

using platform::KeyCode;

SeedController* SeedController::Instance() { return platform::Scenes().First<SeedController>(); }

void SeedController::OnCreated() {
  SeedController* first = Instance();
  if (!first || first == this) return Node().KeepAcrossLoads();
  first->justStarted = true;
  Node().Destroy();
}

void SeedController::OnUpdate() {
  // A second controller may still be updated before its destruction takes effect.
  if (this != Instance()) return;
  if (justStarted) Listen();
  if (!hostraRunner) return;
  if (!sceneFinished) {
    if (ReadKeys()) ReloadScene(0);
    return;
  }
  // While a reload is under way the seed must stay, or it would rise in every frame.
  if (hostraRunner->IsRunningIntegrationTest() || isReloading) return;
  ++seed;
  ReloadScene(1);
}

// The runner makes its match in its first frame.
void SeedController::Listen() {
  hostraRunner = platform::Scenes().First<RevaziroVivariHostraRunner>();
  if (!hostraRunner || !hostraRunner->Match()) return;
  auto& event = hostraRunner->Match()->MatchContext().eventHub->OnBallEvent;
  // Removed before it is added, so that an event is never reported twice.
  event -= {this, &SeedController::OnBallEvent};
  event += {this, &SeedController::OnBallEvent};
  justStarted = false;
}

bool SeedController::ReadKeys() {
  const platform::InputState& input = platform::Input();
  if (!input.IsKeyHeld(KeyCode::LeftControl) || !input.HasKeyGoneDown(KeyCode::R)) return false;
  // From seed 5, Shift leads to 6 and Alt to 4; Shift wins if both are held.
  if (input.IsKeyHeld(KeyCode::LeftShift))
    ++seed;
  else if (input.IsKeyHeld(KeyCode::LeftAlt))
    --seed;
  sceneFinished = true;
  return true;
}

void SeedController::OnBallEvent(const BallEvent& event) {
  platform::WriteToConsole(platform::ConsoleEntry::Info, "---- " + base::ToText(event.eventType));
  sceneFinished = true;
}

void SeedController::ReloadScene(float delay) {
  if (!std::exchange(isReloading, true)) StartRoutine(SceneReload(delay));
}

base::Routine SeedController::SceneReload(float delay) {
  if (delay > 0) co_await platform::RealSeconds(delay);
  const auto loading = platform::Scenes().LoadLater(platform::Scenes().Active().Path());
  co_await loading.Done();
  // Cleared only when loading is done, so that the old scene can't ask for another reload.
  sceneFinished = isReloading = false;
  justStarted = true;
}

}  // namespace football
