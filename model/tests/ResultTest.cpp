/*
 * Checks that a Result reports its first end and ignores a later one, and that handlers added
 * after that end are still told of the same outcome.
 */
#include "model/state/Result.h"

#include <gtest/gtest.h>

namespace model {
namespace {

TEST(Result, TellsHandlersOfItsFirstEndOnly) {
  std::string story;
  const base::Callback<void()> succeeded = [&] { story += "success "; };
  Result result;
  result.OnSuccess(succeeded).OnSuccess(succeeded).OnFail([&] { story += "failure "; });
  EXPECT_EQ(story, "");

  // Finish has ended it, so Abort changes nothing, and the handler added last still gets the 7.
  result.Finish(7).Abort("Too late");
  result.OnSuccess<int>([&](const int& data) { story += std::to_string(data); });
  EXPECT_EQ(story, "success success 7");
  EXPECT_TRUE(result.IsSuccess());
}

TEST(Result, HandsItsErrorToWhoeverAsksLater) {
  std::string story;
  Result::Fail("No such player").OnSuccess([&] { story += "success"; }).OnFail([&](const ErrorMessage& error) {
    story += error.message;
  });
  EXPECT_EQ(story, "No such player");
}

}  // namespace
}  // namespace model
