#pragma once

#include <memory>
#include <optional>

#include "football/animation/DravelFootballerAnimationController.h"
#include "football/match/ActionOptions.h"

namespace football {

class Humanoid;
class PassData;

enum class OpponentPassInteractionType : int32_t { Intercept, ForceIntercept, AttemptIntercept, Deflect };

// Lets a field player step into somebody's pass: to take it, or only to reach for it.
class PassInteractionAPI final : IBallContactModifier {
 public:
  using Result = std::shared_ptr<FootballerAnimationQueryResult>;

  explicit PassInteractionAPI(Humanoid& humanoid) : humanoid(humanoid) {}

  // None without a pass, and where he can't get there. A forced intercept drifts as far as it has to, unless there is a
  // limit.
  Result GetInteractionForActivePass(OpponentPassInteractionType type,
                                     std::optional<float> maxHorizontalOffsetPerSecond = {});
  Result GetInteractionForPassData(const PassData* pass, OpponentPassInteractionType type,
                                   std::optional<float> maxHorizontalOffsetPerSecond = {});
  // He does it. Queue the command that is returned, so that he goes on with it.
  PlayerCommand ApplyPassInteraction(const std::shared_ptr<PassData>& pass, const Result& interaction,
                                     OpponentPassInteractionType type);

 private:
  Result SolveAttempt(const PassData& pass);

  // A deflected ball springs off the foot that would have stopped it.
  void OnWillKick(BallContactType) override {}
  void OnKickAboutToHappen() override {}
  void OnPreBallContact(BallContactDescriptor& descriptor) override;
  bool ShouldAllowBallContactAbort(BaseFootballPlayer&, const BallContactDescriptor&) override { return true; }

  Humanoid& humanoid;
  IBallContactModifier* usual = nullptr;  // whose place he takes until he has deflected the ball
};

}  // namespace football
