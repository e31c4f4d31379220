#include "tools/sandboxes/GoalkeeperReports.h"

#include <gmock/gmock.h>

#include "football/match/Goalkeeper.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

using testing::HasSubstr;

TEST(GoalkeeperReports, TellWhichSavesHaveNoClip) {
  const std::vector<GoalkeeperAnimationNode>& shipped = ShippedLibrary()->GoalkeeperNodes();
  EXPECT_THAT(GoalkeeperReports::AnimationData(shipped), HasSubstr("Missing anims:\n\n"));  // none

  std::vector<GoalkeeperAnimationNode> fewer = shipped;
  std::erase_if(fewer, [](const GoalkeeperAnimationNode& node) { return node.Name() == "gk-catch_d3_h08"; });
  ASSERT_LT(fewer.size(), shipped.size());
  EXPECT_THAT(GoalkeeperReports::AnimationData(fewer), HasSubstr("Missing anims:\ngk-catch_d3_h08\t3\t8\t"));
}

TEST(GoalkeeperReports, ListHowHeAnswersShots) {
  ThinkingMatch thinking;
  auto& keeper = static_cast<Goalkeeper&>(*thinking.context.footballPlayers[0]);
  keeper.AnimationController().SetInitialPosition({-52, 0, 0}, 90, false);
  const int32_t before = thinking.match.Instrumentation().CollectCurrentState().HashValue();
  const std::string table = GoalkeeperReports::DiveSolutions(keeper, thinking.context.CurrentTime());
  EXPECT_GT(std::ranges::count(table, '\n'), 100);
  EXPECT_THAT(table, HasSubstr("Success\tCatch"));
  EXPECT_THAT(table, HasSubstr("Success\tDeflect"));
  EXPECT_EQ(thinking.match.Instrumentation().CollectCurrentState().HashValue(), before);
}

}  // namespace
}  // namespace football
