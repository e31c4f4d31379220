/*
 * Turns stored scenarios, which give places in metres, into highlights that give them as fractions
 * of half the pitch, and chooses what a local match plays. Both overloads of
 * ConvertScenarioToHighlight end in the one that takes the data: it scales the places, finds the
 * ball, remaps the result with the formations and flips it if the attack must go the other way.
 * GetBestScenario stays in metres and only picks, so its result still has to be converted.
 * CreateHighlightData goes through MatchDirector, which calls back into this code for the
 * scenarios.
 */
#include "match/scenarios/MatchDataHelper.h"

#include "base/Checked.h"
#include "core/helpers/ListExtensions.h"
#include "football/match/PitchDescription.h"
#include "match/scenarios/MatchDirector.h"
#include "match/scenarios/ScenarioLibrary.h"

namespace match {

using enum HighlightActionType;

namespace {

constexpr football::PitchDescription Pitch = {};

// Scales a side so that the edges of the pitch lie at -1 and 1. With half sizes of 52.5 and 34,
// the place (26.25, 0, -17) becomes (0.5, 0, -0.5). Height becomes 0 whatever the data says.
TeamHighlightData Convert(const TeamScenarioDataWrapper& team, SquadFormation formation) {
  TeamHighlightData converted = {.positions = team.positions,
                                 .orientations = team.orientations,
                                 .positionsOnPitch = team.positionsOnPitch,
                                 .controllerTypes = team.controllerTypes,
                                 .formation = formation,
                                 .specialTraitsNeeded = team.specialTraitsNeeded};
  for (auto& position : converted.positions)
    position = {position.x / Pitch.HalfSizeX(), 0, position.z / Pitch.HalfSizeZ()};
  return converted;
}

}  // namespace

const MatchDataHelper::Scenarios& MatchDataHelper::FetchGeneratedScenariosByDifficulty(HighlightDifficulty difficulty) {
  return ScenarioLibrary::Instance().Generated(difficulty);
}

std::optional<HighlightScenario> MatchDataHelper::ConvertScenarioToHighlight(const std::string& scenarioName,
                                                                             bool isAttackingOnRightGoal,
                                                                             SquadFormation attackingFormation,
                                                                             SquadFormation defendingFormation,
                                                                             ScenarioDifficulty difficulty) {
  const auto scenario = ScenarioLibrary::Instance().Find(scenarioName);
  if (!scenario) return std::nullopt;
  return ConvertScenarioToHighlight(*scenario, isAttackingOnRightGoal, attackingFormation, defendingFormation,
                                    difficulty);
}

HighlightScenario MatchDataHelper::ConvertScenarioToHighlight(const ScenarioDataWrapper& data,
                                                              bool isAttackingOnRightGoal,
                                                              SquadFormation attackingFormation,
                                                              SquadFormation defendingFormation,
                                                              ScenarioDifficulty difficulty) {
  // Everything is first built in the direction the data was made for; the direction that was asked
  // for counts only in the comparison at the end.
  HighlightScenario scenario = {.difficulty = difficulty,
                                .playerWithBallIndex = data.playerWithBallIndex,
                                .isAttackingOnRightGoal = data.isAttackingOnRightGoal,
                                .attackingTeamData = Convert(data.attackingTeamData, attackingFormation),
                                .defendingTeamData = Convert(data.defendingTeamData, defendingFormation),
                                .props = data.props,
                                .mechanicOptions = data.mechanicOptions,
                                .aiControls = data.aiControls,
                                .aiDifficultyControls = data.aiDifficultyControls,
                                .successCriteria = data.successCriteria,
                                .endingCriteria = data.endingCriteria};
  // With -1 nobody has the ball, and ballPosition keeps its default. Otherwise it is read from the
  // places already scaled, and before the remapping, while index and places are both still as the
  // data gave them.
  if (data.playerWithBallIndex != -1)
    scenario.ballPosition = base::At(scenario.attackingTeamData.positions, data.playerWithBallIndex);
  scenario.RemapWithFormations();
  if (isAttackingOnRightGoal != data.isAttackingOnRightGoal) scenario.Flip();
  return scenario;
}

// Measures each start twice, as it is and mirrored along the length of the pitch, and keeps the
// smaller distance. Unlike the conversion, this looks up the carrier without testing for -1, so
// somebody must have the ball in each scenario of the list.
MatchDataHelper::BestScenario MatchDataHelper::GetBestScenario(Vector3 positionWithBall, bool isAttackingOnRightGoal,
                                                               const Scenarios& scenarios) {
  BestScenario best;
  float bestDistance = 10000;
  for (const auto& scenario : scenarios) {
    Vector3 ball = base::At(scenario->attackingTeamData.positions, scenario->playerWithBallIndex);
    // The stored places count as an attack on the right goal. For the left one they make half a
    // turn about the centre spot: (30, 0, 10) becomes (-30, 0, -10).
    if (!isAttackingOnRightGoal) ball = {-ball.x, ball.y, -ball.z};
    const float asIs = Distance(positionWithBall, ball);
    // With the ball at (28, 0, -9) and a start at (30, 0, 10), the distance is about 19.1 as it is
    // and 2.2 mirrored, so 2.2 counts.
    const float mirrored = Distance(positionWithBall, {ball.x, ball.y, -ball.z});
    if (std::min(asIs, mirrored) >= bestDistance) continue;
    bestDistance = std::min(asIs, mirrored);
    // A tie counts as mirrored, for instance when the start lies at z = 0.
    best = {scenario, mirrored <= asIs};
  }
  return best;
}

HighlightScenario MatchDataHelper::CreatePenaltyScenario(SquadFormation attackingFormation,
                                                         SquadFormation defendingFormation, int32_t playerWithBallIndex,
                                                         bool isAttackingOnRightGoal, ScenarioDifficulty difficulty) {
  const auto side = [](SquadFormation formation) {
    return TeamHighlightData{.positions = std::vector<Vector3>(11),
                             .orientations = std::vector<float>(11),
                             .controllerTypes = std::vector(11, ControllerType::VostraneRavikController),
                             .formation = formation};
  };
  // One list serves as success and as ending criteria, so a miss is in both as much as a goal.
  const std::vector<HighlightActionType> ends = {Blocked, Goal, Missed, TimeOut, OutOfBounds, Intercepted};
  return {.difficulty = difficulty,
          .playerWithBallIndex = playerWithBallIndex,
          .ballPosition = {isAttackingOnRightGoal ? 1.f : -1.f, 0, 0},
          .isAttackingOnRightGoal = isAttackingOnRightGoal,
          .attackingTeamData = side(attackingFormation),
          .defendingTeamData = side(defendingFormation),
          .successCriteria = {.actionTypes = ends},
          .endingCriteria = {.actionTypes = ends},
          .isSetPiece = true};
}

std::pair<HighlightData, MatchTutorialState> MatchDataHelper::CreateHighlightData(const LocalMatch& match) {
  // Three shooters a side make six kicks with the indexes 0 to 5, all in round 0.
  if (match.matchType == MatchType::Penalties) {
    const std::vector<int32_t> shooters = {10, 9, 8};
    return {{MatchDirector::GetHighlightsForPenalty(HomeFormation, AwayFormation, shooters, shooters, 0, true, 0)}, {}};
  }
  if (match.matchType == MatchType::Tutorial) {
    // The highlights are taken out of this state, so both halves of the result point to the same
    // objects.
    const auto state = MatchDirector::CreateMatchTutorialState();
    return {MatchDirector::GetHighlightDataForTutorial(state), state};
  }
  // The user is at home here, so isUserAttacking can be passed on as isHomeAttacking.
  if (match.matchType != MatchType::Practice)
    return {MatchDirector::CreateHighlightDataForUserTest(HomeFormation, AwayFormation, match.isUserAttacking, true),
            {}};

  // An edited scenario goes before any name; the name and the flags below are then not looked at.
  if (match.scenarioDataWrapper)
    return {MatchDirector::CreateHighlightDataForScenarios(*match.scenarioDataWrapper, HomeFormation, AwayFormation,
                                                           match.isUserAttacking),
            {}};
  MatchDirector::Names names(match.shouldRepeatScenarios ? 101 : 1, match.scenarioName);
  // Without a name the list just made is replaced, so shouldRepeatScenarios has an effect only
  // together with a name. If both flags are set, the random choice goes before the lessons.
  if (match.scenarioName.empty())
    names = match.shouldRandomizeScenarios ? core::GetRandomUnique(MatchDirector::AllGeneratedScenarios(), 1)
            : match.isTutorial             ? MatchDirector::TutorialScenarios()
                                           : MatchDirector::TestingDefenseScenarios();
  return {
      MatchDirector::CreateHighlightDataForScenarios(names, HomeFormation, AwayFormation, match.isUserAttacking, true),
      {}};
}

}  // namespace match
