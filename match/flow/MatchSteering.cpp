#include "base/Rounding.h"
#include "core/helpers/RandomUtil.h"
#include "match/data/MatchEvents.h"
#include "match/flow/MatchModel.h"
#include "match/scenarios/MatchDirector.h"
#include "match/settings/SimulationSettings.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"

// How a match is led towards the score that the server wants. All differences are home's goals minus away's, also for a
// user who plays away.
namespace match {

using core::RandomUtil;

namespace {

constexpr int32_t PenaltiesOfWinner = 5, PenaltiesOfLoser = 4;
constexpr PlayerId OpponentStriker = {17};

}  // namespace

float MatchModel::GetOpponentGoalProbability(int32_t opponentDifficultyLevel) const {
  constexpr float factors[] = {0.1f, 0.2f, 0.3f, 0.4f, 0.6f, 0.7f, 0.8f, 0.9f};  // from three goals behind the plan on
  const int32_t gap = data->matchScore.GoalDifference() - data->desiredMatchScore.GoalDifference();
  if (gap < -3) return 0;
  return gap > 4 ? 1 : float(opponentDifficultyLevel + 10) * factors[gap + 3] / 20;
}

void MatchModel::UpdateAiDifficulty(Highlight& highlight, float aiLevelChangeFactor,
                                    int32_t previousOpponentTeamAiLevel, int32_t previousUserTeamAiLevel,
                                    bool shouldSkipUpdate) {
  const int32_t missing = data->desiredMatchScore.GoalDifference() - data->matchScore.GoalDifference();
  int32_t level = previousOpponentTeamAiLevel;
  if (missing != 0 && std::abs(missing) >= std::abs(previousGoalDifference) && !shouldSkipUpdate)
    level = std::clamp(level - base::ToNearestAway(float(missing) * aiLevelChangeFactor), 1, MaxAiDifficultyLevel);
  previousGoalDifference = missing;

  highlight.userTeamAiLevel = previousUserTeamAiLevel;
  highlight.opponentTeamAiLevel = level;
  if (highlight.highlightScenario && highlight.highlightScenario->aiDifficultyControls.useAiDifficultyControls)
    highlight.opponentTeamAiLevel = highlight.highlightScenario->aiDifficultyControls.aiDifficulty;
}

void MatchModel::ArtificialDifficultySet(int32_t level) {
  if (const auto current = data->highlightData.CurrentHighlightInProgress())
    UpdateAiDifficulty(*current, 0, level, current->userTeamAiLevel, current->isPenalty);
}

int32_t MatchModel::FinishAllNeededOpponentHighlights(float aiLevelChangeFactor) {
  const auto next = data->highlightData.NextHighlight(data->isUserHome);
  const int32_t end = next ? next->highlightIndex : data->highlightData.RegularHighlightsCount();
  const auto last = data->highlightData.LastFinished();
  const int32_t opponentLevel = last ? last->opponentTeamAiLevel : data->averageAiDifficulty;
  const int32_t userLevel = last ? last->userTeamAiLevel : 11;
  const bool isHome = !data->isUserHome;

  int32_t count = 0;
  for (const auto& highlight : data->highlightData.HighlightsOf(isHome)) {
    if (highlight->highlightIndex >= end || highlight->highlightState != HighlightState::NotStarted) continue;
    UpdateAiDifficulty(*highlight, aiLevelChangeFactor, opponentLevel, userLevel, true);
    if (RandomUtil::GetRandomFloat() < GetOpponentGoalProbability(opponentLevel)) {
      data->matchScore = data->matchScore.AddGoal(isHome, false);
      highlight->highlightActions.push_back(
          HighlightAction::Create(HighlightActionType::Goal, isHome, {}, OpponentStriker));
    } else {
      highlight->highlightActions.push_back(HighlightAction::CreateRandomFailingAction(isHome));
    }
    highlight->highlightUniqueIndex = data->highlightData.highlightUniqueIndex++;
    MatchEvents::I().OnHighlightStarted({highlight});
    MatchEvents::I().OnHighlightEnded({highlight, 0});
    FinishCurrentHighlight(highlight);
    ++count;
  }
  return count;
}

// The best takers of both sides kick first, and then all others in their order, again and again.
void MatchModel::AddPenaltyHighlights(bool isTieBreaker) {
  const int32_t kicked = data->highlightData.PenaltyHighlightsCount() / 2;
  const auto shooters = [&](const model::UserDataWrapper& user) {
    const auto takers = user.squad->PlayersOnPitchSortedByPenaltyShooting();
    std::vector<int32_t> places;
    for (int32_t i = 0; i < (isTieBreaker ? 1 : PenaltyFirstRoundOfShotsCount); ++i)
      places.push_back(user.squad->GetIndexOnPitchOfPlayer(*takers.at(size_t(kicked + i) % takers.size())));
    return places;
  };
  data->highlightData.AddPenaltyHighlights(MatchDirector::GetHighlightsForPenalty(
      data->homeUser->squad->Formation(), data->awayUser->squad->Formation(), shooters(*data->homeUser),
      shooters(*data->awayUser), int32_t(data->highlightData.highlights.size()), data->isUserHome,
      isTieBreaker ? kicked - 2 : 0));
}

void MatchModel::SetScore(int32_t userGoals, int32_t opponentGoals, int32_t userPenalties, int32_t opponentPenalties) {
  data->matchScore = data->isUserHome ? MatchScore{userGoals, opponentGoals, userPenalties, opponentPenalties}
                                      : MatchScore{opponentGoals, userGoals, opponentPenalties, userPenalties};
}

void MatchModel::SetFakeGoalsIfFastMatchFlow() {
  const auto roll = [](int32_t from, int32_t to) { return RandomUtil::GetRandomInt(from, to + 1); };
  MatchScore& score = data->matchScore;
  switch (SimulationSettings::I().fastMatchEndResult) {
    case FastMatchEndResultType::Random:
      score = {.homeScore = roll(0, 3)};
      score.awayScore = roll(0, 3);
      break;
    case FastMatchEndResultType::ForceWin: SetScore(2, 0); break;
    case FastMatchEndResultType::ForceDraw: SetScore(1, 1); break;
    case FastMatchEndResultType::ForceLose: SetScore(0, 2); break;
    case FastMatchEndResultType::ForceDominate: SetScore(4, 0); break;
    case FastMatchEndResultType::ForceWrecked: SetScore(0, 4); break;
    case FastMatchEndResultType::ExpectedOutcome:
      score = data->expectedOutcome == MatchOutcome::HomeWin   ? MatchScore{.homeScore = roll(1, 4)}
              : data->expectedOutcome == MatchOutcome::AwayWin ? MatchScore{.awayScore = roll(1, 4)}
                                                               : MatchScore{1, 1};
      break;
  }
  if (!data->ShouldPlayPenalties()) return;
  const bool homeWins = roll(0, 9) > 5;
  score.penaltiesHomeScore = homeWins ? PenaltiesOfWinner : PenaltiesOfLoser;
  score.penaltiesAwayScore = homeWins ? PenaltiesOfLoser : PenaltiesOfWinner;
}

void MatchModel::FakeWin() {
  const auto [home, away, penaltiesHome, penaltiesAway] = data->matchScore;
  const int32_t user = data->isUserHome ? home : away, opponent = data->isUserHome ? away : home;
  SetScore(std::max(user, opponent + 1), opponent);
  EndFake(PenaltiesOfWinner, PenaltiesOfLoser);
}

void MatchModel::FakeLose() {
  const auto [home, away, penaltiesHome, penaltiesAway] = data->matchScore;
  const int32_t user = data->isUserHome ? home : away, opponent = data->isUserHome ? away : home;
  SetScore(user, user >= opponent ? opponent + 4 : opponent);
  EndFake(PenaltiesOfLoser, PenaltiesOfWinner);
}

void MatchModel::FakeDraw() {
  SetScore(data->matchScore.awayScore, data->matchScore.awayScore);
  EndFake(PenaltiesOfWinner, PenaltiesOfLoser);
}

void MatchModel::EndFake(int32_t userPenalties, int32_t opponentPenalties) {
  FinishAllHighlightsAndMatch();
  const MatchScore& score = data->matchScore;
  if (data->ShouldPlayPenalties())
    SetScore(data->isUserHome ? score.homeScore : score.awayScore, data->isUserHome ? score.awayScore : score.homeScore,
             userPenalties, opponentPenalties);
  EndMatch();
}

void MatchModel::FakeDrawWithPenalties() {
  const int32_t goals = std::max(data->matchScore.homeScore, data->matchScore.awayScore);
  data->matchScore = {goals, goals};
  if (const auto& firstLeg = data->matchInfo.previousMatch; firstLeg && firstLeg->result)
    data->matchScore = {firstLeg->result->goalsHome, firstLeg->result->goalsAway};
  data->highlightData.MarkAllHighlightsAsFinished();
  AddPenaltyHighlights(false);
}

}  // namespace match
