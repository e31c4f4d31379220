// What is to see of a developer who plays one of the teams.

#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/behaviours/human/HumanController.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/GizmosUtil.h"

namespace football {
namespace {

// Whom he plays, as soon as his team has the ball or is next to it.
void DrawActiveHumanGamer(FootballMatchContext& match) {
  if (!base::Deref(match.proxyAiSettings).enableHumanGamer) return;
  const PlayerId played = match.possession.designatedPlayerOfTeam[AISystem::HumanTeamId];
  GizmosUtil::DrawSphere(base::Deref(match.GetFootballPlayer(played)).Position(), 0.4f, base::Color{0, 0, 1, 1});
}

std::optional<DebugService::PlayerPanelText> ShowHumanControlInputStatus(FootballMatchContext&,
                                                                         FootballPlayer& player) {
  return DebugService::PlayerPanelText(HumanController::ShowHumanControlInputStatus(base::Deref(player.AIPlayer())), 0);
}

}  // namespace

void AddHumanGizmos(Catalogue& catalogue) {
  catalogue.AddMatchGizmo("Human Gamer Gizmo", &DrawActiveHumanGamer, Catalogue::Pass::Scene);
  catalogue.AddTextLine("Human Control - Show Input Status", &ShowHumanControlInputStatus);
}

}  // namespace football
