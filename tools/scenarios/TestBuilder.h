#pragma once

#include "tools/scenarios/AIOptionBuilder.h"
#include "tools/scenarios/IntegrationTest.h"

namespace football {

// Writes a situation. Nobody plays but those who are added, and the engine's AI plays them unless somebody else does:
//
//   return TestBuilder::CreateBuilder()
//       .AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0, 0), e_PlayerRole::CF)
//       .ScriptBegin(0, 9)
//       .MoveRight(SpeedCategory::Run, 2)
//       .MoveLeft(SpeedCategory::Run, 2)
//       .ScriptEnd()
//       .SetDuration(4)
//       .Build();
//
// Teams are 0 on the left, which attacks towards +x, and 1 on the right. Players are named by their index in the team,
// from 0 for the goalkeeper to 10; another one throws. Copies of a builder write the same situation.
class TestBuilder {
 public:
  static TestBuilder CreateBuilder() { return {}; }

  // An index that no team has adds nobody. The formation's position is the role's unless it is given.
  TestBuilder& AddPlayerToLeftTeam(int32_t id, DeploymentPosition position, e_PlayerRole role, bool hasBall = false,
                                   float orientation = 0, std::optional<Vector3> formationPosition = {});
  TestBuilder& AddPlayerToRightTeam(int32_t id, DeploymentPosition position, e_PlayerRole role, bool hasBall = false,
                                    float orientation = 0, std::optional<Vector3> formationPosition = {});
  TestBuilder& AddGkToLeftTeam(bool hasBall = false);
  TestBuilder& AddGkToRightTeam(bool hasBall = false);

  // A plain point is normalised to the pitch, and loses its height.
  TestBuilder& SetBallPosition(Vector3 coords) { return SetBallPosition(DeploymentPosition::Norm(coords.x, coords.z)); }
  TestBuilder& SetBallPosition(Vector2 coords) { return SetBallPosition(DeploymentPosition::Norm(coords.x, coords.y)); }
  TestBuilder& SetBallPosition(DeploymentPosition coords);
  TestBuilder& CreateBallAtTheCenter() { return SetBallPosition(DeploymentPosition::Norm(0, 0)); }

  TestBuilder& SetDuration(float durationSeconds);         // 30 seconds unless it is set
  TestBuilder& SetDynamicDuration(float durationSeconds);  // or less, if all scripts end before

  // .ControlledByHuman<GamepadMovementInputProvider>(0, 9)
  template <class Provider>
  TestBuilder& ControlledByHuman(int32_t teamId, int32_t playerId) {
    return ControlledByHuman(teamId, playerId, [](const auto& input) { return std::make_unique<Provider>(input); });
  }
  TestBuilder& ControlledByHuman(int32_t teamId, int32_t playerId, HumanInput humanInput);
  TestBuilder& ControlledByPlanningAi(int32_t teamId, int32_t playerId);
  TestBuilder& ControlledByProxyAI(int32_t teamId, int32_t playerId);

  // Opens the script of a player, which ends with ScriptEnd. The builder must outlive it.
  AIOptionBuilder ScriptBegin(int32_t teamId, int32_t playerId) { return {*this, teamId, playerId}; }

  // Usually from a ScenarioAssertBuilder.
  TestBuilder& AddScenarioAsserts(const Predicates& predicates);

  std::shared_ptr<IntegrationTest> Build() const { return test; }

 private:
  friend class AIOptionBuilder;

  TestBuilder() = default;
  IntegrationTestPlayer& GetPlayer(int32_t teamId, int32_t playerId) const;
  TestBuilder& AddPlayer(int32_t teamId, int32_t playerId, IntegrationTestPlayer player);

  std::shared_ptr<IntegrationTest> test = std::make_shared<IntegrationTest>();
};

}  // namespace football
