/*
 * Runs the AI of a match from tick to tick. The constructor builds both teams,
 * OnPostInitialization completes them once the players have their places, and Process then works
 * in a fixed order: record the world, let the teams act, find out who is on the ball and publish
 * it. Teams acting in a tick therefore still see the possession found in the tick before. The
 * results are kept in runtimeState, which is registered with the collector, and a short form of
 * them is copied into the context's possession.
 */
#include "football/ai/AISystem.h"

#include "base/Rounding.h"
#include "football/ai/HumanGamer.h"
#include "football/ai/MatchDirector.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/TeamOffsideService.h"
#include "football/ball/BallController.h"
#include "football/behaviours/PlayerController.h"
#include "football/behaviours/human/HumanTeamController.h"
#include "football/behaviours/human/InputProviders.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"
#include "football/match/PitchDeploymentData.h"

namespace football {

AISystem::AISystem(FootballMatchContext& matchContext, FEStateCollector& collector)
    : switches(matchContext.config->switches), matchContext(matchContext) {
  // Entered first, so that whatever is built below already finds this system in the context.
  matchContext.aiMaster = this;
  collector.AddState("RuntimeData", runtimeState);
  runtimeState.mentalImages.Reserve(matchContext.proxyAiSettings->mentalImagesMaxCount);
  const PitchDeploymentData& deployment = *matchContext.pitchDeploymentData;
  const FootballMatchConfig& config = *matchContext.config;
  const int32_t humanSide = deployment.aiTeamIsOnLeftSide ? 1 : -1;
  collector.BeginSection("HumanTeam");
  // The two sides are opposite signs, and exactly one of the teams begins with the ball.
  teams[0] = std::make_unique<Team>(*this, HumanTeamId, humanSide, !deployment.aiTeamHasTheBall,
                                    base::Deref(config.humanTeamAIDifficulty), collector);
  collector.EndSection();
  collector.BeginSection("AITeam");
  teams[1] = std::make_unique<Team>(*this, AITeamId, -humanSide, deployment.aiTeamHasTheBall,
                                    base::Deref(config.aITeamAIDifficulty), collector);
  collector.EndSection();
  // Only now do both teams exist, so a player being set up can already reach his opponents.
  for (auto& team : teams) team->InitPlayers(collector);

  PlayerList humanTeam;
  teams[0]->GetActivePlayers(humanTeam);
  // Player 0 stands in when nobody is active: DesignatedPossessionPlayer() dereferences this
  // pointer without a check, so it must never be null.
  runtimeState.designatedPossessionPlayer = humanTeam.empty() ? &teams[0]->Player(0) : humanTeam[0];
  matchDirector = std::make_unique<football::MatchDirector>(*this, collector);
  if (matchContext.proxyAiSettings->enableMovementDiagnostics)
    movementDiagnosticsReporter = std::make_unique<football::MovementDiagnosticsReporter>();
}

// Defined here because the header only forward-declares the types held by unique_ptr, and deleting
// them needs the complete types.
AISystem::~AISystem() = default;

void AISystem::OnPostInitialization(FEStateCollector& collector) {
  if (matchContext.proxyAiSettings->enableHumanGamer) SetUpHumanGamer();
  for (auto& team : teams) team->OnPostInitialization(collector);
  // Fills the context's possession before the first tick, so that its readers needn't wait for
  // Process.
  ReportPossession();
}

// Puts a user in charge of team 0. Without an input device the dummy controller stays, so the rest
// of the set-up is the same in both cases.
void AISystem::SetUpHumanGamer() {
  Team& team = *teams[0];
  std::unique_ptr<PlayerController> controller = std::make_unique<DummyGameHumanController>();
  if (const platform::InputState* input = matchContext.config->input)
    controller = std::make_unique<HumanController>(std::make_unique<GamepadFullAttackProvider>(*input));
  humanTeamController = std::make_unique<BasicHumanTeamController>(team, std::move(controller));
  team.AddHumanGamer(*humanTeamController);
  // The user starts with the one on the ball, else the set piece taker. If that is nobody or an
  // opponent, it is the team's own designated player.
  Player* first = PlayerWithBall() ? PlayerWithBall() : SetPieceTaker();
  team.SelectPlayer(first && &first->Team() == &team ? *first : team.DesignatedTeamPossessionPlayer());
}

Player* AISystem::GetPlayer(PlayerId player) const {
  if (player.id < 0 || player.id >= PlayersInMatch) return nullptr;
  return &teams[size_t(player.TeamId())]->Player(player.PlayerIdInTeam());
}

Player* AISystem::PlayerWithBall() const {
  const FootballPlayer* player = matchContext.PlayerWithBall();
  return player ? player->AIPlayer() : nullptr;
}

PlayerId AISystem::GetPlayerWithBallId() const {
  const Player* player = PlayerWithBall();
  return player ? player->Id() : PlayerId();
}

Player* AISystem::SetPieceTaker() const { return GetPlayer(matchContext.GetSetPieceTaker()); }

// Maps the balance of -20 to 20 seconds onto 0 to 1. At -10 the inner sum is 0.25, so team 0 gets
// 0.75 and team 1 gets 0.25; the two factors add up to 1.
float AISystem::GetPossessionFactor(int32_t teamId) const {
  return 1 - std::abs(0.5f + runtimeState.possessionXSeconds / PossessionSeconds * 0.5f - float(teamId));
}

const MentalImage& AISystem::GetMentalImage(float history_ms) const {
  const MentalImages& images = runtimeState.mentalImages;
  if (images.Count() == 0) throw base::InvalidOperationException("No mental image before the first tick");
  // Rounded to whole ticks, with halves going to the even number: 2.5 ticks give image 2. A time
  // further back than the images reach gives the oldest one.
  const int32_t age = std::clamp(base::ToNearestEven(history_ms / TickDuration_ms), 0, images.Count() - 1);
  // The image is told its age in whole ticks, not the time that was asked for.
  images[age].HandOut(*this, TickDuration_ms * float(age));
  return images[age];
}

// Looks only at the team that is nearer the ball, so the list is empty while neither is.
base::FixedList<PlayerId, PlayersInTeam> AISystem::CheckAndReportOffside() const {
  base::FixedList<PlayerId, PlayersInTeam> offside;
  const Team* team = BestPossessionTeam();
  if (!team) return offside;
  const float line = team->OpponentTeam().GetOffsideLine(0);
  const auto side = float(team->GetSide());
  // Multiplying by side lets one comparison serve both directions. With side 1 the team attacks
  // towards negative x: for a line at -30, a player at -32 gives -30 > -32 and is listed. One who
  // is level with the line isn't.
  for (const Player* player : team->AllPlayers())
    if (line * side > player->Position().x * side) offside.push_back(player->Id());
  return offside;
}

bool AISystem::IsPlayerInOffside(PlayerId player) const {
  const auto offside = CheckAndReportOffside();
  return std::find(offside.begin(), offside.end(), player) != offside.end();
}

// The contact position reported is the player's own position, not a point on the ball.
void AISystem::OnBallCollisionWithPlayer(BaseFootballPlayer& player) {
  matchContext.eventHub->ReportBallCollisionWithPlayer({.player = &player,
                                                        .contactPosition = player.Position(),
                                                        .contactTime = matchContext.CurrentTime(),
                                                        .contactWithBallType = ContactWithBallType::CollisionWithBall});
}

void AISystem::Process() {
  const ProxyAiSettings& settings = *matchContext.proxyAiSettings;
  matchContext.ballController->PrepareForNextTick();
  if (movementDiagnosticsReporter) movementDiagnosticsReporter->Clear();
  // Taken before anybody acts, so that this tick's decisions can already draw on it.
  runtimeState.mentalImages.TakeSnapshot(*this, settings.mentalImagesMaxCount);
  if (settings.enableHumanGamer)
    for (auto& team : teams) team->UpdateSwitch();
  // Both teams' offside services run before either team is processed, so neither works with a line
  // from the tick before.
  for (auto& team : teams) team->TeamOffsideService().Process();
  for (auto& team : teams) team->Process();
  for (auto& team : teams) team->UpdatePossessionStats();
  // The order matters from here on: the designated player depends on the best team, and the
  // balance and the history depend on both.
  runtimeState.bestPossessionTeam = FindBestPossessionTeam();
  runtimeState.designatedPossessionPlayer = &FindDesignatedPossessionPlayer();
  runtimeState.actualTime_ms += TickDuration_ms;
  UpdatePossessionBalance();
  UpdatePossessionHistory();
  ReportPossession();
}

// While a pass is under way and nobody has the ball, it counts as the receiver's, however near an
// opponent may be. Otherwise the team that needs less time to reach it wins, and equal times give
// none.
Team* AISystem::FindBestPossessionTeam() const {
  const auto pass = matchContext.passContext->ActivePass();
  if (pass && !PlayerWithBall()) return &pass->receiver->AIPlayer()->Team();
  const float first = teams[0]->TimeNeededToGetToBall_ms();
  const float second = teams[1]->TimeNeededToGetToBall_ms();
  if (first == second) return nullptr;
  return teams[first < second ? 0 : 1].get();
}

// Keeps the current player unless there is a reason to change, even if he belongs to the team that
// is slower to the ball.
Player& AISystem::FindDesignatedPossessionPlayer() const {
  Player& current = DesignatedPossessionPlayer();
  if (!BestPossessionTeam()) return current.Team().DesignatedTeamPossessionPlayer();

  const auto pass = matchContext.passContext->ActivePass();
  if (pass && !PlayerWithBall()) return *pass->receiver->AIPlayer();
  // Another one has to be clearly faster, or the two would take turns.
  Player& candidate = BestPossessionTeam()->DesignatedTeamPossessionPlayer();
  // The added tick keeps the divisor above 0 when the current player is already at the ball. Sums
  // of 900 and 1000 ms give 0.9 and change nothing; 800 and 1000 give 0.8, and the candidate takes
  // over.
  const float ratio = (candidate.GetTimeNeededToGetToBall_ms() + TickDuration_ms) /
                      (current.GetTimeNeededToGetToBall_ms() + TickDuration_ms);
  return ratio < 0.85f ? candidate : current;
}

void AISystem::UpdatePossessionBalance() {
  float& balance = runtimeState.possessionXSeconds;
  balance += DesignatedPossessionPlayer().GetTeamID() == AITeamId ? TickDuration : -TickDuration;
  // The limit makes old possession fade: after any length of time on the ball, the other team
  // needs 20 seconds to get back to an even balance.
  balance = std::clamp(balance, -PossessionSeconds, PossessionSeconds);
}

void AISystem::UpdatePossessionHistory() {
  if (const Team* best = BestPossessionTeam()) {
    float lean = 0;
    // Both teams push the sum the same way. Amounts of 0.8 for side 1 and 0.2 for side -1 give 0.3
    // + 0.3 = 0.6, which is positive as the side of the team on the ball is.
    for (const auto& team : teams) lean += (team->FadingTeamPossessionAmount() - 0.5f) * float(team->GetSide());
    runtimeState.possessionSideHistory.Insert(lean);
    runtimeState.averagePossessionSide = runtimeState.possessionSideHistory.GetAverage(6000);
    // Compared before the id is overwritten. A tick without a best team leaves the id alone, so a
    // team that gets the ball back after a tie hasn't changed possession.
    runtimeState.possessionChanged = runtimeState.lastPossessionTeamId != best->Id();
    runtimeState.lastPossessionTeamId = best->Id();
  }
  // What the ball did under the others says nothing about how a team moves now.
  if (runtimeState.possessionChanged) matchContext.ballController->ClearBallHistory();
}

// For those who know no AI.
void AISystem::ReportPossession() {
  Possession& possession = matchContext.possession;
  possession.designatedPlayer = DesignatedPossessionPlayer().Id();
  for (size_t i = 0; i < teams.size(); ++i) {
    possession.designatedPlayerOfTeam[i] = teams[i]->DesignatedTeamPossessionPlayer().Id();
    possession.teamHasPossession[i] = teams[i]->HasPossession();
  }
}

// Hands over each field under a name of its own. A field added to RuntimeData stays out of the
// collected state until it is listed here.
void AISystem::RuntimeData::VisitFields(StateFields& fields) {
  fields("PossessionSideHistory", possessionSideHistory)("AveragePossessionSide", averagePossessionSide);
  fields("BestPossessionTeam", bestPossessionTeam);
  fields("DesignatedPossessionPlayer", designatedPossessionPlayer)("ActualTime_ms", actualTime_ms);
  fields("PossessionXSeconds", possessionXSeconds)("LastPossessionTeamId", lastPossessionTeamId);
  fields("PossessionChanged", possessionChanged)("MentalImages", mentalImages);
}

}  // namespace football
