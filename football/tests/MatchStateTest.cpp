#include <gtest/gtest.h>

#include "base/Exception.h"
#include "football/animation/FootballerAnimationCommand.h"
#include "football/ball/BallPredictions.h"
#include "football/match/BinarySerializationStream.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/HashCodeStreamWriter.h"
#include "football/match/InstrumentationSystem.h"
#include "football/match/JsonSerializationStreamWriter.h"
#include "football/match/MatchPassContext.h"

namespace football {
namespace {

// Somebody who lives as long as the match; records refer to him by number.
struct Mascot {
  int32_t id;
};
Mascot mascots[] = {{0}, {1}, {2}};

void VisitField(StateFields& fields, Mascot*& mascot) {
  fields.Reference(
      mascot, [](const Mascot& living) { return living.id; },
      [](FootballMatchContext&, int32_t id) { return &mascots[id]; });
}

// One of each kind of field.
struct Record {
  std::shared_ptr<DravelFootballerAnimationCommand> current;
  std::shared_ptr<DravelFootballerAnimationCommand> next;
  std::optional<Vector3> target;
  std::vector<std::string> names;
  std::map<int32_t, Vector3> forcedPositions;
  PerPlayer<SpeedCategory> speeds = {};
  Mascot* mascot = nullptr;

  void VisitFields(StateFields& fields) {
    fields("Current", current)("Next", next)("Target", target)("Names", names);
    fields("ForcedPositions", forcedPositions)("Speeds", speeds)("Mascot", mascot);
  }
};

TickState StateOf(Record& record) { return TickState({std::make_shared<LivingState<Record>>(record)}); }

TEST(MatchState, ComesBackFromItsBytesAsItWas) {
  FootballMatchContext match;
  Record record = {
      .target = Vector3{1, 2, 3}, .names = {"", "Žuti"}, .forcedPositions = {{4, {5, 0, 6}}}, .mascot = &mascots[2]};
  record.speeds[PlayerId{21}] = SpeedCategory::Sprint;
  record.current = match.memory.New<DravelFootballerAnimationCommand>();
  record.current->AddEntry(1.5f, {.speed = SpeedCategory::Run, .ballContactType = BallContactType::Kick});
  record.current->kickDescriptor = match.memory.New<KickDescriptor>(Vector3{9, 1, 0});
  record.current->ballContactDependency = record.current;  // refers to itself
  record.next = record.current;

  const auto stored = SerializedTickState::CreateFrom(StateOf(record));
  Record read;
  stored.ApplyTo(StateOf(read), match);
  EXPECT_EQ(SerializedTickState::CreateFrom(StateOf(read)).HashValue(), stored.HashValue());
  EXPECT_EQ(read.next, read.current);
  EXPECT_EQ(read.current->ballContactDependency, read.current);
  EXPECT_EQ(read.current->KickEntry()->time, 1.5f);
  EXPECT_EQ(read.names, record.names);
  EXPECT_EQ(read.forcedPositions.at(4), Vector3(5, 0, 6));
  EXPECT_EQ(read.mascot, &mascots[2]);

  read.speeds[PlayerId{21}] = SpeedCategory::Run;
  EXPECT_NE(SerializedTickState::CreateFrom(StateOf(read)).HashValue(), stored.HashValue());
  record.current->ballContactDependency.reset();
  read.current->ballContactDependency.reset();
}

TEST(MatchState, ShowsSharedObjectsOnceInItsText) {
  struct Small {
    std::shared_ptr<KickDescriptor> first = std::make_shared<KickDescriptor>(Vector3{0.25f, 1, 0});
    std::shared_ptr<KickDescriptor> second = first;
    std::optional<float> absent, unknown = std::nanf("");
    std::array<int32_t, 2> pair = {7, 8};
    std::vector<PlayerId> players = {{3}};

    void VisitFields(StateFields& fields) {
      fields("First", first)("Second", second)("Absent", absent)("Unknown", unknown)("Pair", pair)("Players", players);
    }
  } record;
  std::string text;
  JsonSerializationStreamWriter writer(text);
  StateFields(writer).Visit(record);
  EXPECT_TRUE(text.starts_with(
      R"({"First":{"Ref_id":"!0","ClassType":"KickDescriptor","Velocity":{"x":0.25,"y":1.0,"z":0.0},)"))
      << text;
  EXPECT_TRUE(
      text.ends_with(R"("Second":{"Ref_id":"#0"},"Absent":null,"Unknown":"NaN","Pair":[7,8],"Players":[{"Id":3}]})"))
      << text;
}

TEST(MatchState, RefusesDamagedBytes) {
  FootballMatchContext match;
  Record record = {.names = {"one", "two"}, .forcedPositions = {{4, {5, 0, 6}}}};
  record.current = std::make_shared<DravelFootballerAnimationCommand>();
  std::vector<std::byte> bytes;
  BinarySerializationStreamWriter writer(bytes);
  StateFields(writer).Visit(record);

  const auto read = [&](std::span<const std::byte> damaged) {
    BinarySerializationStreamReader reader(damaged, match, SerializationClassInstantiator::Engine());
    Record into;
    StateFields(reader).Visit(into);
  };
  EXPECT_NO_THROW(read(bytes));
  for (size_t length = 0; length < bytes.size(); ++length)
    EXPECT_THROW(read(std::span(bytes).first(length)), base::Exception) << length;
  bytes[4] ^= std::byte{1};  // another class
  EXPECT_THROW(read(bytes), base::Exception);
}

TEST(HashCodeStreamWriter, MixesAsAgreed) {
  HashCodeStreamWriter hash;
  EXPECT_EQ(hash.CurrentHash(), 397);
  hash.WriteInt32(0);
  EXPECT_EQ(hash.CurrentHash(), 157609);
  hash.WriteBoolean(true);
  EXPECT_EQ(hash.CurrentHash(), 62570772);

  HashCodeStreamWriter text, zero, negativeZero;
  text.WriteString("");
  EXPECT_EQ(text.CurrentHash(), 397 * 397 ^ 371857150);
  zero.WriteSingle(0);
  negativeZero.WriteSingle(-0.0f);
  EXPECT_EQ(zero.CurrentHash(), negativeZero.CurrentHash());
}

// A match of one ball that is kicked about at random.
struct BallMatch {
  BallMatch() {
    auto& collector = instrumentation.StateCollector();
    collector.AddState("Time", context.time);
    collector.AddState("RandomGenerator", context.randomGenerator);
    ball.RegisterTo(collector);
    collector.AddState("Predictions", predictions);
    ball.SetSimulationParams(Fixed);
    instrumentation.Initialize(true);
  }

  void Tick() {
    instrumentation.OnBeforeTickUpdate();
    predictions.Update(ball);
    if (context.randomGenerator.Proc(0.02f)) {
      Vector3 velocity;
      velocity.x = context.randomGenerator.Range(-20, 20);
      velocity.y = context.randomGenerator.Range(0, 9);
      velocity.z = context.randomGenerator.Range(-20, 20);
      ball.Kick({velocity, {1, velocity.x, 2}, {}, Fixed});
    }
    ball.Step();
    context.time.Tick();
  }

  // Not the match's ball: that may be tuned.
  static constexpr SimulationParams Fixed = {.bounciness = 0.6f,
                                             .grassFriction = 1,
                                             .grassContactDurationOnBounce = 1,
                                             .airDrag = 0.0125f,
                                             .magnusEffectFactor = 30,
                                             .momentOfInertiaFactor = 400,
                                             .groundedSpeedThreshold = 0.5f,
                                             .applyMagnusEffect = true};

  FootballMatchContext context;
  PhysicalBall ball;
  BallPredictions predictions;
  InstrumentationSystem instrumentation{context, base::Callback<void()>(this, &BallMatch::Tick)};
};

TEST(InstrumentationSystem, ReplaysAnyTickToTheStateOfTheNext) {
  BallMatch match;
  for (int tick = 0; tick < 600; ++tick) match.Tick();
  auto& instrumentation = match.instrumentation;
  EXPECT_ANY_THROW(instrumentation.ApplyState(3));

  instrumentation.SetStateLoggingEnabled(false);
  const auto& ticks = instrumentation.PerTickData();
  for (int32_t tick : {3, 598, 0, 250})
    EXPECT_EQ(instrumentation.ReplayState(tick).HashValue(), ticks[size_t(tick) + 1].state.HashValue()) << tick;
  EXPECT_ANY_THROW(instrumentation.ReplayState(600));
  EXPECT_EQ(instrumentation.GetState(5).States().size(), 5u);
}

TEST(InstrumentationSystem, SeesTheSameMatchOnEveryBuild) {
  BallMatch match;
  match.instrumentation.SetStateLoggingEnabled(false);
  for (int tick = 0; tick < 3000; ++tick) match.Tick();
  EXPECT_EQ(match.instrumentation.CollectCurrentState().HashValue(), -1645732944);
}

struct TestKick : IKickData {
  bool isValid = true;

  bool IsValid() const override { return isValid; }
  bool IsHighBall() const override { return false; }
  std::shared_ptr<FootballerAnimationQueryResult> KickResult() const override { return nullptr; }
  void SetKickResult(std::shared_ptr<FootballerAnimationQueryResult>) override {}
  float KickTime() const override { return 0; }
  std::string_view ClassName() const override { return "TestKick"; }
  void VisitFields(StateFields&) override {}
};

TEST(MatchPassContext, FollowsAKickFromItsPlanToItsEnd) {
  MatchPassContext context;
  const auto first = std::make_shared<TestKick>(), second = std::make_shared<TestKick>();
  context.BufferKick(first);
  context.BufferKick(second);
  EXPECT_TRUE(context.NoActiveKick());
  context.StartKick(second);
  EXPECT_TRUE(second->ballWasKicked);
  EXPECT_EQ(context.ActiveBallKick(), second);
  EXPECT_EQ(context.GetKickData(0), first);
  EXPECT_EQ(context.GetKickData(1), second);
  second->isValid = false;
  EXPECT_TRUE(context.NoActiveKick());

  context.Clear();
  EXPECT_EQ(context.GetKickData(0), nullptr);
  context.BufferKick(first);
  EXPECT_EQ(first->id, 2);
}

}  // namespace
}  // namespace football
