#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"

namespace football {

class PitchDeploymentProvider;

// A panel that steps through the beginnings of highlights and loads the scene again for each of them; the scene asks
// for the chosen one while it is built. It also shows players as capsules. What was chosen outlives the scene.
class ScenarioDebugUI final : public platform::Behaviour {
 public:
  struct Group {
    std::string name;
    std::vector<std::string> paths;  // of resources, in the order of their names
  };
  static std::vector<Group> FindAllScenarios(const std::vector<std::string>& resources);

  // Who stands where in the chosen one. None where the game has no scenarios.
  static std::shared_ptr<PitchDeploymentProvider> ChosenDeployment();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnStart() override;
  void OnQuit() override;

  void DrawPanel();
  void Choose(int32_t group, int32_t scenario);  // either may be one beyond an end
  void SetCapsuleState() const;

  std::vector<Group> scenarios;
};

}  // namespace football
