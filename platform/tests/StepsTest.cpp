#include <gmock/gmock.h>

#include "platform/Console.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/steps/StepsPlayer.h"

namespace platform {
namespace {

TEST(Steps, NamesTheLineThatIsNone) {
  const std::string known =
      "unknown step; there are wait, tap, drag, carry, drop, rest, lift, right, wheel, type, key, hold, release, open, "
      "picture, expect, see, let, end and quit";
  const std::pair<std::string, std::string> cases[] = {
      {"wait 1\n\n  # note\n jump high", "a.steps:4: jump high: " + known},
      {"quit now", "a.steps:1: quit now: " + known},
      {"wait", "a.steps:1: wait: it takes 1 numbers"},
      {"wait 1s", "a.steps:1: wait 1s: 1s is no number"},
      {"tap 10 x", "a.steps:1: tap 10 x: x is no number"},
      {"drag 1 2 3", "a.steps:1: drag 1 2 3: it takes 4 numbers"},
      {"key Enter", "a.steps:1: key Enter: there is no key of this name"},
      {"expect", "a.steps:1: expect: the id is missing"},
  };
  for (const auto& [text, message] : cases) {
    try {
      ParseSteps("a.steps", text);
      ADD_FAILURE() << text;
    } catch (const base::Exception& error) {
      EXPECT_EQ(error.Message(), message);
    }
  }
}

struct StepsPlayerTest : testing::Test, StepsStage {
  StepsPlayerTest() {
    ConsoleWritten() += listener;
    Frames().Update += [this] {
      for (const Touch& touch : Input().Touches())
        if (touch.phase != TouchPhase::Stationary)
          log += "MS"[touch.phase != TouchPhase::Moved] + std::to_string(int(touch.position.x)) + " ";
      for (const KeyEvent& key : Input().KeyEvents())
        log += key.character ? std::string(1, char(key.character)) : base::ToText(key.key) + (key.isDown ? "+" : "-");
    };
  }
  ~StepsPlayerTest() override { ConsoleWritten() -= listener; }

  std::optional<base::Vector2> Find(std::string_view id) override {
    if (id == "play") return base::Vector2{50, 60};
    return std::nullopt;
  }
  void Open(std::string_view className) override {
    if (className != "Shop") throw base::Exception("there is no class " + std::string(className));
    log += "[Shop]";
  }

  bool Shows(std::string_view text) override { return log.find(text) != log.npos; }
  void Let(const std::string& event) override {
    log += "{" + event + "}";
    if (event == "the game stop") Frames().Quit();
  }

  int Play(const std::string& steps, StepsStage* stage) {
    const StepsPlayer player(ParseSteps("b.steps", steps), stage);
    const int code = host.Run();
    left = player.Rest().size();
    leavesNothingOut = player.MayGameEnd();
    return code;
  }

  size_t left = 0;
  bool leavesNothingOut = false;
  std::string log;
  std::string errors;
  base::Callback<void(ConsoleEntry, const std::string&, const std::string&)> listener =
      [this](ConsoleEntry, const std::string& text, const std::string&) { errors += text; };
  HeadlessHost host;
};

TEST_F(StepsPlayerTest, DoesWhatAPlayerWould) {
  EXPECT_EQ(Play("tap play\n"
                 "tap 7 8\n"
                 "type aé b\n"
                 "key Escape\n"
                 "open Shop\n"
                 "wait 2.5\n"
                 "expect play\n"
                 "let it rain\n"
                 "see it rain\n"
                 "quit\n"
                 "type never",
                 this),
            0);
  EXPECT_EQ(log, "S50 S50 S7 S7 a\xE9 bEscape+Escape-[Shop]{it rain}");
  EXPECT_EQ(left, 1u);
  EXPECT_EQ(errors, "");
  EXPECT_NEAR(Time().UnscaledNow(), 3.2, 0.2);
}

TEST_F(StepsPlayerTest, DragsAlongTheWay) {
  EXPECT_EQ(Play("drag 100 0 200 0\ncarry 300 0 400 0\nwait 1\ndrop\nquit", this), 0);
  EXPECT_TRUE(log.starts_with("S100 M") && log.ends_with("M400 S400 ")) << log;
  EXPECT_THAT(log, testing::HasSubstr("M200 S200 S300 M"));
  EXPECT_GT(std::count(log.begin(), log.end(), 'M'), 20);
}

TEST_F(StepsPlayerTest, EndsTheGameAtTheFirstFailure) {
  EXPECT_EQ(Play("expect play\nexpect shop\nopen Shop", this), 1);
  EXPECT_EQ(errors, "b.steps:2: expect shop: there is no visible control shop");
  EXPECT_EQ(log, "");
  EXPECT_EQ(left, 0u);
}

TEST_F(StepsPlayerTest, KnowsWhenTheGameEndsTooEarly) {
  EXPECT_EQ(Play("let the game stop\nwait 1\ntap play", this), 0);
  EXPECT_FALSE(leavesNothingOut);
}

TEST_F(StepsPlayerTest, WaitsForTheEndOfTheGame) {
  EXPECT_EQ(Play("let the game stop\nend", this), 0);
  EXPECT_TRUE(leavesNothingOut);
}

TEST_F(StepsPlayerTest, FailsWhereTheGameGoesOn) {
  EXPECT_EQ(Play("end", this), 1);
  EXPECT_EQ(errors, "b.steps:1: end: the game goes on");
}

TEST_F(StepsPlayerTest, ReportsWhatTheScreensRefuse) {
  EXPECT_EQ(Play("open Nothing", this), 1);
  EXPECT_EQ(errors, "b.steps:1: open Nothing: there is no class Nothing");
}

TEST_F(StepsPlayerTest, NeedsScreensForControls) {
  EXPECT_EQ(Play("tap play", nullptr), 1);
  EXPECT_EQ(errors, "b.steps:1: tap play: this program has no screens");
}

}  // namespace
}  // namespace platform
