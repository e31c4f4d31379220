#include "football/ai/TeamAIController.h"

#include "football/ai/AIDifficulty.h"
#include "football/ai/AISystem.h"
#include "football/ai/AttackingRunTeamController.h"
#include "football/ai/FormationShape.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"

namespace football {
namespace {

constexpr float RecalculateTacticsPeriod_ms = 1000;

// The base of all teams' tactics, and how much a manager's tactic may move each of its values.
constexpr TeamTacticsProperties BaseTeamTactics;
constexpr TeamTacticsProperties TacticsMultipliers = {.position_offense_depth_factor = 0.1f,
                                                      .position_defense_depth_factor = 0.1f,
                                                      .position_offense_width_factor = 0.1f,
                                                      .position_defense_width_factor = 0.1f,
                                                      .position_offense_ownhalf_factor = 0,
                                                      .position_defense_ownhalf_factor = 0,
                                                      .position_offense_midfieldfocus = 0.3f,
                                                      .position_defense_midfieldfocus = 0.3f,
                                                      .position_offense_midfieldfocus_strength = 0,
                                                      .position_defense_midfieldfocus_strength = 0,
                                                      .position_offense_sidefocus_strength = 0.1f,
                                                      .position_defense_sidefocus_strength = 0.1f,
                                                      .position_offense_microfocus_strength = 0.15f,
                                                      .position_defense_microfocus_strength = 0.15f,
                                                      .dribble_centermagnet = 0,
                                                      .dribble_offensiveness = 0};
constexpr float TeamTacticsProperties::*MovableTactics[] = {
    &TeamTacticsProperties::position_offense_depth_factor,
    &TeamTacticsProperties::position_defense_depth_factor,
    &TeamTacticsProperties::position_offense_width_factor,
    &TeamTacticsProperties::position_defense_width_factor,
    &TeamTacticsProperties::position_offense_midfieldfocus,
    &TeamTacticsProperties::position_defense_midfieldfocus,
    &TeamTacticsProperties::position_offense_sidefocus_strength,
    &TeamTacticsProperties::position_defense_sidefocus_strength,
    &TeamTacticsProperties::position_offense_microfocus_strength,
    &TeamTacticsProperties::position_defense_microfocus_strength,
};

float Clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }

}  // namespace

TeamAIController::TeamAIController(Team& team, FEStateCollector& collector) : team(team) {
  const ProxyAiSettings& settings = *team.MatchContext().proxyAiSettings;
  state.depth = settings.GetDepth(team.Id());
  state.width = settings.GetWidth(team.Id());
  collector.AddState("TeamAIController", state);
  UpdateTactics();
  if (settings.useNewAttackingRuns)
    attackingRunTeamController = std::make_unique<football::AttackingRunTeamController>(team, collector);
}

TeamAIController::~TeamAIController() = default;

void TeamAIController::OnPostInitialization(FEStateCollector& collector) {
  supportPlayerTeamController = std::make_unique<football::SupportPlayerTeamController>(team, collector);
}

AISystem& TeamAIController::AI() const { return team.AISystem(); }

bool TeamAIController::TeamHasPossession() const { return AI().BestPossessionTeam() == &team; }

void TeamAIController::Process() {
  if (state.recalculateTacticsTime < AI().ActualTime_ms() || AI().PossessionChanged()) {
    state.recalculateTacticsTime += RecalculateTacticsPeriod_ms;
    UpdateTactics();
  }
  team.UpdateTacticsFromDifficulty();
  SetInsideZonePressing();
  state.fadingTeamPossessionAmount = team.FadingTeamPossessionAmount();
  state.offsideTrapX = ComputeDeepestDanger(30 + 10 * state.offensivenessBias, 6);

  const FootballMatchContext& match = team.MatchContext();
  const Vector3 inFrontOfGoal = {float(team.GetSide()) * (match.pitchDescription.HalfSizeX() - 2), 0, 0};
  const Vector3 ball = Get2D(match.ballController->GetPredictedBallPosition_ms(100));
  UpdateTacticalOpponentInfo(inFrontOfGoal * 0.8f + ball * 0.2f);

  supportPlayerTeamController->Process();
  if (attackingRunTeamController) attackingRunTeamController->Process();
  DisableAttackingRunIfHavingBallPossession();
  RigRunnerIfNeeded(OpenUpForReceive::AttackingRun);
  SelectAttackingRun();
}

void TeamAIController::UpdateTactics() {
  state.offensivenessBias = 0.25f + 0.75f * AI().GetPossessionFactor(team.Id());
  UpdateFormationBasedOnTeamMentality();
  state.liveTeamTactics = BaseTeamTactics;
  const TeamTacticsProperties& wanted = team.TeamData().tactics;
  for (const auto value : MovableTactics) {
    const float offset = (wanted.*value - 0.5f) * 2 * (TacticsMultipliers.*value);
    state.liveTeamTactics.*value = Clamp01(BaseTeamTactics.*value + offset);
  }
}

// How far up the pitch a manager wants his team. He may send a defender to the front: the others then close the gap.
void TeamAIController::UpdateFormationBasedOnTeamMentality() {
  const MentalityInfluenceConfig& config = team.AiDifficulty().TacticalInfluence().mentalityInfluenceConfig;
  const MinMaxValueOneBased& scaling = config.horizontalPositionScaling;
  for (const Player* player : team.AllPlayers()) {
    FormationPositionData slot = player->GetFormationPositionData();
    slot.position.x = scaling.min + (0.5f + slot.basePosition.x * 0.5f) * (scaling.max - scaling.min);
    if (config.cbJoinsAttack) {
      if (player->Id().PlayerIdInTeam() == config.idForCbToJoin) {
        slot.position = {scaling.max, 0, 0};
        slot.role = e_PlayerRole::CF;
      } else if (slot.role == e_PlayerRole::CB) {
        slot.position.z = 0;
      } else if (slot.role == e_PlayerRole::CF) {
        slot.position.z = slot.basePosition.z * 4;
      }
    }
    team.SetFormationPositionData(player->Id(), slot);
  }
}

Vector3 TeamAIController::GetAdaptedFormationPosition(const Player& player, bool useDynamicFormationPosition) const {
  const FormationPositionData slot =
      useDynamicFormationPosition ? player.GetDynamicFormationPositionData() : player.GetFormationPositionData();
  const PitchDescription& pitch = team.MatchContext().pitchDescription;
  Vector3 position = ShapeFor(player, slot.role).PositionOf(slot);
  position = {std::clamp(position.x, -pitch.HalfSizeX(), pitch.HalfSizeX()), 0,
              std::clamp(position.z, -pitch.HalfSizeZ(), pitch.HalfSizeZ())};
  if (auto* debugInfo = player.FootballPlayer().debugInfo) debugInfo->desiredFormationPosition = position;
  return position;
}

// Each player has his own: the further he is from the ball, the longer he looks back at where it was.
FormationShape TeamAIController::ShapeFor(const Player& player, e_PlayerRole role) const {
  const FootballMatchContext& match = team.MatchContext();
  const ProxyAiSettings& settings = *match.proxyAiSettings;
  const BallController& ball = *match.ballController;
  const auto side = float(team.GetSide());
  const float halfLength = match.pitchDescription.HalfSizeX();
  const float halfWidth = match.pitchDescription.HalfSizeZ();
  const float bias = state.offensivenessBias;
  const TeamTacticsProperties tactics = AdaptToRole(state.liveTeamTactics, role);

  const Vector3 onBall = AI().DesignatedPossessionPlayer().Position();
  const float nearness = 1 - GFUtil::NormalizedClamp(Distance(player.Position(), onBall), 2, 30);
  const float ballX = ball.GetAveragePositionInPast_ms(3500 * (1 - 0.7f * nearness)).x;
  const float ballZ = ball.GetAveragePositionInPast_ms(4000 * (1 - 0.5f * nearness)).z;
  const float ballAhead = ballX / halfLength * -side;  // in the opponents' half

  // How much the team attacks, and how much it defends.
  const float possession = GFUtil::NormalizedClamp(state.fadingTeamPossessionAmount - 0.5f, 0.3f, 0.7f);
  const float ballCounts = 0.6f * (1 - std::abs(2 * possession - 1));
  const float ballAdvance = GFUtil::NormalizedClamp(ballAhead, -0.7f, 0.7f);
  const float attack = Clamp01(ballCounts * ballAdvance + (1 - ballCounts) * possession + (bias - 0.5f) * 0.3f);
  const float defence = 1 - attack;
  const auto mix = [&](float whenDefending, float whenAttacking) {
    return whenDefending * defence + whenAttacking * attack;
  };

  const float mindset = player.GetDynamicRoleMindset();
  const float sideFocus =
      mix(Clamp01(tactics.position_defense_sidefocus_strength + (0.5f - mindset) * 0.2f - 0.3f + (1 - bias) * 0.3f),
          Clamp01(tactics.position_offense_sidefocus_strength + (mindset - 0.5f) * 0.2f - 0.3f + bias * 0.3f));
  const float possessionSide = AI().GetAveragePossessionSide();
  const float ownHalf =
      mix(2 * tactics.position_defense_ownhalf_factor - 1, 2 * tactics.position_offense_ownhalf_factor - 1);
  const float centerX = std::clamp(
      side * halfLength * ownHalf + sideFocus * halfLength * (-0.8f * possessionSide - 0.2f * side * (2 * attack - 1)) +
          (1 - sideFocus) * ballX,
      -halfLength, halfLength);

  FormationShape shape = {.side = side, .pitchHalfWidth = halfWidth};
  const float depth = mix(tactics.position_defense_depth_factor, tactics.position_offense_depth_factor) * state.depth;
  const float depthBias = settings.GetAdaptCenterToFitDepthBias(team.Id());
  const float fittedX = centerX * ((1 - depthBias) + (1 - depth) * depthBias);
  shape.back = fittedX - depth * halfLength * -side;
  shape.front = fittedX + depth * halfLength * -side;

  const float width = mix(tactics.position_defense_width_factor, tactics.position_offense_width_factor) * state.width;
  const float widthBias = settings.GetAdaptCenterToFitWidthBias(team.Id());
  const float fittedZ = std::clamp(ballZ, -halfWidth, halfWidth) * ((1 - widthBias) + (1 - width) * widthBias);
  shape.low = fittedZ - width * halfWidth;
  shape.high = fittedZ + width * halfWidth;

  shape.midfieldFocus = 0.3f * GFUtil::NormalizedClamp(ballAhead, -0.8f, 0.8f) +
                        0.7f * mix(tactics.position_defense_midfieldfocus, tactics.position_offense_midfieldfocus);
  shape.midfieldFocusStrength =
      mix(tactics.position_defense_midfieldfocus_strength, tactics.position_offense_midfieldfocus_strength);
  shape.zFocus = ballZ;
  shape.zFocusStrength = 0.2f * defence + 0.5f * attack;

  const Vector3 ball3 = ball.GetAveragePositionInPast_ms(3000);
  const Vector3 ball2 = ball.GetAveragePositionInPast_ms(2000);
  const Vector3 focus = ball3 * attack + (ball2 * 0.5f + onBall * 0.5f) * defence;
  const float attackingFocusX = std::clamp(focus.x - side, -halfLength, halfLength);
  const float defendingFocusX = std::max(std::min(focus.x + 2 * side, shape.back * side), -halfLength);
  shape.microFocus = {mix(defendingFocusX, attackingFocusX), 0, 0.9f * focus.z};
  const float advance = 0.3f + 0.7f * ballAdvance;
  shape.microFocusStrength =
      mix(tactics.position_defense_microfocus_strength, tactics.position_offense_microfocus_strength) *
      (0.2f + 0.8f * (defence * std::pow(1 - advance, 0.6f) + attack * std::pow(advance, 0.8f)));
  return shape;
}

Vector3 TeamAIController::ApplyOffsideTrap(Vector3 guessPosition) const {
  const auto side = float(team.GetSide());
  const float edge = state.offsideTrapX * side - 2;
  const float beyond = guessPosition.x * side - edge;
  if (beyond > 0) guessPosition.x = (edge + 2 * Clamp01(beyond * 0.25f)) * side;
  return guessPosition;
}

// How deep the team has to stand for the ball, the opponent next to it and its own last defenders. Deeper is nearer to
// the own goal line.
float TeamAIController::ComputeDeepestDanger(float startDistance, float forceDistance) const {
  const FootballMatchContext& match = team.MatchContext();
  const auto side = float(team.GetSide());
  const float halfLength = match.pitchDescription.HalfSizeX();
  const float ballDepth = match.ballController->GetPredictedBallPosition_ms(0).x * side;
  const float room = 30 + (1 - state.offensivenessBias) * 10;
  const float ballIsClose =
      GFUtil::NormalizedClamp(ballDepth, halfLength - startDistance - room, halfLength - forceDistance);

  float depth = std::max(ballDepth + (1 - ballIsClose) * room, halfLength - startDistance);
  depth = std::max(depth, match.ballController->GetPredictedBallPosition_ms(1000).x * side);
  const Player& opponent = team.OpponentTeam().DesignatedTeamPossessionPlayer();
  const float ahead = side * 4 + opponent.Position().x;
  if ((ahead + 0.15f * opponent.GetMovement().x) * side > depth)
    depth = (ahead + 0.1f * opponent.GetMovement().x) * side;
  return std::max(depth, team.TeamOffsideLine() * side - 4) * side;
}

void TeamAIController::AttackingRun::VisitFields(StateFields& fields) {
  fields("Player", player)("EndTime_ms", endTime_ms);
}

void TeamAIController::TeamAIControllerState::VisitFields(StateFields& fields) {
  fields("OffensivenessBias", offensivenessBias)("FadingTeamPossessionAmount", fadingTeamPossessionAmount);
  fields("Depth", depth)("Width", width)("OffsideTrapX", offsideTrapX);
  fields("AttackingRun", attackingRun)("AttackingRun2", attackingRun2);
  fields("RecalculateTacticsTime", recalculateTacticsTime);
  fields("CalculateAttackingRunsTime", calculateAttackingRunsTime)("LiveTeamTactics", liveTeamTactics);
  fields("PlayersFreeToMark", playersFreeToMark);
}

}  // namespace football
