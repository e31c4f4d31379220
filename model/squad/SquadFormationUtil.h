#pragma once

#include <span>

#include "wire/messages/Players.h"
#include "wire/messages/Squad.h"

namespace model {

struct SquadFormationInfo {
  std::string_view name;                                     // as players read it in every language
  std::array<Communication::PositionOnPitch, 11> positions;  // of each slot; the goalkeeper's is the first
  std::span<const int32_t> numberOfPlayersInLine;  // from the goal outwards; the lines take the slots in order
};

// The formations in which a squad can line up.
struct SquadFormationUtil {
  static const SquadFormationInfo& GetInfo(Communication::SquadFormation formation);
  static Communication::PositionOnPitch GetPositionAt(Communication::SquadFormation formation, int32_t index);
};

// The places of a 4-4-2.
enum class FieldPosition : int32_t { GK, DL, DC1, DC2, DR, ML, MC1, MC2, MR, ST1, ST2 };

struct FieldPositionUtil {
  static Communication::PositionOnPitch ToPosition(FieldPosition position);
};

}  // namespace model
