/*
 * Works out what a footballer's state implies: how hard its kick is, which way it moves and
 * whether it still asks for the same as another. Equals looks first for a tackle, then for a run
 * to a position, then for a block, and compares just the fields that count for what it finds.
 * TackleOf and MovementOf gather such fields into tuples, so that a whole group is compared at
 * once.
 */
#include "tools/animationtests/FootballerInputState.h"

#include "core/helpers/StringFormat.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

constexpr float HardestKick = 65;

auto TackleOf(const FootballerInputState& state) {
  return std::tuple(state.maxErrorPerSecondForTackle, state.maxTimeToEnterTackle, state.abortBallContactForTackle);
}

// A field left out here, such as ballContactHeight, may differ without making two states of
// movement unequal.
auto MovementOf(const FootballerInputState& state) {
  return std::tuple(state.isReceiving, state.isReceivingAtTargetPoint, state.isInPlaceReceiving, state.speedCategory,
                    state.isKicking, state.isHighBall, state.inputDirection, state.orientation,
                    state.celebrationAttitude, state.attitudeVariantSeed, state.lookAtDirection,
                    state.isForceInterrupting, state.trickType, state.defensivePosture, state.kickVelocity,
                    state.kickSpin);
}

}  // namespace

float FootballerInputState::KickStrength() const { return Get2D(kickVelocity).Length(); }

// Not clamped: 13 over the ground gives 0.2, 78 gives 1.2.
float FootballerInputState::KickStrengthNormalized() const { return KickStrength() / HardestKick; }

Vector2 FootballerInputState::InputVectorNormalized() const {
  if (speedCategory == SpeedCategory::Stop) return {};
  // 0 degrees give (0, 1), 90 give (1, 0).
  const auto [sine, cosine] = SinCos(inputDirection * base::DegreesToRadians);
  return {sine, cosine};
}

bool FootballerInputState::Equals(const FootballerInputState& other) const {
  if (isSlideTackling) return other.isSlideTackling && TackleOf(*this) == TackleOf(other);
  if (isStandingTackling) return other.isStandingTackling && TackleOf(*this) == TackleOf(other);
  if (isGoingToPosition)
    return other.isGoingToPosition && targetPosition == other.targetPosition &&
           interceptionSpeed == other.interceptionSpeed && speedCategory == other.speedCategory;
  if (isBallBlocking) return true;
  return MovementOf(*this) == MovementOf(other);
}

std::string FootballerInputState::ToString() const {
  return core::Substitute("{0}={1}, {2}={3}, {4}={5}, {6}={7}", "Orientation", orientation, "InputDirection",
                          inputDirection, "LookAtDirection", lookAtDirection, "SpeedCategory", speedCategory);
}

}  // namespace football
