#pragma once

#include "football/animation/Range.h"
#include "football/ball/PhysicalBall.h"
#include "football/behaviours/PassingTypes.h"

namespace football {

class FootballPlayer;
class Humanoid;
class Player;

// Finds the animations with which a field player passes the ball, and those with which opponents would take it.
class PassSolverAPI {
 public:
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;

  explicit PassSolverAPI(Humanoid& humanoid) : humanoid(humanoid) {}

  // Neither while he kicks already nor while he staggers.
  bool EnteringPassAllowed() const;

  // When and where the ball will be at his feet.
  struct KickPoint {
    float time;
    Vector3 position;
  };
  KickPoint EstimateKickPoint(bool isTwoTouch) const;

  float EstimatePassDuration(Vector3 from, Vector3 to, PassType passType) const;
  // Draws the ball's spin.
  KickDescriptor CalculateKickDescription(Vector3 ballPosition, Vector3 passPosition, float passDuration,
                                          PassType passType, float tolerance);

  // The passer's kick, or none and the reason for it. Throws while he is kicking.
  Result CalculateKickResult(Vector3 passPosition, PassType passType, Vector3 desiredMovementAfterPass,
                             SpeedCategory desiredSpeedAfterPass, bool isTwoTouchKick, BallContactKickType kickType,
                             SkipPassReason& skipPassReason);
  // Makes kick and flight of an option agree whose animations were solved one by one. The receiver's animation is
  // changed in place, so the original and the refined option share it.
  RefineKickAnimationResult RefineKickAnimation(const std::shared_ptr<PassOption>& original, bool isTwoTouchKick,
                                                Vector3 desiredDirectionAfterPass, SpeedCategory desiredSpeedAfterPass);

  // None where the opponent can't get to the ball of the pass. Without a limit he drifts as far as his controller lets
  // him. He may also only wait for it where it comes by.
  Result GetInterceptQueryResult(const PassOption& option, Player& opponent, bool simulatePlayerBeforeKickTime,
                                 std::optional<float> maxHorizontalOffsetPerSecond = {}, bool onlyStanding = false);
  Result TrySolveTrapWithSpeed(const Range& timeOfContactRange, Vector3 desiredDirection, SpeedCategory speed,
                               Player& interceptor, const Result& scheduledKick, bool simulatePlayerBeforeKickTime,
                               bool isHighBall, std::optional<float> trapMaxHorizontalOffsetPerSecond = {});
  bool WillBallPassThroughPlayer(const PassOption& option, Player& opponent);

 private:
  // The wanted kick, and what the player is to do after it.
  struct KickWish {
    std::shared_ptr<KickDescriptor> kick;
    bool isTwoTouch = false;
    BallContactKickType kickType = BallContactKickType::Kick;
    Vector3 movementAfter;
    SpeedCategory speedAfter = SpeedCategory::Stop;
  };

  Result SolveKickCommand(const KickWish& wish, SkipPassReason& skipPassReason);
  Result SolveOwnKick(const KickWish& wish, float orientationAfter);
  bool IsSoonEnough(const FootballerAnimationQueryResult& kick, bool isTwoTouch) const;
  Result SolveOneTouchKick(const KickWish& wish, SkipPassReason& skipPassReason);
  // Lets the ball of the pass fly, and the receiver meet it where it comes down.
  bool AimReceiverAtBall(const PassOption& original, const Result& kick, const KickDescriptor& descriptor);

  Humanoid& humanoid;
  PhysicalBall kickSimulationBall;
};

}  // namespace football
