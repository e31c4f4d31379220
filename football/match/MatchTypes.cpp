/*
 * Sorts function, pass and role values into groups and translates between the two enumerations of
 * ball contact. The translations throw for a value they don't know, while the role lookups fall
 * back to a default.
 */
#include "football/match/MatchTypes.h"

#include "base/Exception.h"

namespace football {

bool IsMovement(e_FunctionType type) {
  using enum e_FunctionType;
  return type == Movement || type == SupportPlayerMovement || type == MoveToPointMovement;
}

bool IsBallContact(e_FunctionType type) {
  return IsBallControl(type) || IsTrap(type) || IsKick(type) || IsTackle(type);
}

bool IsHighPass(PassType type) {
  using enum PassType;
  return type == HighPass || type == HighThroughPass || type == HighPassInDirection;
}

bool IsThroughPass(PassType type) {
  using enum PassType;
  // HighPassInDirection is both a through pass and a high one, so the two groups overlap.
  return type == ThroughPass || type == HighThroughPass || type == PassInDirection || type == HighPassInDirection;
}

BallContactType ToBallContactType(BallContactKickType type) {
  switch (type) {
    case BallContactKickType::Kick: return BallContactType::Kick;
    case BallContactKickType::CornerKick: return BallContactType::CornerKick;
    case BallContactKickType::FreeKick: return BallContactType::FreeKick;
    case BallContactKickType::PenaltyKick: return BallContactType::PenaltyKick;
  }
  // Reached only by a number that is none of the four kinds, such as one cast from an integer.
  throw base::Exception("Unknown BallContactKickType " + base::ToText(type) +
                        ", don't know how to convert into BallContactType");
}

BallContactKickType ToBallContactKickType(BallContactType type) {
  // Searches the other conversion backwards, so the two can't disagree: for CornerKick, Kick is
  // tried and fails, then CornerKick matches. A new kind needs its case above and its entry in
  // EnumNames.
  for (const auto& entry : EnumNames(BallContactKickType()))
    if (ToBallContactType(entry.value) == type) return entry.value;
  throw base::Exception("BallContactType " + base::ToText(type) + ", don't know how to convert to BallContactKickType");
}

e_FormationLine GetLine(e_PlayerRole role) {
  switch (role) {
    case e_PlayerRole::CF: return e_FormationLine::Attack;
    case e_PlayerRole::CB:
    case e_PlayerRole::LB:
    case e_PlayerRole::RB: return e_FormationLine::Defense;
    case e_PlayerRole::DM:
    case e_PlayerRole::CM:
    case e_PlayerRole::LM:
    case e_PlayerRole::RM:
    case e_PlayerRole::AM: return e_FormationLine::Midfield;
    // Uninitialized ends up here along with GK.
    default: return e_FormationLine::GK;
  }
}

float GetMindSet(e_PlayerRole role) {
  switch (role) {
    case e_PlayerRole::CF: return 1;
    case e_PlayerRole::AM: return 0.75f;
    case e_PlayerRole::LB:
    case e_PlayerRole::RB:
    case e_PlayerRole::DM: return 0.25f;
    case e_PlayerRole::GK:
    case e_PlayerRole::CB: return 0;
    // Holds for CM, LM and RM, and for Uninitialized too.
    default: return 0.5f;
  }
}

}  // namespace football
