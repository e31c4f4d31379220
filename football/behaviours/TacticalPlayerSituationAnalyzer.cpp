#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"

#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/ball/BallController.h"
#include "football/behaviours/UtilityCalculator.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

using Flank = TacticalPlayerSituationAnalyzer::Flank;

constexpr float VeryCloseToGoal = 14;  // metres

bool IsInTheMiddle(const FootballMatchContext& match, Vector3 position) {
  return std::abs(position.z) < match.pitchDescription.sizeZ / 6;
}

bool IsOnTheFlank(const FootballMatchContext& match, Flank flank, Vector3 position, int32_t side) {
  const float toTheRight = position.z * float(side);
  return !IsInTheMiddle(match, position) && (flank == Flank::Right ? toTheRight > 0 : toTheRight < 0);
}

// The kinds of pass that would bring the ball there, with what each is worth to the manager.
struct PassKind {
  bool applies;
  float importance;
};
std::array<PassKind, 5> PassKinds(const Team& team, const PassingConfig& config, const Player& target,
                                  Vector3 position) {
  const float distance = Distance(team.MatchContext().ballController->GetPosition(), position);
  const float behind = (position.x - team.DesignatedTeamPossessionPlayer().Position().x) * float(team.GetSide());
  return {{{Distance(target.Position(), position) > 10, config.throughPassImportance},
           {distance <= 10, config.shortPassImportance},
           {distance > 10 && distance <= 30, config.mediumPassImportance},
           {distance >= 30, config.longPassImportance},
           {behind > 0, config.backPassImportance}}};
}

}  // namespace

bool TacticalPlayerSituationAnalyzer::IsPlayerOnTheMiddle(const Player& player) {
  return IsInTheMiddle(player.MatchContext(), player.Position());
}

bool TacticalPlayerSituationAnalyzer::IsPlayerOnTheFlank(Flank flank, const Player& player) {
  return IsOnTheFlank(player.MatchContext(), flank, player.Position(), player.Team().GetSide());
}

const PassingConfig& TacticalPlayerSituationAnalyzer::GetPassingConfig() const {
  return team.AiDifficulty().TacticalInfluence().passingConfig;
}

float TacticalPlayerSituationAnalyzer::Evaluate(const Player& targetPlayer, Vector3 targetPosition,
                                                bool isConsideringOneTouchPass) {
  const ProxyAiSettings& settings = *team.MatchContext().proxyAiSettings;
  const PassingConfig& config = GetPassingConfig();
  const bool hasBall = targetPlayer.HasBall();
  float value = CalculateCommonSenseValue(targetPlayer, targetPosition);
  if (hasBall) value += settings.myTacticalSituationBiasForPossession.Evaluate(targetPlayer.GetPossessionDuration_s());
  if (isConsideringOneTouchPass) value += settings.oneTouchIsHard;

  const AIDifficulty& difficulty = team.AiDifficulty();
  const float focus = EvaluateFocusPassingFactor(difficulty.focusPassing, targetPosition);
  const float style = EvaluatePassingStyleFactor(difficulty.passingStyle, targetPlayer, targetPosition);
  const float rating = base::Clamp01(value - (1 - focus) * value * config.influenceFocusPassing -
                                     (1 - style) * value * config.influencePassingStyle);
  const bool isShifted =
      config.enablePassTypeInflunce && !hasBall && config.passInfluenceType == PassInfluenceType::AllOptions;
  return isShifted ? ShiftByPassDistribution(rating, targetPlayer, targetPosition) : rating;
}

float TacticalPlayerSituationAnalyzer::CalculateCommonSenseValue(const Player& targetPlayer, Vector3 targetPosition) {
  const PassingConfig& config = GetPassingConfig();
  const bool isVeryClose = Distance(targetPosition, team.OpponentGoalPosition()) < VeryCloseToGoal;

  UtilityCalculator rating;
  team.MatchContext().actionRiggingContext->AddRiggingFactorsIfNeeded(rating, targetPosition);
  rating.Add(EvaluateFactorForwardSpace(targetPlayer, targetPosition), config.forwardSpaceWeight, "ForwardSpace");
  rating.Add(EvaluateFactorFreeSpaceAroundTargetPosition(targetPlayer, targetPosition), config.spaceWeight, "Space");
  rating.Add(EvaluateForwardRating(targetPosition), config.forwardRatingWeight, "ForwardRating");
  rating.Add(EvaluateOneOnOneSituation(targetPlayer), config.oneOnOneSituationWeight, "OneOnOne");
  rating.Add(isVeryClose, config.veryCloseToGoalWeight, "VeryCloseToGoal");
  return rating.Evaluate(true);
}

float TacticalPlayerSituationAnalyzer::EvaluateFactorForwardSpace(const Player& targetPlayer,
                                                                  Vector3 targetPosition) const {
  const float dribbleSpeed = targetPlayer.FootballPlayer().Stats().dribbleSprintSpeed;
  const Vector3 ahead = targetPosition - team.GetSideVector() * dribbleSpeed;  // where he is a second later
  return EvaluateFreeSpace(targetPlayer, targetPosition, ahead,
                           team.MatchContext().proxyAiSettings->safeDistanceForward);
}

float TacticalPlayerSituationAnalyzer::EvaluateFactorFreeSpaceAroundTargetPosition(const Player& targetPlayer,
                                                                                   Vector3 targetPosition) const {
  return EvaluateFreeSpace(targetPlayer, targetPosition, targetPosition,
                           team.MatchContext().proxyAiSettings->safeDistance);
}

// 1 where no opponent can be near the focus in time.
float TacticalPlayerSituationAnalyzer::EvaluateFreeSpace(const Player& targetPlayer, Vector3 targetPosition,
                                                         Vector3 focus, float radius) const {
  const ProxyAiSettings& settings = *team.MatchContext().proxyAiSettings;
  const Vector3 passer = team.DesignatedTeamPossessionPlayer().Position();
  const float time = targetPlayer.IsTeamDesignatedPlayer()
                         ? 0.355f
                         : settings.EstimatePassDuration(Distance(passer, targetPosition), false) / 2;
  float pressure = 0;
  for (const Player* opponent : team.OpponentTeam().AllPlayers()) {
    if (opponent->IsGoalkeeper() || !opponent->IsActive()) continue;
    const float distance = Distance(focus, opponent->Position() + opponent->GetMovement() * 0.2f);
    const float reach =
        opponent->FootballPlayer().Stats().sprintSpeed * std::max(settings.minToFocusMovementTime, time);
    pressure += 1 - std::min(std::max(distance - reach, 0.0f), radius) / radius;
  }
  const float most = settings.maxNormalizedClampCurrentSituation;
  return 1 - std::min(pressure, most) / most;
}

float TacticalPlayerSituationAnalyzer::EvaluateForwardRating(Vector3 targetPosition) {
  const float half = team.MatchContext().pitchDescription.sizeX / 2;
  const float beyondHalf = std::min((Distance(targetPosition, team.OpponentGoalPosition()) - half) / half, 1.0f);
  return float(1 - 1 / (std::exp(-4.0 * beyondHalf) + 1));
}

// Nobody but the goalkeeper is between him and the goal.
float TacticalPlayerSituationAnalyzer::EvaluateOneOnOneSituation(const Player& targetPlayer) const {
  if (!targetPlayer.HasBall()) return 0;
  const Vector3 goal = team.OpponentGoalPosition();
  const float distance = Distance(targetPlayer.Position(), goal);
  for (const Player* opponent : team.OpponentTeam().AllPlayers())
    if (opponent->IsActive() && !opponent->IsGoalkeeper() && Distance(opponent->Position(), goal) < distance) return 0;
  return 1;
}

float TacticalPlayerSituationAnalyzer::EvaluateFocusPassingFactor(FocusPassing focusPassing,
                                                                  Vector3 targetPosition) const {
  const auto isOn = [&](Flank flank) {
    return IsOnTheFlank(team.MatchContext(), flank, targetPosition, team.GetSide());
  };
  switch (focusPassing) {
    case FocusPassing::Mixed: return 1;
    case FocusPassing::DownBothFlanks: return isOn(Flank::Left) || isOn(Flank::Right);
    case FocusPassing::RightFlank: return isOn(Flank::Right);
    case FocusPassing::LeftFlank: return isOn(Flank::Left);
    case FocusPassing::ThroughTheMiddle: return IsInTheMiddle(team.MatchContext(), targetPosition);
  }
  return 0;
}

float TacticalPlayerSituationAnalyzer::EvaluatePassingStyleFactor(PassingStyle style, const Player& targetPlayer,
                                                                  Vector3 targetPosition) const {
  if (style == PassingStyle::Mixed) return 1;
  if (targetPlayer.HasBall()) return 0.5f;
  const float distance = Distance(team.MatchContext().ballController->GetPosition(), targetPosition);
  const float boundary = GetPassingConfig().longShortPassDistinanceBoundary;
  return style == PassingStyle::Long ? distance > boundary : distance < boundary;
}

float TacticalPlayerSituationAnalyzer::ShiftByPassDistribution(float rating, const Player& targetPlayer,
                                                               Vector3 targetPosition) const {
  const PassingConfig& config = GetPassingConfig();
  for (const PassKind& kind : PassKinds(team, config, targetPlayer, targetPosition))
    if (kind.applies) rating += kind.importance * config.influenceStrength * rating;
  return base::Clamp01(rating);
}

float TacticalPlayerSituationAnalyzer::EvaluatePassDistributionBias(const Player& targetPlayer,
                                                                    Vector3 targetPosition) {
  const PassingConfig& config = GetPassingConfig();
  if (!config.enablePassTypeInflunce || config.passInfluenceType != PassInfluenceType::OnlyGoodOptions) return 0;
  for (const PassKind& kind : PassKinds(team, config, targetPlayer, targetPosition))
    if (kind.applies) return kind.importance * config.influenceStrength;
  return 0;
}

}  // namespace football
