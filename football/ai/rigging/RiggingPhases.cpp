/*
 * Plays the staged move as a chain of stages: free play until the earliest time, both players
 * going to their places, the pass to the assistant, the pass to the shooter and the shot. The
 * stage with the assistant's pass is skipped if the shooter can be served at once, and no stage
 * leads back to an earlier one. The phases hold no data of their own: entering or ticking one
 * writes the plan into the context, and their const answers shape what the context tells the rest
 * of the match. PhaseOf finds the object for an id.
 */
#include "football/ai/rigging/RiggingPhases.h"

#include "base/Exception.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/ball/BallController.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

constexpr float NearDesiredPosition = 16;  // of the shooter when the passes begin, in metres
constexpr float MinShooterDistanceFromGoal = 27;
constexpr float StrongDribbleForce = 100;

// A pass on its way counts as much as the ball itself, so a phase can move on before the ball
// arrives. Without an active pass only possession counts.
bool HasBallOrReceives(const ActionRiggingContext& context, PlayerId player) {
  if (context.AI().GetPlayerWithBallId() == player) return true;
  const auto pass = context.MatchContext().passContext->ActivePass();
  return pass && pass->receiver->Id() == player;
}

bool IsAssistantOnTheWingOrHigh(const ActionRiggingContext& context) {
  // On a pitch 68 metres wide the wing begins 23.8 metres from the middle, which is 0.7 of half
  // the width. Without an assistant the ball's position is tested.
  const Vector3 assistant = context.AssistantPosition();
  return std::abs(assistant.z) >= 0.7f * context.MatchContext().pitchDescription.sizeZ / 2 ||
         Distance(assistant, context.RiggedTeam().OpponentGoalPosition()) > 40;
}

// How far a player is from his forced place towards his own goal.
float BehindForcedPosition(const Player& player, Vector3 forcedPosition) {
  // Positive is behind the place, negative beyond it. With side 1, a player at x = 12 whose place
  // is at 8 is 4 behind; with side -1 he is 4 beyond.
  return (player.Position().x - forcedPosition.x) * float(player.Team().GetSide());
}

bool IsNearGoal(const Player& shooter) {
  return Distance(shooter.Position(), shooter.Team().OpponentGoalPosition()) < MinShooterDistanceFromGoal;
}

// Whoever is next to the player when he touches the ball tries to tackle him, and fails.
void NameTackleAttempter(ActionRiggingContext& context, const Player& player) {
  const NextContactAnimationInfo contact = player.FootballPlayer().GetNextContactAnimation();
  // Without a coming contact the attempter named last stays; the list is emptied only when there
  // is a new one to find.
  if (!contact.IsValid()) return;
  context.TackleAttempters().clear();
  context.RiggedTeam().OpponentTeam().GetClosestPlayers(contact.position, context.TackleAttempters(), 1, nullptr, true);
}

void RigTheShot(ActionRiggingContext& context) {
  context.RigShootAtGoal(ShootOutcome::ShootAtGoalPerfect, GoalkeeperDefendOutcome::Miss,
                         GoalkeeperBallContactType::Miss, GoalkeeperDeflectType::None);
  // RigKeepingThePossession sets TackleFail too, but this call also makes it end with the next
  // tackle, after which nobody tries again.
  context.RigTackleUntilTheNext(RigTackle::TackleFail);
}

// --- No rigging ------------------------------------------------------------------------------------------------------

struct NoRiggingPhase final : BaseRiggingPhase {
  RiggingPhaseId PhaseTypeId() const override { return RiggingPhaseId::NoRiggingPhase; }
  void EnterPhase(ActionRiggingContext&) const override {}
  void TickPhase(ActionRiggingContext&) const override {}
  bool ShouldCheckForTackleDanger() const override { return true; }
  bool ShouldCross(const Player&, const Player&, const ActionRiggingContext&) const override { return true; }
  // Turns down even a player whom the context proposes because of a coming contact.
  bool IsImmuneToStagger(const ActionRiggingContext&, bool, PlayerId) const override { return false; }
  bool AllowShooting(const ActionRiggingContext&) const override { return true; }
};

// --- Free play: until the move may begin, nobody scores --------------------------------------------------------------

struct FreePlayPhase final : BaseRiggingPhase {
  RiggingPhaseId PhaseTypeId() const override { return RiggingPhaseId::FreePlayPhase; }
  void EnterPhase(ActionRiggingContext& context) const override {
    // This stays decided through the next two phases as well, until the entry into
    // PassToShooterPhase replaces it with a miss.
    context.RigGoalkeeper(GoalkeeperDefendOutcome::Success, GoalkeeperBallContactType::Deflect,
                          GoalkeeperDeflectType::ToPlay);
  }
  void TickPhase(ActionRiggingContext& context) const override {
    if (context.CurrentTime() > context.Setup().minTime)
      context.TransitionToPhase(RiggingPhaseId::SetupPassToAssistantPhase);
  }
  bool ShouldCheckForTackleDanger() const override { return true; }
  bool AllowGKRush() const override { return true; }
  bool IsImmuneToStagger(const ActionRiggingContext& context, bool shouldBeImmune, PlayerId) const override {
    const FootballMatchContext& match = context.MatchContext();
    // The proposal is accepted only while the ball is predicted to leave the pitch; otherwise
    // staggers work as usual in free play.
    return shouldBeImmune && match.pitchDescription.IsOutOfBounds(match.ballController->GetPredictedBallPosition(3));
  }
  // Not while a goalkeeper is about to pick the ball up.
  bool AllowShooting(const ActionRiggingContext& context) const override {
    for (const int32_t team : {0, 1}) {
      const Player* goalkeeper = context.AI().GetTeam(team).Goalkeeper();
      // Both teams need a goalkeeper here, as the pointer is used unchecked. One whose contact was
      // aborted no longer holds up a shot.
      if (goalkeeper->IsActive() && goalkeeper->Humanoid().IsCollecting() &&
          !goalkeeper->FootballPlayer().IsBallContactAborted())
        return false;
    }
    return true;
  }
};

// --- Both players go to their places ---------------------------------------------------------------------------------

struct SetupPassToAssistantPhase final : BaseRiggingPhase {
  static constexpr float DistThresholdFromDesiredAssistPosition = 5;

  RiggingPhaseId PhaseTypeId() const override { return RiggingPhaseId::SetupPassToAssistantPhase; }
  // Starts with the narrow threshold, whatever an earlier phase left in the flag.
  void EnterPhase(ActionRiggingContext& context) const override { context.SetAssistantIsNear(false); }

  void TickPhase(ActionRiggingContext& context) const override {
    // While the opponents have the ball the tick ends here: no places are looked for and no pass
    // can begin.
    if (context.OpponentTeamHasTheBall()) return context.RigLoosingPossession();
    context.RigKeepingThePossession();
    // Has to come before the lines below, which dereference the forced places that it finds.
    context.DetermineShooterAssistantSetup();
    if (const Player* assistant = context.Assistant()) {
      // Once he is near he stays so until he is twice as far away.
      const float distance = Distance(assistant->Position(), *context.ForcedPosition(assistant->Id()));
      // At 7 metres an assistant who wasn't near yet is still not near, since the limit is 5, but
      // one who was stays so, since his limit is 10.
      context.SetAssistantIsNear(distance < DistThresholdFromDesiredAssistPosition * context.AssistantHysteresis());
    }
    // The way through the assistant is tried first. The shortcut to the shooter is for an
    // assistant who already has the ball or is getting it, or for a move without one.
    if (CanPassToAssistant(context))
      context.TransitionToPhase(RiggingPhaseId::PassToAssistantPhase);
    else if (CanPassToShooter(context))
      context.TransitionToPhase(RiggingPhaseId::PassToShooterPhase);
  }

  bool ShouldFocusPassingToAssistant() const override { return true; }
  bool ShouldThroughPass(const ActionRiggingContext&) const override { return false; }
  bool ShouldSkipPassEvaluation(Vector3 target, Vector3 opponentGoal) const override {
    // With the goal at x = 52.5 and z = 0, a target at x = 40 and z = 10 is refused, being 12.5
    // metres away in depth and 10 to the side. At z = 22 it is allowed.
    return std::abs(opponentGoal.x - target.x) <= 16.5f && std::abs(opponentGoal.z - target.z) < 20;
  }
  bool ShouldSkipSupportMovement(const Player& player, const ActionRiggingContext& context) const override {
    const float behind = BehindForcedPosition(player, *context.ForcedPosition(player.Id()));
    // Measures along the length of the pitch only: more than 3 metres off, or 6 while the
    // assistant is near. The assistant's state widens the limit for the shooter too.
    return std::abs(behind) > 3 * context.AssistantHysteresis();
  }
  // The goal drives away whoever dribbles: it is too early.
  void AddForceSpotIfNeeded(const Player& player, ForceSpotCalculator& spots, float powerMultiplier,
                            const ActionRiggingContext&) const override {
    spots.Add({.origin = player.Team().OpponentGoalPosition(),
               .magnetType = e_MagnetType::Repel,
               .decayType = e_DecayType::Variable,
               .exp = 3,
               .power = powerMultiplier * 5,
               .scale = 20,
               .lowercap = 0.2f,
               .tag = "rigging"});
  }

 private:
  static bool CanPassToAssistant(ActionRiggingContext& context) {
    const Player& shooter = context.Shooter();
    const Vector3 place = *context.ForcedPosition(shooter.Id());
    const float behind = BehindForcedPosition(shooter, place);
    RiggingSystemLog& log = context.Log();
    log.shooterIsCloseToShootPoint = Distance(shooter.Position(), place) < NearDesiredPosition;
    // Level with his place or up to 5 metres beyond it, however far to the side. At 2 metres
    // behind, this test fails and the distance has to do.
    log.shooterIsCloseToShootPointX = behind >= -5 && behind <= 0;
    log.shooterIsNotFarFromOpponentGoal = IsNearGoal(shooter);
    if (Player* assistant = context.Assistant()) {
      const Player& passer = context.RiggedTeam().DesignatedTeamPossessionPlayer();
      log.assistantIsCloseToShooter = Distance(assistant->Position(), shooter.Position()) < 1.5f * NearDesiredPosition;
      log.passerCanPassToAssistant = CanPass(passer, *assistant, IsAssistantOnTheWingOrHigh(context));
      // Both log entries are filled before the return, so they show which condition failed.
      // Without an assistant this block is skipped and the shooter's position alone decides.
      if (!log.assistantIsCloseToShooter || !log.passerCanPassToAssistant) return false;
    }
    return (log.shooterIsCloseToShootPoint || log.shooterIsCloseToShootPointX) && log.shooterIsNotFarFromOpponentGoal;
  }

  static bool CanPassToShooter(const ActionRiggingContext& context) {
    Player& shooter = context.Shooter();
    const Vector3 place = *context.ForcedPosition(shooter.Id());
    // Up to 4 metres before or behind his place is enough at any distance to the side. Otherwise
    // he must be within 16 metres: 10 behind and 5 aside makes about 11.2, which will do.
    const bool isLevel = std::abs(BehindForcedPosition(shooter, place)) <= 4;
    if (!isLevel && !(Distance(shooter.Position(), place) < NearDesiredPosition)) return false;
    if (!IsNearGoal(shooter)) return false;
    const Player* assistant = context.Assistant();
    if (assistant && !HasBallOrReceives(context, assistant->Id())) return false;
    return CanPass(assistant ? *assistant : context.RiggedTeam().DesignatedTeamPossessionPlayer(), shooter, true);
  }

  // Whoever could take the ball doesn't matter: the receiver is prescribed when it is played.
  static bool CanPass(const Player& passer, Player& receiver, bool includeThroughPasses) {
    constexpr bool CheckForInterception = false, ShouldSetBaseline = false, CheckForAssistant = true;
    // A goalkeeper doesn't start the move, and no pass is even resolved for him.
    return !passer.IsGoalkeeper() &&
           passer.PassBehaviour().ResolveDirectPassTo(receiver, includeThroughPasses, CheckForInterception,
                                                      ShouldSetBaseline, CheckForAssistant);
  }
};

// --- The passes and the shot -----------------------------------------------------------------------------------------

struct PassToAssistantPhase final : BaseRiggingPhase {
  RiggingPhaseId PhaseTypeId() const override { return RiggingPhaseId::PassToAssistantPhase; }
  void EnterPhase(ActionRiggingContext& context) const override {
    context.RigKeepingThePossession();
    // From here on the context refuses passes to anybody else, provided that the setup has a valid
    // assistant.
    context.RigNextReceiver(context.Setup().assistantId);
  }
  void TickPhase(ActionRiggingContext& context) const override {
    // Also catches an assistant who came by the ball without the requested pass. Until then the
    // shooter's place keeps being rated from where the assistant stands.
    if (HasBallOrReceives(context, context.Setup().assistantId))
      context.TransitionToPhase(RiggingPhaseId::PassToShooterPhase);
    else
      context.SetupForShoot();
  }
  void RequestedPassHappened(ActionRiggingContext& context) const override {
    context.TransitionToPhase(RiggingPhaseId::PassToShooterPhase);
  }
  bool ShouldFocusPassingToAssistant() const override { return true; }
  bool CheckTacticalBaseline() const override { return false; }
  bool ShouldThroughPass(const ActionRiggingContext& context) const override {
    return IsAssistantOnTheWingOrHigh(context);
  }
  bool IsImmuneToStagger(const ActionRiggingContext& context, bool shouldBeImmune, PlayerId player) const override {
    return shouldBeImmune || player == context.Setup().assistantId;
  }
};

// Waits for the shooter to be served, with the result of the shot already fixed on entry. It
// relies on the shooter's place found in an earlier phase, towards which it sets a spot with half
// the force that ShootPhase uses for the goal.
struct PassToShooterPhase final : BaseRiggingPhase {
  static constexpr float ForceThroughPassDistanceFromGoalThreshold = 16;

  RiggingPhaseId PhaseTypeId() const override { return RiggingPhaseId::PassToShooterPhase; }
  void EnterPhase(ActionRiggingContext& context) const override {
    context.RigKeepingThePossession();
    context.RigNextReceiver(context.Setup().shooterId);
    RigTheShot(context);
  }
  void TickPhase(ActionRiggingContext& context) const override {
    const Player& shooter = context.Shooter();
    // The rest of the tick still runs after this transition, so nothing below may assume that this
    // phase is still the current one.
    if (HasBallOrReceives(context, shooter.Id())) context.TransitionToPhase(RiggingPhaseId::ShootPhase);
    if (const Player* assistant = context.Assistant()) NameTackleAttempter(context, *assistant);
    // Decided anew in each tick: a shooter 20 metres from the goal gets a through pass, one at 12
    // isn't forced to.
    context.SetForceThroughPass(Distance(shooter.Position(), context.RiggedTeam().OpponentGoalPosition()) >
                                ForceThroughPassDistanceFromGoalThreshold);
  }
  void RequestedPassHappened(ActionRiggingContext& context) const override {
    context.TransitionToPhase(RiggingPhaseId::ShootPhase);
  }
  bool CheckTacticalBaseline() const override { return false; }
  bool AllowShortPasses() const override { return true; }
  bool ShouldCross(const Player& target, const Player& passer, const ActionRiggingContext& context) const override {
    return target.Id() == context.Setup().shooterId && PassBehaviour::IsCross(passer, target.Position());
  }
  void AddForceSpotIfNeeded(const Player&, ForceSpotCalculator& spots, float powerMultiplier,
                            const ActionRiggingContext& context) const override {
    spots.Add({.origin = *context.ForcedPosition(context.Setup().shooterId),
               .power = StrongDribbleForce * powerMultiplier * 0.5f,
               .tag = "rigging"});
  }
  bool IsImmuneToStagger(const ActionRiggingContext& context, bool shouldBeImmune, PlayerId player) const override {
    // The receiver of the pass is immune even if the context didn't propose him.
    return shouldBeImmune || player == context.Setup().shooterId;
  }
};

// The last stage: nothing in it moves on to another phase, and passing stays off while it lasts.
struct ShootPhase final : BaseRiggingPhase {
  RiggingPhaseId PhaseTypeId() const override { return RiggingPhaseId::ShootPhase; }
  void EnterPhase(ActionRiggingContext& context) const override {
    context.RigKeepingThePossession();
    // Repeats what PassToShooterPhase set on entry, since events may have used it up meanwhile.
    // After a tackle on the assistant, for instance, tackling was off; now one more may be tried
    // on the shooter, and it fails.
    RigTheShot(context);
  }
  void TickPhase(ActionRiggingContext& context) const override { NameTackleAttempter(context, context.Shooter()); }
  bool AllowPassing() const override { return false; }
  bool ForceSlidingTackle() const override { return true; }
  bool AllowShooting(const ActionRiggingContext&) const override { return true; }
  void AddForceSpotIfNeeded(const Player&, ForceSpotCalculator& spots, float powerMultiplier,
                            const ActionRiggingContext& context) const override {
    spots.Add({.origin = context.RiggedTeam().OpponentGoalPosition(),
               .power = StrongDribbleForce * powerMultiplier,
               .tag = "rigging"});
  }
};

}  // namespace

// One object of each phase serves all contexts, which works because the phases have no fields. The
// search goes by PhaseTypeId, so the order of the list doesn't matter, but a new phase has to be
// added to it or entering that phase throws.
const BaseRiggingPhase& PhaseOf(RiggingPhaseId phase) {
  static const NoRiggingPhase noRigging;
  static const FreePlayPhase freePlay;
  static const SetupPassToAssistantPhase setupPassToAssistant;
  static const PassToAssistantPhase passToAssistant;
  static const PassToShooterPhase passToShooter;
  static const ShootPhase shoot;
  for (const BaseRiggingPhase* known : std::initializer_list<const BaseRiggingPhase*>{
           &noRigging, &freePlay, &setupPassToAssistant, &passToAssistant, &passToShooter, &shoot})
    if (known->PhaseTypeId() == phase) return *known;
  throw base::Exception("Unknown rigging phase " + std::to_string(int32_t(phase)));
}

}  // namespace football
