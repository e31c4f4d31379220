#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/EnumNames.h"

namespace base {
template <class Class>
class Description;
}

// How well a team plays, and how its manager wants it to. Numbers of enumerations lie in stored tactics.
namespace football {

enum class TeamMentality : int32_t { HardDefending, Defensive, Neutral, Attacking, HardAttacking };
enum class FocusPassing : int32_t { Mixed, DownBothFlanks, RightFlank, LeftFlank, ThroughTheMiddle };
enum class PassingStyle : int32_t { Short, Mixed, Long };
enum class PressingStyle : int32_t { Low, High };
enum class TacklingStyle : int32_t { Easy, Normal, Hard };
enum class Marking : int32_t { Zonal, ManToMan, Neutral };
enum class OffsideTrap : int32_t { On, Off };
enum class PassInfluenceType : int32_t { OnlyGoodOptions, AllOptions };

struct MinMaxValueOneBased {
  float min = -1;
  float max = 1;
};

struct MarkingStyleConfig {
  int32_t maxPlayersMarked = 0;
  float markingTightnessAddition = 0;
  float tightMarkingDistance = 8;
  float zonalPressHuntingDistance = 2;  // this and the next count for zonal marking only
  int32_t maxOnBallPressingPlayersInZone = 3;

  static MarkingStyleConfig DefaultZonal() { return {}; }
  static MarkingStyleConfig DefaultManMarking() { return {8, 0.2f, 20, 1, 1}; }
  static MarkingStyleConfig DefaultNeutralMarking() { return {3, 0, 12, 1, 1}; }
};

struct MentalityInfluenceConfig {
  MinMaxValueOneBased horizontalPositionScaling;  // how far the mentality moves the team along the pitch
  bool cbJoinsAttack = false;
  int32_t idForCbToJoin = 2;  // his number in the team
  float basePlayerDribbleOffensiveness = 0.75f;
};

struct PassingConfig {
  float longShortPassDistinanceBoundary = 15;  // metres
  float influenceFocusPassing = 0.5f;
  float influencePassingStyle = 0.5f;
  bool enablePassTypeInflunce = false;
  PassInfluenceType passInfluenceType = PassInfluenceType::OnlyGoodOptions;
  float influenceStrength = 1;
  float shortPassImportance = 1;
  float mediumPassImportance = 1;
  float longPassImportance = 1;
  float throughPassImportance = 1;
  float backPassImportance = 1;
  // What a position is worth, from 0 to 10 each.
  float forwardRatingWeight = 2.5f;
  float forwardSpaceWeight = 0.5f;
  float spaceWeight = 0.5f;
  float oneOnOneSituationWeight = 2;
  float veryCloseToGoalWeight = 1;

  // --- Nothing reads these; stored files may have them
  float backPassPenalFactor = 10;
  float throughPassWeight = 2;
};

struct AttackingRunConfig {
  float playerCooldownDurationSeconds = 1;
  float teamCooldownDurationSeconds = 1;
  // The names are the wrong way round: runs are made between 13 and 50 m from the goal.
  float maxDistanceToGoalToConsiderAttackingRun = 13;
  float minDistanceToGoalToConsiderAttackingRun = 50;
  int32_t maxAllowedRunners = 2;
  float weightDynamicRole = 1;
  float weightFocusPassing = 1;
  float weightForwardRating = 1;
  float weightInFrontOfBallRetainer = 2;
};

struct PressingConfig {
  // What high pressing adds.
  float pressingStyleAddition = 1;
  float pressingDistanceAddition = 20;
  float pressingMarkingDistanceAddition = 30;
  int32_t maxOnBallPressingPlayersHigh = 2;
  int32_t maxOnBallPressingPlayersLow = 1;
  float possessionPlayerShootThresholdHigh = 200;
  float possessionPlayerShootThresholdLow = 24;
};

struct TacklingTableRow {
  float timeSinceLostPossession = 0;  // seconds, from which the row applies
  float standingTackleSlide = 0;
  float slidingTackleSlide = 0;
  float chanceToForceSuccess = 0;
  float chanceToSlide = 0;
};

struct TacklingStyleTable {
  std::vector<TacklingTableRow> tacklingTable;  // by time

  // The row of that time, and the first one before its own. Throws for an empty table.
  TacklingTableRow GetTacklingData(float timeSinceLostPossession) const;
};

// The numbers behind a manager's choices.
struct TacticalInfluenceConfig {
  football::TeamMentality teamMentality = football::TeamMentality::Neutral;
  football::MentalityInfluenceConfig mentalityInfluenceConfig;
  football::PassingConfig passingConfig;
  AttackingRunConfig attackingRunsConfig;
  MarkingStyleConfig zonalMarking = MarkingStyleConfig::DefaultZonal();
  MarkingStyleConfig manMarking = MarkingStyleConfig::DefaultManMarking();
  MarkingStyleConfig neutralMarking = MarkingStyleConfig::DefaultNeutralMarking();
  TacklingStyleTable easyTackling;
  TacklingStyleTable normalTackling;
  TacklingStyleTable hardTackling;
  football::PressingConfig pressingConfig;
};

// How well a team plays.
struct AIDifficulty {
  float matchDifficulty = 0;             // from 0 to 0.8: how often a shot goes where it should
  float playerReactionTimeInMillis = 0;  // of the last half second at most
  std::shared_ptr<const football::TacticalInfluenceConfig> tacticalInfluenceConfig;  // the same for many
  football::FocusPassing focusPassing = football::FocusPassing::Mixed;
  football::PassingStyle passingStyle = football::PassingStyle::Short;
  football::PressingStyle pressingStyle = football::PressingStyle::Low;
  football::TacklingStyle tacklingStyle = football::TacklingStyle::Easy;
  football::Marking marking = football::Marking::Zonal;
  football::OffsideTrap offsideTrap = football::OffsideTrap::On;
  float gkOVR = 0;
  float deflectionFromObviousReceiver = 0;  // metres, as the next one
  float deflectionFromPlayerWithBall = 0;
  float maxHuntDistanceThreshold = 0.3f;

  // --- Nothing reads these; stored files may have them
  bool enableLongShots = false;
  bool enableEmptyGoalShots = false;

  // These throw without a tactical influence.
  const football::TacticalInfluenceConfig& TacticalInfluence() const;
  const TacklingStyleTable& GetTacklingTable(football::TacklingStyle style) const;
};

void Describe(base::Description<MinMaxValueOneBased>& type);
void Describe(base::Description<MarkingStyleConfig>& type);
void Describe(base::Description<MentalityInfluenceConfig>& type);
void Describe(base::Description<PassingConfig>& type);
void Describe(base::Description<AttackingRunConfig>& type);
void Describe(base::Description<PressingConfig>& type);
void Describe(base::Description<TacklingTableRow>& type);
void Describe(base::Description<TacklingStyleTable>& type);
void Describe(base::Description<TacticalInfluenceConfig>& type);
void Describe(base::Description<AIDifficulty>& type);

constexpr auto EnumNames(TeamMentality) {
  using enum TeamMentality;
  return std::to_array<base::EnumName<TeamMentality>>({{HardDefending, "HardDefending"},
                                                       {Defensive, "Defensive"},
                                                       {Neutral, "Neutral"},
                                                       {Attacking, "Attacking"},
                                                       {HardAttacking, "HardAttacking"}});
}
constexpr auto EnumNames(FocusPassing) {
  using enum FocusPassing;
  return std::to_array<base::EnumName<FocusPassing>>({{Mixed, "Mixed"},
                                                      {DownBothFlanks, "DownBothFlanks"},
                                                      {RightFlank, "RightFlank"},
                                                      {LeftFlank, "LeftFlank"},
                                                      {ThroughTheMiddle, "ThroughTheMiddle"}});
}
constexpr auto EnumNames(PassingStyle) {
  using enum PassingStyle;
  return std::to_array<base::EnumName<PassingStyle>>({{Short, "Short"}, {Mixed, "Mixed"}, {Long, "Long"}});
}
constexpr auto EnumNames(PressingStyle) {
  return std::to_array<base::EnumName<PressingStyle>>({{PressingStyle::Low, "Low"}, {PressingStyle::High, "High"}});
}
constexpr auto EnumNames(TacklingStyle) {
  using enum TacklingStyle;
  return std::to_array<base::EnumName<TacklingStyle>>({{Easy, "Easy"}, {Normal, "Normal"}, {Hard, "Hard"}});
}
constexpr auto EnumNames(Marking) {
  using enum Marking;
  return std::to_array<base::EnumName<Marking>>({{Zonal, "Zonal"}, {ManToMan, "ManToMan"}, {Neutral, "Neutral"}});
}
constexpr auto EnumNames(OffsideTrap) {
  return std::to_array<base::EnumName<OffsideTrap>>({{OffsideTrap::On, "On"}, {OffsideTrap::Off, "Off"}});
}
constexpr auto EnumNames(PassInfluenceType) {
  using enum PassInfluenceType;
  return std::to_array<base::EnumName<PassInfluenceType>>(
      {{OnlyGoodOptions, "OnlyGoodOptions"}, {AllOptions, "AllOptions"}});
}

}  // namespace football
