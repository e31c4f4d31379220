#include "tools/blends/BlendTestFiles.h"

#include <gtest/gtest.h>

#include "platform/storage/TemporaryFolder.h"

namespace football {
namespace {

// The lines of one match: whoever goes from the first clip to the second.
std::string Played(std::initializer_list<std::pair<std::string, std::string>> transitions) {
  std::string lines;
  for (const auto& [from, to] : transitions) lines += "1.5,7," + from + "," + to + ",0.4\n";
  return lines;
}

TEST(BlendTestFiles, ListsTheChainsThatMatchesPlayMostOften) {
  const platform::TemporaryFolder folder;
  const BlendTestFiles files(folder.path / "blends", folder.path);
  files.GenerateBlendTestFile();
  EXPECT_FALSE(files.LoadCommonBlendTests());  // nothing was merged

  platform::WriteFile(files.StatsFile(1), Played({{"run", "turn"}, {"run", "stop"}, {"None", "run"}}) + "1,2,run,x\n");
  platform::WriteFile(files.StatsFile(2), Played({{"run", "stop"}, {"stop", "run"}}));
  for (int repeated = 0; repeated < 2; ++repeated) {
    files.MergeStatsFiles();
    files.GenerateBlendTestFile();
    EXPECT_EQ(platform::ReadText(folder.path / "blends" / "Transitions.csv"),
              "run, stop, 2, 0.6666667\nrun, turn, 1, 0.3333333\nstop, run, 1, 1\n");
    EXPECT_EQ(files.LoadCommonBlendTests(),  // nothing follows a turn
              (std::vector<BlendTest>{{"run", "stop", "run"}, {"stop", "run", "stop"}, {"stop", "run", "turn"}}));
  }
}

TEST(BlendTestFiles, TakesOnlyTheFourMostFrequentFollowers) {
  const platform::TemporaryFolder folder;
  const BlendTestFiles files(folder.path, folder.path);
  platform::WriteFile(files.StatsFile(1), Played({{"a", "rare"},
                                                  {"a", "a"},
                                                  {"a", "a"},
                                                  {"a", "b"},
                                                  {"a", "b"},
                                                  {"a", "c"},
                                                  {"a", "c"},
                                                  {"a", "d"},
                                                  {"a", "d"},
                                                  {"rare", "a"}}));
  files.MergeStatsFiles();
  files.GenerateBlendTestFile();
  EXPECT_EQ(files.LoadCommonBlendTests(), (std::vector<BlendTest>{{"a", "a", "a"},
                                                                  {"a", "a", "b"},
                                                                  {"a", "a", "c"},
                                                                  {"a", "a", "d"},
                                                                  {"rare", "a", "a"},
                                                                  {"rare", "a", "b"},
                                                                  {"rare", "a", "c"},
                                                                  {"rare", "a", "d"}}));
}

TEST(BlendTestFiles, KeepsFavorites) {
  const platform::TemporaryFolder folder;
  const BlendTestFiles files(folder.path, folder.path);
  EXPECT_FALSE(files.LoadFavoriteBlendTests());
  files.SaveFavorite({"a", "b", "c"});
  files.SaveFavorite({"d", "e", "f"});
  EXPECT_EQ(files.LoadFavoriteBlendTests(), (std::vector<BlendTest>{{"a", "b", "c"}, {"d", "e", "f"}}));
}

}  // namespace
}  // namespace football
