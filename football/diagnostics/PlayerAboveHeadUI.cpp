/*
 * Builds the text above a player's head from the state of his animation: the current clip alone,
 * or during a transition both clips with their phases and the progress between them.
 */
#include "football/diagnostics/PlayerAboveHeadUI.h"

#include "core/helpers/StringFormat.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/FootballPlayer.h"

namespace football::PlayerAboveHeadUI {
namespace {

// Lets the panel be written even when there is no node.
std::string NameOf(const FootballerAnimationNode* node) { return node ? node->ToString() : "NULL"; }

}  // namespace

std::optional<DebugService::PlayerPanelText> PlayingAnimationDebugUI(FootballMatchContext&, FootballPlayer& player) {
  const DravelFootballerStateMachineContext& context = player.AnimationController().StateMachineContext();
  const std::string current = NameOf(context.CurrentNode());
  // The two line breaks give this text the same three lines as the one for a transition.
  if (!context.TransitionInProgress()) return DebugService::PlayerPanelText(current + "\n\n", 0);
  // The previous clip stands on top, the current one at the bottom. A progress of 0.35 shows as
  // 35%.
  return DebugService::PlayerPanelText(
      core::Substitute("{0}  ph={1:F2}\n{2:F0}%\n{3}  ph={4:F2}", NameOf(context.PreviousNode()),
                       context.PreviousNodeContext().animationSequence.CurrentPhase(),
                       context.baseLayer.currentTransitionProgress * 100, current,
                       context.CurrentNodeContext().animationSequence.CurrentPhase()),
      0);
}

}  // namespace football::PlayerAboveHeadUI
