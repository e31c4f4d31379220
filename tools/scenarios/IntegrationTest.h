#pragma once

#include <functional>
#include <optional>

#include "football/behaviours/human/HumanController.h"
#include "football/match/DeploymentPosition.h"
#include "football/match/MatchTypes.h"
#include "tools/scenarios/ScriptedController.h"

namespace football {

// Makes what turns a person's hands into commands.
using HumanInput = std::function<std::unique_ptr<HumanInputProvider>(const platform::InputState& input)>;

// What drives a player of a situation. Planning AI is the AI, as long as there is no other.
enum class e_PlayerLogic : int32_t { AI, Human, Scripted, AIWithPlanning, Disabled };

// One of the 22. He takes no part unless the situation says where he is.
struct IntegrationTestPlayer {
  e_PlayerLogic playerLogic = e_PlayerLogic::Disabled;
  DeploymentPosition position = DeploymentPosition::Abs({100, 100, 100});
  float orientation = 0;
  bool hasBall = false;
  e_PlayerRole role = e_PlayerRole::CM;
  std::optional<Vector3> formationPosition;  // his role's, where there is none
  std::optional<AIOptionScript> aiOptionScript;
  HumanInput humanInput;  // only for a player whom a person controls

  // Made when the match is deployed. The match refers to it, so the situation outlives its match.
  std::shared_ptr<PlayerController> controller;

  Vector3 FormationPosition() const;
  ScriptedController* GetScriptedController() const;  // none for players who are not scripted
};

// A short situation that the engine plays by itself and then judges: who stands where, what drives him, where the ball
// is, how long it takes, and what must hold at its end. TestBuilder makes it, for one run.
struct IntegrationTest {
  PerPlayer<IntegrationTestPlayer> players;
  DeploymentPosition ballPosition;
  float timeoutDuration = 30;     // seconds
  bool isDynamicTimeout = false;  // it also ends when all scripts have ended
  Predicates scenarioPostConditions;
  bool scenarioPostConditionsEvaluated = false;

  void TickGlobalConditions(FootballMatchContext& context);
  bool EvaluateGlobalScenarioConditions(FootballMatchContext& context);  // whether all hold
  bool AreAllScriptedControllersDone() const;

  bool HasGlobalAsserts() const { return !scenarioPostConditions.empty(); }
  bool HasPlayerAsserts() const;
  // Without any it can only be watched: it fails when something throws.
  bool HasAsserts() const { return HasGlobalAsserts() || HasPlayerAsserts(); }
};

}  // namespace football
