#pragma once

#include "football/ai/AIDifficulty.h"
#include "football/ai/TeamTactics.h"

namespace football {

// A manager's tactic, as the game's tactics screen has it.
struct ZuTeamTactic {
  football::TeamMentality teamMentality = football::TeamMentality::Neutral;
  football::FocusPassing focusPassing = football::FocusPassing::Mixed;
  football::PassingStyle passingStyle = football::PassingStyle::Mixed;
  football::PressingStyle pressingStyle = football::PressingStyle::Low;
  football::TacklingStyle tacklingStyle = football::TacklingStyle::Normal;
  football::Marking marking = football::Marking::Zonal;
  football::OffsideTrap offsideTrap = football::OffsideTrap::Off;

  static ZuTeamTactic FromAIDifficulty(const AIDifficulty& difficulty);

  // Of what such a tactic makes of a team. What it doesn't touch stays. Throws for a value that is none.
  TeamTacticsProperties ConvertToEngine(const TeamTacticsProperties& properties) const;

  static float GetTeamMentalityOffensivenessScaler(football::TeamMentality mentality);
  static float GetTeamMentalityDribbleOffensivenessScaler(football::TeamMentality mentality);
  static float GetDribbleOffensivenessByMentalityBaseValue(const AIDifficulty& difficulty) {
    return difficulty.TacticalInfluence().mentalityInfluenceConfig.basePlayerDribbleOffensiveness;
  }

  // By how the team marks. Throws for a way that is none.
  static const MarkingStyleConfig& GetMarkingStyle(const AIDifficulty& difficulty);
  static int32_t GetNumberOfPlayersToBeMarked(const AIDifficulty& difficulty) {
    return GetMarkingStyle(difficulty).maxPlayersMarked;
  }
  static float GetMarkingTightnessAddition(const AIDifficulty& difficulty) {
    return GetMarkingStyle(difficulty).markingTightnessAddition;
  }
  static float GetTightMarkingDistance(const AIDifficulty& difficulty) {
    return GetMarkingStyle(difficulty).tightMarkingDistance;
  }

  // What high pressing adds.
  static float GetPressingMindsetAddition(const AIDifficulty& difficulty);
  static float GetPressingTightnessAddition(const AIDifficulty& difficulty);
  static float GetPressingDistanceAddition(const AIDifficulty& difficulty);
  static float GetPressingMarkingDistanceAddition(const AIDifficulty& difficulty);
  static float GetPossessionPlayerShootDistanceThreshold(const AIDifficulty& difficulty);
};

constexpr bool IsAnyFlank(FocusPassing focus) {
  return focus == FocusPassing::DownBothFlanks || focus == FocusPassing::RightFlank || focus == FocusPassing::LeftFlank;
}

}  // namespace football
