#pragma once

#include <optional>
#include <vector>

#include "football/animation/DravelGoalkeeperAnimationController.h"
#include "football/animation/GoalkeeperQueries.h"
#include "tools/sandboxes/PanelBehaviour.h"

namespace football {

// Has a goalkeeper do what a developer wants, in a scene whose match is played by a RevaziroVivariHostraRunner: a dive
// that is chosen in a panel, to which a ball comes that fits it, or the answer to a shot at a chosen place, as in a
// match.
//
//   J       dives, or shoots          arrows  walk, with Shift he sprints, with Ctrl he walks slowly
//   L       has him collect the ball  Space   puts both back
class DravelGoalkeeperTestController final : public PanelBehaviour {
 public:
  static constexpr float ShortestFlight = 0.3f, LongestFlight = 5;

  // A dive.
  GoalkeeperBallContactType ballContactType = GoalkeeperBallContactType::Catch;
  int32_t ballContactSideDistance = 2;  // 0 to 5
  int32_t ballContactHeight = 4;        // 0 to 10, even
  float ballKickSpeed = 30;             // m/s, of the ball that comes to it

  bool isInInteractiveShotMode = false;
  Vector3 interactiveShotTargetPosition;
  float interactiveShotFlightTime = 1;

  bool isLow = true;  // how he stands while he walks
  bool showBallTrajectory = false;
  bool enableAnimationDebug = false;  // shows where the clips of that contact meet the ball

  void Reset();
  void PerformDive();
  void Collect();
  void Shoot();  // nothing while a ball is on its way

  bool IsBallKicked() const { return ballKicked; }
  const std::vector<Vector3>& BallTrajectory() const { return ballTrajectory; }

 private:
  // How the last shot was answered.
  struct Answer {
    ShotInterceptionSolverResult interception;
    std::optional<Vector3> divePosition;
  };

  void OnStart() override;
  void OnUpdate() override;
  void Draw() override;

  void ReadKeys();
  void Command(DravelGoalkeeperStateMachineParameters parameters);
  void Walk();
  bool IsDiving() const;
  void SendBallToDive();
  void KickBall(const KickDescriptor& kick, float secondsAgo = 0);

  void DrawAnswer() const;
  void ShowContacts();
  void DrawReports() const;
  void DrawDiveSettings();
  void DrawShotSettings();

  FootballMatchContext& Match() const { return base::Deref(body->Context()); }

  std::shared_ptr<DravelGoalkeeperAnimationController> body;
  int32_t commandTick = -1;  // the first that carries out the last command
  bool ballKicked = false;
  std::vector<Vector3> ballTrajectory;
  std::optional<Answer> answer;
  std::vector<base::Handle<platform::SceneNode>> contactMarkers;
  GoalkeeperBallContactType markedType = GoalkeeperBallContactType::None;
};

}  // namespace football
