/*
 * Moves outfield players, with one algorithm for three lines that differ in their habits. A target
 * starts as the place in the formation, is blended towards a supporting place as possession grows
 * and towards a marking place as it fades, and is finally pushed away from the ball carrier and
 * the likely receiver. Supporting places come from a field of pulls and pushes collected in the
 * player's own ForceSpotCalculator. The speed towards the target is then cut by laziness and
 * recent effort.
 */
#include "football/ai/strategies/LineStrategy.h"

#include <limits>

#include "football/ai/AISystem.h"
#include "football/ai/Line.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/ai/TeamOffsideService.h"
#include "football/ai/ZuTeamTactic.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/KickData.h"

namespace football {
namespace {

using GFUtil::Curve;
using GFUtil::NormalizedClamp;

// Support never exceeds 1, so no support can pass this threshold.
constexpr float NeverRuns = std::numeric_limits<float>::max();
constexpr LineStrategy::Habits Defense = {1, 0.2f, 0.9f, NeverRuns, 1.9f, true, false};
constexpr LineStrategy::Habits Midfield = {0.9f, 0.1f, 0.7f, 0.9f, 1.5f, true, true};
// AddSupport recognises attackers by the address of this object, so habits has to refer to it and
// not to an equal copy.
constexpr LineStrategy::Habits Offense = {0.8f, 0.1f, 0.6f, 0.7f, 1.3f, false, true};

constexpr float OnsideMargin = 0.08f;  // metres before the opponents' line
constexpr float MinMarkingDistance = 0.4f;
constexpr float ClearPossession = 1.06f;  // of the fading possession amount
constexpr float MidfieldMindset = 0.5f;

// Works on what the player believes of another, which can differ from where that one is.
Vector3 Ahead(const PlayerImage& image, float seconds) { return image.position + image.movement * seconds; }

// How far opponents drive a player away, by what he plays.
float RolePower(e_PlayerRole role) {
  using enum e_PlayerRole;
  // The further back a role plays, the stronger the push, and every role that isn't listed gets
  // the weakest.
  switch (role) {
    case CB:
    case LB:
    case RB: return 0.66f;
    case DM: return 0.6f;
    case CM:
    case LM:
    case RM: return 0.48f;
    case AM: return 0.36f;
    default: return 0.3f;
  }
}

Vector3 AddDeflection(Vector3 position, Vector3 from, float safeSpace) {
  const float distance = Distance(position, from);
  // Moves the position out to exactly safeSpace: 1 m away with 3 m wanted shifts it by 2 m. Places
  // further off stay untouched.
  return distance < safeSpace ? position + (position - from).Normalized() * (safeSpace - distance) : position;
}

}  // namespace

DefaultDefenseStrategy::DefaultDefenseStrategy(Player& player) : LineStrategy(player, Defense) {}
DefaultMidfieldStrategy::DefaultMidfieldStrategy(Player& player) : LineStrategy(player, Midfield) {}
DefaultOffenseStrategy::DefaultOffenseStrategy(Player& player) : LineStrategy(player, Offense) {}

// Each step takes the target of the one before, so their order decides who has the last word. The
// deflection comes last and applies even when rigging skips support, marking and the offside trap.
InputVelocity LineStrategy::RequestInput(const MentalImage& mentalImage) {
  const Team& team = player.Team();
  // Otherwise the display would go on showing an old place when no support is worked out.
  if (auto* debugInfo = player.FootballPlayer().debugInfo) debugInfo->supportPosition.reset();
  Vector3 target = GetFormationPosition();
  if (!player.RiggingContext().ShouldSkipSupportMovement(player.Id())) {
    target = AddSupport(mentalImage, target);
    // With a defensiveness of 1, a mindset of 0.2 and a possession amount of 0.5 this is 0.3. The
    // exponent below lifts it to 0.43, so marking sets in early.
    const float bias =
        base::Clamp01(habits.defensiveness - player.GetDynamicRoleMindset() - GetFadingTeamPossessionAmount());
    target = AddDefensiveComponent(mentalImage, target, std::pow(bias, 0.7f));
    if (habits.usesOffsideTrap && team.AiDifficulty().offsideTrap == OffsideTrap::On)
      target = team.TeamAIController().ApplyOffsideTrap(target);
  }
  target = AddDeflectionIfNeeded(target);

  // Serves as direction when he already stands on his target.
  const Vector3 rest = habits.looksAheadAtRest ? player.GetDirection() : player.GetMovement().Normalized();
  return {.desiredPoint = target,
          .inputDirection = GetNormalized(target - player.Position(), rest),
          .inputVelocityFloat = std::clamp(GetLazyVelocity(player.GetVelocityTo(target)), 0.0f, 7.0f)};
}

// --- The team's plan -------------------------------------------------------------------------------------------------

// Near the ball he takes the place that he has swapped for, and far from it his own. A rigged scene may want him
// somewhere else.
Vector3 LineStrategy::GetFormationPosition() const {
  const TeamAIController& mind = player.Team().TeamAIController();
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  const float toBall = Distance(player.Position(), player.AISystem().DesignatedPossessionPlayer().Position());
  // Both thresholds are distances to the possession player: up to the dynamic one nothing is
  // static, and in between the share rises.
  float staticBias = Curve(habits.staticBias * NormalizedClamp(toBall, settings.dynamicFormationThreshold,
                                                               settings.staticFormationThreshold));
  const auto forced = player.RiggingContext().ForcedPosition(player.Id());
  // For a forced position urgency replaces the bias from the distance altogether. At 1 nothing of
  // the formation is left, hence the early return.
  if (forced) staticBias = base::Clamp01(player.RiggingContext().GetUrgencyFactor(player, *forced));
  if (forced && staticBias == 1) return *forced;

  const Vector3 dynamicPosition = mind.GetAdaptedFormationPosition(player, true);
  if (staticBias == 0) return dynamicPosition;
  const bool hasSwapped = player.GetDynamicFormationPositionData() != player.GetFormationPositionData();
  // Who hasn't swapped has the same place in both roles, so the blend below changes nothing for
  // him.
  const Vector3 staticPosition = forced       ? *forced
                                 : hasSwapped ? mind.GetAdaptedFormationPosition(player, false)
                                              : dynamicPosition;
  // A bias of 0.25 puts him a quarter of the way from the dynamic place to the static one.
  return dynamicPosition * (1 - staticBias) + staticPosition * staticBias;
}

// --- Support ---------------------------------------------------------------------------------------------------------

Vector3 LineStrategy::AddSupport(const MentalImage& mentalImage, Vector3 position) {
  TeamAIController& mind = player.Team().TeamAIController();
  // With supportFrom 0.2 and supportTo 0.9, a possession amount of 1.05 gives 0.5, and the target
  // ends halfway between formation and support.
  const float support = NormalizedClamp(GetFadingTeamPossessionAmount() - 0.5f, habits.supportFrom, habits.supportTo);
  // The second run goes with the first.
  const Player* runner = mind.AttackingRunPlayer();
  const bool isRunner = runner && (runner == &player || mind.AttackingRunPlayer2() == &player);
  const bool makeRun = support > habits.runFrom && isRunner;
  if (support == 0) {
    // Clears the team's run target before leaving, or it would outlast the possession. Other lines
    // don't touch it, so they can't wipe out an attacker's run.
    if (&habits == &Offense) mind.SetAttackingRunTargetPosition({});
    return position;
  }
  const Vector3 supportPosition = GetSupportPositionForceField(mentalImage, position, makeRun);
  if (auto* debugInfo = player.FootballPlayer().debugInfo) debugInfo->supportPosition = supportPosition;
  if (&habits == &Offense) mind.SetAttackingRunTargetPosition(makeRun ? std::optional(supportPosition) : std::nullopt);
  return position * (1 - support) + supportPosition * support;
}

// Collects spots that pull or push, lets the calculator move him from where he will be in 0.1 s,
// and then forces the result onside and onto the pitch.
Vector3 LineStrategy::GetSupportPositionForceField(const MentalImage& mentalImage, Vector3 basePosition, bool makeRun) {
  const Team& team = player.Team();
  const PitchDescription& pitch = player.MatchContext().pitchDescription;
  const auto side = float(team.GetSide());
  const Player& retainer = team.DesignatedTeamPossessionPlayer();
  const Vector3 mine = Ahead(player, 0.1f);
  const Vector3 his = Ahead(retainer, 0.1f);
  ForceSpotCalculator& spots = player.ForceSpotCalculator();
  // The calculator outlives the call, so spots from the last one would add up with these.
  spots.Clear();

  // Those on the far side of the ball push up, attackers most.
  const float across = mine.z + 8 * float((his.z > 0) - (his.z < 0));
  const float pushUp = 22 * Curve(1 - NormalizedClamp(std::abs(across), 0, 30));
  // Subtracting along side moves towards the opponents' goal. The exponent holds back the
  // defensive minds: 0.25 takes an eighth of the push, 1 takes all.
  const Vector3 origin = basePosition - Vector3{side * pushUp * std::pow(player.GetDynamicRoleMindset(), 1.5f), 0, 0};
  // His own place pulls harder the further he has strayed: 0.21 on the spot, 0.455 at 10 m and 0.7
  // from 20 m on.
  spots.Add({.origin = origin, .power = (0.3f + 0.7f * NormalizedClamp(Distance(origin, mine), 0, 20)) * 0.7f});
  // Lies on the opponents' goal line at half his own z, so a run from the wing bends inwards.
  if (makeRun) spots.Add({.origin = {-side * pitch.sizeX / 2, 0, mine.z / 2}, .power = 2, .tag = "makeRun"});
  AddOpponentSpots(mentalImage, makeRun);
  if (team.FadingTeamPossessionAmount() >= 1.02f) AddTeamMateSpots(mentalImage);
  if (&retainer != &player) {
    // The ball's path pushes only between passes, since during one it would drive the receiver off
    // it.
    if (team.FadingTeamPossessionAmount() >= ClearPossession && !player.MatchContext().passContext->IsPassInProgress())
      AddBallSpots(mentalImage);
    constexpr auto Variable = e_DecayType::Variable;
    // The pull and the push have equal power, but the push has the shorter scale, so it counters
    // the pull near the retainer and keeps him from crowding in.
    spots.Add({.origin = his, .decayType = Variable, .power = 0.45f, .scale = 21});
    spots.Add({.origin = his, .magnetType = e_MagnetType::Repel, .decayType = Variable, .power = 0.45f, .scale = 12});
  }

  Vector3 target = mine + spots.GetForceFieldMovement(mine, 7);
  const float offsideLine = team.OpponentTeam().TeamOffsideService().FetchOffsideLine(
      mentalImage, player.RiggingContext().GetFutureMsForOffsideLine(player.Id()) / 1000);
  // Both sides are turned so that larger means nearer the opponents' goal. For side 1 and a line
  // at -30, a target at -31 becomes -29.92.
  if (target.x * -side > offsideLine * -side - OnsideMargin) target.x = offsideLine + side * OnsideMargin;
  target.x = std::clamp(target.x, -pitch.sizeX / 2, pitch.sizeX / 2);
  target.z = std::clamp(target.z, -pitch.sizeZ / 2, pitch.sizeZ / 2);
  return target;
}

// Drives him out of the shadow of opponents, where the retainer couldn't reach him.
void LineStrategy::AddOpponentSpots(const MentalImage& mentalImage, bool makeRun) {
  const Vector3 retainer = Ahead(player.Team().DesignatedTeamPossessionPlayer(), 0.1f);
  const bool looksForSpace = player.RiggingContext().ShouldOpenUpInAway(player.Id(), OpenUpForReceive::LookForSpace);
  const float power = RolePower(player.GetDynamicFormationPositionData().role) * (looksForSpace ? 3 : 1);
  PlayerList opponents;
  // The point lies mostly at himself and partly towards the retainer, so opponents between the two
  // are more likely to be chosen than those behind him.
  player.Team().OpponentTeam().GetClosestPlayers(retainer * 0.3f + Ahead(player, 0.1f) * 0.7f, opponents, 3);
  for (const Player* opponent : opponents) {
    const Vector3 place = Ahead(mentalImage.GetPlayerImage(opponent->Id()), 0.1f);
    // The push starts 2 m behind the opponent as seen from the retainer. On a run it has half the
    // power and less than half the scale, so that he can get past defenders.
    player.ForceSpotCalculator().Add({.origin = place + (place - retainer).Normalized() * 2,
                                      .magnetType = e_MagnetType::Repel,
                                      .decayType = e_DecayType::Variable,
                                      .exp = 0.7f,
                                      .power = makeRun ? power / 2 : power,
                                      .scale = makeRun ? 2.0f : 5.0f,
                                      .tag = "AwayFromOpps"});
  }
}

void LineStrategy::AddTeamMateSpots(const MentalImage& mentalImage) {
  PlayerList mates;
  // He may be among the six himself, and a spot on his own place would push him about, so the loop
  // leaves him out.
  player.Team().GetClosestPlayers(Ahead(player, 0.1f), mates, 6);
  for (const Player* mate : mates)
    if (mate != &player)
      player.ForceSpotCalculator().Add({.origin = Ahead(mentalImage.GetPlayerImage(mate->Id()), 0.1f),
                                        .magnetType = e_MagnetType::Repel,
                                        .decayType = e_DecayType::Variable,
                                        .power = 0.4f,
                                        .scale = 10.5f,
                                        .tag = "AwayFromMates"});
}

void LineStrategy::AddBallSpots(const MentalImage& mentalImage) {
  // Four points string the push along the ball's path: at 10 m/s they lie 1.5 m apart, less than
  // their scale of 2.
  for (const float time_ms : {200.0f, 350.0f, 500.0f, 650.0f})
    player.ForceSpotCalculator().Add({.origin = Get2D(mentalImage.GetBallPrediction(time_ms)),
                                      .magnetType = e_MagnetType::Repel,
                                      .decayType = e_DecayType::Variable,
                                      .exp = 0.5f,
                                      .power = 1,
                                      .scale = 2});
}

// --- Marking ---------------------------------------------------------------------------------------------------------

Vector3 LineStrategy::AddDefensiveComponent(const MentalImage& mentalImage, Vector3 desiredPosition, float bias) const {
  const ForcedMarking& forcedMarking = player.State().forcedMarking;
  PlayerId opponentId = forcedMarking.opponent.IsValid() ? forcedMarking.opponent : player.GetManMarkingId();
  bias = forcedMarking.bias.value_or(bias);
  if (!opponentId.IsValid()) {
    opponentId = SupportMarkingPlayer();
    // A marking taken on by himself gets half weight, whatever bias was passed in or forced.
    bias = 0.5f;
  }
  if (!opponentId.IsValid() || player.GetFormationPositionData().role == e_PlayerRole::GK) return desiredPosition;

  const Team& team = player.Team();
  const AIDifficulty& difficulty = team.AiDifficulty();
  // An id that belongs to no player of the match breaks the rule that Deref relies on.
  const Player& opponent = base::Deref(player.AISystem().GetPlayer(opponentId));
  const float awayFromGoal = opponent.IsMatchDesignatedPlayer()
                                 ? ZuTeamTactic::GetPossessionPlayerShootDistanceThreshold(difficulty)
                                 : ZuTeamTactic::GetTightMarkingDistance(difficulty) +
                                       ZuTeamTactic::GetPressingMarkingDistanceAddition(difficulty);
  // A forced minimum distance is kept from where the opponent really is, not from where the player
  // believes him.
  const Vector3 attacker = forcedMarking.minDistanceFromAttacker ? Ahead(opponent, 0.5f)
                                                                 : Ahead(mentalImage.GetPlayerImage(opponentId), 0.5f);

  // Between him and the goal: the further away from it he is, the more room he gets.
  const Vector3 goal = team.MyGoalPosition();
  const PitchDescription& pitch = player.MatchContext().pitchDescription;
  // Room is measured from the attacker towards the goal. At 40 m from goal with awayFromGoal 25 he
  // gets 15 m, and at 20 m only the minimum is left.
  float room = std::max(forcedMarking.minDistanceFromAttacker.value_or(MinMarkingDistance),
                        std::min(pitch.sizeX / 2, Distance(goal, attacker) - awayFromGoal));
  Vector3 mark = attacker + (goal - attacker).Normalized() * room;
  const float trap = team.TeamAIController().OffsideTrapX();
  // A mark deeper than the trap line would play attackers onside, so it moves up to where the
  // attacker's way to the goal crosses that line. Room has to be measured anew, as the steps below
  // build on it.
  if (mark.x * float(team.GetSide()) > trap * float(team.GetSide())) {
    float along;
    mark =
        ai::Line{attacker, goal}.GetIntersectionPoint({{trap, 0, -pitch.sizeZ / 2}, {trap, 0, pitch.sizeZ / 2}}, along);
    room = Distance(mark, attacker);
  }

  const float toMark = Distance(mark, desiredPosition);
  // Up to 4 m of room he goes all the way to the mark, and with more he stops short by the
  // surplus: 10 m away with 6 m of room he goes 8 m. With plenty of room he stays in formation.
  const float approach = std::max(0.0f, std::min(toMark, toMark - (room - 4)));
  Vector3 place = desiredPosition + (mark - desiredPosition).Normalized() * approach;
  // The attacker is room metres from the mark, so a player who is further from it would come too
  // late. With 9 m to go against 4 m, his place shifts 3.5 m towards the goal.
  const float late = Distance(mark, Ahead(player, 0.14f)) - room;
  if (late > 0) place += (goal - place).Normalized() * (0.7f * late);  // he falls back instead

  // Clamped after the difficulty's additions, so the result stays between the formation place and
  // the marking place.
  bias = base::Clamp01(bias + ZuTeamTactic::GetMarkingTightnessAddition(difficulty) +
                       ZuTeamTactic::GetPressingTightnessAddition(difficulty));
  // Written only when someone is marked. The early returns above leave the last entry as it is.
  player.MainMovementBehaviour().MovementLogData().markingLogData = {opponentId, place, bias};
  return desiredPosition * (1 - bias) + place * bias;
}

// Lets a defensive player near the ball pick up an opponent of his own accord while his team isn't
// the one in possession. An invalid id means nobody.
PlayerId LineStrategy::SupportMarkingPlayer() const {
  const AISystem& ai = player.AISystem();
  const Team& team = player.Team();
  const float toBall = Distance(player.Position(), ai.DesignatedPossessionPlayer().Position());
  if (ai.BestPossessionTeam() == &team || player.GetDynamicRoleMindset() >= MidfieldMindset ||
      !(toBall < player.MatchContext().proxyAiSettings->additionalMarkerDistance))
    return {};
  // Searching from 3 m towards his own goal favours opponents behind him: one 6 m behind is 3 m
  // from this point, one 2 m in front is 5 m from it.
  const Vector3 behind = player.Position() + Vector3{float(team.GetSide()) * 3, 0, 0};
  const Player* opponent = team.OpponentTeam().GetClosestPlayer(behind);
  return opponent ? opponent->Id() : PlayerId();
}

Vector3 LineStrategy::AddDeflectionIfNeeded(Vector3 position) const {
  const Team& team = player.Team();
  const AIDifficulty& difficulty = team.AiDifficulty();
  const Player* carrier = player.AISystem().PlayerWithBall();
  // Only an opponent with the ball pushes him away. The receiver's push below starts from the
  // result, so it has the last word where both apply.
  if (carrier && &carrier->Team() != &team)
    position = AddDeflection(position, carrier->Position(), difficulty.deflectionFromPlayerWithBall);
  // Who kept out of his own way would run in circles.
  const Player* receiver = team.TeamAIController().SupportPlayerTeamController().ChosenSupportPlayer();
  if (receiver && receiver != &player)
    position = AddDeflection(position, receiver->Position(), difficulty.deflectionFromObviousReceiver);
  return position;
}

// --- Speed -----------------------------------------------------------------------------------------------------------

float LineStrategy::GetLazyVelocity(float desiredVelocity) const {
  constexpr float MaxVelocity = 7;
  constexpr float Jog = 4;
  const float overflow = std::max(0.0f, desiredVelocity - MaxVelocity);
  // Only the part above 7 is scaled: a wish for 9 with a scaler of 0.5 becomes 8.
  const float reduced = desiredVelocity - overflow * (1 - player.MatchContext().proxyAiSettings->overflowScaler);
  // Distance decides whether he is lazy at all, and the role can at most halve that.
  const float lazyFactor = GetLazinessByPosition() * (0.5f + 0.5f * GetLazinessByRole());
  float velocity = reduced * (1 - lazyFactor);
  if (desiredVelocity >= Jog) velocity = std::max(velocity, Jog);  // who has to go somewhere doesn't stand about
  // Comes after the lift to a jog, so a tired player can still end up below 4.
  velocity = std::min(velocity, ApplyShortTermFatigue(lazyFactor));
  return player.RiggingContext().IsPlayerBuffed(player) ? std::min(velocity, Jog) : velocity;
}

// Grows with the distance from the ball, and sooner for those who are tired.
float LineStrategy::GetLazinessByPosition() const {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  // With a scaler of 0.4, an inverse fatigue of 0.5 shrinks a limit of 50 m to 40 m, while at 1 it
  // stays 50 m.
  const auto limit = [&](float distance, float scaler) {
    return distance * (1 - scaler + scaler * player.GetFatigueFactorInv());
  };
  return NormalizedClamp(Distance(player.Position(), player.AISystem().DesignatedPossessionPlayer().Position()),
                         limit(settings.minDistanceThreshold, settings.minDistanceFatigueScaler),
                         limit(settings.maxDistanceThreshold, settings.maxDistanceFatigueScaler));
}

// While a team defends its attackers rest, and while it attacks its defenders.
float LineStrategy::GetLazinessByRole() const {
  const float mindset = player.GetDynamicRoleMindset();
  // Slides from the mindset to its opposite as possession grows. A mindset of 0.8 gives 0.8 at an
  // amount of 0.5, 0.5 at 1 like everybody else's, and 0.2 from 1.5 on.
  return mindset + base::Clamp01(GetFadingTeamPossessionAmount() - 0.5f) * (1 - 2 * mindset);
}

// Returns the highest speed that his recent running allows. Without laziness it is the full 7
// however much he ran.
float LineStrategy::ApplyShortTermFatigue(float lazyFactor) const {
  const float rest = 1 - NormalizedClamp(player.GetAverageVelocity(10), 0, 7);
  const float workRate = player.FootballPlayer().Stats().mentalWorkRate;
  // A higher work rate lowers the exponent and so keeps him fresher. After an average of 3.5,
  // freshness is 0.79 at a work rate of 1 and 0.69 at 0. With a lazy factor of 0.5 that caps him
  // at about 6.3 or 5.9.
  const float freshness = base::Clamp01(std::pow(rest, 0.8f - 0.2f * workRate) * 1.2f);
  return (1 - (1 - freshness) * lazyFactor) * 7;
}

}  // namespace football
