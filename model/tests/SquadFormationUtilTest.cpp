/*
 * Checks the table of formations against the names of the enum, and how slots and field positions
 * are turned into positions, with bad input answered by exceptions.
 */
#include "model/squad/SquadFormationUtil.h"

#include <gtest/gtest.h>

#include <numeric>

namespace model {
namespace {

using Communication::SquadFormation;
using enum Communication::PositionOnPitch;

TEST(SquadFormationUtil, HasElevenPlacesInTheLinesOfEveryFormation) {
  for (const auto& [formation, name] : EnumNames(SquadFormation{})) {
    const auto& info = SquadFormationUtil::GetInfo(formation);
    // Rebuilds the enum name from the display name: "4-4-2" loses its dashes and becomes "F442".
    std::string digits = "F";
    for (char each : info.name)
      if (each != '-' && each != ' ') digits += each;
    EXPECT_EQ(digits, name);
    EXPECT_EQ(info.positions[0], GK);
    EXPECT_EQ(std::accumulate(info.numberOfPlayersInLine.begin(), info.numberOfPlayersInLine.end(), 0), 11) << name;
  }
  EXPECT_THROW(SquadFormationUtil::GetInfo(SquadFormation(25)), base::ArgumentException);
}

TEST(SquadFormationUtil, GivesThePositionOfASlot) {
  // Slot 0 is the goalkeeper and 1 to 4 are the defenders, so 5 is the first midfielder. Valid
  // slots end at 10.
  EXPECT_EQ(SquadFormationUtil::GetPositionAt(SquadFormation::F442, 5), MR);
  EXPECT_THROW(SquadFormationUtil::GetPositionAt(SquadFormation::F442, 11), base::IndexOutOfRangeException);
  EXPECT_THROW(SquadFormationUtil::GetPositionAt(SquadFormation::F442, -1), base::IndexOutOfRangeException);
  EXPECT_EQ(FieldPositionUtil::ToPosition(FieldPosition::DC2), DC);
  EXPECT_THROW(FieldPositionUtil::ToPosition(FieldPosition(11)), base::ArgumentException);
}

}  // namespace
}  // namespace model
