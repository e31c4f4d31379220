/*
 * Draws two rings around a player's feet in each late update, one for standing and one for sliding
 * tackles. The radii come from the AI settings of the match he plays in, so changed settings show
 * in the next frame.
 */
#include "tools/sandboxes/NewTacklingDebugger.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/animation/DravelAnimationController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/PlayerStatsModel.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/debug/Gizmos.h"
#include "platform/scene/SceneNode.h"

namespace football {
namespace {

constexpr base::Color Standing = {1, 0.9f, 0.2f, 1}, Sliding = {1, 0.35f, 0.2f, 1};

const DravelAnimationController* ControllerOn(const platform::SceneNode& node) {
  const auto* view = node.GetComponent<DravelAnimationControllerView>();
  return view ? view->AnimationController().get() : nullptr;
}

}  // namespace

bool NewTacklingDebugger::ShowVisualizations() const {
  const auto* controller = ControllerOn(Node());
  return alwaysShow || (controller && controller->HasBall());
}

void NewTacklingDebugger::OnLateUpdate() {
  const auto* controller = ControllerOn(Node());
  // The controller is checked again because alwaysShow lets a player through who has none.
  if (!ShowVisualizations() || !controller) return;
  const ProxyAiSettings& settings = base::Deref(base::Deref(controller->Context()).proxyAiSettings);
  // The distance run in the meantime widens both rings: 0.3 seconds at 7 m/s, for example, would
  // add 2.1 m.
  const float run = settings.tackleExtrapolationTime * PlayerStatsModel().runSpeed;  // until they meet
  // Slightly raised, so that the pitch doesn't cover the rings.
  const Vector3 feet = Get2D(Node().Position()) + Vector3{0, 0.05f, 0};
  platform::DebugGizmos().Circle(feet, settings.standingTackleMaxDistance + run, Standing);
  platform::DebugGizmos().Circle(feet, settings.slidingTackleMaxDistance + run, Sliding);
}

}  // namespace football
