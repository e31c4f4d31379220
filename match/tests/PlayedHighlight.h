#pragma once

#include <chrono>
#include <random>

#include "football/match/FootballPlayer.h"
#include "match/events/EventBus.h"
#include "match/highlight/ReplayPlayer.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/intents/GoalkeepingIntentCommands.h"
#include "match/scenarios/MatchDataHelper.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "match/settings/SimulationSettings.h"
#include "match/tests/HighlightStage.h"

namespace match {

// What a highlight is to be like.
struct HighlightKind {
  int32_t seed = 1;
  bool isUserAttacking = true;
  bool isUserHome = true;
  bool isPenalty = false;
  GoalkeeperDefendingMode goalkeeping = GoalkeeperDefendingMode::JoystickPrediction;
  bool knowsTheShot = false;  // the user dives to the very place
  bool onlyRuns = false;      // at the posts and past them
  ScenarioAIControlsWrapper aiControls = {};
  int32_t seconds = 40;
  std::optional<HighlightScenario> scenario = {};  // with which it begins, if not with the one that the seed draws

  // All kinds in turn, with the beginnings that matches have.
  static HighlightKind OfMatches(int32_t seed) {
    HighlightKind kind = {.seed = seed,
                          .isUserAttacking = seed % 2 == 0,
                          .isUserHome = seed % 3 != 0,
                          .isPenalty = seed % 10 >= 8,
                          .goalkeeping = seed % 4 == 1 ? GoalkeeperDefendingMode::JoystickPrediction
                                                       : GoalkeeperDefendingMode::JoystickReaction};
    if (kind.isPenalty) return kind;
    const auto& all = ScenarioLibrary::Instance().Generated(HighlightDifficulty(1 + seed % 3));
    kind.scenario =
        MatchDataHelper::ConvertScenarioToHighlight(*all.at(size_t(seed) / 3 % all.size()), true, SquadFormation::F442,
                                                    SquadFormation::F442, ScenarioDifficulty::EASY);
    return kind;
  }
};

// Eleven against eleven in the attacking half, drawn by the seed. The match data holds nothing else.
struct HighlightSetup {
  std::shared_ptr<Highlight> highlight = std::make_shared<Highlight>();
  std::shared_ptr<MatchData> matchData = std::make_shared<MatchData>();

  explicit HighlightSetup(const HighlightKind& kind) {
    std::mt19937 random{uint32_t(kind.seed)};
    const auto draw = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); };
    matchData->isUserHome = kind.isUserHome;
    matchData->homePlayerStats.resize(football::PlayersInTeam);
    matchData->awayPlayerStats.resize(football::PlayersInTeam);
    highlight->isHomeAttacking = kind.isUserAttacking == kind.isUserHome;
    highlight->isPenalty = kind.isPenalty;
    highlight->randomSeed = kind.seed;
    highlight->duration = kind.seconds;
    highlight->highlightState = HighlightState::InProgress;
    highlight->highlightScenario = kind.scenario;
    if (kind.scenario) return;

    HighlightScenario scenario;
    scenario.isAttackingOnRightGoal = true;
    scenario.isSetPiece = kind.isPenalty;
    scenario.aiControls = kind.aiControls;
    for (const bool attacks : {true, false}) {
      TeamHighlightData& team = attacks ? scenario.attackingTeamData : scenario.defendingTeamData;
      team.positions.push_back({attacks ? -0.95f : 0.97f, 0, 0});
      for (int i = 1; i < football::PlayersInTeam; ++i) {
        const int line = i < 5 ? 0 : i < 9 ? 1 : 2;
        const float across = (float(i - (line == 0   ? 1
                                         : line == 1 ? 5
                                                     : 9)) +
                              0.5f) /
                                 (line == 2 ? 2 : 4) * 1.6f -
                             0.8f;
        const float along = attacks ? 0.05f + 0.25f * float(line) : 0.75f - 0.25f * float(line);
        team.positions.push_back({along + draw(-0.08f, 0.08f), 0, across + draw(-0.1f, 0.1f)});
      }
      team.orientations.assign(football::PlayersInTeam, attacks ? 90.f : -90.f);
    }
    scenario.playerWithBallIndex = int32_t(draw(5, 10.99f));
    scenario.ballPosition = scenario.attackingTeamData.positions[size_t(scenario.playerWithBallIndex)];
    highlight->highlightScenario = std::move(scenario);
  }
};

// Plays both sides of a highlight as people and the bot do: it decides whenever time stands still, and dives when the
// opponent has shot.
class HighlightPlayer {
 public:
  HighlightPlayer(HighlightContextBase& context, int32_t seed, bool knowsTheShot = false, bool onlyRuns = false)
      : context(context), random(uint32_t(seed)), knowsTheShot(knowsTheShot), onlyRuns(onlyRuns) {}

  void Act(float deltaSeconds) {
    if (context.IsFinished()) return;
    if (context.IsTimeFrozen()) {
      thinkingTime += deltaSeconds;
      if (thinkingTime > 0.3f) Decide();
    } else {
      thinkingTime = 0;
      React();
    }
  }

  int unanswered = 0;  // passes that nobody could get
  ReplayData record;   // of the inputs

 private:
  float Draw(float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); }

  void Send(PlayerId player, std::shared_ptr<const IInputData> input) {
    record.AddInput(*input, MomentOfInput(context, player));
    context.AddInputData(player, input);
    context.SetUserInput({{{player, input}}});
  }

  void Decide() {
    thinkingTime = 0;
    const PlayerId player = context.VeskDesignatedPlayerId();
    const Vector3 goal = context.GetGoalPosition(1 - context.GetTeamId(player));
    const float toGoal = Distance(context.GetPlayerPosition(player), goal);
    const bool mustShoot = context.Exists<OneTouchFreezeKickIntentCommand>() || toGoal < 14 || failedPasses > 2;
    const float choice = Draw(0, 1);
    if (onlyRuns) return RunAtPosts(player, goal);
    if (mustShoot || (toGoal < 28 && choice < 0.4f)) return Shoot(player, goal);
    if (context.IsMyPlayer(player) && choice > 0.7f) return Run(player, goal);
    Pass(player, goal);
  }

  void Shoot(PlayerId player, Vector3 goal) {
    auto shot = std::make_shared<ShootInputData>();
    shot->targetPosition = goal + Vector3{0, Draw(0.2f, 2.2f), Draw(-3.4f, 3.4f)};
    shot->initialSpeed = Draw(20, 32);
    shot->spin = Draw(-30, 30);
    shot->archZone = ArchZone(int(Draw(1, 4.99f)));
    failedPasses = 0;
    Send(player, shot);
  }

  void Run(PlayerId player, Vector3 goal) {
    const Vector3 from = context.GetPlayerPosition(player);
    const Vector3 way = football::GetRotated2DDegrees((goal - from).Normalized(), Draw(-60, 60));
    RunTo(player, from + way * Draw(4, 10));
  }

  void RunAtPosts(PlayerId player, Vector3 goal) {
    constexpr float Far = 12, Step = 9;
    const Vector3 from = context.GetPlayerPosition(player);
    const Vector3 way = goal + Vector3{std::copysign(1.f, goal.x) * Draw(-0.5f, 4), 0, Draw(-6, 6)} - from;
    RunTo(player, from + (way.Length() > Far ? way.Normalized() * Step : way));
  }

  void RunTo(PlayerId player, Vector3 target) {
    auto run = std::make_shared<MovementInputData>();
    run->trajectory = {context.GetPlayerPosition(player), target};
    run->speed = SpeedCategory::Sprint;
    Send(player, run);
  }

  void Pass(PlayerId player, Vector3 goal) {
    const auto team = context.GetAllPlayersForTeam(context.GetTeamId(player));
    const auto toGoal = [&](PlayerId mate) { return Distance(context.GetPlayerPosition(mate), goal); };
    const PlayerId one = team[size_t(Draw(1, 10.99f))], other = team[size_t(Draw(1, 10.99f))];
    const PlayerId receiver = toGoal(one) < toGoal(other) ? one : other;  // the ball has to get on
    if (receiver == player) return;
    auto pass = std::make_shared<PassInputData>();
    const Vector3 place = context.GetPlayerPosition(receiver);
    pass->position = place + (goal - place).Normalized() * Draw(0, 5);
    pass->isLofted = Distance(place, context.GetPlayerPosition(player)) > 15 && Draw(0, 1) < 0.7f;
    Send(player, pass);
    const bool isAnswered = !context.IsTimeFrozen();
    unanswered += !isAnswered;
    failedPasses = isAnswered ? 0 : failedPasses + 1;
  }

  // Where the ball flies, as far as he can tell.
  void Dive() {
    auto dive = std::make_shared<DiveInputData>();
    dive->diveDirection = context.ShootContext()->targetPosition;
    if (!knowsTheShot) dive->diveDirection += Vector3{0, Draw(-0.5f, 0.5f), Draw(-0.8f, 0.8f)};
    dive->userGaveInput = true;
    Send(context.MyGoalkeeper(), dive);
  }

  void React() {
    const auto& shot = context.ShootContext();
    if (!shot || context.IsMyPlayer(shot->playerId)) return diveTime.reset();
    if (!diveTime) diveTime = ChooseDiveTime(*shot);
    if (context.CurrentTime() < *diveTime) return;
    diveTime = std::numeric_limits<float>::max();
    Dive();
  }

  // When people react to a shot, or when the time to predict it is over.
  float ChooseDiveTime(const ShootContext& shot) {
    const GoalkeeperSettings& settings = SimulationSettings::I().goalkeeperSettings;
    if (IsReaction(settings.goalkeeperDefendingMode)) return shot.perfectTimeRange.Mid() + Draw(-0.2f, 0.2f);
    return context.CurrentTime() + shot.ShootTime() * Lerp(settings.goalkeeperTimeToInputMultiplier, 0.5f);
  }

  HighlightContextBase& context;
  std::mt19937 random;
  const bool knowsTheShot, onlyRuns;
  float thinkingTime = 0;
  int failedPasses = 0;
  std::optional<float> diveTime;  // for the shot that is under way
};

struct PlayedHighlight {
  HighlightOutcome outcome = HighlightOutcome::Invalid;
  float seconds = 0;
  int32_t ticks = 0;
  int32_t inputs = 0;
  int unanswered = 0;
  double slowestFrame_ms = 0;
  double setUp_ms = 0;
  int32_t engineErrors = 0;
  Vector3 ball;                // at the end
  bool wasBallInGoal = false;  // in that of the defenders, as long as anybody sees the pitch

  bool IsScoreRight() const { return wasBallInGoal == (outcome == HighlightOutcome::Goal); }
};

inline bool IsBallInDefendersGoal(const HighlightContext& context) {
  const Vector3 ball = context.BallPosition();
  const float behindLine = (context.IsUserAttacking() ? ball.x : -ball.x) - HighlightContextBase::GoalLineX;
  return behindLine > 0 && behindLine < 2 && ball.y < context.GoalSize().y &&
         std::abs(ball.z) < context.GoalSize().x / 2;
}

inline double Milliseconds(std::chrono::steady_clock::time_point since) {
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - since).count();
}

// To the end of its outro.
inline PlayedHighlight Play(HighlightStage& stage, const HighlightKind& kind,
                            const std::shared_ptr<football::DiagnosticSystem>& observer = nullptr) {
  SimulationSettings::I().goalkeeperSettings.goalkeeperDefendingMode = kind.goalkeeping;
  const HighlightSetup setup(kind);
  const auto context = std::make_shared<HighlightContext>(setup.highlight, setup.matchData);
  PlayedHighlight played;
  const auto start = std::chrono::steady_clock::now();
  context->Initialize();
  played.setUp_ms = Milliseconds(start);
  if (observer) {
    observer->Initialize(context->Engine().Match());
    observer->Attach(context->Engine().Match());
  }
  context->StartHighlight();

  HighlightPlayer player(*context, kind.seed, kind.knowsTheShot, kind.onlyRuns);
  constexpr float FrameSeconds = 1 / 60.0f;
  int outroFrames = 120;
  while (!context->IsFinished() || outroFrames-- > 0) {
    const auto frameStart = std::chrono::steady_clock::now();
    context->Tick(FrameSeconds);
    played.slowestFrame_ms = std::max(played.slowestFrame_ms, Milliseconds(frameStart));
    played.wasBallInGoal = played.wasBallInGoal || IsBallInDefendersGoal(*context);
    player.Act(FrameSeconds);
    stage.game.Frame(FrameSeconds);
  }
  played.outcome = setup.highlight->highlightOutcome;
  played.seconds = context->HighlightTimePassed();
  played.ticks = context->AnimationTime().ticks;
  played.inputs = context->NumberOfInputs();
  played.unanswered = player.unanswered;
  played.engineErrors = int32_t(context->MatchContext().guardedErrors.Count());
  played.ball = context->BallPosition();
  context->Dispose();
  stage.game.Frame(FrameSeconds);
  return played;
}

}  // namespace match
