#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "football/match/RevaziroVivariAPI.h"
#include "match/FootballTypes.h"
#include "match/highlight/IntentSystem.h"
#include "match/input/InputData.h"
#include "match/intents/ShootContext.h"
#include "match/intents/TackleContext.h"

namespace match {

class MatchRunnerBase;
class VeskPlayerController;
enum class HighlightOutcome : int32_t;
struct ScenarioAIControlsWrapper;

// The highlight that is being played: one short situation on the engine's pitch, in which the user acts. Whoever plays
// it drives it so:
//
//   HighlightContext context(highlight, matchData);
//   context.Initialize();
//   ... context.Tick(frameSeconds);        // in each frame, until the highlight's outro is over
//   ... context.AddInputData(player, input);  // whatever the user does, and then
//       context.SetUserInput({{{player, input}}});
//   context.Dispose();
//
// Everybody else reaches it by I(), and asks it how the match stands. The user's side has the players 0 to 10 whether
// or not he plays at home, and attacks the goal at positive x.
class HighlightContextBase : public std::enable_shared_from_this<HighlightContextBase> {
 public:
  static constexpr int32_t MaxNumberOfPointsForTrajectory = 1200;
  static constexpr float GoalLineX = 52.5f;  // where callers end a ball's path

  static HighlightContextBase* I() { return current; }  // none between highlights
  static void ResetState() { current = nullptr; }

  HighlightContextBase();
  virtual ~HighlightContextBase();
  HighlightContextBase(const HighlightContextBase&) = delete;
  HighlightContextBase& operator=(const HighlightContextBase&) = delete;

  // --- Its life
  virtual bool IsHomeAttacking() const { return true; }  // not the same as IsUserAttacking: he also plays away
  virtual bool IsUserAttacking() const { return IsHomeAttacking(); }
  virtual bool IsWaiting(PlayerId /*player*/) const { return false; }  // he only stands there, to be played round
  virtual const ScenarioAIControlsWrapper* AiControls() const { return nullptr; }  // how defenders play, if prescribed
  virtual bool IsFinished() const = 0;  // input doesn't count any more, but play goes on
  virtual void Initialize();
  virtual void Tick(float deltaSeconds) = 0;
  virtual void BeforeEngineTick() {}
  virtual void AfterEngineTick() {}
  // Now, or after some more seconds of play.
  virtual void EndHighlight(HighlightOutcome outcome, float delay) = 0;
  void StartHighlight();
  void Dispose();

  // --- Time
  bool IsTimeFrozen() const { return isTimeFrozen; }  // until somebody says what becomes of a kick
  void FreezeTime();
  void UnfreezeTime(const IntentCommand& answer);
  // Two states of the ball at the place where it is about to be kicked. There is one such ball at a time.
  const std::shared_ptr<football::BallTrajectory>& WayOfWaitingBall() const { return wayOfWaitingBall; }

  // --- Input
  void AddInputData(PlayerId player, std::shared_ptr<const IInputData> inputData);  // keeps it
  void SetUserInput(const UserInputData& input);
  int32_t NumberOfInputs() const { return int32_t(allInputs.size()); }
  template <class Input>
  const Input* GetLastInput() const {  // or none
    for (size_t i = allInputs.size(); i-- > 0;)
      if (const auto* found = dynamic_cast<const Input*>(allInputs[i].get())) return found;
    return nullptr;
  }

  // --- What players are about to do. The commands are valid until the next tick.
  const std::shared_ptr<IntentCommand>& GetIntentCommand(PlayerId player) const {
    return intentSystem->GetIntentCommand(player);
  }
  template <class Command>
  Command* GetIntentCommand() const {  // the first one of that class, or none
    return intentSystem->GetIntentCommand<Command>();
  }
  template <class... Commands>
  bool Exists() const {  // one of these classes
    return intentSystem->Exists<Commands...>();
  }
  static void DispatchCommandStarted(const std::shared_ptr<IntentCommand>& command);
  static void DispatchCommandFinished(const std::shared_ptr<IntentCommand>& command);

  // The latest shot and tackle, or none before the first.
  const std::optional<match::ShootContext>& ShootContext() const { return shootContext; }
  void SetShootContext(const match::ShootContext& value) { shootContext = value; }
  // From the moment in which the finger lifts, until it ends the highlight or one of the attackers has the ball again.
  bool IsShotUnderWay() const;
  void SetShotComing(bool value) { isShotComing = value; }  // the finger has lifted, and the input follows in a moment
  match::TackleContext* TackleContext() const { return tackleContext.get(); }
  void SetTackleContext(std::unique_ptr<match::TackleContext> value) { tackleContext = std::move(value); }

  // --- The engine. All of this needs a match: it is there from Initialize to Dispose.
  MatchRunnerBase& Runner() const { return *runner; }
  football::RevaziroVivariAPI& Engine() const;
  football::FootballMatchContext& MatchContext() const;
  football::IRevaziroVivariEvents& Events() const { return Engine().Events(); }
  football::BallController& BallController() const { return *MatchContext().ballController; }
  // All chance in the rules of a highlight comes from here, so that it plays the same again.
  football::RandomGenerator& SimulationRandomGenerator() const { return MatchContext().randomGenerator; }
  const football::AnimationTime& AnimationTime() const { return MatchContext().CurrentTime(); }
  float CurrentTime() const { return AnimationTime().time; }
  float CurrentTick() const { return float(AnimationTime().ticks); }

  // --- The ball and who has it
  Vector3 BallPosition() const { return Engine().Ball().GetPosition(); }
  PlayerId PlayerWithBallId() const { return Engine().Player().GetPlayerWithBall(); }
  PlayerId LastPlayerWithBallId() const { return Engine().Player().GetLastPlayerToTouchTheBall(); }
  Vector3 PlayerWithBallPosition() const { return GetPlayerPosition(PlayerWithBallId()); }
  Vector3 LastPlayerWithBallPosition() const { return GetPlayerPosition(LastPlayerWithBallId()); }
  VeskPlayerController* PlayerWithBallController() const;  // none while nobody has it
  // Whom the input is for: who has the ball, who is about to get it, or who had it last.
  PlayerId VeskDesignatedPlayerId() const;
  VeskPlayerController* VeskDesignatedPlayer() const;
  PlayerId DefendingGoalkeeperPlayerId() const;
  // Who of the attackers had it last, whomever it came off then. None before there is a goal.
  virtual PlayerId ScorerId() const { return {}; }
  bool IsMyTeamInPossession() const { return IsMyPlayer(LastPlayerWithBallId()); }
  PlayerId GetDesignatedTeamPossessionPlayer(int32_t teamId) const {
    return Engine().Player().GetDesignatedTeamPossessionPlayer(teamId);
  }
  std::shared_ptr<football::PassData> ActivePass() const;  // these two are none where there is none
  std::shared_ptr<football::ShootData> ActiveShootAtGoal() const;
  // Where the ball flies, one state a tick: as it does now, or after a kick that is still to come.
  football::BallTrajectory GetBallTrajectory(int32_t numberOfPoints, float xLimit) const {
    return Engine().BallPhysics().GetTrajectory(numberOfPoints, xLimit);
  }
  football::BallTrajectory GetBallTrajectory(int32_t numberOfPoints,
                                             const football::FootballerAnimationQueryResult& kickResult,
                                             float xLimit) const {
    return Engine().BallPhysics().GetTrajectoryWithKickResult(numberOfPoints, kickResult, xLimit);
  }
  football::BallTrajectory GetTrajectoryWithKickParams(int32_t numberOfPoints,
                                                       const football::KickDescriptor& kickParams, float xLimit) const {
    return Engine().BallPhysics().GetTrajectoryWithKickParams(numberOfPoints, kickParams, -1, xLimit);
  }

  // --- Players
  Vector3 GetPlayerPosition(PlayerId player) const { return Engine().Player().GetPosition(player); }
  Vector3 GetVelocity(PlayerId player) const { return Engine().Player().GetVelocity(player); }
  float GetOrientation(PlayerId player) const;
  bool IsPlayerActive(PlayerId player) const { return Engine().Player().IsActive(player); }
  football::BaseFootballPlayer& GetFootballPlayer(PlayerId player) const;  // throws where nobody plays
  VeskPlayerController* GetController(PlayerId player) const;              // none where nobody plays
  float GetPlayerStat(PlayerId player, football::PlayerStatsModel::StatName stat) const {
    return Engine().Player().GetPlayerStat(player, stat);
  }
  template <class Data>
  const Data* GetPlayerData(PlayerId player) const {  // what the game attached to him
    return Engine().Player().GetExternalPlayerData<Data>(player);
  }
  // Who doesn't keep a goal and is nearest.
  PlayerId GetClosestPlayerId(int32_t teamId, Vector3 position, PlayerId exceptPlayer = {}) const {
    return Engine().Util().GetClosestPlayerId(teamId, position, exceptPlayer, true);
  }

  // --- Teams: 0 is the user's, 1 the opponent's
  static constexpr int32_t GetMyTeamId() { return football::TeamAPI::GetHumanControlledTeamId(); }
  static constexpr int32_t GetOpponentTeamId() { return 1; }
  int32_t GetTeamId(PlayerId player) const { return Engine().Player().GetTeamId(player); }
  bool IsMyPlayer(PlayerId player) const { return GetTeamId(player) == GetMyTeamId(); }
  int32_t GetActivePlayersCount(int32_t teamId) const;  // throws for other teams
  // The user's first, and also those who take no part. Loops may end early.
  static std::span<const PlayerId> GetAllPlayers();
  static std::span<const PlayerId> GetAllPlayersForTeam(int32_t teamId);

  // --- Goals and goalkeepers
  Vector3 GetGoalPosition(int32_t teamId) const { return Engine().Team().GetGoalPosition(teamId); }  // its own
  Vector2 GoalSize() const;
  VeskPlayerController* GetGoalkeeper(int32_t teamId) const;
  Vector3 GetGoalkeeperPosition(int32_t teamId) const;  // the centre spot where there is none
  PlayerId MyGoalkeeper() const { return PlayerId{0}; }
  Vector3 MyGoalkeeperPosition() const { return GetGoalkeeperPosition(GetMyTeamId()); }
  Vector3 GetOpponentGoalkeeperPosition() const { return GetGoalkeeperPosition(GetOpponentTeamId()); }
  float GetBallDistanceFromGoal(int32_t teamId) const { return Distance(BallPosition(), GetGoalPosition(teamId)); }
  float GetPlayerDistanceFromGoal(PlayerId player, int32_t teamId) const {
    return Distance(GetPlayerPosition(player), GetGoalPosition(teamId));
  }

 protected:
  virtual std::vector<std::shared_ptr<IntentCommand>> GetInitialIntentCommands() { return {}; }
  virtual std::unique_ptr<MatchRunnerBase> CreateMatchRunner() = 0;

 private:
  inline static HighlightContextBase* current = nullptr;

  std::vector<std::shared_ptr<const IInputData>> allInputs;
  std::optional<match::ShootContext> shootContext;
  std::unique_ptr<match::TackleContext> tackleContext;
  bool isTimeFrozen = false, isShotComing = false;
  const std::shared_ptr<football::BallTrajectory> wayOfWaitingBall = std::make_shared<football::BallTrajectory>(2);
  std::shared_ptr<match::IntentSystem> intentSystem;  // the match calls it, so it outlives the runner
  std::unique_ptr<MatchRunnerBase> runner;
};

}  // namespace match
