#pragma once

#include <array>
#include <cstdint>

#include "base/EnumNames.h"

// Enumerations of how players move and touch the ball. Their numbers and names lie in the clips' metadata.
namespace football {

enum class SpeedCategory : int32_t { Stop, Walk, Jog, Run, Sprint };
enum class TurnAngleSharpness : int32_t { NoSharpTurns, AllowSharpTurns };
enum class TrickType : int32_t { None, Spin };
enum class PlayerCelebrationAttitude : int32_t { None, Disappointed, Cheerful };
enum class ForceAnimationInterruptType : int32_t { None, InterruptExceptBallContact, InterruptAll };
enum class GoalkeeperStance : int32_t { Low, Mid };
// How strictly a clip has to begin at the speed at which the last one ended.
enum class SpeedMatchMode : int32_t { Match, IsStopOrIsMoving, AllowInstantStop, None };
enum class GoalkeeperBallContactType : int32_t { None, Catch, Deflect, Miss, BlockCover, Collect };

enum class BallContactType : int32_t {
  None,
  Dribble,
  Trap,
  Kick,
  DribbleNoContact,  // running with the ball between two touches
  StandingTackle,
  SlideTackle,
  Catch,
  Deflect,
  CornerKick,
  FreeKick,
  PenaltyKick,
  Block,
};

enum class PlayerSpecialActionType : int32_t {
  None,
  TackleReact,
  SlideTackleStagger,
  StaggerUpperBody,
  StaggerLowBody,
  FallLowBody,
  Jostle,
  DefenseWallIdle,
  DefenseWallJump,
};

// What kind of wish a footballer's command answers.
enum class BehaviourType : int32_t {
  Unknown,
  ReceiveAtPointRunning,
  ReceiveAtPointWithStop,
  Intercept,
  InPlace,
  InPlaceWithSidestep,
  TrapSimulatorWithStop,
  TrapSimulatorWithoutStop,
  Movement,
  Positioning,
  TrapAttempt,
  Dribble,
  Kick1D,
  DribbleInPlace,
  StandingTackle,
  SlidingTackle,
  Stagger,
  TackleReaction,
  RunIntoReceive,
  RunIntoReceiveWithStop,
  TrapAndKick,
  DribbleAndKick,
  Block,
  BlockWithStop,
};

constexpr bool IsBallContact(BallContactType type) {
  return type != BallContactType::None && type != BallContactType::DribbleNoContact;
}
constexpr bool IsDribble(BallContactType type) {
  return type == BallContactType::Dribble || type == BallContactType::DribbleNoContact;
}
constexpr bool IsSetPieceKick(BallContactType type) {
  return type == BallContactType::CornerKick || type == BallContactType::FreeKick ||
         type == BallContactType::PenaltyKick;
}
constexpr bool IsKick(BallContactType type) { return type == BallContactType::Kick || IsSetPieceKick(type); }
constexpr bool IsTackle(BallContactType type) {
  return type == BallContactType::StandingTackle || type == BallContactType::SlideTackle;
}
constexpr bool IsStagger(PlayerSpecialActionType type) {
  return type >= PlayerSpecialActionType::StaggerUpperBody && type <= PlayerSpecialActionType::FallLowBody;
}
constexpr bool IsDefenseWall(PlayerSpecialActionType type) {
  return type == PlayerSpecialActionType::DefenseWallIdle || type == PlayerSpecialActionType::DefenseWallJump;
}

constexpr auto EnumNames(SpeedCategory) {
  using enum SpeedCategory;
  return std::to_array<base::EnumName<SpeedCategory>>(
      {{Stop, "Stop"}, {Walk, "Walk"}, {Jog, "Jog"}, {Run, "Run"}, {Sprint, "Sprint"}});
}

constexpr auto EnumNames(TurnAngleSharpness) {
  using enum TurnAngleSharpness;
  return std::to_array<base::EnumName<TurnAngleSharpness>>(
      {{NoSharpTurns, "NoSharpTurns"}, {AllowSharpTurns, "AllowSharpTurns"}});
}

constexpr auto EnumNames(TrickType) {
  return std::to_array<base::EnumName<TrickType>>({{TrickType::None, "None"}, {TrickType::Spin, "Spin"}});
}

constexpr auto EnumNames(PlayerCelebrationAttitude) {
  using enum PlayerCelebrationAttitude;
  return std::to_array<base::EnumName<PlayerCelebrationAttitude>>(
      {{None, "None"}, {Disappointed, "Disappointed"}, {Cheerful, "Cheerful"}});
}

constexpr auto EnumNames(GoalkeeperStance) {
  using enum GoalkeeperStance;
  return std::to_array<base::EnumName<GoalkeeperStance>>({{Low, "Low"}, {Mid, "Mid"}});
}

constexpr auto EnumNames(GoalkeeperBallContactType) {
  using enum GoalkeeperBallContactType;
  return std::to_array<base::EnumName<GoalkeeperBallContactType>>({{None, "None"},
                                                                   {Catch, "Catch"},
                                                                   {Deflect, "Deflect"},
                                                                   {Miss, "Miss"},
                                                                   {BlockCover, "BlockCover"},
                                                                   {Collect, "Collect"}});
}

constexpr auto EnumNames(BallContactType) {
  using enum BallContactType;
  return std::to_array<base::EnumName<BallContactType>>({{None, "None"},
                                                         {Dribble, "Dribble"},
                                                         {Trap, "Trap"},
                                                         {Kick, "Kick"},
                                                         {DribbleNoContact, "DribbleNoContact"},
                                                         {StandingTackle, "StandingTackle"},
                                                         {SlideTackle, "SlideTackle"},
                                                         {Catch, "Catch"},
                                                         {Deflect, "Deflect"},
                                                         {CornerKick, "CornerKick"},
                                                         {FreeKick, "FreeKick"},
                                                         {PenaltyKick, "PenaltyKick"},
                                                         {Block, "Block"}});
}

constexpr auto EnumNames(PlayerSpecialActionType) {
  using enum PlayerSpecialActionType;
  return std::to_array<base::EnumName<PlayerSpecialActionType>>({{None, "None"},
                                                                 {TackleReact, "TackleReact"},
                                                                 {SlideTackleStagger, "SlideTackleStagger"},
                                                                 {StaggerUpperBody, "StaggerUpperBody"},
                                                                 {StaggerLowBody, "StaggerLowBody"},
                                                                 {FallLowBody, "FallLowBody"},
                                                                 {Jostle, "Jostle"},
                                                                 {DefenseWallIdle, "DefenseWallIdle"},
                                                                 {DefenseWallJump, "DefenseWallJump"}});
}

constexpr auto EnumNames(BehaviourType) {
  using enum BehaviourType;
  return std::to_array<base::EnumName<BehaviourType>>({{Unknown, "Unknown"},
                                                       {ReceiveAtPointRunning, "ReceiveAtPointRunning"},
                                                       {ReceiveAtPointWithStop, "ReceiveAtPointWithStop"},
                                                       {Intercept, "Intercept"},
                                                       {InPlace, "InPlace"},
                                                       {InPlaceWithSidestep, "InPlaceWithSidestep"},
                                                       {TrapSimulatorWithStop, "TrapSimulatorWithStop"},
                                                       {TrapSimulatorWithoutStop, "TrapSimulatorWithoutStop"},
                                                       {Movement, "Movement"},
                                                       {Positioning, "Positioning"},
                                                       {TrapAttempt, "TrapAttempt"},
                                                       {Dribble, "Dribble"},
                                                       {Kick1D, "Kick1D"},
                                                       {DribbleInPlace, "DribbleInPlace"},
                                                       {StandingTackle, "StandingTackle"},
                                                       {SlidingTackle, "SlidingTackle"},
                                                       {Stagger, "Stagger"},
                                                       {TackleReaction, "TackleReaction"},
                                                       {RunIntoReceive, "RunIntoReceive"},
                                                       {RunIntoReceiveWithStop, "RunIntoReceiveWithStop"},
                                                       {TrapAndKick, "TrapAndKick"},
                                                       {DribbleAndKick, "DribbleAndKick"},
                                                       {Block, "Block"},
                                                       {BlockWithStop, "BlockWithStop"}});
}

}  // namespace football
