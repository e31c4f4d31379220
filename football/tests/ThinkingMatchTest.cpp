#include "football/tests/ThinkingMatch.h"

#include <gtest/gtest.h>

namespace football {
namespace {

TEST(ThinkingMatch, RunsWithoutAnybodyFailing) {
  ThinkingMatch thinking;
  thinking.match.Update(10);
  EXPECT_EQ(thinking.Errors(), "");
}

}  // namespace
}  // namespace football
