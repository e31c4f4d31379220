#include "startup/CommandLine.h"

#include <gtest/gtest.h>

namespace startup {
namespace {

TEST(CommandLine, ReadsItsOptionsAndNamesWhatItDoesNotKnow) {
  base::Arguments arguments({"--steps", "a.steps", "--size", "720x1280", "--headless", "--link", "game://shop"});
  const CommandLine line(arguments);
  EXPECT_EQ(line.stepsFile, "a.steps");
  EXPECT_EQ(line.link, "game://shop");
  EXPECT_EQ(line.width, 720);
  EXPECT_EQ(line.height, 1280);
  EXPECT_TRUE(line.isHeadless);

  for (const std::vector<std::string>& wrong : {std::vector<std::string>{"--step"},
                                                {"--steps"},
                                                {"--size", "720"},
                                                {"--size", "720x-1"},
                                                {"--size", "1x1x1"}}) {
    base::Arguments told(wrong);
    EXPECT_THROW(CommandLine{told}, base::WrongUse) << wrong[0] << " " << wrong.back();
  }
}

}  // namespace
}  // namespace startup
