#include "football/decisions/OTPSolver.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football::OTPSolver {
namespace {

constexpr float UnknownReceive = 5;  // seconds until his contact, where he waits for none

}  // namespace

std::shared_ptr<FootballerAnimationQueryResult> SolveOneTouchKick(FootballPlayer& player,
                                                                  const std::shared_ptr<KickDescriptor>& kickDescriptor,
                                                                  BallContactKickType kickType) {
  FootballMatchContext& match = player.MatchContext();
  const ProxyAiSettings& settings = *match.proxyAiSettings;
  const PlayerActionContext& context = static_cast<Humanoid&>(base::Deref(player.BaseHumanoid())).Context();
  const AnimationTime& now = match.CurrentTime();
  const auto& receive = context.currentAnimationQueryResult;
  const float receiveEnd = receive ? receive->CompletionTime() : now.time + UnknownReceive;
  if (receiveEnd <= now.time + 2 * TickDuration) return nullptr;

  const auto& incoming = context.trap.targetKickData;
  const float towardsBall =
      GFUtil::ConvertDirectionToOrientation(player.Position(), match.ballController->GetPosition());
  for (const SpeedCategory speed : {SpeedCategory::Sprint, SpeedCategory::Run, SpeedCategory::Stop}) {
    BallContactQuery query = {.footballPlayer = &player,
                              .ballOutgoingVelocity = base::Deref(kickDescriptor).velocity,
                              .speedBeforeContact = speed,
                              .speedAfterContact = speed,
                              .isHighBall = !incoming || incoming->IsHighBall(),
                              .contactType = ToBallContactType(kickType),
                              .tolerablePositionalErrorPerSecond = settings.maxOneTouchKickSlidingPerSecond,
                              .timeOfContactRange = {0, receiveEnd + settings.maxAdditionalTimeForSolvingOneTouch},
                              .allowForceInterrupt = true,
                              .scheduledKick = incoming ? incoming->KickResult() : nullptr};
    const auto result = base::Deref(match.footballerCommandGenerator).ProcessBallContactQuery(now, query);
    if (!result) continue;
    if (std::abs(base::DeltaAngle(result->orientationAtPosition, towardsBall)) > settings.maxAngleAllowedOneTouch)
      continue;
    result->command->kickDescriptor = kickDescriptor;
    return result;
  }
  return nullptr;
}

}  // namespace football::OTPSolver
