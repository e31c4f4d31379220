#pragma once

#include "match/clash/ClashTypes.h"
#include "match/data/MatchData.h"

namespace match {

struct TeamSetting;

// Turns scenarios into highlights, and sets up whole matches that no server knows of.
//
//   auto data = MatchDataHelper::CreateDummyMatchData(MatchType::PlaySession, {}, 4, false);
//   std::tie(data->highlightData, data->tutorialState) =
//       MatchDataHelper::CreateHighlightData({.matchType = data->type, .isUserAttacking = true});
struct MatchDataHelper {
  static constexpr SquadFormation HomeFormation = SquadFormation::F442;
  static constexpr SquadFormation AwayFormation = SquadFormation::F442;

  using Scenarios = std::vector<std::shared_ptr<const ScenarioDataWrapper>>;

  static const Scenarios& FetchGeneratedScenariosByDifficulty(HighlightDifficulty difficulty);

  // Nothing where no scenario has that name.
  static std::optional<HighlightScenario> ConvertScenarioToHighlight(const std::string& scenarioName,
                                                                     bool isAttackingOnRightGoal,
                                                                     SquadFormation attackingFormation,
                                                                     SquadFormation defendingFormation,
                                                                     ScenarioDifficulty difficulty);
  // Throws where somebody has the ball who isn't there.
  static HighlightScenario ConvertScenarioToHighlight(const ScenarioDataWrapper& data, bool isAttackingOnRightGoal,
                                                      SquadFormation attackingFormation,
                                                      SquadFormation defendingFormation, ScenarioDifficulty difficulty);

  struct BestScenario {
    std::shared_ptr<const ScenarioDataWrapper> scenario;  // null where there is none to choose
    bool mustBeMirrored = false;
  };
  // The one whose attack begins nearest to where the ball is, in metres.
  static BestScenario GetBestScenario(Vector3 positionWithBall, bool isAttackingOnRightGoal,
                                      const Scenarios& scenarios);

  // All players wait at the centre spot until the penalty is set up.
  static HighlightScenario CreatePenaltyScenario(SquadFormation attackingFormation, SquadFormation defendingFormation,
                                                 int32_t playerWithBallIndex, bool isAttackingOnRightGoal,
                                                 ScenarioDifficulty difficulty);

  // What is to be played. Only practice looks at more than the type and who attacks.
  struct LocalMatch {
    MatchType matchType = MatchType::Practice;
    bool isUserAttacking = true;
    std::string scenarioName = {};                             // or, without one:
    const ScenarioDataWrapper* scenarioDataWrapper = nullptr;  // one that is being edited
    bool shouldRandomizeScenarios = false;                     // any generated one
    bool isTutorial = false;             // all lessons; without it, those for trying out the defence
    bool shouldRepeatScenarios = false;  // a hundred times more
  };
  static std::pair<HighlightData, MatchTutorialState> CreateHighlightData(const LocalMatch& match);

  // The user at home against an opponent, both with the players of the given teams or else those of the card clash. It
  // has no highlights yet.
  static std::shared_ptr<MatchData> CreateDummyMatchData(MatchType matchType,
                                                         std::optional<MatchScore> desiredUserBotScore,
                                                         int32_t averageAiDifficulty, bool shouldRandomizeScenarios,
                                                         const TeamSetting* homeTeam = nullptr,
                                                         const TeamSetting* awayTeam = nullptr);
};

}  // namespace match
