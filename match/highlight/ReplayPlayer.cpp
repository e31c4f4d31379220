#include "match/highlight/ReplayPlayer.h"

#include "base/Checked.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/scene/GoalkeeperRainbowTarget.h"
#include "match/scene/MatchSceneReferences.h"

namespace match {
namespace {

GoalkeeperRainbowTarget* GoalkeepingTarget() {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  return scene ? scene->goalkeeperRainbowTarget.Get() : nullptr;
}

// Whatever sizes the nodes above it have.
void SetSize(platform::SceneNode& part, float size) {
  const float now = part.Scale().y, local = part.LocalScale().y;
  const float above = local != 0 ? now / local : 1;
  part.SetLocalScale({size / above, size / above, 1});
}

}  // namespace

ReplayMoment MomentOfInput(const HighlightContextBase& context, PlayerId player) {
  ReplayMoment moment = {.tick = context.AnimationTime().ticks, .playerId = player.id};
  if (const auto* target = GoalkeepingTarget()) {
    moment.greenTargetSize = target->greenPart->Scale().y;
    moment.yellowTargetSize = target->yellowPart->Scale().y;
  }
  return moment;
}

void ReplayPlayer::GiveDueInputs() {
  while (context.NumberOfInputs() < int32_t(replay->moments.size())) {
    const int32_t number = context.NumberOfInputs();
    const ReplayMoment& moment = base::At(replay->moments, number);
    if (moment.tick > context.AnimationTime().ticks) return;
    if (auto* target = GoalkeepingTarget()) {
      SetSize(*target->greenPart, moment.greenTargetSize);
      SetSize(*target->yellowPart, moment.yellowTargetSize);
    }
    const auto input = replay->GetNextInput(number);
    context.AddInputData({moment.playerId}, input);
    context.SetUserInput({{{PlayerId{moment.playerId}, input}}});
  }
}

// Also where nobody decided any more: the record ends there.
bool ReplayPlayer::IsTimeUp() const {
  if (replay->timeOutTick > 0 && context.AnimationTime().ticks >= replay->timeOutTick) return true;
  return context.IsTimeFrozen() && context.NumberOfInputs() >= int32_t(replay->moments.size());
}

}  // namespace match
