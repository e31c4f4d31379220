#pragma once

#include "platform/scene/Component.h"

namespace startup {

// Lives in the first scene: readies what depends on the game's settings, and goes on to the scene "Game".
class ApplicationStarter : public platform::Behaviour {
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool isSceneLoading = false;
};

// Refreshes the UI after everything else in a frame, where its runner leaves that to others.
class PirrelUpdater : public platform::Behaviour {
 protected:
  void OnLateUpdate() override;
};

// The scenes "First" and "Game".
void RegisterScenes();

}  // namespace startup
