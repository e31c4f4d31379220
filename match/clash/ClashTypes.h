/*
 * Holds the enums of the card clash, conversions between them, and lists of names for all but
 * BattleWinner. Their numbers matter: zones are mirrored and compared by value and steps are added
 * to them, so members can't be reordered freely. An EnumNames overload is chosen by a dummy value
 * such as StatType(), and a new member has to be added to its list as well.
 */
#pragma once

#include <array>

#include "base/EnumNames.h"
#include "wire/messages/Players.h"

// The words of the card clash, which decides between two highlights who attacks next, and from where.
namespace match {

using Communication::PositionOnPitch;

// Always as the team sees it that is spoken of: its own box is friendly. The other one sees 6 - zone.
enum class ZoneType : int32_t {
  // The zones have to run from the own goal to the other one, since GetBeltTypeByZoneType compares
  // them with <=.
  FriendlyBox,
  FriendlyClose,
  FriendlyLong,
  // Its own mirror image, as 6 - 3 = 3.
  Middle,
  OpponentLong,
  OpponentClose,
  // Its value is the 6 that MapMyZoneToOpponentsZone subtracts from; one more zone would change
  // that number.
  OpponentBox
};
// GoalKeeper comes from a position only; no zone maps to it.
enum class BeltType : int32_t { GoalKeeper, Defense, Midfield, Striker };
enum class FlankType : int32_t { Left, Center, Right };
enum class ActionType : int32_t { Pass, Move };  // a move is a dribble
// They meet in pairs: ShortPass against Intercept, Crossing against AerialCombat, BallControl
// against StandingTackle.
enum class StatType : int32_t { ShortPass, Crossing, Intercept, AerialCombat, BallControl, StandingTackle };
// The harder, the farther from the goal the attack begins: Easy at OpponentClose, Hard at
// OpponentLong.
enum class HighlightDifficulty : int32_t { SuperEasy, Easy, Medium, Hard };
enum class TacticAttackingSide : int32_t { LeftFlank, Center, RightFlank, Wide, Neutral };
// Counts as -1, 0 or 1 player when two belts are compared.
enum class TacticMentality : int32_t { Defensive, Neutral, Offensive };
// Where the choice is open, Passing means a pass with a chance of 0.8 and Dribbling with 0.2;
// Neutral leaves it to the player's belt.
enum class ActionPreference : int32_t { Passing, Dribbling, Neutral };
// The step in zones is the value minus StayInSameZone: -1, 0, 1 or 2.
enum class ZoneChange : int32_t { GoBackOneZone, StayInSameZone, PushOneZone, PushTwoZones };
enum class BattleWinner : int32_t { HomeWon, AwayWon };

// All of these throw for values that aren't members.
struct ZoneTypeUtil {
  static ZoneType MapMyZoneToOpponentsZone(ZoneType zone);
  // Where the attack of the next highlight begins.
  static ZoneType GetZoneTypeForHighlightDifficulty(HighlightDifficulty difficulty, ZoneType currentZone);
};
struct BeltTypeUtil {
  static BeltType GetBeltTypeByPositionOnPitch(PositionOnPitch position);
  static BeltType GetBeltTypeByZoneType(ZoneType zone);
};

// to_array counts the entries itself, so the compiler doesn't notice a member that was forgotten
// here.
constexpr auto EnumNames(ZoneType) {
  using enum ZoneType;
  return std::to_array<base::EnumName<ZoneType>>({{FriendlyBox, "FriendlyBox"},
                                                  {FriendlyClose, "FriendlyClose"},
                                                  {FriendlyLong, "FriendlyLong"},
                                                  {Middle, "Middle"},
                                                  {OpponentLong, "OpponentLong"},
                                                  {OpponentClose, "OpponentClose"},
                                                  {OpponentBox, "OpponentBox"}});
}
constexpr auto EnumNames(BeltType) {
  using enum BeltType;
  return std::to_array<base::EnumName<BeltType>>(
      {{GoalKeeper, "GoalKeeper"}, {Defense, "Defense"}, {Midfield, "Midfield"}, {Striker, "Striker"}});
}
constexpr auto EnumNames(FlankType) {
  using enum FlankType;
  return std::to_array<base::EnumName<FlankType>>({{Left, "Left"}, {Center, "Center"}, {Right, "Right"}});
}
constexpr auto EnumNames(ActionType) {
  return std::to_array<base::EnumName<ActionType>>({{ActionType::Pass, "Pass"}, {ActionType::Move, "Move"}});
}
// CreateAllStats walks this list: its length sets the total to be shared out, and its last entry,
// StandingTackle, takes what is left over.
constexpr auto EnumNames(StatType) {
  using enum StatType;
  return std::to_array<base::EnumName<StatType>>({{ShortPass, "ShortPass"},
                                                  {Crossing, "Crossing"},
                                                  {Intercept, "Intercept"},
                                                  {AerialCombat, "AerialCombat"},
                                                  {BallControl, "BallControl"},
                                                  {StandingTackle, "StandingTackle"}});
}
constexpr auto EnumNames(HighlightDifficulty) {
  using enum HighlightDifficulty;
  return std::to_array<base::EnumName<HighlightDifficulty>>(
      {{SuperEasy, "SuperEasy"}, {Easy, "Easy"}, {Medium, "Medium"}, {Hard, "Hard"}});
}
constexpr auto EnumNames(TacticAttackingSide) {
  using enum TacticAttackingSide;
  return std::to_array<base::EnumName<TacticAttackingSide>>(
      {{LeftFlank, "LeftFlank"}, {Center, "Center"}, {RightFlank, "RightFlank"}, {Wide, "Wide"}, {Neutral, "Neutral"}});
}
constexpr auto EnumNames(TacticMentality) {
  using enum TacticMentality;
  return std::to_array<base::EnumName<TacticMentality>>(
      {{Defensive, "Defensive"}, {Neutral, "Neutral"}, {Offensive, "Offensive"}});
}
constexpr auto EnumNames(ActionPreference) {
  using enum ActionPreference;
  return std::to_array<base::EnumName<ActionPreference>>(
      {{Passing, "Passing"}, {Dribbling, "Dribbling"}, {Neutral, "Neutral"}});
}
constexpr auto EnumNames(ZoneChange) {
  using enum ZoneChange;
  return std::to_array<base::EnumName<ZoneChange>>({{GoBackOneZone, "GoBackOneZone"},
                                                    {StayInSameZone, "StayInSameZone"},
                                                    {PushOneZone, "PushOneZone"},
                                                    {PushTwoZones, "PushTwoZones"}});
}

}  // namespace match
