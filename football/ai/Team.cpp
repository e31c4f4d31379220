/*
 * Keeps one team's players, its timers and its share of the ball, and runs its part of a tick. The
 * constructor sets tactics and helpers, InitPlayers fills the list of players by number, and
 * OnPostInitialization finishes the team controller; Process relies on all three.
 * UpdatePossessionStats gathers how soon the active players can reach the ball, and Process
 * compares that time with the opponents' to get the possession amount. The team controller then
 * decides for the team before the single players act, and last the designated player may change.
 */
#include "football/ai/Team.h"

#include <algorithm>

#include "football/ai/AISystem.h"
#include "football/ai/HumanGamer.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/TeamAIController.h"
#include "football/ai/TeamDistances.h"
#include "football/ai/TeamOffsideService.h"
#include "football/ai/ZuTeamTactic.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/KickData.h"
#include "football/match/PitchDeploymentData.h"

namespace football {
namespace {

constexpr float Timer_ms = 400;  // between two looks at roles, and at marking

}  // namespace

Team::Team(football::AISystem& aiSystem, int32_t id, int32_t side, bool teamWithBall,
           const football::AIDifficulty& difficulty, FEStateCollector& collector)
    : aiSystem(aiSystem), id(id), side(side), aiDifficulty(&difficulty) {
  // The teams take turns, so that their work is spread over the ticks.
  state.recalculateDynamicRolesTime = 180 + 200 * float(id);
  // With 400 ms between two looks, team 0 looks at roles at about 180, 580 and 980 ms and team 1
  // at 380, 780 and 1180. Marking is shifted the same way, so the teams stay 200 ms apart in both.
  state.recalculateManMarkingTime = -200 * float(id);
  if (teamWithBall) state.teamPossessionAmount = state.fadingTeamPossessionAmount = 1;
  const PitchDeploymentData& deployment = *MatchContext().pitchDeploymentData;
  for (size_t i = 0; i < teamData.playerData.size(); ++i) {
    // The deployment is one flat list for the match: team 0 has the first PlayersInTeam entries,
    // team 1 those after them.
    const PlayerSetupData& setup = deployment.players[size_t(id * PlayersInTeam) + i];
    teamData.playerData[i] = {setup.playerController, setup.isDisabled, setup.formationPositionData};
  }
  collector.AddState("Team", state);
  collector.AddState("TeamData", teamData);

  // Has to come before the team controller is made, whose constructor already reads these tactics.
  UpdateTacticsFromDifficulty();
  teamController = std::make_unique<football::TeamAIController>(*this, collector);
  teamOffsideService = std::make_unique<football::TeamOffsideService>(*this, collector);
}

// Defined here, where the helper types are complete: the header merely declares them, and the
// unique_ptr members need the full types to delete them.
Team::~Team() = default;

void Team::InitPlayers(FEStateCollector& collector) {
  collector.BeginSection("Team Players " + std::to_string(id));
  // A disabled player is added as well, so that a player's index in the list stays equal to his
  // number in the team. GetPlayerByIdentifier and GetClosestPlayers index by that number.
  for (int32_t i = 0; i < PlayersInTeam; ++i) {
    const PlayerRuntimeData& data = teamData.playerData[size_t(i)];
    auto player = std::make_unique<football::Player>(*this, PlayerId{i + id * PlayersInTeam}, collector);
    player->Activate(data.playerController, data.formationPositionData);
    if (data.isDisabled) player->Deactivate();
    players.push_back(player.get());
    ownedPlayers.push_back(std::move(player));
  }
  collector.EndSection();
  // Gives the designated player a first value, as DesignatedTeamPossessionPlayer dereferences the
  // pointer without a check.
  SelectPlayer(*players.back());
}

void Team::OnPostInitialization(FEStateCollector& collector) {
  for (football::Player* player : players) player->OnPostInitialization(collector);
  teamController->OnPostInitialization(collector);
}

Team& Team::OpponentTeam() const { return aiSystem.GetTeam(OpponentTeamId()); }
FootballMatchContext& Team::MatchContext() const { return aiSystem.MatchContext(); }
Vector3 Team::MyGoalPosition() const { return MatchContext().pitchDescription.GetGoalPositionOfSide(side); }
Vector3 Team::OpponentGoalPosition() const { return MatchContext().pitchDescription.GetGoalPositionOfSide(-side); }

Vector3 Team::GetOpponentGoalPositionOffset(float inFrontOffset, float sideOffset) const {
  // The opponents' goal lies on the side of -side, so adding side * offset moves back into the
  // pitch. For side -1 an offset of 10 gives an x 10 below that of the goal, for side 1 an x 10
  // above it.
  return {OpponentGoalPosition().x + float(side) * inFrontOffset, 0, sideOffset};
}

Player* Team::GetPlayerByIdentifier(PlayerId player) const {
  return player.IsValid() && player.TeamId() == id ? players[size_t(player.PlayerIdInTeam())] : nullptr;
}

int32_t Team::ActivePlayerCount() const {
  return int32_t(std::count_if(players.begin(), players.end(), [](const auto* player) { return player->IsActive(); }));
}

void Team::GetActivePlayers(PlayerList& result) const {
  for (football::Player* player : players)
    if (player->IsActive()) result.push_back(player);
}

Player* Team::GetClosestPlayer(Vector3 position, const football::Player* playerToIgnore, bool ignoreGK) const {
  PlayerList closest;
  GetClosestPlayers(position, closest, 1, playerToIgnore, ignoreGK);
  return closest.empty() ? nullptr : closest[0];
}

void Team::GetClosestPlayers(Vector3 position, PlayerList& result, int32_t playerCount,
                             const football::Player* playerToIgnore, bool ignoreGK) const {
  // The distances start at this team's first entry among the positions of the match, so an index
  // they return is also an index into players.
  TeamDistances distances(position, &MatchContext().playerMotions.position[size_t(id * PlayersInTeam)]);
  if (ignoreGK) distances.Exclude(0);
  // The count grows just for accepted players: inactive or ignored ones are passed over and the
  // next nearest is tried. When the distances run out, the result holds fewer than asked for.
  for (int32_t found = 0; found < playerCount;) {
    const auto nearest = distances.TakeNearest();
    if (!nearest) return;
    football::Player* const player = players[*nearest];
    if (!player->IsActive() || player == playerToIgnore) continue;
    result.push_back(player);
    ++found;
  }
}

void Team::SelectPlayer(football::Player& player) {
  if (humanGamer) humanGamer->SetSelectedPlayerID(player.Id());
  // Set with or without a user, since the AI reads the designated player too.
  state.designatedTeamPossessionPlayer = &player;
}

void Team::AddHumanGamer(HumanTeamController& controller) {
  humanGamer = std::make_unique<football::HumanGamer>(*this, controller);
}

bool Team::StopTickingPlayers() const {
  const ProxyAiSettings& settings = *MatchContext().proxyAiSettings;
  const bool isStopped = id == 0 ? settings.stopTeamOne : settings.stopTeamTwo;
  const float after = id == 0 ? settings.stopTeamOneAfterSeconds : settings.stopTeamTwoAfterSeconds;
  // The setting is in seconds, the clock in milliseconds: a value of 5 holds the team once the
  // clock is past 5000.
  return isStopped && aiSystem.ActualTime_ms() > after * 1000;
}

FormationPositionData Team::GetFormationPositionData(PlayerId player) const {
  if (!GetPlayerByIdentifier(player)) return {};
  return teamData.playerData[size_t(player.PlayerIdInTeam())].formationPositionData;
}

void Team::SetFormationPositionData(PlayerId player, const FormationPositionData& value) {
  if (player.id < 0 || player.id >= PlayersInMatch) return;
  teamData.playerData[size_t(player.PlayerIdInTeam())].formationPositionData = value;
}

// The manager's tactic may change while the match goes on.
void Team::UpdateTacticsFromDifficulty() {
  teamData.tactics = ZuTeamTactic::FromAIDifficulty(*aiDifficulty).ConvertToEngine(teamData.tactics);
}

float Team::TeamOffsideLine() const { return teamOffsideService->OffsideLine(); }

float Team::GetOffsideLine(float futureSim) const {
  // Exactly 0 takes the line the service already has; another value asks it for the line that many
  // seconds ahead.
  return futureSim == 0 ? TeamOffsideLine() : teamOffsideService->FetchOffsideLine(futureSim);
}

// The user always has the designated player, also after the match went back to another tick.
void Team::UpdateSwitch() {
  if (humanGamer) SelectPlayer(DesignatedTeamPossessionPlayer());
}

void Team::Process() {
  // Comes first because the team controller copies the fading amount for its own use in this tick.
  UpdatePossessionAmount();
  teamController->Process();
  if (state.recalculateDynamicRolesTime < aiSystem.ActualTime_ms()) {
    teamController->CalculateDynamicRoles();
    // Adds to the due time rather than to the current time, so a late tick doesn't shift the
    // rhythm and the two teams keep their distance from each other.
    state.recalculateDynamicRolesTime += Timer_ms;
  }
  if (state.recalculateManMarkingTime < aiSystem.ActualTime_ms()) {
    teamController->CalculateManMarking();
    state.recalculateManMarkingTime += Timer_ms;
  }
  for (football::Player* player : players) player->Process();
  // The local variable holds the shot while the loop passes its plain pointer around. The
  // colliders get a loop of their own, so that they follow when all players of the team have been
  // processed.
  const auto shot = MatchContext().passContext->ActiveShootAtGoal();
  for (football::Player* player : players) player->UpdateCollider(shot.get());
  football::Player* better = GetBestPlayerForSwitching();
  if (better && better != &DesignatedTeamPossessionPlayer()) SelectPlayer(*better);
}

void Team::UpdatePossessionAmount() {
  // Above 1 where this team is sooner at the ball: 500 ms against 2500 gives 4000 / 2000 = 2. The
  // 1500 on both sides keeps small times from swinging the ratio and the divisor away from zero.
  state.teamPossessionAmount =
      (OpponentTeam().TimeNeededToGetToBall_ms() + 1500) / (state.timeNeededToGetToBall_ms + 1500);
  constexpr float Rate = TickDuration_ms * 0.01f / 10;
  const float wanted = std::clamp(state.teamPossessionAmount, 0.5f, 1.5f);
  float& fading = state.fadingTeamPossessionAmount;
  // The sum comes down to Rate * (wanted - fading), so the value closes in on the wanted one over
  // about a second. The clamp matters where they are more than 1 apart: from the initial -0.5
  // towards 1.5 a tick adds Rate, not twice that.
  fading += std::clamp(Rate * wanted + (1 - Rate) * fading - fading, -Rate, Rate);
}

void Team::UpdatePossessionStats() {
  state.hasPossession = false;
  // Stays at this maximum if no player is active, which makes the team's ratio in
  // UpdatePossessionAmount next to 0 against a team that can reach the ball.
  state.timeNeededToGetToBall_ms = std::numeric_limits<float>::max();
  for (football::Player* player : players) {
    if (!player->IsActive()) continue;
    player->UpdatePossessionStats();
    state.hasPossession |= player->HasPossession();
    state.timeNeededToGetToBall_ms = std::min(state.timeNeededToGetToBall_ms, player->GetTimeNeededToGetToBall_ms());
  }
  // Without possession the old time stays, so it tells when the team last had the ball.
  if (state.hasPossession) state.lastPossessionTime = MatchContext().CurrentTime().time;
}

// Just the fields passed here are visited, so a new field of TeamState needs its own entry.
void Team::TeamState::VisitFields(StateFields& fields) {
  fields("LastPossessionTime", lastPossessionTime)("HasPossession", hasPossession);
  fields("TimeNeededToGetToBall_ms", timeNeededToGetToBall_ms);
  fields("DesignatedTeamPossessionPlayer", designatedTeamPossessionPlayer);
  fields("TeamPossessionAmount", teamPossessionAmount)("FadingTeamPossessionAmount", fadingTeamPossessionAmount);
  fields("RecalculateDynamicRolesTime", recalculateDynamicRolesTime);
  fields("RecalculateManMarkingTime", recalculateManMarkingTime)("HuntingPlayersNum", huntingPlayersNum);
  fields("ZonalPressHuntingDistanceScaler", zonalPressHuntingDistanceScaler)("LastPassType", lastPassType);
}

void VisitField(StateFields& fields, Team*& team) {
  // A team is stored as its id and looked up again in the match at hand, so no address has to
  // outlast the match it came from.
  fields.Reference(
      team, [](const Team& living) { return living.Id(); },
      [](FootballMatchContext& match, int32_t id) { return &match.aiMaster->GetTeam(id); });
}

}  // namespace football
