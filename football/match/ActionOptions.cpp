/*
 * Constructs the solved options, checks their parts and lists their fields for stored states. A
 * pass ties the receiver's command to the kicker's as it is made; dribbles and tackles refuse
 * missing parts, so code that later follows their pointers can rely on them. Default-constructed
 * options skip these checks and stay empty until VisitFields fills them. The same VisitFields
 * serves writing and reading, and the binary stream keeps no names, so the order of fields is part
 * of the stored format.
 */
#include "football/match/ActionOptions.h"

#include "base/Checked.h"
#include "base/Text.h"
#include "football/match/FootballPlayer.h"
#include "football/match/StateFields.h"

namespace football {

PassOption::PassOption(int32_t targetPlayerId, PassType passType, BallContactKickType kickType,
                       std::shared_ptr<FootballerAnimationQueryResult> receiveQueryResult,
                       std::shared_ptr<FootballerAnimationQueryResult> kickQueryResult, bool isOneTouch,
                       std::shared_ptr<ReceiverKickOption> receiverKickOption, bool isRefined)
    : kickQueryResult(std::move(kickQueryResult)),
      receiveQueryResult(std::move(receiveQueryResult)),
      targetPlayerId(targetPlayerId),
      passType(passType),
      isOneTouch(isOneTouch),
      receiverKickOption(std::move(receiverKickOption)),
      kickType(kickType),
      isKickAnimationRefined(isRefined) {
  // The parameters share the members' names and have been moved from, so without this-> both would
  // be null here. The dependency is set on the command itself, so whoever shares this receive
  // result sees it too.
  base::Deref(this->receiveQueryResult).command->ballContactDependency = base::Deref(this->kickQueryResult).command;
}

std::string PassOption::ToString() const {
  // Needs both query results, so it can't be called on an empty option. A kick at 0.40 s received
  // at 1.65 s prints a duration of 1.25.
  return base::ToText(passType) + "/" + base::ToText(kickType) + " option, duration " +
         base::ToFixed(PassDuration(), 2) + ", durat receive: " + base::ToText(ReceiveBehaviour()) +
         " targetPlayer: " + std::to_string(targetPlayerId) +
         " IsTwoTouch: " + (kickQueryResult->command->IsTwoTouch() ? "True" : "False");
}

DribbleOption::DribbleOption(FootballPlayer* player, std::shared_ptr<FootballerAnimationQueryResult> dribbleResult)
    : player(player), dribbleResult(std::move(dribbleResult)) {
  // The player is checked first, so when both parts are missing the exception names him.
  if (!player) throw base::NullReferenceException("Player must not be null.");
  if (!this->dribbleResult) throw base::NullReferenceException("DribbleResult must not be null");
}

DribbleOption::DribbleOption(FootballPlayer* player, std::shared_ptr<DravelFootballerAnimationCommand> inPlaceCommand)
    : player(player), inPlaceCommand(std::move(inPlaceCommand)) {
  if (!player) throw base::NullReferenceException("Player must not be null.");
  if (!this->inPlaceCommand) throw base::NullReferenceException("InPlaceCommand must not be null");
}

SpeedCategory DribbleOption::Speed() const {
  // The in-place command goes first, since dribbleResult is null in an option made from one. An
  // empty option has neither and must not be asked.
  auto& command = inPlaceCommand ? *inPlaceCommand : *dribbleResult->command;
  // The last entry counts: the speed at which the command ends, not the one it starts with.
  return base::Deref(command.LastEntry()).parameters.speed;
}

TackleOption::TackleOption(FootballPlayer* player, FootballPlayer* targetPlayer,
                           std::shared_ptr<FootballerAnimationQueryResult> tackleResult, bool isSlidingTackle,
                           TackleOutcome desiredOutcome)
    : player(player),
      targetPlayer(targetPlayer),
      tackleResult(std::move(tackleResult)),
      isSlidingTackle(isSlidingTackle),
      desiredOutcome(desiredOutcome) {
  // Tested in the order of the parameters, so the first missing part names itself. Whether the
  // tackle can succeed isn't tested here; IsSuccessful tells that later.
  if (!player) throw base::NullReferenceException("Player must not be null.");
  if (!targetPlayer) throw base::NullReferenceException("Target player must not be null");
  if (!this->tackleResult) throw base::NullReferenceException("TackleResult must not be null");
}

void ReceiverKickOption::VisitFields(StateFields& fields) { fields("ShootAICommand", shootAICommand); }

void PassOption::VisitFields(StateFields& fields) {
  fields("KickQueryResult", kickQueryResult)("ReceiveQueryResult", receiveQueryResult);
  fields("TargetPlayerId", targetPlayerId)("PassType", passType)("IsOneTouch", isOneTouch);
  fields("ReceiverKickOption", receiverKickOption)("KickType", kickType);
  // Neither constructor sets these two, so they are stored apart from what the pass was made with.
  fields("InterceptQueryResult", interceptQueryResult)("Interceptor", interceptor);
  fields("IsKickAnimationRefined", isKickAnimationRefined);
}

void ShootOption::VisitFields(StateFields& fields) {
  // KickType here is the enum of that name, while a pass stores a BallContactKickType under the
  // same label.
  fields("KickQueryResult", kickQueryResult)("IsOneTouch", isOneTouch)("KickType", kickType);
  fields("IsKickAnimationRefined", isKickAnimationRefined);
}

void DribbleOption::VisitFields(StateFields& fields) {
  // Both ways of dribbling are stored though a constructor sets just one, because IsInPlaceCommand
  // decides by which pointer is there.
  fields("Player", player)("DribbleResult", dribbleResult)("InPlaceCommand", inPlaceCommand);
}

void TackleOption::VisitFields(StateFields& fields) {
  fields("Player", player)("TargetPlayer", targetPlayer)("TackleResult", tackleResult);
  fields("IsSlidingTackle", isSlidingTackle)("DesiredOutcome", desiredOutcome);
}

}  // namespace football
