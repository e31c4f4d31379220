/*
 * Measures how well a clip meets the ball and sums up such measurements. The contact functions
 * read a player's animation controller as it is at the moment of the call and hold the values
 * against fixed limits, while GetMetrics works on plain numbers. Nothing is kept between calls.
 */
#include "football/diagnostics/AnimationEngineStatHelpers.h"

#include <numeric>

#include "base/Checked.h"
#include "football/animation/DravelFootballerAnimationController.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/ball/BallController.h"

namespace football {
namespace {

constexpr float MaxContactDistance = 0.11f;  // the ball's radius
// A long slide has to be a slow one.
constexpr float ShortSlide = 0.5f;
constexpr float MaxSpeedOfShortSlide = 3;
constexpr float MaxSpeedOfLongSlide = 2;

}  // namespace

Vector3 BallContactPositionWorld(const DravelNodeContext& playing, const DravelTransform& player) {
  return player.Matrix().Point(playing.animationSequence.CurrentBallContactInfo().contactPosition);
}

// Call it at the contact itself: the ball, the player and the clip are all taken as they are now.
BallContactRecord ComputeBallContactDistanceForPlayer(const DravelFootballerAnimationController& controller,
                                                      const BallController& ball) {
  const DravelFootballerStateMachineContext& playing = controller.StateMachineContext();
  const Vector3 distance =
      ball.GetPosition() - BallContactPositionWorld(playing.CurrentNodeContext(), controller.CurrentTransform());
  return {.contactDistance = distance,
          .contactAcceptable = distance.Length() <= MaxContactDistance,
          .contactType = base::Deref(playing.CurrentNode()).Metadata().ballContactType};
}

// Needs a current command. At 2.5 m/s a slide of 0.4 m is acceptable, but one of 0.6 m isn't.
PlayerSlidingRecord GetPlayerSlidingForBallContact(const DravelFootballerAnimationController& controller) {
  const DravelFootballerAnimationCommand& command = base::Deref(controller.CurrentCommand());
  const float speed = command.horizontalOffsetPerSecond.Length();
  const Vector3 distance = command.HorizontalOffset();
  const float limit = distance.Length() <= ShortSlide ? MaxSpeedOfShortSlide : MaxSpeedOfLongSlide;
  return {.slideDistance = distance, .slidingSpeed = speed, .slidingAcceptable = speed <= limit};
}

// The order must be ascending, as all but the average are picked by place. Five numbers take the
// one at index 2 twice for the median, four take the mean of those at 1 and 2.
Metrics GetMetrics(std::span<const float> data) {
  if (data.empty()) return {};
  const size_t count = data.size();
  const float sum = std::accumulate(data.begin(), data.end(), 0.0f);
  return {.average = sum / float(count),
          .median = (data[(count - 1) / 2] + data[count / 2]) / 2,
          .minimum = data.front(),
          .maximum = data.back()};
}

}  // namespace football
