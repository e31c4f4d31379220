#include "base/CallStack.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#if __has_include(<backtrace.h>)

namespace base {
namespace {

[[gnu::noinline]] std::string CallersOf(int skipFrames) { return CallStack::Capture(skipFrames, 1).Text(); }

TEST(CallStack, NamesFunctionsWithTheirPlaceInTheSource) {
  EXPECT_THAT(CallersOf(0),
              testing::MatchesRegex(".*CallStack_Names.*TestBody \\(\\) \\(at .*CallStackTest.cpp:14\\)"));
  EXPECT_THAT(CallersOf(1), testing::HasSubstr("HandleExceptionsInMethodIfSupported"));
  EXPECT_EQ(CallersOf(40), "");
}

}  // namespace
}  // namespace base

#endif
