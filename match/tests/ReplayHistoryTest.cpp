#include "match/data/ReplayHistory.h"

#include <gtest/gtest.h>

#include "core/json/JsonMapper.h"

namespace match {
namespace {

TEST(ReplayData, GivesTheInputsBackInTheirOrder) {
  PassInputData lob, pass;
  lob.isLofted = true;
  pass.position = {3, 0, 4};
  MovementInputData run;
  run.trajectory = {{1, 0, 2}};
  run.speed = SpeedCategory::Run;
  ReplayData replay;
  replay.AddInput(lob);
  replay.AddInput(run);
  replay.AddInput(pass);

  const auto copy = core::QvJsonMapper::ToObject<ReplayData>(core::QvJsonMapper::ToJson(replay));
  EXPECT_EQ(copy.GetNextInput(0)->ToString(), lob.ToString());
  EXPECT_EQ(copy.GetNextInput(1)->ToString(), run.ToString());
  EXPECT_EQ(copy.GetNextInput(2)->ToString(), pass.ToString());
  EXPECT_ANY_THROW(copy.GetNextInput(3));
}

}  // namespace
}  // namespace match
