#include "football/match/FootballMath.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// A player dribbles: past defenders who tackle, as he likes, and alone, as he is told.
namespace football {
namespace {

using enum SpeedCategory;

struct Defender {
  Vector2 position;
  AIOption movement;
};

std::shared_ptr<IntegrationTest> DribblePast(const std::vector<Defender>& defenders, Vector2 carrier) {
  const DeploymentPosition start = DeploymentPosition::Abs(carrier.x, carrier.y);
  auto builder = TestBuilder::CreateBuilder();
  builder.AddPlayerToLeftTeam(7, start, e_PlayerRole::CM, true, 90)
      .ScriptBegin(0, 7)
      .MoveAndShootWithDefaultAI()
      .ScriptEnd();
  for (int32_t id = 1; const auto& [position, movement] : defenders) {
    const Vector2 toCarrier = carrier - position;
    const float orientation = GFUtil::ConvertDirectionToOrientation({toCarrier.x, 0, toCarrier.y});
    builder
        .AddPlayerToRightTeam(id, DeploymentPosition::Abs(position.x, position.y), e_PlayerRole::CB, false, orientation)
        .ScriptBegin(1, id)
        .Inject(movement)
        .ScriptEnd();
    ++id;
  }
  return builder.SetBallPosition(start).SetDuration(5).Build();
}

std::shared_ptr<IntegrationTest> DribbleAlone(const AIOption& dribble) {
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Abs(0, 0), e_PlayerRole::CF, true)
      .ScriptBegin(0, 9)
      .Inject(dribble)
      .ScriptEnd()
      .SetDuration(4)
      .Build();
}

}  // namespace

void AddDribbleTests(ScenarioCatalogue& catalogue) {
  const AIOption tackle = [](AIOptionBuilder& src) { src.MoveAndTackleWithDefaultAI(); };
  const AIOption jog = [](AIOptionBuilder& src) { src.MoveRight(Jog, 10); };

  TestBatch drills(catalogue, "DribbleTests", {.useForAutomatedTesting = false});
  drills.Add("DribbleDrill01", [=] {
    return DribblePast({{{22, 10}, tackle}, {{14, 20}, tackle}, {{13, 3}, tackle}}, {12, 10});
  });
  drills.Add("DribbleDrill02", [=] {
    return DribblePast({{{33.5f, 22}, tackle}, {{24, 23}, tackle}, {{34.5f, 10}, tackle}, {{31.5f, 7}, tackle}},
                       {31, 30});
  });
  drills.Add("DribbleDrill03", [=] { return DribblePast({{{-22, -31.5f}, tackle}, {{-6, -29}, tackle}}, {-20, -33}); });
  drills.Add("DribbleDrill04", [=] {
    return DribblePast({{{22.5f, -22.5f}, tackle}, {{30, -10}, tackle}, {{12, -9.5f}, jog}, {{10, -9}, jog}},
                       {20, -20});
  });

  TestBatch alone(catalogue, "DribbleTests");
  alone.Add("DribbleSprint", [] { return DribbleAlone([](auto& src) { src.DribbleRight(Sprint, 5); }); });
  alone.Add("DribbleRun", [] { return DribbleAlone([](auto& src) { src.DribbleRight(Run, 5); }); });
  alone.Add("DribbleInCircle", [] {
    return DribbleAlone([](auto& src) {
      src.DribbleRight(Run, 1).DribbleUp(Run, 1).DribbleLeft(Run, 1).DribbleDown(Run, 1).DribbleRight(Sprint, 1);
    });
  });
}

}  // namespace football
