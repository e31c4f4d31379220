/*
 * Works out where a team's players should stand, from the manager's tactic, the possession and the
 * ball. Process refreshes the shared state: about once a second, or when possession changes,
 * UpdateTactics renews the attacking bias, the formation slots and the live tactics, while the
 * fading possession and the offside trap are renewed in each tick. GetAdaptedFormationPosition
 * then reads that state for a single player: MomentFor weighs attack against defence, ShapeFor
 * builds the formation's shape from it, and the shape turns the player's slot into a place on the
 * pitch. OnPostInitialization has to run before the first Process.
 */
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
// The largest step up or down from the base, reached at a wanted value of 1 or 0.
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
// These are the values with a multiplier above 0. Raising one of the zeros has no effect until its
// member is listed here too.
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

}  // namespace

TeamAIController::TeamAIController(Team& team, FEStateCollector& collector) : team(team) {
  const ProxyAiSettings& settings = *team.MatchContext().proxyAiSettings;
  state.depth = settings.GetDepth(team.Id());
  state.width = settings.GetWidth(team.Id());
  collector.AddState("TeamAIController", state);
  // Fills the live tactics before anyone asks for a position. The team has no players yet at this
  // point, so the loop over the formation slots finds nothing to change.
  UpdateTactics();
  // Without this setting the pointer stays null, which Process checks.
  if (settings.useNewAttackingRuns)
    attackingRunTeamController = std::make_unique<football::AttackingRunTeamController>(team, collector);
}

TeamAIController::~TeamAIController() = default;

void TeamAIController::OnPostInitialization(FEStateCollector& collector) {
  // Made here and not in the constructor, as the team's players exist by now. Process uses it
  // without a check.
  supportPlayerTeamController = std::make_unique<football::SupportPlayerTeamController>(team, collector);
}

AISystem& TeamAIController::AI() const { return team.AISystem(); }

// Asks which team the AI system ranks first, unlike Team::HasPossession, so it can't be true for
// both teams at once.
bool TeamAIController::TeamHasPossession() const { return AI().BestPossessionTeam() == &team; }

void TeamAIController::Process() {
  if (state.recalculateTacticsTime < AI().ActualTime_ms() || AI().PossessionChanged()) {
    // An early refresh also moves the regular one: if that was due at 5000 ms and possession
    // changes at 4200, the next is due at 6000.
    state.recalculateTacticsTime += RecalculateTacticsPeriod_ms;
    UpdateTactics();
  }
  // Runs in each tick, but the live tactics take up a changed tactic at the next UpdateTactics.
  team.UpdateTacticsFromDifficulty();
  SetInsideZonePressing();
  state.fadingTeamPossessionAmount = team.FadingTeamPossessionAmount();
  // A bias of 0.5 gives a start distance of 35: the more the team attacks, the further from its
  // own goal line it may hold its last line.
  state.offsideTrapX = ComputeDeepestDanger(30 + 10 * state.offensivenessBias, 6);

  supportPlayerTeamController->Process();
  if (attackingRunTeamController) attackingRunTeamController->Process();
  DisableAttackingRunIfHavingBallPossession();
  RigRunnerIfNeeded(OpenUpForReceive::AttackingRun);
  SelectAttackingRun();
}

void TeamAIController::UpdateTactics() {
  // Even a possession factor of 0 leaves a bias of 0.25; a factor of 0.5 gives 0.625, and 1 gives
  // 1.
  state.offensivenessBias = 0.25f + 0.75f * AI().GetPossessionFactor(team.Id());
  UpdateFormationBasedOnTeamMentality();
  // Starts from the base again, so that values outside MovableTactics keep it.
  state.liveTeamTactics = BaseTeamTactics;
  const TeamTacticsProperties& wanted = team.TeamData().tactics;
  for (const auto value : MovableTactics) {
    // A wanted value of 0.5 changes nothing. For a midfield focus of 0.8 the offset is 0.3 * 2 *
    // 0.3 = 0.18. It is added to the base, not to the last result, so repeated calls don't add up.
    const float offset = (wanted.*value - 0.5f) * 2 * (TacticsMultipliers.*value);
    state.liveTeamTactics.*value = base::Clamp01(BaseTeamTactics.*value + offset);
  }
}

// How far up the pitch a manager wants his team. He may send a defender to the front: the others then close the gap.
void TeamAIController::UpdateFormationBasedOnTeamMentality() {
  const MentalityInfluenceConfig& config = team.AiDifficulty().TacticalInfluence().mentalityInfluenceConfig;
  const MinMaxValueOneBased& scaling = config.horizontalPositionScaling;
  for (const Player* player : team.AllPlayers()) {
    FormationPositionData slot = player->GetFormationPositionData();
    // Maps a base x from -1 to 1 onto the range from min to max: with -0.8 and 0.6, a base of 0
    // becomes -0.1. It reads basePosition, which stays as it was, so a second call gives the same
    // result.
    slot.position.x = scaling.min + (0.5f + slot.basePosition.x * 0.5f) * (scaling.max - scaling.min);
    if (config.cbJoinsAttack) {
      // The joining player is picked by his number before any role is looked at, since his slot
      // gets the role CF and would otherwise be spread out with the forwards.
      if (player->Id().PlayerIdInTeam() == config.idForCbToJoin) {
        slot.position = {scaling.max, 0, 0};
        slot.role = e_PlayerRole::CF;
      } else if (slot.role == e_PlayerRole::CB) {
        slot.position.z = 0;
      } else if (slot.role == e_PlayerRole::CF) {
        // Moves the forwards away from the middle, where the joining defender now stands: a base z
        // of 0.1 becomes 0.4.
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
  // The shape takes the role from the chosen slot, so a player in a dynamic slot also gets the
  // tactics of its role.
  Vector3 position = ShapeFor(player, slot.role).PositionOf(slot);
  // The shape may reach past the lines. With a half length of 50, a middle at x 20 and a depth of
  // 0.7, its end lies at 55 and is cut to 50.
  position = {std::clamp(position.x, -pitch.HalfSizeX(), pitch.HalfSizeX()), 0,
              std::clamp(position.z, -pitch.HalfSizeZ(), pitch.HalfSizeZ())};
  if (auto* debugInfo = player.FootballPlayer().debugInfo) debugInfo->desiredFormationPosition = position;
  return position;
}

// How much the team attacks at this moment, and how a player sees the ball: the further he is from it, the longer he
// looks back at where it was.
struct TeamAIController::Moment {
  float ballX = 0;
  float ballZ = 0;
  float ballAhead = 0;    // from -1 at the own goal line to 1 at the opponents'
  float ballAdvance = 0;  // the same from 0 to 1, without its ends
  // From 0 for pure defence to 1 for pure attack; Mix relies on that range.
  float attack = 0;

  float Mix(float whenDefending, float whenAttacking) const {
    // With an attack of 0.25, the values 0.2 and 0.6 give 0.15 + 0.15 = 0.3.
    return whenDefending * (1 - attack) + whenAttacking * attack;
  }
};

TeamAIController::Moment TeamAIController::MomentFor(const Player& player) const {
  const FootballMatchContext& match = team.MatchContext();
  const float distance = Distance(player.Position(), AI().DesignatedPossessionPlayer().Position());
  // Measured from the designated possession player, not from the ball: 1 up to a distance of 2, 0
  // from 30 on.
  const float nearness = 1 - GFUtil::NormalizedClamp(distance, 2, 30);
  Moment moment;
  // At a distance of 16 the nearness is 0.5, so x looks back 2275 ms and z 3000. Next to the ball
  // it is 1050 and 2000 ms, so close players follow it more quickly.
  moment.ballX = match.ballController->GetAveragePositionInPast_ms(3500 * (1 - 0.7f * nearness)).x;
  moment.ballZ = match.ballController->GetAveragePositionInPast_ms(4000 * (1 - 0.5f * nearness)).z;
  // The opponents' goal is at -side, hence the sign: for side 1 and a half length of 50, a ball at
  // x -25 is 0.5 ahead.
  moment.ballAhead = moment.ballX / match.pitchDescription.HalfSizeX() * float(-team.GetSide());
  moment.ballAdvance = GFUtil::NormalizedClamp(moment.ballAhead, -0.7f, 0.7f);

  // The fading amount settles between 0.5 and 1.5, and the middle of that range is stretched: 0.8
  // or less counts as 0, 1 as 0.5, 1.2 or more as 1.
  const float possession = GFUtil::NormalizedClamp(state.fadingTeamPossessionAmount - 0.5f, 0.3f, 0.7f);
  const float ballCounts = 0.6f * (1 - std::abs(2 * possession - 1));  // where neither team clearly has it
  // With possession at 0.5 the ball weighs 0.6: a ball far ahead (advance 1) and a bias of 0.5
  // give 0.6 + 0.4 * 0.5 = 0.8. With possession at 0 or 1 the ball's place drops out. The bias
  // adds up to 0.15.
  moment.attack = base::Clamp01(ballCounts * moment.ballAdvance + (1 - ballCounts) * possession +
                                (state.offensivenessBias - 0.5f) * 0.3f);
  return moment;
}

FormationShape TeamAIController::ShapeFor(const Player& player, e_PlayerRole role) const {
  const TeamTacticsProperties tactics = AdaptToRole(state.liveTeamTactics, role);
  const Moment moment = MomentFor(player);
  FormationShape shape = {.side = float(team.GetSide()),
                          .pitchHalfWidth = team.MatchContext().pitchDescription.HalfSizeZ()};
  // Has to come before SetMicroFocus, which reads the back of the shape.
  SetBounds(shape, tactics, moment, player.GetDynamicRoleMindset());

  // Three tenths follow the ball and seven the tactic. A ball on the halfway line adds 0.15.
  shape.midfieldFocus =
      0.3f * GFUtil::NormalizedClamp(moment.ballAhead, -0.8f, 0.8f) +
      0.7f * moment.Mix(tactics.position_defense_midfieldfocus, tactics.position_offense_midfieldfocus);
  shape.midfieldFocusStrength =
      moment.Mix(tactics.position_defense_midfieldfocus_strength, tactics.position_offense_midfieldfocus_strength);
  shape.zFocus = moment.ballZ;
  // A defending team keeps its width more; an attacking one is drawn further towards the ball's z.
  shape.zFocusStrength = moment.Mix(0.2f, 0.5f);
  SetMicroFocus(shape, tactics, moment);
  return shape;
}

void TeamAIController::SetBounds(FormationShape& shape, const TeamTacticsProperties& tactics, const Moment& moment,
                                 float mindset) const {
  const FootballMatchContext& match = team.MatchContext();
  const ProxyAiSettings& settings = *match.proxyAiSettings;
  const float halfLength = match.pitchDescription.HalfSizeX();
  const float bias = state.offensivenessBias;
  // How much the middle of the formation follows the team's lean instead of the ball. The bias can
  // just lower it: in defence by up to 0.3 at a bias of 1, in attack by the same at a bias of 0. A
  // defence strength of 0.5 with a mindset of 0.3 and a bias of 0.5 gives 0.5 + 0.04 - 0.3 + 0.15
  // = 0.39.
  const float sideFocus = moment.Mix(
      base::Clamp01(tactics.position_defense_sidefocus_strength + (0.5f - mindset) * 0.2f - 0.3f + (1 - bias) * 0.3f),
      base::Clamp01(tactics.position_offense_sidefocus_strength + (mindset - 0.5f) * 0.2f - 0.3f + bias * 0.3f));
  // Turns a factor from 0 to 1 into -1 to 1, where 0.5 means no shift and more moves the middle
  // towards the own goal.
  const float ownHalf =
      moment.Mix(2 * tactics.position_defense_ownhalf_factor - 1, 2 * tactics.position_offense_ownhalf_factor - 1);
  // The second part leans towards the opponents' goal when attack is above 0.5 and towards the own
  // goal below it.
  const float lean = -0.8f * AI().GetAveragePossessionSide() - 0.2f * shape.side * (2 * moment.attack - 1);
  // For side 1, a half length of 50, no own-half shift, a side focus of 0.4, a lean of -0.5 and a
  // ball at x 10, the middle is -10 + 6 = -4.
  const float centerX =
      std::clamp(shape.side * halfLength * ownHalf + sideFocus * halfLength * lean + (1 - sideFocus) * moment.ballX,
                 -halfLength, halfLength);

  // The longer and wider the formation, the nearer its middle stays to that of the pitch.
  const float depth =
      moment.Mix(tactics.position_defense_depth_factor, tactics.position_offense_depth_factor) * state.depth;
  const float depthBias = settings.GetAdaptCenterToFitDepthBias(team.Id());
  // With a bias of 1 and a depth of 0.6, a middle at 20 moves to 8; with a bias of 0 it stays at
  // 20.
  const float fittedX = centerX * ((1 - depthBias) + (1 - depth) * depthBias);
  // The back is the end nearer the own goal, so for side -1 its x is the smaller of the two.
  shape.back = fittedX + depth * halfLength * shape.side;
  shape.front = fittedX - depth * halfLength * shape.side;

  const float halfWidth = shape.pitchHalfWidth;
  const float width =
      moment.Mix(tactics.position_defense_width_factor, tactics.position_offense_width_factor) * state.width;
  const float widthBias = settings.GetAdaptCenterToFitWidthBias(team.Id());
  const float fittedZ = std::clamp(moment.ballZ, -halfWidth, halfWidth) * ((1 - widthBias) + (1 - width) * widthBias);
  // Unlike back and front, these two are ordered by z and don't swap with the side.
  shape.low = fittedZ - width * halfWidth;
  shape.high = fittedZ + width * halfWidth;
}

void TeamAIController::SetMicroFocus(FormationShape& shape, const TeamTacticsProperties& tactics,
                                     const Moment& moment) const {
  const FootballMatchContext& match = team.MatchContext();
  const float halfLength = match.pitchDescription.HalfSizeX();
  const float side = shape.side;
  const float defence = 1 - moment.attack;
  const Vector3 ball3 = match.ballController->GetAveragePositionInPast_ms(3000);
  const Vector3 ball2 = match.ballController->GetAveragePositionInPast_ms(2000);
  const Vector3 onBall = AI().DesignatedPossessionPlayer().Position();
  // In attack the focus is where the ball was over the last three seconds. In defence it is
  // quicker to react: half a shorter look back, half the present place of the player on the ball.
  const Vector3 focus = ball3 * moment.attack + (ball2 * 0.5f + onBall * 0.5f) * defence;
  // One unit beyond the focus towards the opponents' goal, but still on the pitch.
  const float attackingX = std::clamp(focus.x - side, -halfLength, halfLength);
  const float defendingX = std::max(std::min(focus.x + 2 * side, shape.back * side), -halfLength);
  shape.microFocus = {moment.Mix(defendingX, attackingX), 0, 0.9f * focus.z};

  const float advance = 0.3f + 0.7f * moment.ballAdvance;
  const float strength =
      moment.Mix(tactics.position_defense_microfocus_strength, tactics.position_offense_microfocus_strength);
  // The pull grows towards the goal that matters. In full attack with the ball far ahead, the
  // factor is 1; in full defence it is about 0.85 with the ball deep in the own half and falls to
  // 0.2 with the ball at the other end.
  shape.microFocusStrength =
      strength * (0.2f + 0.8f * moment.Mix(std::pow(1 - advance, 0.6f), std::pow(advance, 0.8f)));
}

Vector3 TeamAIController::ApplyOffsideTrap(Vector3 guessPosition) const {
  const auto side = float(team.GetSide());
  // Times side, x becomes a depth that grows towards the own goal, so one comparison serves both
  // sides.
  const float edge = state.offsideTrapX * side - 2;
  const float beyond = guessPosition.x * side - edge;
  // Places in front of the edge stay as they are, and deeper ones are squeezed into the last 2
  // units before the trap. With the trap at depth 30 the edge is 28: a guess of 30 becomes 29, and
  // one of 32 or more becomes 30.
  if (beyond > 0) guessPosition.x = (edge + 2 * base::Clamp01(beyond * 0.25f)) * side;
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
  // With a half length of 50, a start distance and room of 35 each and a force distance of 6, this
  // runs from 0 at depth -20 to 1 at depth 44.
  const float ballIsClose =
      GFUtil::NormalizedClamp(ballDepth, halfLength - startDistance - room, halfLength - forceDistance);

  // The line stays behind the ball by a room that shrinks as the ball comes closer. In the same
  // example a ball at depth 12 is half close, which gives 12 + 17.5 = 29.5. The second value keeps
  // the line within the start distance of the own goal line.
  float depth = std::max(ballDepth + (1 - ballIsClose) * room, halfLength - startDistance);
  // A ball that will be deeper in a second pulls the line back now.
  depth = std::max(depth, match.ballController->GetPredictedBallPosition_ms(1000).x * side);
  const Player& opponent = team.OpponentTeam().DesignatedTeamPossessionPlayer();
  // Four units nearer the own goal than the opponent, so that the line can drop behind him.
  const float ahead = side * 4 + opponent.Position().x;
  if ((ahead + 0.15f * opponent.GetMovement().x) * side > depth)
    depth = (ahead + 0.1f * opponent.GetMovement().x) * side;
  // Holds the result at most 4 units in front of the team's own offside line, then turns the depth
  // back into an x.
  return std::max(depth, team.TeamOffsideLine() * side - 4) * side;
}

void TeamAIController::AttackingRun::VisitFields(StateFields& fields) {
  fields("Player", player)("EndTime_ms", endTime_ms);
}

void TeamAIController::TeamAIControllerState::VisitFields(StateFields& fields) {
  fields("OffensivenessBias", offensivenessBias)("FadingTeamPossessionAmount", fadingTeamPossessionAmount);
  fields("Depth", depth)("Width", width)("OffsideTrapX", offsideTrapX);
  // Each run is passed as a whole and lists its own fields in AttackingRun::VisitFields.
  fields("AttackingRun", attackingRun)("AttackingRun2", attackingRun2);
  fields("RecalculateTacticsTime", recalculateTacticsTime);
  fields("CalculateAttackingRunsTime", calculateAttackingRunsTime)("LiveTeamTactics", liveTeamTactics);
  fields("PlayersFreeToMark", playersFreeToMark);
}

}  // namespace football
