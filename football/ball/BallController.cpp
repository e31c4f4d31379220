/*
 * Moves the ball through a tick and keeps what others ask about it: the states before and after
 * the update, past positions and predictions. InternalBeforeUpdate saves the old state,
 * InternalUpdate moves the physical ball, adds an outer offset and looks whether it left the
 * pitch, and PrepareForNextTick extends the history and predicts anew. Kicks and placements
 * refresh the predictions at once, so they hold within the same tick.
 */
#include "football/ball/BallController.h"

#include "base/Checked.h"
#include "base/Rounding.h"
#include "core/QvLog.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballEventListener.h"

namespace football {

void OffsetContext::VisitFields(StateFields& fields) {
  fields("StartTime", startTime)("EndTime", endTime)("OffsetPerSecond", offsetPerSecond);
}

void BallFrameState::VisitFields(StateFields& fields) { fields("Position", position)("Rotation", rotation); }

void BallController::BallControllerState::VisitFields(StateFields& fields) {
  fields("CurrentBallState", currentBallState)("PreviousBallState", previousBallState);
  fields("BallOutOfFieldReported", ballOutOfFieldReported)("IsPhysicsControlled", isPhysicsControlled);
  fields("BallPosHistory", ballPosHistory)("OffsetContext", offsetContext);
}

void BallController::Init(FEStateCollector& collector, const PitchDescription& pitch) {
  collector.AddState("BallController", state);
  pitchDescription = pitch;

  collector.BeginSection("PhysicalBall");
  physicalBall.RegisterTo(collector);
  collector.EndSection();
  // The ball has to lie on the ground before the first predictions are made from it.
  physicalBall.SetPosition({0, BallRadius, 0});
  defaultSimulationParams = physicalBall.SimParams();

  collector.AddState("Predictions", predictions);
  predictions.Update(physicalBall);
}

void BallController::Kick(const KickDescriptor& kick) {
  // A length is finite only if all components are, so this finds NaN and infinity alike. With a
  // trajectory the velocities aren't checked.
  const bool isNumber = std::isfinite(kick.velocity.Length()) && std::isfinite(kick.angularVelocity.Length());
  if (!kick.trajectory && !isNumber) return core::QvLog::Error("The ball can't follow " + kick.ToString());
  physicalBall.Kick(kick);
  predictions.Update(physicalBall);
}

void BallController::SetPosition(Vector3 position) {
  if (!(position.y >= BallRadius)) position.y = BallRadius;  // also for NaN
  physicalBall.SetPosition(position);
  state.currentBallState.position = position;
  predictions.Update(physicalBall);
}

void BallController::SetRotation(Quaternion rotation) {
  physicalBall.SetRotation(rotation);
  state.currentBallState.rotation = rotation;
}

void BallController::ResetState() {
  physicalBall.SetVelocity({});
  physicalBall.SetAngularVelocity({});
  physicalBall.SetRotation({});
}

// Leaves the frame states and the predictions as they were; ApplyInitialState and
// PrepareForNextTick bring them up to date.
void BallController::ResetState(Vector3 position) {
  physicalBall.SetPosition(position);
  ResetState();
}

void BallController::ApplyInitialState() {
  // Both states become equal, so the ball shows no movement from its former place.
  state.currentBallState = state.previousBallState = {physicalBall.Position(), physicalBall.Rotation()};
}

void BallController::PrepareForNextTick() {
  state.ballPosHistory.Add(GetPosition());
  predictions.Update(physicalBall);
}

Vector3 BallController::GetPredictedBallPosition(float seconds) const {
  const float tick = base::HalfToEven(seconds / TickDuration);
  // Halves go to the even tick: 2.5 becomes 2 and 3.5 becomes 4. The limit is applied before the
  // conversion, so a very long time can't overflow the integer and gives the last prediction.
  return base::At(predictions.Positions(), int64_t(std::min(tick, float(BallPredictions::Count - 1))));
}

Vector3 BallController::GetAveragePositionInPast_ms(float duration) const {
  if (state.ballPosHistory.IsEmpty()) return predictions.At(0);
  // One more than the ticks in the span, since both ends count: three ticks ask for four
  // positions, and a duration of 0 for one.
  return state.ballPosHistory.Average(int32_t(duration / TickDuration_ms) + 1);
}

void BallController::InternalBeforeUpdate(const AnimationTime&) { state.previousBallState = state.currentBallState; }

void BallController::InternalUpdate(const AnimationTime& time) {
  // While the ball is carried, neither offsets nor the check for leaving the pitch apply.
  if (!state.isPhysicsControlled) return;
  physicalBall.Tick(time.deltaTime);
  ApplyExternalOffset(time);
  state.currentBallState = {physicalBall.Position(), physicalBall.Rotation()};
  CheckAndReportBallOutOfField(time);
}

void BallController::ApplyExternalOffset(const AnimationTime& time) {
  const auto& offset = state.offsetContext;
  // offset refers to the member itself, so after the reset the next line finds it empty and
  // returns.
  if (offset && time.time > offset->endTime) state.offsetContext.reset();
  if (!offset || time.time < offset->startTime) return;
  // A ball that goes a planned way is back on it in each tick.
  const float duration = physicalBall.InPrecalculatedMode() ? time.time - offset->startTime : 0;
  // At 0.5 s after the start, with 1 m/s and a tick of 0.02 s, a planned ball is moved by the
  // whole 0.52 m, a free one by 0.02 m, as it keeps its earlier shifts.
  physicalBall.SetPosition(GetPosition() + offset->offsetPerSecond * (duration + time.deltaTime));
}

void BallController::SetFootballEventListener(IFootballEventListener* listener) {
  footballEventListener = listener;
  // Setting a listener, even the same one, lets the next exit be reported again.
  state.ballOutOfFieldReported = false;
}

void BallController::CheckAndReportBallOutOfField(const AnimationTime& time) {
  if (!footballEventListener || state.ballOutOfFieldReported) return;
  const Vector3 position = GetPosition();
  const float beyondGoalLine = std::abs(position.x) - pitchDescription.HalfSizeX();
  // The centre of the ball counts, and a ball exactly on a line is still in. Beyond both lines at
  // a corner, the goal line decides.
  if (beyondGoalLine <= 0 && std::abs(position.z) <= pitchDescription.HalfSizeZ()) return;

  auto type = BallEventType::BallOut;
  if (beyondGoalLine > 0) {
    // A hard shot is half a metre behind the line by now, and may have crossed it outside the posts.
    const Vector3 from = physicalBall.PreviousPosition();
    const float way = std::abs(position.x) - std::abs(from.x);
    // Goes back along the last tick to the line: from x 49.8 to 50.3 with the line at 50,
    // beyondGoalLine is 0.3 and way 0.5, so 0.6 of the movement is taken off. If the tick didn't
    // begin inside the line, the present position is used, which also rules out a division by
    // zero.
    const Vector3 atLine = way > beyondGoalLine ? position - (position - from) * (beyondGoalLine / way) : position;
    const bool isInGoal = atLine.y < pitchDescription.goalFrameHeight &&
                          std::abs(atLine.z) < pitchDescription.GoalFrameHalfWidth() && beyondGoalLine < 1;
    type = isInGoal ? BallEventType::GoalScored : BallEventType::GoalOut;
  }
  state.ballOutOfFieldReported = true;
  footballEventListener->ReportFootballEvent(BallEvent(time, type, position, 0));
}

}  // namespace football
