#include "core/QvLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "core/tests/LogRecorder.h"

namespace core {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Fatal {
  std::string message, stackTrace, tag;
};

TEST(QvLog, WritesOneLineOfTagMessageAndError) {
  LogRecorder log;
  const base::ArgumentException error("no such player");
  QvLog::Logger()->Info("42 files", "FileCache");
  QvLog::Logger()->Warning("odd", " ");
  QvLog::Error(" ", "UI");
  QvLog::Error("Can't play", error, "Match");
  QvLog::FatalError(error);
  QvLog::FatalError("Lost", {}, "Poster.Post ()");
  EXPECT_THAT(log.Take(),
              ElementsAre("Info [FileCache] 42 files", "Warning odd", "Error [UI] (Log message isn't specified.)",
                          "Error [Match] Can't play: no such player", "Fatal [Match] Can't play: no such player",
                          "Fatal Lost\n------- Original Caller Info Start ------\nPoster.Post ()\n"
                          "------- Original Caller Info End --------"));
}

TEST(QvLog, DoesNotRepeatItselfInAnErrorThatComesAgain) {
  LogRecorder log;
  const base::Exception error("no ball");
  for (int frame = 0; frame < 3; ++frame) QvLog::Error("Can't draw", error, "Match");
  QvLog::Error("Can't play", error, "Match");
  EXPECT_THAT(log.Take(), ElementsAre("Error [Match] Can't draw: no ball", "Error [Match] Can't draw: no ball",
                                      "Error [Match] Can't draw: no ball", HasSubstr("[Match] Can't play: ")));
}

TEST(QvLog, IsSwitchedOffByTagOrForAll) {
  LogRecorder log;
  QvLoggerSettings settings;
  settings.tagConfigurations = {
      {.tag = "UI", .error = false}, {.tag = "UI", .info = false}, {.tag = "", .info = false}};
  QvLog::Logger()->SetSettings(settings);
  const base::Exception error("kept");

  QvLog::Logger()->Info("1", "UI");  // of two configurations the later one counts
  QvLog::Logger()->Info("2", "");
  QvLog::Logger()->Info("3");
  QvLog::Logger()->Info("4", "ui");
  QvLog::Error("5", "UI");
  EXPECT_THAT(log.Take(), ElementsAre("Info 3", "Info [ui] 4", "Error [UI] 5"));

  settings.AddOrUpdateTagConfig("UI", false, true, true);
  EXPECT_TRUE(settings.tagConfigurations[0].error);
  settings.globalErrorDisabled = true;
  QvLog::Logger()->SetSettings(settings);
  QvLog::Error("6", error);
  EXPECT_EQ(error.Message(), "kept");
  QvLog::FatalError("7", "UI");
  EXPECT_THAT(log.Take(), ElementsAre("Fatal [UI] 7"));
}

TEST(QvLog, TellsTheHandlersOfFatalErrorsFirst) {
  LogRecorder log;
  std::vector<Fatal> seen;
  const BaseLogger::FatalErrorDelegate recorder = [&](const std::string& message, const std::string& trace,
                                                      LogTag tag) {
    seen.push_back({message, trace, std::string(tag.value_or("none"))});
    QvLog::FatalError("inner");  // must not come back here
  };
  QvLog::AddFatalErrorHandler([](const std::string&, const std::string&, LogTag) { throw base::Exception("broken"); });
  QvLog::AddFatalErrorHandler(recorder);
  QvLog::AddFatalErrorHandler(recorder);

  base::FormatException inner("inner");
  inner.SetStackTrace("Inner.Stack ()");
  base::Exception error("no ball", inner);
  error.SetStackTrace("Outer.Stack ()");
  QvLog::FatalError("Match broken", error, "Match", "Poster.Post ()");

  ASSERT_EQ(seen.size(), 1u);
  EXPECT_EQ(seen[0].message, "Exception: [Match] Match broken: no ball");
  EXPECT_EQ(seen[0].tag, "Match");
  EXPECT_THAT(seen[0].stackTrace, testing::StartsWith("Inner.Stack ()\nOuter.Stack ()\n"));
  EXPECT_THAT(seen[0].stackTrace, testing::EndsWith("\nOriginal.CallerInfo()\nPoster.Post ()"));
  EXPECT_THAT(log.Take(), ElementsAre("Error Exception caught while executing a FatalError handler with message "
                                      "\"Exception: [Match] Match broken: no ball\": broken",
                                      "Fatal inner", HasSubstr("Fatal [Match] Match broken: no ball\n")));
}

TEST(QvLog, MayBeUsedFromAllThreadsAtOnce) {
  LogRecorder log;
  std::atomic<int> handled = 0;
  QvLog::AddFatalErrorHandler([&](const std::string&, const std::string&, LogTag) { ++handled; });
  const base::Exception shared("shared");
  std::vector<std::thread> threads;
  for (int i = 0; i < 8; ++i)
    threads.emplace_back([&] {
      for (int n = 0; n < 20; ++n) {
        auto settings = *QvLog::Logger()->Settings();
        settings.AddOrUpdateTagConfig("Tag" + std::to_string(n), true, true, true);
        QvLog::Logger()->SetSettings(settings);
        QvLog::Logger()->Info("line", "Tag");
      }
      QvLog::Error("", shared);
      QvLog::FatalError("one each");
    });
  for (auto& thread : threads) thread.join();
  EXPECT_EQ(handled, 8);  // one thread's handler does not swallow another thread's error
  EXPECT_EQ(log.Take().size(), 8u * 22);
}

}  // namespace
}  // namespace core
