#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// Players who run one way and look another: forwards, backwards and sideways, and from one to the other.
namespace football {
namespace {

using enum SpeedCategory;

constexpr Vector3 Up = {0, 0, 1};
constexpr Vector3 Down = {0, 0, -1};
constexpr Vector3 Left = {-1, 0, 0};
constexpr Vector3 Right = {1, 0, 0};
constexpr Vector3 UpRight = {1, 0, 1};
constexpr Vector3 DownRight = {1, 0, -1};
constexpr Vector3 UpLeft = {-1, 0, 1};
constexpr Vector3 DownLeft = {-1, 0, -1};

struct Segment {
  Vector3 direction;
  Vector3 look;
  float seconds = 1;
  SpeedCategory speed = Run;
};

AIOption Follow(std::vector<Segment> segments) {
  return [=](AIOptionBuilder& src) {
    for (const Segment& segment : segments)
      src.MoveWithLookDirection(segment.direction, segment.look, segment.speed, segment.seconds);
  };
}

std::shared_ptr<IntegrationTest> OnePlayer(const std::vector<Segment>& segments, float duration) {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0, 0), e_PlayerRole::CF)
      .ScriptBegin(0, 9)
      .Inject(Follow(segments))
      .ScriptEnd()
      .SetDuration(duration)
      .Build();
}

// Three players side by side run the same way. Each looks another.
std::shared_ptr<IntegrationTest> SidewaysRun() {
  struct Runner {
    int32_t id;
    float z;
    std::array<Vector3, 4> looks;
  };
  auto builder = TestBuilder::CreateBuilder();
  for (const Runner& runner : {Runner{9, 2, {Up, Right, Up, Right}}, Runner{8, -2, {Up, Up, UpLeft, DownLeft}},
                               Runner{7, 0, {Right, Right, Right, Right}}})
    builder.AddPlayerToLeftTeam(runner.id, DeploymentPosition::Abs(0, runner.z), e_PlayerRole::CF)
        .ScriptBegin(0, runner.id)
        .Inject(Follow({{Right, runner.looks[0]},
                        {Right, runner.looks[1]},
                        {UpRight, runner.looks[2]},
                        {DownRight, runner.looks[3]},
                        {Right, Up, 1, Stop}}))
        .ScriptEnd();
  return builder.SetDuration(10).Build();
}

}  // namespace

void AddDirectionMovementTests(ScenarioCatalogue& catalogue) {
  struct Case {
    std::string_view name;
    Segment first;
    Segment second;
    float duration = 4;
  };
  const Case cases[] = {
      {"BackpedalToForward", {Left, Right}, {Right, Right}},
      {"ForwardToBackpedal", {Right, Right}, {Left, Right}},
      {"ForwardToSidestepUp", {Right, Right}, {Up, Right}},
      {"ForwardToSidestepDown", {Right, Right}, {Down, Right}},
      {"ForwardToSidestepWithTurn", {Right, Right}, {Up, Left}},
      {"SidestepToForwardWithTurn90", {Up, Right}, {Up, Up}},
      {"SidestepLeftToRight", {Right, Up, 2}, {Left, Up, 2}, 5},
      {"SidestepToForwardWithTurn180", {Up, Right}, {Left, Left}},
      {"SidestepToForwardWithTurn270", {Up, Right}, {Down, Down, 1.2f}},
      {"SidestepToBackpedal", {Up, Right}, {Left, Right}},
      {"SidestepToBackpedalTurn", {Up, Left}, {Left, Right}},
      {"SidestepToSidestep45", {Up, Right}, {UpRight, DownRight}},
      {"BackpedalToBackpedal45", {Up, Down}, {UpRight, DownLeft}},
      {"BackpedalToSidestep", {Left, Right}, {Up, Right}},
      {"BackpedalToSidestepWithTurn", {Left, Right}, {Up, Left}},
      {"BackpedalToTurn", {Left, Right}, {Up, Up}},
  };

  TestBatch batch(catalogue, "Movement Tests/Direction Movement");
  for (const Case& test : cases)
    batch.Add(test.name, [=] { return OnePlayer({test.first, test.second}, test.duration); });
  batch.Add("SidewaysRun", &SidewaysRun);
  batch.Add("SidewaysSprint", [] { return OnePlayer({{Right, Up, 5, Sprint}}, 4); });
  batch.Add("SidewaysJog", [] { return OnePlayer({{Right, Up, 5, Jog}}, 4); });
}

}  // namespace football
