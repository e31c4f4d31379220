#pragma once

#include "base/FixedList.h"
#include "football/animation/AnimationTypes.h"
#include "football/behaviours/MovementTypes.h"
#include "football/match/PlayerCommand.h"
#include "football/match/PlayerId.h"
#include "football/match/Time.h"

namespace football {

class AISystem;
class IKickData;
class MentalImage;
class PassSolverAPI;
class Player;
class TackleSolverAPI;
struct AIDifficulty;
struct PlayerStatsModel;
struct ProxyAiSettings;

// Decides what one player does: the AI, a scenario, or the user. In each tick it is asked for commands, the preferred
// first, and the player's humanoid takes the first that he can carry out.
class PlayerController {
 public:
  PlayerController() = default;
  virtual ~PlayerController() = default;
  PlayerController(const PlayerController&) = delete;
  PlayerController& operator=(const PlayerController&) = delete;

  // The AI's player, when it takes the controller on. All the rest needs one.
  virtual void SetPlayer(football::Player& value) { player = &value; }
  virtual void RequestCommand(PlayerCommandQueue& queue) = 0;

  virtual float TrapMaxHorizontalOffsetPerSecond() const;
  virtual void ResolvePass(PlayerCommandQueue& queue);
  virtual void OnPassExecuted() {}
  virtual void OnShotExecuted() {}
  // The animation played on, but the ball wasn't touched.
  virtual void OnBallContactAborted(BallContactType /*type*/) {}

  football::Player& Player() const;
  football::PlayerId PlayerId() const;  // nobody's without a player
  FootballMatchContext& MatchContext() const;
  football::AISystem& AISystem() const;
  const football::ProxyAiSettings& ProxyAiSettings() const;
  const AIDifficulty& MyTeamAIDifficulty() const;
  const AIDifficulty& OpponentTeamAIDifficulty() const;
  const AnimationTime& CurrentTime() const;
  const PlayerStatsModel& PlayerStats() const;
  const football::MentalImage& MentalImage() const;
  football::PassSolverAPI* PassSolverAPI() const;  // these two are none for goalkeepers
  football::TackleSolverAPI* TackleSolverAPI() const;

  bool IsPassInProgress() const;
  bool IsTrapping() const;
  bool Staggered() const;
  bool IsCurrentCommandKick() const;  // never a goalkeeper's
  bool CheckIfBallIsBoundForGoal(Vector3& interceptPoint) const;
  std::pair<bool, std::shared_ptr<IKickData>> GetTrapTarget() const;
  // Those of all who play for the same team, the player's own among them.
  base::FixedList<PlayerController*, PlayersInTeam> MyTeammates() const;

  // Each hands the queue to one of the player's behaviours.
  void ResolveKickOff(PlayerCommandQueue& queue);
  void ResolveTrap(PlayerCommandQueue& queue);
  void ResolveBallControl(PlayerCommandQueue& queue);
  void ResolveMovement(PlayerCommandQueue& queue, const InputVelocity& input);
  InputVelocity GetBestDribbleMovement() const;

  // Where his place in the team's plan wants him to go. He keeps his pace while the wish is near it, and where the
  // match recalculates plans in some ticks only, he keeps the plan in between.
  InputVelocity GetStrategyInput();

  PlayerCommand GenerateIdleCommand() const;     // stands and looks ahead
  PlayerCommand CreateIdleStateCommand() const;  // stands and watches the ball
  PlayerCommand CreateHuntingMovementCommand(bool forceHunting) const;

 protected:
  float RangeVelocityWithHysteresis(float newVelocity) const;

  football::Player* player = nullptr;
};

// Wants nothing, so that the player does as he did.
class DummyGameHumanController final : public PlayerController {
 public:
  void RequestCommand(PlayerCommandQueue&) override {}
};

}  // namespace football
