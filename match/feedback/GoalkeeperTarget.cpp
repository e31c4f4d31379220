/*
 * Shows the target with which the user's goalkeeper is steered, for as long as the object lives.
 * The mode given to the constructor settles which of two scene objects that is: a plain one of
 * fixed size, or the rainbow target, whose size depends on the distance of the shot. UpdateTime
 * and UpdateScale do nothing for the plain one.
 */
#include "match/feedback/GoalkeeperTarget.h"

#include "base/Checked.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/mechanics/SlingshotUtil.h"
#include "match/scene/GoalkeeperRainbowTarget.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/settings/SimulationSettings.h"

namespace match {
namespace {

// Looked up anew each time, as the scene may go first. The destructor accepts null; the
// constructor and the position methods need a node.
platform::SceneNode* Node(bool isReaction) {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (!scene) return nullptr;
  if (isReaction) return scene->goalkeeperTarget.Get();
  return scene->goalkeeperRainbowTarget ? &scene->goalkeeperRainbowTarget->Node() : nullptr;
}

}  // namespace

GoalkeeperTarget::GoalkeeperTarget(const HighlightContextBase& context, GoalkeeperDefendingMode mode)
    : isReaction(IsReaction(mode)) {
  const GoalkeeperSettings& settings = SimulationSettings::I().goalkeeperSettings;
  platform::SceneNode& node = base::Deref(Node(isReaction));
  node.SetActive(true);
  if (isReaction) {
    // The setting is a radius and the scale a diameter: 0.4 gives 0.8.
    const float size = 2 * settings.reactionJoystickTargetRadius;
    node.SetLocalScale({size, size, 1});
    return;
  }
  const float distance = context.GetPlayerDistanceFromGoal(context.LastPlayerWithBallId(), context.GetMyTeamId());
  const float size = settings.gkRainbowTarget.targetSize.Evaluate(distance);
  // The goal's plane runs along y and z, so the thickness along x stays 1.
  node.SetLocalScale({1, size, size});
  GoalkeeperRainbowTarget& target = *MatchSceneReferences::Instance()->goalkeeperRainbowTarget;
  target.Initialize(SlingshotUtil::GetNormalizedShootingDiff(context.VeskDesignatedPlayerId(),
                                                             context.DefendingGoalkeeperPlayerId()));
  target.Reset(size);
}

GoalkeeperTarget::~GoalkeeperTarget() {
  if (platform::SceneNode* node = Node(isReaction)) node->SetActive(false);
}

Vector3 GoalkeeperTarget::Position() const { return base::Deref(Node(isReaction)).Position(); }

void GoalkeeperTarget::SetPosition(Vector3 position) { base::Deref(Node(isReaction)).SetPosition(position); }

void GoalkeeperTarget::UpdateTime(float ratio) {
  if (!isReaction) MatchSceneReferences::Instance()->goalkeeperRainbowTarget->UpdateTime(ratio);
}

void GoalkeeperTarget::UpdateScale(const HighlightContextBase& context) {
  if (!isReaction) MatchSceneReferences::Instance()->goalkeeperRainbowTarget->UpdateScale(context);
}

float GoalkeeperTarget::GreenRadius() const {
  // Half the green part's current height, so a scale of 0.6 gives 0.3. The plain target has no
  // green part, hence 0.
  return isReaction ? 0 : MatchSceneReferences::Instance()->goalkeeperRainbowTarget->greenPart->Scale().y / 2;
}

}  // namespace match
