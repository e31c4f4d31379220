#include "tools/matches/FullMatchTest.h"

#include "tools/scenarios/tests/ScenarioWorld.h"

namespace football {
namespace {

class WholeMatches : public ScenarioWorld {};

// All begin at once, when nothing has been read yet.
TEST_F(WholeMatches, GoTheSameWayAloneAndSideBySide) {
  OstrelTestFramework report;
  FullMatchTest test(report);
  const auto fingerprint = [](const std::string& text) { return text.substr(text.find("fingerprint")); };
  const std::string together = test.RunFullMatchPerformanceTest(2, 8);
  EXPECT_THAT(together, testing::StartsWith("8 matches of 16.00 s"));
  EXPECT_EQ(fingerprint(together), fingerprint(test.RunFullMatchPerformanceTest(2, 1)));
}

}  // namespace
}  // namespace football
