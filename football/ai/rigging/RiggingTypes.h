/*
 * Defines the vocabulary of rigging: the phase that a scene is in, the outcomes wanted for passes,
 * shots and tackles, and how players should behave meanwhile. Every enum has a fixed 32-bit type
 * and counts up from 0.
 */
#pragma once

#include <cstdint>

#include "base/EnumNames.h"

// How the outcome of a match's scenes may be steered. The numbers lie in stored states and scenarios.
namespace football {

enum class RiggingType : int32_t { NoRigging, DefaultRigging };
enum class RiggingPhaseId : int32_t {
  Undefined,
  FreePlayPhase,
  NoRiggingPhase,
  SetupPassToAssistantPhase,
  PassToAssistantPhase,
  PassToShooterPhase,
  ShootPhase,
};
// Values are numbered by their order, so a new one belongs at the end: put in after Neutral, it
// would turn a stored 1 from Successful into itself.
enum class PassOutcome : int32_t { Neutral, Successful, Intercepted, NotReceived };
enum class ShootOutcome : int32_t {
  Neutral,
  ShootAtGoalPerfect,
  ShootAtGoalShabby,
  MissTheGoal,
  HitThePost,
  HitTheBar,
};
enum class RigTackle : int32_t { Neutral, TackleSuccess, TackleFail, AttemptNot };
enum class RigHunt : int32_t { Neutral, ForceHunt, HuntNot };
enum class ShootColliderUpdate : int32_t { Neutral, Disabled };
enum class BuffOpponent : int32_t { Neutral, Minor, Maximum };
enum class OpenUpForReceive : int32_t { Neutral, AttackingRun, ForwardSupportRun, LookForSpace, Advanced };
enum class AttentionToOffside : int32_t { Neutral, Reckless, Careful };

constexpr auto EnumNames(RiggingType) {
  using enum RiggingType;
  // The element type is spelled out because nested braces can't be deduced.
  return std::to_array<base::EnumName<RiggingType>>({{NoRigging, "NoRigging"}, {DefaultRigging, "DefaultRigging"}});
}

}  // namespace football
