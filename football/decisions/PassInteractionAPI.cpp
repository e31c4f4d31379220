#include "football/decisions/PassInteractionAPI.h"

#include <limits>

#include "football/ai/Player.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/PhysicalCollider.h"
#include "football/decisions/Humanoid.h"
#include "football/decisions/PassSolverAPI.h"
#include "football/decisions/TrapAction.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

constexpr float DeflectSpeed = 5;  // m/s

}  // namespace

PassInteractionAPI::Result PassInteractionAPI::GetInteractionForActivePass(
    OpponentPassInteractionType type, std::optional<float> maxHorizontalOffsetPerSecond) {
  return GetInteractionForPassData(humanoid.MatchContext().passContext->ActivePass().get(), type,
                                   maxHorizontalOffsetPerSecond);
}

PassInteractionAPI::Result PassInteractionAPI::GetInteractionForPassData(
    const PassData* pass, OpponentPassInteractionType type, std::optional<float> maxHorizontalOffsetPerSecond) {
  if (!pass) return nullptr;
  Player& player = *humanoid.FootballPlayer().AIPlayer();
  const auto intercept = [&](std::optional<float> limit) {
    return humanoid.PassSolverAPI()->GetInterceptQueryResult(*pass->passOption, player, false, limit);
  };
  switch (type) {
    case OpponentPassInteractionType::Intercept: return intercept({});
    case OpponentPassInteractionType::ForceIntercept:
      return intercept(maxHorizontalOffsetPerSecond.value_or(std::numeric_limits<float>::max()));
    case OpponentPassInteractionType::AttemptIntercept:
    case OpponentPassInteractionType::Deflect: return SolveAttempt(*pass);
  }
  throw base::ArgumentOutOfRangeException("opponentPassInteractionType");
}

PassInteractionAPI::Result PassInteractionAPI::SolveAttempt(const PassData& pass) {
  constexpr float MaxDelay = 0.1f;  // seconds
  FootballMatchContext& match = humanoid.MatchContext();
  const float timeLeft = pass.ReceiveTime() - match.CurrentTime().time;
  for (const SpeedCategory speed : TrapAction::SpeedsForIntercept) {
    Result attempt = base::Deref(match.footballerCommandGenerator)
                         .ProcessTrapAttemptQuery(match.CurrentTime(),
                                                  {.footballPlayer = &humanoid.FootballPlayer(),
                                                   .maxTimeForTrapAttempt = timeLeft,
                                                   .speedBeforeAttempt = speed,
                                                   .speedAfterAttempt = speed},
                                                  timeLeft);
    if (attempt && attempt->command && attempt->CompletionTime() <= pass.ReceiveTime() + MaxDelay) return attempt;
  }
  return nullptr;
}

PlayerCommand PassInteractionAPI::ApplyPassInteraction(const std::shared_ptr<PassData>& pass, const Result& interaction,
                                                       OpponentPassInteractionType type) {
  Player& player = *humanoid.FootballPlayer().AIPlayer();
  const PlayerCommand command = TrapAction::Start(humanoid, interaction, pass);
  humanoid.Context().trap.lastAttemptTime = base::Deref(pass).KickTime();
  if (type == OpponentPassInteractionType::Deflect) {
    IBallContactModifier*& modifier = humanoid.FootballPlayer().AnimationController().ballContactModifier;
    if (modifier != this) {
      usual = modifier;
      modifier = this;
    }
    humanoid.Context().deflectsNextContact = true;
  }
  player.PlayerCollider().enabled = true;
  player.RiggingContext().AddPlayerImmuneToStaggers(player);
  return command;
}

void PassInteractionAPI::OnPreBallContact(BallContactDescriptor& descriptor) {
  DravelFootballerAnimationController& body = humanoid.FootballPlayer().AnimationController();
  body.ballContactModifier = std::exchange(usual, nullptr);
  if (!std::exchange(humanoid.Context().deflectsNextContact, false)) {
    if (body.ballContactModifier) body.ballContactModifier->OnPreBallContact(descriptor);
    return;
  }
  const float way = body.CurrentTransform().orientation + body.StateMachineParameters().orientation;
  descriptor.isSuccessfulContact = true;  // of a mere attempt
  descriptor.ballContactType = BallContactType::Kick;
  descriptor.kickDescriptor =
      humanoid.MatchContext().memory.New<KickDescriptor>(GFUtil::ConvertOrientationToDirection(way) * DeflectSpeed);
}

}  // namespace football
