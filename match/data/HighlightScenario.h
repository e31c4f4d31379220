#pragma once

#include "match/data/ScenarioData.h"
#include "wire/messages/Squad.h"

// How a highlight is set up on the pitch. Places are normalised: x runs from one goal line to the other, z from the
// right touch line to the left, both from -1 to 1. The right goal is the one at x = 1.
namespace match {

using Communication::ScenarioDifficulty;
using Communication::SquadFormation;

// One side; the lists run in parallel. A full one has its goalkeeper first, a smaller one only lists who takes part.
struct TeamHighlightData {
  std::vector<Vector3> positions;
  std::vector<float> orientations;  // degrees about the vertical axis
  std::vector<PositionOnPitch> positionsOnPitch;
  std::vector<ControllerType> controllerTypes;
  SquadFormation formation = SquadFormation::F433;
  std::vector<SpecialTraitNeededWrapper> specialTraitsNeeded;

  int32_t PlayersCount() const { return int32_t(positions.size()); }
  bool HasAllPlayers() const { return positions.size() == 11; }
  bool HasGK() const;
  // For each of them his number in the line-up, from 0 for the goalkeeper. Where only some play, they are those whose
  // places these are.
  std::vector<int32_t> Numbers() const;

  void Flip();    // half a turn about the centre
  void Mirror();  // left and right change places
  void SwapPlayersInTeam(int32_t first, int32_t second);
};

struct HighlightScenario {
  ScenarioDifficulty difficulty = ScenarioDifficulty::EASY;
  int32_t playerWithBallIndex = 0;  // among the attackers, -1 for nobody
  Vector3 ballPosition;
  bool isAttackingOnRightGoal = false;
  TeamHighlightData attackingTeamData;
  TeamHighlightData defendingTeamData;
  std::vector<PropItemWrapper> props;  // in metres
  ScenarioMechanicOptionsWrapper mechanicOptions;
  ScenarioAIControlsWrapper aiControls;
  AiDifficultyControlsWrapper aiDifficultyControls;
  ScenarioSuccessCriteriaWrapper successCriteria;
  ScenarioEndingCriteriaWrapper endingCriteria;
  bool isSetPiece = false;  // a penalty

  void Flip();  // the attack goes to the other goal; props stay where they are
  void Mirror();

  // Gives each place to the player of the formation who stands nearest to it, as far as a side is complete.
  void RemapWithFormations();
  void RemapHome(SquadFormation formation);  // the attackers
  void RemapAway(SquadFormation formation);  // the defenders
};

void Describe(base::Description<TeamHighlightData>& type);
void Describe(base::Description<HighlightScenario>& type);

}  // namespace match
