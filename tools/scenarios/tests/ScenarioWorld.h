#pragma once

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

#include "base/Describe.h"
#include "core/registry/GenericSingleton.h"
#include "platform/Services.h"
#include "tools/scenarios/ScenarioEngineIntegrator.h"
#include "tools/scenarios/TestBuilder.h"

namespace football {

// What situations need, and one player who plays whatever a test writes for him.
class ScenarioWorld : public testing::Test {
 protected:
  ~ScenarioWorld() override {
    core::Singletons::Clear();  // what was read with these services
    std::filesystem::remove_all(folder);
  }

  // He stands on the centre spot, facing +z. The script says itself where it ends.
  static ScenarioTestDescriptor Describe(const AIOption& script, float duration) {
    return {.name = "Test", .scenarioDynamicBuilder = [=] {
              auto builder = TestBuilder::CreateBuilder();
              builder.AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0, 0), e_PlayerRole::CF);
              auto src = builder.ScriptBegin(0, 9);
              script(src);
              return builder.SetDuration(duration).Build();
            }};
  }

  static ScenarioTestDescriptor Play(const AIOption& script, float duration) {
    ScenarioTestDescriptor test = Describe(script, duration);
    ScenarioEngineIntegrator::RunScenario(test);
    return test;
  }

  static std::vector<std::string> Messages(const ScenarioTestDescriptor& test) {
    std::vector<std::string> texts;
    for (const PredicateStatus& status : test.messages) texts.push_back(status.message);
    return texts;
  }

 private:
  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("scenarios-" + std::to_string(getpid()));
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), folder)};
};

}  // namespace football
