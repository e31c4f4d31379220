/*
 * Defines the vocabulary of the match as enumerations, with small tests that sort their values
 * into groups and tables that give them names. The tests build on each other: IsTackle and IsKick
 * combine single-value tests, and IsBallContact combines those in turn. Some tests rest on the
 * numbers themselves, IsSetPiece on their order and Allows on their bits, so renumbering changes
 * what they answer. Each EnumNames overload is chosen by the type of its argument and must be kept
 * in step with its enumeration by hand.
 */
#pragma once

#include <array>
#include <cstdint>

#include "base/EnumNames.h"
#include "football/animation/AnimationTypes.h"

// Enumerations that the match, its teams and the game share. Their numbers lie in stored states and scenarios.
namespace football {

// What a player's command asks him to do.
enum class e_FunctionType : int32_t {
  // The numbers skip 5 to 8 and 17, so a value is no index into the table of names, and not every
  // number in the range is a value.
  None = 0,
  Movement = 1,
  BallControl = 2,
  Trap = 3,
  Pass = 4,
  Header = 9,
  Shot = 10,
  GoalkeeperSave = 11,
  GoalkeeperCollect = 12,
  Trip = 13,
  StandingTackle = 14,
  SlidingTackle = 15,
  Special = 16,
  SupportPlayerMovement = 18,
  WallIdle = 19,
  WallJump = 20,
  MoveToPointMovement = 21,
};

// Numbered from 0 by position, ShortPass 0 to HighPassInDirection 5. A new type belongs at the
// end, as one put in between would shift the stored numbers after it.
enum class PassType : int32_t {
  ShortPass,
  ThroughPass,
  HighPass,
  HighThroughPass,
  PassInDirection,
  HighPassInDirection
};
enum class e_FormationLine : int32_t { GK, Defense, Midfield, Attack };
// Zero is Uninitialized, so a value-initialised role differs from GK, although GetLine puts both
// on the same line.
enum class e_PlayerRole : int32_t { Uninitialized, GK, CB, LB, RB, DM, CM, LM, RM, AM, CF };
// The order carries meaning: IsSetPiece takes everything from Penalty on, so a new action that is
// no set piece has to stand before it, which moves the numbers behind.
enum class FootballActionType : int32_t { None, Scenario, FreePlay, Penalty, CornerKick, FreeKick, ThrowIn };
enum class BallContactKickType : int32_t { Kick, CornerKick, FreeKick, PenaltyKick };
// Each kind has a bit of its own, so that kinds can be joined with | and tested with Allows. The
// next kind would have to be 8.
enum class KickType : int32_t { Regular = 1, Bounce = 2, BottomSpin = 4 };
enum class TackleOutcome : int32_t { Any, SuccessOnly, FailOnly, ForceSuccess };
// Zero is Undefined, so a value-initialised outcome claims neither a success nor a miss.
enum class GoalkeeperDefendOutcome : int32_t { Undefined, Success, Miss };
enum class GoalkeeperDeflectType : int32_t { None, ToPlay, ToCorner };

// How a player came into contact with the ball, as the match log keeps it.
enum class ContactWithBallType : int32_t {
  // Zero, and the rest count on from here up to 9 for DeadBallPickUp.
  Unknown,
  PassRecieve,
  PassKick,
  ShootKick,
  Intercept,
  StandingTackle,
  SlidingTackle,
  CollisionWithBall,
  BallClear,
  DeadBallPickUp,
};

// Takes in the support and move-to-point variants, but not WallIdle or WallJump.
bool IsMovement(e_FunctionType type);
// Neither are the goalkeeper's save and collect.
bool IsBallContact(e_FunctionType type);  // a header is none
constexpr bool IsBallControl(e_FunctionType type) { return type == e_FunctionType::BallControl; }
constexpr bool IsPass(e_FunctionType type) { return type == e_FunctionType::Pass; }
constexpr bool IsShot(e_FunctionType type) { return type == e_FunctionType::Shot; }
constexpr bool IsTrap(e_FunctionType type) { return type == e_FunctionType::Trap; }
// Only Pass and Shot; Header and Special have values of their own and stay outside.
constexpr bool IsKick(e_FunctionType type) { return IsPass(type) || IsShot(type); }
constexpr bool IsStandingTackle(e_FunctionType type) { return type == e_FunctionType::StandingTackle; }
constexpr bool IsSlidingTackle(e_FunctionType type) { return type == e_FunctionType::SlidingTackle; }
constexpr bool IsTackle(e_FunctionType type) { return IsStandingTackle(type) || IsSlidingTackle(type); }

bool IsHighPass(PassType type);
// Passes in a direction count as through passes, high or low.
bool IsThroughPass(PassType type);
constexpr bool IsHighThroughPass(PassType type) { return type == PassType::HighThroughPass; }

// Every role gets a line, even Uninitialized, which goes to GK.
e_FormationLine GetLine(e_PlayerRole role);
float GetMindSet(e_PlayerRole role);  // from 0 for defending to 1 for attacking

// Kinds of kick add up to a choice of them.
constexpr KickType operator|(KickType a, KickType b) { return KickType(int32_t(a) | int32_t(b)); }
// One shared bit is enough. Regular | BottomSpin is 1 | 4 = 5, which allows BottomSpin (5 & 4 = 4)
// but not Bounce (5 & 2 = 0); a choice of 0 allows nothing.
constexpr bool Allows(KickType choice, KickType kind) { return (int32_t(choice) & int32_t(kind)) != 0; }

// Penalty is 3, so CornerKick, FreeKick and ThrowIn pass as well, while Scenario (1) and FreePlay
// (2) don't.
constexpr bool IsSetPiece(FootballActionType type) { return type >= FootballActionType::Penalty; }
constexpr bool IsSetPieceKick(BallContactKickType type) { return type != BallContactKickType::Kick; }
// Both throw for what is no kick.
BallContactType ToBallContactType(BallContactKickType type);
// Only the four contacts that ToBallContactType can produce have a way back.
BallContactKickType ToBallContactKickType(BallContactType type);

// The argument is never read; only its type matters, so callers pass any value, such as
// BallContactKickType().
constexpr auto EnumNames(e_FunctionType) {
  using enum e_FunctionType;
  // std::to_array counts the entries itself, so a new one needs no change of size, but nothing
  // here reports one that was forgotten.
  return std::to_array<base::EnumName<e_FunctionType>>({{None, "None"},
                                                        {Movement, "Movement"},
                                                        {BallControl, "BallControl"},
                                                        {Trap, "Trap"},
                                                        {Pass, "Pass"},
                                                        {Header, "Header"},
                                                        {Shot, "Shot"},
                                                        {GoalkeeperSave, "GoalkeeperSave"},
                                                        {GoalkeeperCollect, "GoalkeeperCollect"},
                                                        {Trip, "Trip"},
                                                        {StandingTackle, "StandingTackle"},
                                                        {SlidingTackle, "SlidingTackle"},
                                                        {Special, "Special"},
                                                        {SupportPlayerMovement, "SupportPlayerMovement"},
                                                        {WallIdle, "WallIdle"},
                                                        {WallJump, "WallJump"},
                                                        {MoveToPointMovement, "MoveToPointMovement"}});
}

constexpr auto EnumNames(PassType) {
  using enum PassType;
  return std::to_array<base::EnumName<PassType>>({{ShortPass, "ShortPass"},
                                                  {ThroughPass, "ThroughPass"},
                                                  {HighPass, "HighPass"},
                                                  {HighThroughPass, "HighThroughPass"},
                                                  {PassInDirection, "PassInDirection"},
                                                  {HighPassInDirection, "HighPassInDirection"}});
}

constexpr auto EnumNames(e_PlayerRole) {
  using enum e_PlayerRole;
  return std::to_array<base::EnumName<e_PlayerRole>>({{Uninitialized, "Uninitialized"},
                                                      {GK, "GK"},
                                                      {CB, "CB"},
                                                      {LB, "LB"},
                                                      {RB, "RB"},
                                                      {DM, "DM"},
                                                      {CM, "CM"},
                                                      {LM, "LM"},
                                                      {RM, "RM"},
                                                      {AM, "AM"},
                                                      {CF, "CF"}});
}

constexpr auto EnumNames(FootballActionType) {
  using enum FootballActionType;
  return std::to_array<base::EnumName<FootballActionType>>({{None, "None"},
                                                            {Scenario, "Scenario"},
                                                            {FreePlay, "FreePlay"},
                                                            {Penalty, "Penalty"},
                                                            {CornerKick, "CornerKick"},
                                                            {FreeKick, "FreeKick"},
                                                            {ThrowIn, "ThrowIn"}});
}

// ToBallContactKickType walks this table, so a kind left out here would not be found there and
// would make it throw.
constexpr auto EnumNames(BallContactKickType) {
  using enum BallContactKickType;
  return std::to_array<base::EnumName<BallContactKickType>>(
      {{Kick, "Kick"}, {CornerKick, "CornerKick"}, {FreeKick, "FreeKick"}, {PenaltyKick, "PenaltyKick"}});
}

constexpr auto EnumNames(GoalkeeperDefendOutcome) {
  using enum GoalkeeperDefendOutcome;
  return std::to_array<base::EnumName<GoalkeeperDefendOutcome>>(
      {{Undefined, "Undefined"}, {Success, "Success"}, {Miss, "Miss"}});
}

constexpr auto EnumNames(GoalkeeperDeflectType) {
  using enum GoalkeeperDeflectType;
  return std::to_array<base::EnumName<GoalkeeperDeflectType>>(
      {{None, "None"}, {ToPlay, "ToPlay"}, {ToCorner, "ToCorner"}});
}

}  // namespace football
