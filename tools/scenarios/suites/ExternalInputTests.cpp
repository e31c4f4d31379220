/*
 * Scripts scenes in which an option hooks into its player's ball contacts and overrules what was
 * about to happen. On its first turn in the script an option registers itself as the player's
 * contact modifier; from then on it both queues commands when asked and is called back around his
 * touches. In the kick scenes a single option rewrites a kick into a dribble. In the tackle scenes
 * two options, one for each player, share an orchestration context: dribbler and tackler register
 * there, and the tackler reports the start and the end of the tackle to it.
 */
#include "base/Checked.h"
#include "base/Exception.h"
#include "core/QvLog.h"
#include "football/ai/Player.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/TackleSolverAPI.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Helpers.h"
#include "tools/scenarios/ScenarioAssertBuilder.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/suites/Suites.h"

// The game has its hand in what becomes of a touch: a kick turns into a dribble, and a tackle ends as was decided.
namespace football {
namespace {

using enum SpeedCategory;
using Helpers::TackleOrchestrationContext;

// Changes what its player's touches do, from the moment on when he gets to it in his script.
class BallContactOption : public ScriptedAIOption, public IBallContactModifier {
 public:
  void GetCommands(ScriptedController& controller, PlayerCommandQueue& commandQueue) final {
    // The player isn't known in the constructor, so the hookup waits for the first call. The
    // pointer has to be set before OnConnected, because the overrides of that call Footballer(),
    // which dereferences it.
    if (!footballer) {
      footballer = &base::Deref(dynamic_cast<FootballPlayer*>(&controller.Player().FootballPlayer()));
      footballer->AnimationController().ballContactModifier = this;
      OnConnected();
    }
    Decide(controller, commandQueue);
  }

  void OnWillKick(BallContactType) override {}
  void OnKickAboutToHappen() override {}
  // Permits an abort whenever it is asked; a subclass that needs its contact to happen has to
  // override this.
  bool ShouldAllowBallContactAbort(BaseFootballPlayer&, const BallContactDescriptor&) override { return true; }

 protected:
  using ScriptedAIOption::ScriptedAIOption;

  virtual void OnConnected() {}
  virtual void Decide(ScriptedController& controller, PlayerCommandQueue& commandQueue) = 0;
  // Valid only once GetCommands has run for the first time; until then the pointer is null.
  FootballPlayer& Footballer() const { return *footballer; }

 private:
  FootballPlayer* footballer = nullptr;
};

class InterruptKickWithDribbleOption final : public BallContactOption {
 public:
  InterruptKickWithDribbleOption(float orientation, float durationSeconds)
      : BallContactOption(durationSeconds, {}), orientation(orientation) {}

  void OnPreBallContact(BallContactDescriptor& descriptor) override {
    // The exchange returns the old value: false at the first contact, which goes on to be
    // rewritten, and true at later ones, which stay as they are. Without the flag the touches of
    // the new dribble would force the transition again.
    if (std::exchange(alreadyApplied, true)) return;
    // Descriptor and animation have to agree: the contact loses its kick data and becomes a
    // dribble, and the player is moved over to a dribble to match.
    descriptor.kickDescriptor = nullptr;
    descriptor.ballContactType = BallContactType::Dribble;
    Helpers::ForceTransitionKickToDribble(Footballer(), Run, orientation);
  }

 private:
  void Decide(ScriptedController& controller, PlayerCommandQueue& commandQueue) override {
    // Same speed and orientation as in the forced transition, so he goes on asking for the dribble
    // he was pushed into.
    commandQueue.Add(Helpers::GetSimpleDribbleOption(controller.Player(), Run, orientation));
  }

  const float orientation;
  bool alreadyApplied = false;
};

class AttemptDribbleOption final : public BallContactOption {
 public:
  AttemptDribbleOption(std::shared_ptr<TackleOrchestrationContext> context, float orientation, SpeedCategory speed,
                       float durationSeconds)
      : BallContactOption(durationSeconds, {}), context(std::move(context)), orientation(orientation), speed(speed) {}

  void OnPreBallContact(BallContactDescriptor&) override {}

 private:
  void OnConnected() override { context->RegisterTarget(Footballer()); }
  void Decide(ScriptedController& controller, PlayerCommandQueue& commandQueue) override {
    commandQueue.Add(Helpers::GetSimpleDribbleOption(controller.Player(), speed, orientation));
  }

  // Held jointly with the tackler's option. Both need the same instance, or the context would know
  // only one of the two players.
  const std::shared_ptr<TackleOrchestrationContext> context;
  const float orientation;
  const SpeedCategory speed;
};

// Runs that way until he can tackle, and again when he has.
class AttemptTackleOption final : public BallContactOption {
 public:
  AttemptTackleOption(std::shared_ptr<TackleOrchestrationContext> context, TackleOutcome outcome, float orientation,
                      SpeedCategory speed, float durationSeconds)
      : BallContactOption(durationSeconds, {}),
        context(std::move(context)),
        outcome(outcome),
        orientation(orientation),
        speed(speed) {}

  void OnWillKick(BallContactType type) override {
    // After the tackle he may dribble away with the ball, and those touches are no tackles, so
    // they must not reach the check below.
    if (tackleApplied) return;
    if (!IsTackle(type)) throw base::Exception("Expected tackle ball contact, but got " + base::ToText(type));
    core::QvLog::Logger()->Info("Entering tackle");
    context->TackleInitiated();
  }

  void OnPreBallContact(BallContactDescriptor& descriptor) override {
    // The first contact raises the flag, which ends the tackle commands in Decide, silences
    // OnWillKick and keeps the context from hearing of a second finish.
    if (std::exchange(tackleApplied, true)) return;
    core::QvLog::Logger()->Info("Preball contact!");
    context->TackleFinished(descriptor);
  }

 private:
  void OnConnected() override { context->RegisterTackler(Footballer()); }

  void Decide(ScriptedController& controller, PlayerCommandQueue& commandQueue) override {
    Player& player = controller.Player();
    // The solver is asked again on each turn until it yields a tackle, and that one is kept. It
    // isn't cleared after the contact, so he tackles at most once: with tackleApplied set, control
    // falls through to dribbling or running.
    if (!tackle) tackle = SolveTackle(controller);
    if (tackle && !tackleApplied) return commandQueue.Add(tackle);
    // 90 is the opposite of the -90 he is sent running with, so having won the ball he turns round
    // with it.
    if (player.HasBall()) return commandQueue.Add(Helpers::GetSimpleDribbleOption(player, Jog, 90));

    PlayerCommand movement = PlayerCommand::New(controller.MatchContext());
    movement.desiredFunctionType = e_FunctionType::Movement;
    movement.desiredDirection = GFUtil::ConvertOrientationToDirection(orientation);
    movement.desiredSpeedCategory = speed;
    commandQueue.Add(std::move(movement));
  }

  std::shared_ptr<TackleOption> SolveTackle(const ScriptedController& controller) const {
    constexpr float MaxSliding = 2;  // m/s
    auto* target =
        dynamic_cast<FootballPlayer*>(controller.MatchContext().GetFootballPlayer(context->TargetPlayerId()));
    // The context's tackle type picks the kind: the flag is true for SlideTackle and false for
    // StandingTackle.
    return base::Deref(controller.TackleSolverAPI())
        .SolveTackle(target, context->TackleType() == BallContactType::SlideTackle, outcome, MaxSliding);
  }

  const std::shared_ptr<TackleOrchestrationContext> context;
  const TackleOutcome outcome;
  const float orientation;
  const SpeedCategory speed;
  std::shared_ptr<TackleOption> tackle;
  bool tackleApplied = false;
};

std::shared_ptr<IntegrationTest> KickInterruptDribble(float kickPower, float orientation) {
  // The modifier follows the shot in the script, so it is hooked up after the kick was ordered and
  // takes the next contact as the one to interrupt. The dribbling before the shot is out of its
  // reach.
  return TestBuilder::CreateBuilder()
      .AddPlayerToLeftTeam(9, DeploymentPosition::Norm(0.2f, 0.2f), e_PlayerRole::CF, true, 0, Vector3{1, 0, 0})
      .SetBallPosition(DeploymentPosition::Norm(0.2f, 0.2f))
      .ScriptBegin(0, 9)
      .DribbleRight(Run, 3)
      .ShootAt({}, {52.5f, 1, 0}, kickPower, 0.1f)
      .InjectScriptedOption(std::make_shared<InterruptKickWithDribbleOption>(orientation, 3))
      .ScriptEnd()
      .Build();
}

// One row of the tackle table. Trick, type and isSuccessful go to the context, while shouldTrap
// only decides whether a tackle count is asserted.
struct Tackle {
  std::string_view name;
  std::string tooltip;
  TrickType trick;
  BallContactType type;
  bool isSuccessful;
  bool shouldTrap = false;  // it ends as a trap, and counts as one
};

std::shared_ptr<IntegrationTest> OrchestrateTackle(const Tackle& tackle) {
  const auto context = std::make_shared<TackleOrchestrationContext>(PlayerId{12}, PlayerId{9}, tackle.trick,
                                                                    tackle.type, tackle.isSuccessful);
  auto builder = TestBuilder::CreateBuilder();
  // The tackler's option asks the solver for ForceSuccess even in scenes that are to fail; the
  // wanted ending travels in the context instead. The two run at each other, the carrier at 90 and
  // the tackler at -90.
  builder.AddPlayerToLeftTeam(9, DeploymentPosition::Abs(0.2f, 0), e_PlayerRole::CF, true, 0, Vector3{1, 0, 0})
      .AddPlayerToRightTeam(1, DeploymentPosition::Abs(35, 1), e_PlayerRole::CF, false, 0, Vector3{1, 0, 0})
      .SetBallPosition(DeploymentPosition::Norm(0.2f, 0.05f))
      .ScriptBegin(0, 9)
      .InjectScriptedOption(std::make_shared<AttemptDribbleOption>(context, 90, Run, 3))
      .ScriptEnd()
      .ScriptBegin(1, 1)
      .InjectScriptedOption(std::make_shared<AttemptTackleOption>(context, TackleOutcome::ForceSuccess, -90, Run, 3))
      .ScriptEnd();
  // This leaves the two successful slides with a tackle count. StandingTackleSuccess is exempt as
  // a trap, and for the failing tackles no count is asserted.
  if (tackle.isSuccessful && !tackle.shouldTrap)
    builder.AddScenarioAsserts(ScenarioAssertBuilder().AssertNumberOfTackles(1).Done());
  return builder.Build();
}

}  // namespace

void AddExternalInputTests(ScenarioCatalogue& catalogue) {
  TestBatch interruptions(
      catalogue, "External Input/Ball Contact Modifier",
      {.tooltip = "This test attempts a kick, but interrupts it at the moment of the kick and continues dribbling.",
       .useForAutomatedTesting = false});
  // The leading zeros serve the test names, since stof reads "045" as plain 45. Seven angles by
  // three strengths make 21 tests, such as KickLongInterruptDribble045 with power 0.3 and
  // orientation 45.
  for (const std::string angle : {"00", "045", "090", "135", "180", "225", "270"})
    for (const auto& [strength, power] : {std::pair{"Mid", 0.0f}, {"Long", 0.3f}, {"Max", 1.0f}})
      interruptions.Add(
          "Kick" + std::string(strength) + "InterruptDribble" + angle,
          [power = power, orientation = std::stof(angle)] { return KickInterruptDribble(power, orientation); });

  using enum BallContactType;
  TestBatch tackles(catalogue, "External Input/Orchestrated tackle");
  // The loop variable refers into a temporary list, so the lambda has to copy the row; a captured
  // reference would dangle once the loop is over.
  for (const Tackle& tackle :
       {Tackle{"SlideTackleFailSpinDribble", "This test attempts a sliding tackle, countered by a spin dribble.",
               TrickType::Spin, SlideTackle, false},
        {"SlideTackleSuccessSpinDribble", "This test does a sliding tackle. Countermeasure is spin dribble, but fails.",
         TrickType::Spin, SlideTackle, true},
        {"SlideTackleSuccess", "This test does a sliding tackle. No countermeasures.", TrickType::None, SlideTackle,
         true},
        {"StandingTackleSuccess", "This test does a standing tackle. No countermeasures.", TrickType::None,
         StandingTackle, true, true},
        {"StandingTackleFail", "This test does a standing tackle which fails. No countermeasures.", TrickType::None,
         StandingTackle, false}})
    tackles.Add(tackle.name, [=] { return OrchestrateTackle(tackle); }, {.tooltip = tackle.tooltip});
}

}  // namespace football
