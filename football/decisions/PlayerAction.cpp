/*
 * Gives the actions of a player what they share: access to his match and body, a default dribble
 * kick, and the reports of contacts, tackles and passes. The reports are filled from the state at
 * the moment of the call, so they have to be made when the thing happens. It also stores a pointer
 * to an action as a reference that can be found again.
 */
#include "football/decisions/PlayerAction.h"

#include "football/decisions/DecisionSystem.h"
#include "football/decisions/DribbleSolverAPI.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PlayerActionStateMachine.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"
#include "football/match/StateFields.h"

namespace football {

FootballMatchContext& PlayerAction::MatchContext() const { return humanoid.MatchContext(); }

FootballPlayer& PlayerAction::Player() const { return humanoid.FootballPlayer(); }

DribbleKickResult PlayerAction::GetDribbleKickDescriptor(PlayerActionContext&, const AnimationTime& time) {
  DribbleSolverAPI& solver = *humanoid.DribbleSolverAPI();
  return solver.GetDribbleKickDescriptor(time, solver.GetDribbleTime());
}

PlayerContactWithBallDescriptor PlayerAction::CreateContactDescriptor(BaseFootballPlayer& player,
                                                                      ContactWithBallType type) const {
  return {.player = &player,
          .contactPosition = player.Position(),
          .contactTime = MatchContext().CurrentTime(),
          .contactWithBallType = type};
}

TackleDescriptor PlayerAction::CreateTackleDescriptor(FootballPlayer& tackledPlayer, bool isSliding,
                                                      bool isSuccessful) const {
  return {.tacklingPlayer = &Player(),
          .tackledPlayer = &tackledPlayer,
          .position = Player().Position(),
          .time = MatchContext().CurrentTime(),
          .isSliding = isSliding,
          .isSuccessful = isSuccessful};
}

// Passer and receiver results must be there, and the kick's command needs its descriptor, whose
// velocity gives the speed: (3, 0, 4) is reported as 5. The pass starts where the passer stands
// now and ends where the receiver's animation will take him.
PassDescriptor PlayerAction::CreatePassDescriptor(const PassData& pass, bool offsideViolationDetected) const {
  const FootballerAnimationQueryResult& kick = *pass.KickResult();
  return {.fromPlayer = pass.passer,
          .toPlayer = pass.receiver,
          .fromPosition = pass.passer->Position(),
          .toPosition = pass.ReceiverResult()->ReachedPosition(),
          .kickSpeed = base::Deref(kick.command->kickDescriptor).velocity.Length(),
          .passTime = MatchContext().CurrentTime(),
          .isOneTouch = pass.passOption->isOneTouch,
          .isTwoTouch = kick.command->IsTwoTouch(),
          .isPassAndMove = kick.isPassAndMove,
          .isOffsideViolation = offsideViolationDetected,
          .ballPathEnvelope = pass.BallPathEnvelope().value_or(BallPathEnvelope()),
          .passType = pass.passOption->passType};
}

namespace {

struct ActionReference {
  PlayerId player;
  std::string name;

  void VisitFields(StateFields& fields) { fields("Player", player)("Name", name); }
};

}  // namespace

// Restoring looks up the living action of that player instead of making one, so the humanoid and
// its actions must exist by then. A renamed action is no longer found under the name in an older
// state.
void VisitField(StateFields& fields, PlayerAction*& action) {
  fields.Reference(
      action,
      [](const PlayerAction& living) {
        return ActionReference{living.Humanoid().RegistrationId(), std::string(living.Name())};
      },
      [](FootballMatchContext& match, const ActionReference& reference) {
        auto* humanoid = base::Cast<Humanoid>(match.decisionSystem->GetHumanoid(reference.player));
        return &base::Deref(humanoid).ActionStateMachine().GetAction(reference.name);
      });
}

}  // namespace football
