#include "model/squad/SquadFormationUtil.h"

#include "base/Checked.h"

namespace model {
namespace {

using enum Communication::PositionOnPitch;

template <int32_t... Sizes>
constexpr int32_t Lines[] = {Sizes...};

// In the order of the formations' numbers.
constexpr SquadFormationInfo Formations[] = {
    {"4-3-3", {GK, DR, DC, DC, DL, MC, MC, MC, ST, ST, ST}, Lines<1, 4, 3, 3>},
    {"4-4-2", {GK, DR, DC, DC, DL, MR, MC, MC, ML, ST, ST}, Lines<1, 4, 4, 2>},
    {"3-4-3", {GK, DR, DC, DL, MR, MC, MC, ML, ST, ST, ST}, Lines<1, 3, 4, 3>},
    {"3-4-2-1", {GK, DC, DC, DC, MR, MC, MC, ML, AMR, AML, ST}, Lines<1, 3, 4, 2, 1>},
    {"4-5-1", {GK, DR, DC, DC, DL, MR, MC, MC, MC, ML, ST}, Lines<1, 4, 5, 1>},
    {"5-3-2", {GK, DC, DC, DC, DMR, DML, MC, MC, MC, ST, ST}, Lines<1, 3, 2, 3, 2>},
    {"4-2-4", {GK, DR, DC, DC, DL, MC, MC, AMR, AML, ST, ST}, Lines<1, 4, 2, 2, 2>},
    {"3-5-2", {GK, DC, DC, DC, DMC, DMC, MR, ML, AMC, ST, ST}, Lines<1, 3, 2, 2, 1, 2>},
    {"4-2-3-1", {GK, DR, DC, DC, DL, DMC, DMC, AMR, AMC, AML, ST}, Lines<1, 4, 2, 3, 1>},
    {"4-3-2-1", {GK, DR, DC, DC, DL, MC, MC, MC, AMC, AMC, ST}, Lines<1, 4, 3, 2, 1>},
    {"3-5-1-1", {GK, DR, DC, DL, DMC, DMC, MR, MC, ML, AMC, ST}, Lines<1, 3, 5, 1, 1>},
    {"4-3-1-2", {GK, DR, DC, DC, DL, MC, MC, MC, AMC, ST, ST}, Lines<1, 4, 3, 1, 2>},
    {"4-1-2-1-2", {GK, DR, DC, DC, DL, DMC, MC, MC, AMC, ST, ST}, Lines<1, 4, 1, 2, 1, 2>},
    {"4-2-2-2", {GK, DR, DC, DC, DL, DMC, DMC, AMR, AML, ST, ST}, Lines<1, 4, 2, 2, 2>},
    {"5-2-1-2", {GK, DC, DC, DC, DMR, DML, MC, MC, AMC, ST, ST}, Lines<1, 5, 2, 1, 2>},
    {"4-1-4-1", {GK, DR, DC, DC, DL, DMC, MR, MC, MC, ML, ST}, Lines<1, 4, 1, 4, 1>},
    {"3-4-1-2", {GK, DR, DC, DL, MR, MC, MC, ML, AMC, ST, ST}, Lines<1, 3, 4, 1, 2>},
    {"4-4-1-1", {GK, DR, DC, DC, DL, MR, MC, MC, ML, AMC, ST}, Lines<1, 4, 4, 1, 1>},
    {"5-2-2-1", {GK, DR, DC, DC, DC, DL, DMC, DMC, MC, MC, ST}, Lines<1, 5, 2, 2, 1>},
    {"5-4-1", {GK, DC, DC, DC, DMR, DML, DMC, MR, ML, AMC, ST}, Lines<1, 3, 3, 2, 1, 1>},
    {"4-1-2-1-2 W", {GK, DR, DC, DC, DL, DMC, MR, ML, AMC, ST, ST}, Lines<1, 4, 1, 2, 1, 2>},
    {"4-5-1 A", {GK, DR, DC, DC, DL, MR, MC, ML, AMC, AMC, ST}, Lines<1, 4, 3, 2, 1>},
    {"4-3-3 H", {GK, DR, DC, DC, DL, DMC, MC, MC, AMR, AML, ST}, Lines<1, 4, 3, 3>},
    {"4-3-3 D", {GK, DR, DC, DC, DL, DMC, DMC, MC, AMR, AML, ST}, Lines<1, 4, 3, 3>},
    {"4-2-3-1 M", {GK, DR, DC, DC, DL, DMC, DMC, MR, ML, AMC, ST}, Lines<1, 4, 2, 2, 1, 1>},
};

constexpr Communication::PositionOnPitch FieldPositions[] = {GK, DL, DC, DC, DR, ML, MC, MC, MR, ST, ST};

}  // namespace

const SquadFormationInfo& SquadFormationUtil::GetInfo(Communication::SquadFormation formation) {
  if (!base::IsDefined(formation)) throw base::ArgumentOutOfRangeException("formation: " + base::ToText(formation));
  return Formations[size_t(formation)];
}

Communication::PositionOnPitch SquadFormationUtil::GetPositionAt(Communication::SquadFormation formation,
                                                                 int32_t index) {
  return base::At(GetInfo(formation).positions, index);
}

Communication::PositionOnPitch FieldPositionUtil::ToPosition(FieldPosition position) {
  if (position < FieldPosition::GK || position > FieldPosition::ST2)
    throw base::ArgumentOutOfRangeException("position: " + std::to_string(int32_t(position)));
  return FieldPositions[size_t(position)];
}

}  // namespace model
