#include <gmock/gmock.h>
#include <imgui/imgui.h>

#include "base/Value.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Gizmos.h"
#include "platform/debug/Table.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/steps/StepsPlayer.h"

namespace platform {
namespace {

constexpr base::Color Black = {0, 0, 0, 1}, Red = {1, 0, 0, 1};

// A camera at the origin that sees ten units of a black scene from the bottom to the top, with a wall before it.
struct GizmosTest : testing::Test {
  GizmosTest() {
    Camera& camera = Scenes().Create("Camera").AddComponent<Camera>();
    camera.clearFlags = ClearFlags::SolidColor;
    camera.backgroundColor = Black;
    camera.fieldOfView = 90;
    SceneNode& wall = Scenes().Create("Wall");
    wall.SetPosition({0, 0, 2});
    wall.AddComponent<MeshRenderer>(MakeQuad(), std::make_shared<Material>(Shader::Find("Unlit/Color")))
        .OwnMaterial()
        .SetColor(Black);
  }

  bool IsRedAt(int x, int y) { return TakePicture().At(x, y).r > 0.4f; }

  HeadlessHost host{{.width = 200, .height = 200}};
};

TEST_F(GizmosTest, ShowInFrontOfEverythingForOneFrame) {
  const auto draw = [] { DebugGizmos().Line({-5, 0, 5}, {5, 0, 5}, Red); };
  Frames().Update += draw;
  host.RunFrame();
  EXPECT_FALSE(IsRedAt(100, 100)) << "they are off at first";

  DebugGizmos().SetOn(true);
  host.RunFrame();
  EXPECT_TRUE(IsRedAt(100, 100));
  EXPECT_TRUE(IsRedAt(10, 100));
  EXPECT_FALSE(IsRedAt(100, 90));

  Frames().Update.Clear();
  host.RunFrame();
  EXPECT_FALSE(IsRedAt(100, 100));
}

TEST_F(GizmosTest, CutOffWhatLiesBehindTheCamera) {
  DebugGizmos().SetOn(true);
  host.RunFrame();
  DebugGizmos().Line({-1, -1, -20}, {-1, -1, 20}, Red);  // comes in at the lower left corner and ends near the middle
  EXPECT_TRUE(IsRedAt(50, 149));
  EXPECT_FALSE(IsRedAt(150, 50));
}

struct Ball {
  float radius = 0.11f;
  std::string maker = "us";
  bool isWet = false;
  std::vector<int32_t> marks;
};

void Describe(base::Description<Ball>& type) {
  type.Name("Ball");
  type.Field<&Ball::radius>("Radius");
  type.Field<&Ball::maker>("Maker");
  type.Field<&Ball::isWet>("Is wet");
  type.Field<&Ball::marks>("Marks");
}

struct PanelsTest : testing::Test {
  PanelsTest() {
    Frames().Update += [this] { touchesOfGame += int(Input().Touches().size()); };
    Frames().Update += [this] { keysOfGame += int(Input().KeyEvents().size()); };
  }

  void Play(const std::string& steps) {
    const StepsPlayer player(ParseSteps("panels", steps + "\nquit"), nullptr);
    EXPECT_EQ(host.Run(), 0);
  }

  void Click(const char* label, int button) {
    Input().Post(InputState::MouseMove{DebugGui().Find(label).value()});
    for (const bool isDown : {true, false}) {
      host.RunFrame();
      Input().Post(InputState::ButtonChange{button, isDown});
    }
    host.RunFor(0.1f);
  }

  int touchesOfGame = 0;
  int keysOfGame = 0;
  HeadlessHost host{{.width = 600, .height = 400}};
};

TEST_F(PanelsTest, TakeTheTapsAndKeysThatAreMeantForThem) {
  Ball ball;
  int presses = 0;
  DebugGui().Drawing += [&] {
    if (const gui::Panel panel("Ball"); panel) {
      if (gui::Button("Kick it")) ++presses;
      gui::Inspector(ball);
      gui::Label("kicked " + std::to_string(presses));
    }
  };
  Play(
      "tap Kick it\nsee kicked 1\ntap Is wet\ntap Radius\ntype 0.25\nkey Return\ntap Maker\ntype them\nkey Return\n"
      "tap Marks\ntap Add\ntap Add");
  EXPECT_EQ(presses, 1);
  EXPECT_TRUE(ball.isWet);
  EXPECT_FLOAT_EQ(ball.radius, 0.25f);
  EXPECT_EQ(ball.maker, "them");
  EXPECT_EQ(ball.marks.size(), 2u);
  EXPECT_EQ(touchesOfGame, 0);
  EXPECT_EQ(keysOfGame, 0);
}

struct Player {
  std::string name;
  int32_t age = 20;
  float reflexes = 0.5f;

  bool IsGoalkeeper() const { return name == "Adler"; }
  std::string CheckAge() const { return age < 16 ? "too young" : ""; }
  void GrowUp() { age = 16; }
};

void Describe(base::Description<Player>& type) {
  type.Field<&Player::name>("Name", {gui::CellWidth::Small}).Field<&Player::age>("Age");
  type.Field<&Player::reflexes>("Reflexes");
  type.Property<&Player::IsGoalkeeper>("IsGoalkeeper").Mark("HideColumn IsGoalkeeper");
  type.Method<&Player::IsGoalkeeper>("IsGoalkeeper", {"CellVisibility Reflexes"});
  type.Method<&Player::CheckAge>("CheckAge", {"ValidateCellAttribute Age"});
  type.Method<&Player::GrowUp>("GrowUp", {"TableMenuItem Wait for him"});
}

struct Team {
  std::vector<Player> players = {{"Adler"}, {"Basso"}};

  const std::vector<Player>& Players() const { return players; }
  void SetPlayers(std::vector<Player> value) {
    players = std::move(value);
    std::ranges::sort(players, {}, &Player::name);
  }
};

void Describe(base::Description<Team>& type) {
  type.Property<&Team::Players, &Team::SetPlayers>("Players", {gui::TableAttribute});
}

TEST_F(PanelsTest, ShowAMarkedListAsATable) {
  Team team;
  DebugGui().Drawing += [&team] {
    const gui::Panel panel("Team");
    gui::Inspector(team);
    gui::Button("Wait");
  };
  Play("tap Players\nexpect Reflexes 0\ntap Age 1\ntype 12\nkey Return\nsee too young");
  EXPECT_EQ(team.players[1].age, 12);
  EXPECT_FALSE(DebugGui().Find("Reflexes 1")) << "he isn't a goalkeeper";
  EXPECT_FALSE(DebugGui().Shows("IsGoalkeeper"));

  Click("Name 1", 1);
  Click("Wait for him", 0);
  EXPECT_EQ(team.players[1].age, 16);
  EXPECT_FALSE(DebugGui().Shows("too young"));

  Click("Name 0", 0);
  for (const char* letter : {"Z", "o", "e"}) {
    Input().Post(InputState::TypedText{letter});
    host.RunFrame();
  }
  Click("Wait", 0);
  EXPECT_EQ(team.players[0].name + team.players[1].name, "BassoZoe") << "rows stay while somebody types";
}

TEST_F(PanelsTest, LeaveTheRestToTheGame) {
  DebugGui().Drawing += [] { const gui::Panel panel("Small"); };
  Play("tap 500 300\nkey A");
  EXPECT_GT(touchesOfGame, 0);
  EXPECT_GT(keysOfGame, 0);
}

TEST_F(PanelsTest, SurviveOneThatThrows) {
  DebugGui().Drawing += [] {
    const gui::Panel panel("Broken");
    ImGui::BeginChild("inner");
    throw base::Exception("broken");
  };
  int presses = 0;
  DebugGui().Drawing += [&presses] {
    const gui::Panel panel("Sound", {.corner = {1, 1}});
    presses += gui::Button("Press");
  };
  Play("tap Press");
  EXPECT_EQ(presses, 1);
}

}  // namespace
}  // namespace platform
