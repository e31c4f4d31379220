/*
 * Tells what a formation is called, which position each of its slots has and how the slots fall
 * into lines. The tables are joined at compile time into one array in the order of the enum, so a
 * lookup is a range check and an index, and callers get a reference to constant data.
 */
#include "model/squad/SquadFormationUtil.h"

#include "base/Checked.h"
#include "wire/Formations.h"

namespace model {
namespace {

using enum Communication::PositionOnPitch;

// Each distinct list of sizes is one constant array that lasts as long as the program, so the
// spans in the table stay valid.
template <int32_t... Sizes>
constexpr int32_t Lines[] = {Sizes...};

struct NameAndLines {
  std::string_view name;
  std::span<const int32_t> lines;
};

// By the numbers of the formations, as their slots.
constexpr NameAndLines Formations[] = {
    {"4-3-3", Lines<1, 4, 3, 3>},
    {"4-4-2", Lines<1, 4, 4, 2>},
    {"3-4-3", Lines<1, 3, 4, 3>},
    {"3-4-2-1", Lines<1, 3, 4, 2, 1>},
    {"4-5-1", Lines<1, 4, 5, 1>},
    {"5-3-2", Lines<1, 3, 2, 3, 2>},
    {"4-2-4", Lines<1, 4, 2, 2, 2>},
    {"3-5-2", Lines<1, 3, 2, 2, 1, 2>},
    {"4-2-3-1", Lines<1, 4, 2, 3, 1>},
    {"4-3-2-1", Lines<1, 4, 3, 2, 1>},
    {"3-5-1-1", Lines<1, 3, 5, 1, 1>},
    {"4-3-1-2", Lines<1, 4, 3, 1, 2>},
    {"4-1-2-1-2", Lines<1, 4, 1, 2, 1, 2>},
    {"4-2-2-2", Lines<1, 4, 2, 2, 2>},
    {"5-2-1-2", Lines<1, 5, 2, 1, 2>},
    {"4-1-4-1", Lines<1, 4, 1, 4, 1>},
    {"3-4-1-2", Lines<1, 3, 4, 1, 2>},
    {"4-4-1-1", Lines<1, 4, 4, 1, 1>},
    {"5-2-2-1", Lines<1, 5, 2, 2, 1>},
    {"5-4-1", Lines<1, 3, 3, 2, 1, 1>},
    {"4-1-2-1-2 W", Lines<1, 4, 1, 2, 1, 2>},
    {"4-5-1 A", Lines<1, 4, 3, 2, 1>},
    {"4-3-3 H", Lines<1, 4, 3, 3>},
    {"4-3-3 D", Lines<1, 4, 3, 3>},
    {"4-2-3-1 M", Lines<1, 4, 2, 2, 1, 1>},
};

constexpr Communication::PositionOnPitch FieldPositions[] = {GK, DL, DC, DC, DR, ML, MC, MC, MR, ST, ST};

// Row i of Formations is joined with entry i of SlotsOfFormations, so a row out of place would
// give a formation the slots of another.
constexpr auto Infos = [] {
  std::array<SquadFormationInfo, std::size(Formations)> infos = {};
  for (size_t i = 0; i < infos.size(); ++i)
    infos[i] = {Formations[i].name, Communication::SlotsOfFormations[i], Formations[i].lines};
  return infos;
}();

}  // namespace

const SquadFormationInfo& SquadFormationUtil::GetInfo(Communication::SquadFormation formation) {
  // The number becomes an array index below, so an undefined one has to stop here.
  if (!base::IsDefined(formation)) throw base::ArgumentOutOfRangeException("formation: " + base::ToText(formation));
  return Infos[size_t(formation)];
}

Communication::PositionOnPitch SquadFormationUtil::GetPositionAt(Communication::SquadFormation formation,
                                                                 int32_t index) {
  return base::At(GetInfo(formation).positions, index);
}

Communication::PositionOnPitch FieldPositionUtil::ToPosition(FieldPosition position) {
  // ST2 is 10, the last index of the eleven entries in FieldPositions, whose order has to follow
  // the enum.
  if (position < FieldPosition::GK || position > FieldPosition::ST2)
    throw base::ArgumentOutOfRangeException("position: " + std::to_string(int32_t(position)));
  return FieldPositions[size_t(position)];
}

}  // namespace model
