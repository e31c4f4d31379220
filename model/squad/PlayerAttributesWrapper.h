/*
 * Names the skills of players and the means made of them, and holds the values of one player. The
 * enum's numbers tie it together: they say where a skill is stored, which ones are calculated, and
 * which text belongs to it.
 */
#pragma once

#include <array>

#include "base/EnumNames.h"
#include "wire/messages/Players.h"

namespace model {

// The numbers matter: 0 to 10 are places in the array, 100 to 104 follow behind them, and Localize
// builds its text key from them. A skill put in the middle would shift all three.
enum class PlayerAttributeType : int32_t {
  Acceleration,
  RunningSpeed,
  SprintingSpeed,
  ShootingAccuracy,
  ShootingPower,
  PassingAccuracy,
  ReceivingCapability,
  BallGuarding,
  Tackling,
  Interceptions,
  Marking,
  Positioning = 100,  // of goalkeepers
  Reflexes,
  DivingSpeed,
  ClosingSpeed,
  Prediction,
  // From here on nothing is stored; GetValue calculates these on each call.
  Physical = 200,  // means of several
  Shooting,
  Passing,
  BallControl,
  Defending,
  Goalkeeping = 300,  // of all that goalkeepers need
  Footballing,        // of all that the others need
};

// A new enumerator needs its entry here as well.
constexpr auto EnumNames(PlayerAttributeType) {
  using enum PlayerAttributeType;
  return std::to_array<base::EnumName<PlayerAttributeType>>({
      {Acceleration, "Acceleration"},
      {RunningSpeed, "RunningSpeed"},
      {SprintingSpeed, "SprintingSpeed"},
      {ShootingAccuracy, "ShootingAccuracy"},
      {ShootingPower, "ShootingPower"},
      {PassingAccuracy, "PassingAccuracy"},
      {ReceivingCapability, "ReceivingCapability"},
      {BallGuarding, "BallGuarding"},
      {Tackling, "Tackling"},
      {Interceptions, "Interceptions"},
      {Marking, "Marking"},
      {Positioning, "Positioning"},
      {Reflexes, "Reflexes"},
      {DivingSpeed, "DivingSpeed"},
      {ClosingSpeed, "ClosingSpeed"},
      {Prediction, "Prediction"},
      {Physical, "Physical"},
      {Shooting, "Shooting"},
      {Passing, "Passing"},
      {BallControl, "BallControl"},
      {Defending, "Defending"},
      {Goalkeeping, "Goalkeeping"},
      {Footballing, "Footballing"},
  });
}

// A player's skills. Every player has all of them.
class PlayerAttributesWrapper {
 public:
  // The flag only chooses which mean Ovr returns; the values are kept in full either way.
  PlayerAttributesWrapper(const Communication::PlayerAttributes& attributes, bool isGoalkeeper);

  bool IsGoalkeeper() const { return isGoalkeeper; }
  // Throws for a number that is no enumerator.
  int32_t GetValue(PlayerAttributeType stat) const;  // means without their fraction
  int32_t Ovr() const;                               // of a goalkeeper his goalkeeping

  std::shared_ptr<Communication::PlayerAttributes> ToProto() const;

 private:
  int32_t Mean(std::initializer_list<PlayerAttributeType> stats) const;

  // Places 0 to 10 are Acceleration to Marking, 11 to 15 Positioning to Prediction.
  std::array<int32_t, 16> values;  // those of goalkeepers behind the others
  bool isGoalkeeper;
};

struct PlayerStatExtensions {
  static std::string Localize(PlayerAttributeType attributeType);
};

}  // namespace model
