/*
 * Lists the fields of contact, tackle and pass records for storing and reading back. Players go
 * through their own VisitField overloads, which store an id instead of the player, so a record
 * read back points at the players of the match it is read into.
 */
#include "football/match/BallContacts.h"

#include "football/match/FootballPlayer.h"
#include "football/match/StateFields.h"

namespace football {

void PlayerContactWithBallDescriptor::VisitFields(StateFields& fields) {
  fields("Player", player)("ContactPosition", contactPosition)("ContactTime", contactTime);
  fields("ContactWithBallType", contactWithBallType);
}

void TackleDescriptor::VisitFields(StateFields& fields) {
  fields("TacklingPlayer", tacklingPlayer)("TackledPlayer", tackledPlayer)("Position", position)("Time", time);
  fields("IsSliding", isSliding)("IsSuccessful", isSuccessful);
}

// The order here is the order in the binary stream; moving a field makes older stored passes
// unreadable.
void PassDescriptor::VisitFields(StateFields& fields) {
  fields("FromPlayer", fromPlayer)("ToPlayer", toPlayer)("FromPosition", fromPosition)("ToPosition", toPosition);
  fields("KickSpeed", kickSpeed)("PassTime", passTime)("IsOneTouch", isOneTouch)("IsTwoTouch", isTwoTouch);
  fields("IsPassAndMove", isPassAndMove)("IsOffsideViolation", isOffsideViolation);
  fields("BallPathEnvelope", ballPathEnvelope)("PassType", passType);
}

}  // namespace football
