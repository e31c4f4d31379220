#pragma once

#include "football/animation/Range.h"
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

  float EstimatePassDuration(Vector3 from, Vector3 to, PassType passType) const;
  // Draws the ball's spin.
  KickDescriptor CalculateKickDescription(Vector3 ballPosition, Vector3 passPosition, float passDuration,
                                          PassType passType, float tolerance);

  // The passer's kick, or none and the reason for it.
  Result CalculateKickResult(Vector3 passPosition, PassType passType, Vector3 desiredMovementAfterPass,
                             SpeedCategory desiredSpeedAfterPass, bool isTwoTouchKick, BallContactKickType kickType,
                             SkipPassReason& skipPassReason);
  // Makes kick and flight of an option agree whose animations were solved one by one.
  RefineKickAnimationResult RefineKickAnimation(const std::shared_ptr<PassOption>& original, bool isTwoTouchKick,
                                                Vector3 desiredDirectionAfterPass, SpeedCategory desiredSpeedAfterPass);

  // None where the opponent can't get to the ball of the pass.
  Result GetInterceptQueryResult(const PassOption& option, Player& opponent, bool simulatePlayerBeforeKickTime);
  Result TrySolveTrapWithSpeed(const Range& timeOfContactRange, Vector3 desiredDirection, SpeedCategory speed,
                               Player& interceptor, const Result& scheduledKick, bool simulatePlayerBeforeKickTime,
                               bool isHighBall, std::optional<float> trapMaxHorizontalOffsetPerSecond = {});
  bool WillBallPassThroughPlayer(const PassOption& option, Player& opponent);

 private:
  Humanoid& humanoid;
};

}  // namespace football
