/*
 * Checks the ratings and traits of the 22 players of a match, where indexes 0 to 10 are the user's
 * team and 11 to 21 the other, and that a saved model can be loaded into another one.
 */
#include "model/traits/TraitsModel.h"

#include <gtest/gtest.h>

#include "content/tests/ContentWorld.h"

namespace model {
namespace {

using Trait = MatchTraits::Trait;

TEST(TraitsModelTest, RatesBothTeamsAndRemembersThem) {
  const content::ContentWorld world;
  TraitsModel traits;
  traits.SetDefaultValues(70, 65);
  EXPECT_EQ(traits.ovrs.size(), 22u);
  EXPECT_EQ(traits.passingStats.at(10), 70);
  EXPECT_EQ(traits.passingStats.at(11), 65);
  traits.ShotPowerBySkill = [](float skill) { return 0.8f + 0.4f * skill; };
  // A result of 1 means a skill of 0.5, as 0.8 + 0.4 * 0.5 = 1. The trait multiplies it by 1.5.
  EXPECT_FLOAT_EQ(traits.GetShotMultiplier(9), 1);
  traits.SetPlayerTrait(9, Trait::PowerfulShot);
  EXPECT_FLOAT_EQ(traits.GetShotMultiplier(9), 1.5f);
  EXPECT_ANY_THROW(traits.GetShotMultiplier(22));

  traits.SetPlayerTrait(12, Trait::NoRedZone);
  EXPECT_TRUE(traits.ShouldHaveRedZone()) << "only the user's players count";
  traits.SaveModel();
  TraitsModel later;
  later.LoadModel();
  EXPECT_EQ(later.traitsDictionary, traits.traitsDictionary);
  EXPECT_EQ(later.goalkeepingStats, traits.goalkeepingStats);
}

}  // namespace
}  // namespace model
