/*
 * Finds an animation with which the receiver can meet a pass at a chosen point, and packs it with
 * the passer's kick into a PassOption. Next asks the animation generator for a trap, or for a kick
 * when there is one-touch data, at one speed after another. nextSpeed and shotVelocity keep their
 * values between calls, so an instance serves a single pass and is then used up.
 */
#include "match/mechanics/VeskPassSolverAPI.h"

#include <array>

#include "base/Checked.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/match/FootballPlayer.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/settings/SimulationSettings.h"

namespace match {
namespace {

using football::BallContactType;
using football::SpeedCategory;

// A tap beside a player means the player.
Vector3 DrawTowards(Vector3 point, Vector3 player) {
  // Pulls the point 1.25 towards the player but never past him: one 5 away ends up 3.75 away, one
  // 1 away becomes his own position. The early answer also keeps a distance of zero out of the
  // division.
  constexpr float Nearer = 1.25f;
  const float distance = Distance(point, player);
  return distance <= Nearer ? player : point + (player - point) * (Nearer / distance);
}

}  // namespace

std::shared_ptr<football::KickDescriptor> OneTouchData::CalculateKickParams(const HighlightContextBase& context,
                                                                            Vector3 from) const {
  // The centre of a ball lying on the ground is one radius up, so a lower target is raised to
  // that.
  const Vector3 target = {targetPosition.x, std::max(targetPosition.y, football::BallRadius), targetPosition.z};
  return context.MatchContext().memory.New<football::KickDescriptor>(
      football::ShootSolverAPI::CalculateKickDescriptorWithSpeed(from, target, speed, spin,
                                                                 context.SimulationRandomGenerator(), true));
}

// Context, passer and receiver are held by reference and must outlive the options; the one-touch
// data is copied.
ThroughPassOptions::ThroughPassOptions(HighlightContextBase& context, football::Humanoid& passer,
                                       football::Player& targetPlayer, Vector3 passPosition,
                                       football::PassType passType, bool isInPlace,
                                       const std::optional<OneTouchData>& oneTouchData)
    : context(context),
      passer(passer),
      targetPlayer(targetPlayer),
      passPosition(DrawTowards(passPosition, targetPlayer.Position())),
      passType(passType),
      isInPlace(isInPlace),
      oneTouchData(oneTouchData) {}

std::shared_ptr<football::PassOption> ThroughPassOptions::Next() {
  constexpr std::array speeds = {SpeedCategory::Sprint, SpeedCategory::Run};
  football::FootballMatchContext& match = context.MatchContext();
  const auto& kickResult = passer.CurrentAnimationResult();
  if (!kickResult) return nullptr;  // he isn't kicking

  while (nextSpeed < speeds.size()) {
    // The index moves on before the speed is tried, so a speed that failed isn't tried again and
    // the next call goes on with the other.
    const SpeedCategory speed = speeds[nextSpeed++];
    football::ReceiveAtPointQuery query = {
        .footballPlayer = &static_cast<football::FootballPlayer&>(targetPlayer.FootballPlayer()),
        .position = passPosition,
        .speedBeforeContact = speed,
        .contactType = BallContactType::Trap,
        .speedAfterContact = speed,
        .dribbleOrientation =
            football::GFUtil::ConvertDirectionToOrientation(passPosition, targetPlayer.Team().OpponentGoalPosition()),
        .ballSourcePosition = kickResult->ReachedPosition(),
        .maxErrorPerSecond = SimulationSettings::I().passingSettings.maxErrorPerSecondForPass};
    if (oneTouchData) {
      query.contactType = BallContactType::Kick;
      // An estimate from the planned point, made once and kept for the other speed: the query
      // wants the outgoing velocity before the real contact point is known.
      if (!shotVelocity) shotVelocity = oneTouchData->CalculateKickParams(context, passPosition)->velocity;
      query.ballOutgoingVelocity = *shotVelocity;
    }
    auto& generator = base::Deref(match.footballerCommandGenerator);
    const auto receive = isInPlace ? generator.ProcessReceiveAtPointInPlaceQuery(match.CurrentTime(), query)
                                   : generator.ProcessReceiveAtPointQuery(match.CurrentTime(), query);
    if (!receive) continue;

    std::shared_ptr<football::ReceiverKickOption> kick;
    if (oneTouchData) {
      // Now the contact point is known and may differ from passPosition, so the kick is worked out
      // again from there.
      receive->command->kickDescriptor = oneTouchData->CalculateKickParams(context, receive->ReachedPosition());
      kick = match.memory.New<football::ReceiverKickOption>();
      kick->shootAICommand = football::PlayerCommand::NewShoot(
          match, match.memory.New<football::ShootOption>(receive, true, football::KickType::Regular));
    }
    return match.memory.New<football::PassOption>(targetPlayer.Id().id, passType, football::BallContactKickType::Kick,
                                                  receive, kickResult, !passer.FootballPlayer().HasBall(), kick);
  }
  return nullptr;
}

}  // namespace match
