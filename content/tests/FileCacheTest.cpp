#include "content/download/FileCache.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <sys/wait.h>
#include <unistd.h>

#include "content/download/Unpacking.h"
#include "content/tests/ContentWorld.h"

namespace content {
namespace {

using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

struct FileCacheTest : testing::Test {
  std::string Root() const { return world.services.folders.persistentData.string(); }
  std::string Index() const { return Root() + "/FileCache/map.json"; }
  std::string Read(FileCache& cache, const std::string& key) {
    const auto bytes = cache.GetFileData(key);
    return bytes ? TextOf(*bytes) : "none";
  }

  ContentWorld world;
};

TEST_F(FileCacheTest, KeepsFilesBetweenRuns) {
  std::string firstFile;
  {
    const auto cache = world.MakeCache();
    firstFile = cache->Write("Bundles/ui.bundle", BytesOf("old"), 1).AbsolutePath();
    EXPECT_THAT(firstFile, EndsWith(".bundle"));
    cache->Write("Bundles/ui.bundle", BytesOf("new"), 2);
    cache->Write("a key/with.dots.", BytesOf("x"), 1);
    EXPECT_ANY_THROW(cache->Write(" ", BytesOf("x"), 1));
    EXPECT_ANY_THROW(FileCache(Root(), false, 0)) << "two caches in one folder";
  }
  EXPECT_FALSE(std::filesystem::exists(firstFile));
  const auto cache = world.MakeCache();
  EXPECT_EQ(Read(*cache, "Bundles/ui.bundle"), "new");
  EXPECT_TRUE(cache->FileWithVersionExists("Bundles/ui.bundle", 2));
  EXPECT_FALSE(cache->FileWithVersionExists("Bundles/ui.bundle", 1));
  EXPECT_EQ(Read(*cache, "a key/with.dots."), "x");
  EXPECT_EQ(Read(*cache, "ui.bundle"), "none");
  cache->Clear();
  EXPECT_EQ(world.FilesIn(cache->CacheRoot()), 0u);
}

TEST_F(FileCacheTest, DropsWhatCannotBeUsed) {
  const std::string outside = Root() + "/precious";
  platform::WriteFile(outside, std::string_view("mine"));
  {
    const auto cache = world.MakeCache();
    platform::WriteFile(cache->Write("damaged", BytesOf("sound"), 1).AbsolutePath(), std::string_view("broken"));
    std::filesystem::remove(cache->Write("deleted", BytesOf("x"), 1).AbsolutePath());
    cache->Write("old", BytesOf("x"), 1);
    cache->Write("used", BytesOf("used"), 1);
    platform::WriteFile(cache->CacheRoot() + "/orphan", std::string_view("x"));
  }
  std::string index = platform::ReadText(Index());
  // As if 21 days had passed for one of them, and somebody had tampered with the index.
  const size_t old = index.find("\"LastAccessTime\"", index.find("\"Key\":\"old\""));
  index.replace(index.find(':', old) + 2, 10, "01/01/2001");
  index.insert(1, R"("evil":{"Key":"evil","Path":"../precious","Version":1,"LastAccessTime":"01/01/2001 00:00:00"},)"
                  R"("root":{"Key":"root","Path":")" +
                      outside + R"(","LastAccessTime":"01/01/2001 00:00:00"},)");
  platform::WriteFile(Index(), index);

  const auto cache = world.MakeCache();
  EXPECT_EQ(platform::ReadText(outside), "mine");
  for (const char* key : {"evil", "root", "deleted", "old", "damaged"}) EXPECT_EQ(Read(*cache, key), "none") << key;
  EXPECT_FALSE(cache->FileExists("damaged"));
  EXPECT_EQ(Read(*cache, "used"), "used");
  EXPECT_EQ(world.FilesIn(cache->CacheRoot()), 2u) << "the used file and the index";
}

TEST_F(FileCacheTest, BeginsAnewWhereTheIndexIsUnreadable) {
  for (const char* index : {"", "{\"a\":", "[1]", "{\"a\":{\"Path\":5}}", "\x01\x02"}) {
    { world.MakeCache()->Write("a", BytesOf("x"), 1); }
    platform::WriteFile(Index(), std::string_view(index));
    const auto cache = world.MakeCache();
    EXPECT_FALSE(cache->FileExists("a")) << index;
    EXPECT_EQ(world.FilesIn(cache->CacheRoot()), 1u) << index;
  }
}

TEST_F(FileCacheTest, WritesItsIndexLazilyButNeverLaterThanPlanned) {
  FileCache cache(Root(), false, 0);
  cache.Write("a", BytesOf("x"), 1);
  cache.OnApplicationSuspend();
  const auto isWritten = [&] { return platform::ReadText(Index()).find("\"b\"") != std::string::npos; };

  cache.GetDescriptor("a");  // 20 seconds
  world.game.Frame(10);
  cache.Write("b", BytesOf("x"), 1);  // 5 seconds
  world.game.Frame(4);
  EXPECT_FALSE(isWritten());
  cache.GetDescriptor("a");
  world.game.Frame(1.5f);
  EXPECT_TRUE(isWritten());

  cache.Delete("b");
  core::AppEvents::EnteredBackground.Dispatch();
  EXPECT_FALSE(isWritten());
}

TEST_F(FileCacheTest, FindsRoomThatKilledProgramsHeld) {
  const platform::Path folder = world.services.folders.temporaryCache;
  for (const char* name : {"old", "new"}) platform::WriteFile(folder / name, std::string_view("x"));
  std::filesystem::last_write_time(folder / "old",
                                   std::filesystem::file_time_type::clock::now() - std::chrono::hours(25));
  TemporaryFile::DeleteLeftovers(folder.string());
  EXPECT_FALSE(std::filesystem::exists(folder / "old"));
  EXPECT_TRUE(std::filesystem::exists(folder / "new"));
}

// A process that writes into a cache is killed again and again, at any moment. What it finished must be there,
// complete.
TEST_F(FileCacheTest, SurvivesEveryKill) {
  constexpr int Kills = 200, Keys = 5;
  const auto contentOf = [](int key, int version) {
    return std::string(size_t(1000 + 997 * key), char('a' + version % 26)) + std::to_string(version);
  };
  int finished[Keys] = {};
  int64_t lifetime = 0;  // of the longest-lived process, in microseconds: enough for some writes on a busy machine too
  for (int kill = 0; kill < Kills; ++kill) {
    int pipes[2];
    ASSERT_EQ(pipe(pipes), 0);
    const pid_t writer = fork();
    if (writer == 0) {
      const auto cache = world.MakeCache();
      for (int i = 0;; ++i) {
        const int report[2] = {i % Keys, finished[i % Keys] + 1 + i / Keys};
        cache->Write("key" + std::to_string(report[0]), BytesOf(contentOf(report[0], report[1])), report[1]);
        if (write(pipes[1], report, sizeof(report)) < 0) _exit(1);
      }
    }
    close(pipes[1]);
    int report[2];
    if (kill == 0) {
      const auto start = std::chrono::steady_clock::now();
      ASSERT_EQ(read(pipes[0], report, sizeof(report)), ssize_t(sizeof(report)));
      finished[report[0]] = report[1];
      lifetime = 3 * (std::chrono::steady_clock::now() - start) / std::chrono::microseconds(1);
    }
    usleep(useconds_t(lifetime * (kill * 37 % Kills) / Kills));
    ::kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    while (read(pipes[0], report, sizeof(report)) > 0) finished[report[0]] = report[1];
    close(pipes[0]);

    FileCache cache(Root(), false, 20);
    for (int key = 0; key < Keys; ++key) {
      const std::string name = "key" + std::to_string(key);
      const auto descriptor = cache.GetDescriptor(name);
      const int version = descriptor ? descriptor->version : 0;
      ASSERT_GE(version, finished[key]) << "kill " << kill;
      ASSERT_EQ(Read(cache, name), version > 0 ? contentOf(key, version) : "none") << "kill " << kill;
      finished[key] = version;
    }
    ASSERT_LE(world.FilesIn(cache.CacheRoot()), size_t(Keys + 2)) << "kill " << kill;  // the index, and half of one
  }
  EXPECT_GT(finished[0], 1) << "no later process ever wrote anything";
}

}  // namespace
}  // namespace content
