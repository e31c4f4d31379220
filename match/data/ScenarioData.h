#pragma once

#include <string>
#include <vector>

#include "match/FootballTypes.h"
#include "wire/messages/Scenarios.h"

// How a highlight begins, as scenario files and the server describe it. Places are in metres from the centre of the
// pitch: x along it, y up, z across. Orientations are in degrees. Scenario files are the JSON of a ScenarioDataWrapper.
//
//   const ScenarioDataWrapper scenario = core::JsonMapper::ToObject<ScenarioDataWrapper>(text);
//
// What a message or a file leaves out has the values that stand here.
namespace match {

using Communication::ControllerType;
using Communication::HighlightActionType;
using Communication::PlayerSpecialTrait;
using Communication::PositionOnPitch;
using Communication::PropItemType;

Vector3 ToFloat3(const std::shared_ptr<Communication::Float3>& value);  // the centre where there is none

struct SpecialTraitNeededWrapper {
  int32_t scenarioPlayerIndex = 0;
  PlayerSpecialTrait specialTrait = PlayerSpecialTrait::NoSpecialTrait;

  Communication::SpecialTraitNeeded ToProto() const;
};

// One side. The lists run in parallel, and the goalkeeper is the first.
struct TeamScenarioDataWrapper {
  std::vector<Vector3> positions;
  std::vector<float> orientations;
  std::vector<ControllerType> controllerTypes;
  std::vector<PositionOnPitch> positionsOnPitch;  // a full side may go without
  std::vector<SpecialTraitNeededWrapper> specialTraitsNeeded;

  TeamScenarioDataWrapper() = default;
  explicit TeamScenarioDataWrapper(const Communication::TeamScenarioData& message);
  Communication::TeamScenarioData ToProto() const;

  bool IsFullTeam() const { return positions.size() == 11; }
  bool IsValid() const;
  void RemoveAt(int32_t index);  // what the others need stays theirs
};

// Something that stands on the training ground.
struct PropItemWrapper {
  inline static int64_t sId = 0;  // the next one that a message's prop gets

  int64_t id = 0;
  PropItemType type = PropItemType::UNKNOWN_PROP_ITEM;
  Vector3 position;
  float orientation = 0;
  float width = 0;
  float height = 0;
  bool isAnimated = false;
  std::vector<Vector3> animationPositions;
  float animationSpeed = 0;
  bool hasCheckMark = false;
  std::string localizationKey;
  bool reactToBallTarget = false;
  bool reactToPlayerInsteadOfBall = false;
  bool hideView = false;
  int32_t followPlayerIndexNonZero = 0;

  PropItemWrapper() = default;
  explicit PropItemWrapper(const Communication::PropItem& message);
  Communication::PropItem ToProto() const;

  bool CanRotate() const;
  bool Covers(Vector3 place, float margin = 0) const;  // a marked area, and so many metres around it
};

// What the user may do while he attacks. Only files say so; it doesn't travel.
struct ScenarioMechanicOptionsWrapper {
  bool disablePassing = false;
  bool disableAutoShoot = false;  // he aims when he wants to, not when the ball reaches him before the goal
  bool alwaysAutoShoot = false;   // he aims whenever he has the ball
  bool disableMove = false;
};

// How the defenders play.
struct ScenarioAIControlsWrapper {
  bool hasTackleAggressiveness = false;         // they go into every tackle that they can
  int32_t switchingLogicValue = 0;              // 0 to 3; the match has no use for it
  int32_t interceptionAggressivenessValue = 0;  // 0 to 10: from no pass that they can cut out to all of them
  int32_t safeSpaceValue = 0;                   // 0 to 10 metres, which they keep from whom they mark
  bool useDefaultControls = false;              // what stands here counts, whatever the name says

  ScenarioAIControlsWrapper() = default;
  explicit ScenarioAIControlsWrapper(const Communication::ScenarioAIControls& message);
  Communication::ScenarioAIControls ToProto() const;
};

// The opponents' level, when the scenario sets it.
struct AiDifficultyControlsWrapper {
  bool useAiDifficultyControls = false;
  int32_t aiDifficulty = 1;  // 1 to 10
};

// What wins the highlight: an action of these types, after the passes and shots that it asks for.
struct ScenarioSuccessCriteriaWrapper {
  std::vector<HighlightActionType> actionTypes;
  bool hasToPass = false;
  bool hasToShoot = false;
  bool hasToLeadInMatch = false;
};

// What ends it.
struct ScenarioEndingCriteriaWrapper {
  std::vector<HighlightActionType> actionTypes;
};

struct ScenarioDataWrapper {
  int32_t playerWithBallIndex = 0;  // among the attackers, -1 for nobody
  TeamScenarioDataWrapper attackingTeamData;
  TeamScenarioDataWrapper defendingTeamData;
  bool isAttackingOnRightGoal = false;  // the one at positive x
  std::vector<PropItemWrapper> props;
  ScenarioMechanicOptionsWrapper mechanicOptions;
  ScenarioAIControlsWrapper aiControls;
  AiDifficultyControlsWrapper aiDifficultyControls;
  ScenarioSuccessCriteriaWrapper successCriteria;
  ScenarioEndingCriteriaWrapper endingCriteria;
  std::string scenarioName;  // of its file

  ScenarioDataWrapper() = default;
  explicit ScenarioDataWrapper(const Communication::ScenarioData& message);
  Communication::ScenarioData ToProto() const;

  bool IsValid() const { return attackingTeamData.IsValid() && defendingTeamData.IsValid(); }
};

void Describe(base::Description<SpecialTraitNeededWrapper>& type);
void Describe(base::Description<TeamScenarioDataWrapper>& type);
void Describe(base::Description<PropItemWrapper>& type);
void Describe(base::Description<ScenarioMechanicOptionsWrapper>& type);
void Describe(base::Description<ScenarioAIControlsWrapper>& type);
void Describe(base::Description<AiDifficultyControlsWrapper>& type);
void Describe(base::Description<ScenarioSuccessCriteriaWrapper>& type);
void Describe(base::Description<ScenarioEndingCriteriaWrapper>& type);
void Describe(base::Description<ScenarioDataWrapper>& type);

}  // namespace match
