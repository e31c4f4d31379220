#pragma once

#include "base/EnumNames.h"

namespace screens {

// What the user should know of one of his players, each with an icon of its own.
enum class PlayerIndicatorType : int32_t {
  None,
  YellowCard,
  RedCard,
  Injured,
  WrongPosition,
  CanBeTrained,
  Tired,
  BetterPlayer,
  PossiblyToTrain,
  NewPlayer,
  NoContract
};
constexpr auto EnumNames(PlayerIndicatorType) {
  using enum PlayerIndicatorType;
  return std::to_array<base::EnumName<PlayerIndicatorType>>({{None, "None"},
                                                             {YellowCard, "YellowCard"},
                                                             {RedCard, "RedCard"},
                                                             {Injured, "Injured"},
                                                             {WrongPosition, "WrongPosition"},
                                                             {CanBeTrained, "CanBeTrained"},
                                                             {Tired, "Tired"},
                                                             {BetterPlayer, "BetterPlayer"},
                                                             {PossiblyToTrain, "PossiblyToTrain"},
                                                             {NewPlayer, "NewPlayer"},
                                                             {NoContract, "NoContract"}});
}

const char* IndicatorIconSource(PlayerIndicatorType type);  // empty for None

}  // namespace screens
