/*
 * Fills three reports: where players and ball were, what became of the commands given to players,
 * and how both teams were set up. The base class drives each tracker: BeginMatch when it joins a
 * match, CollectStats when a sample is due, Serialize once on disposal. Positions and set-up are
 * written as JSON, with keys from the Describe overloads, while the rows about commands name their
 * own columns in AddColumns. Data stays in the tracker from match to match, except the set-up,
 * which each BeginMatch replaces.
 */
#include "football/diagnostics/trackers/MovementTrackers.h"

#include "base/Describe.h"
#include "core/json/JsonMapper.h"
#include "football/ai/AIDifficulty.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/ball/BallController.h"
#include "football/diagnostics/StatsTrackingEventHub.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"

namespace football {

// --- Who was where ---------------------------------------------------------------------------------------------------

MovementStatTrackerDiagnosticSystem::MovementStatTrackerDiagnosticSystem(StatTrackerConfig settings)
    : StatTrackerDiagnosticSystem(std::move(settings)) {
  // Read from config, because settings has been moved from by now.
  data.seed = config.seed;
}

// Seed 7 gives movement_data_seed_7.json. The rate of 100 ms is what makes the base class call
// CollectStats at all, as collectEveryTick stays false.
std::shared_ptr<MovementStatTrackerDiagnosticSystem> MovementStatTrackerDiagnosticSystem::GetDefault(int32_t seed) {
  return std::make_shared<MovementStatTrackerDiagnosticSystem>(StatTrackerConfig{
      .fileName = "movement_data_seed_" + std::to_string(seed) + ".json", .seed = seed, .timeSampleRateMs = 100.0f});
}

// Adds one frame: the players of team 0, then those of team 1, then the ball. Match() has to find
// a match, so this can't run after Detach.
void MovementStatTrackerDiagnosticSystem::CollectStats() {
  FootballMatchContext& match = Match();
  // The reference holds only until the list of frames grows again, so nothing else may be added to
  // it in here.
  MovementFrameData& frame = data.movementFrameData.emplace_back();
  // Time orders frames over several matches, while HighlightTime starts over with each. If the
  // first match was left at 90 s, a frame 5 s into the second has 95 and 5.
  frame.time = Time();
  frame.highlightTime = HighlightTime();
  for (const int32_t teamId : {0, 1})
    for (const Player* player : match.aiMaster->GetTeam(teamId).AllPlayers()) {
      // A copy, so turning z round leaves the player himself alone.
      Vector3 direction = player->GetDirection();
      direction.z = std::abs(1 - direction.z);  // turned round as the positions
      // Only the position is scaled to the pitch; speed stays as the player gives it.
      frame.playerMovementData.push_back(
          {player->Id().id, NormalizeForReport(player->Position()), player->GetSpeed(), direction});
    }
  frame.movementBallData = {NormalizeForReport(match.ballController->GetPosition()),
                            match.aiMaster->GetPlayerWithBallId().id};
}

std::string MovementStatTrackerDiagnosticSystem::Serialize() { return core::JsonMapper::ToJson(data); }

// The strings are the keys in the file. A member can be renamed freely, but a changed string
// changes the format for whoever reads reports.
void Describe(base::Description<MovementPlayerData>& type) {
  type.Name("MovementPlayerData");
  type.Field<&MovementPlayerData::playerId>("PlayerId");
  type.Field<&MovementPlayerData::position>("Position");
  type.Field<&MovementPlayerData::speed>("Speed");
  type.Field<&MovementPlayerData::direction>("Direction");
}

void Describe(base::Description<MovementBallData>& type) {
  type.Name("MovementBallData");
  type.Field<&MovementBallData::position>("Position");
  type.Field<&MovementBallData::playerWithTheBallId>("PlayerWithTheBallId");
}

// Holds two other described types, so a field added to one of those needs its line in that type's
// own Describe.
void Describe(base::Description<MovementFrameData>& type) {
  type.Name("MovementFrameData");
  type.Field<&MovementFrameData::time>("Time");
  type.Field<&MovementFrameData::highlightTime>("HighlightTime");
  type.Field<&MovementFrameData::playerMovementData>("PlayerMovementData");
  type.Field<&MovementFrameData::movementBallData>("MovementBallData");
}

// Positions in the frames are fractions of the pitch, so a reader needs its width and height to
// get distances back.
void Describe(base::Description<MovementDataContainer>& type) {
  type.Name("MovementDataContainer");
  type.Field<&MovementDataContainer::seed>("Seed");
  type.Field<&MovementDataContainer::movementFrameData>("MovementFrameData");
  type.Field<&MovementDataContainer::pitchWidth>("PitchWidth");
  type.Field<&MovementDataContainer::pitchHeight>("PitchHeight");
}

// --- What players were told ------------------------------------------------------------------------------------------

void SupportPlayerCommandStatusCsvRow::AddColumns(CsvLine& line) const {
  // Each call takes a column's name with its value, so the two can't drift apart when columns are
  // added or moved.
  line("PlayerId", playerId)("DesiredDirection", desiredDirection)("LookAt", lookAt)("Orientation", orientation);
  line("CurrentAnimationName", currentAnimationName)("AnimationTimeAtCommandGen", animationTimeAtCommandGen);
  line("AnimationTimeAtCommandResolve", animationTimeAtCommandResolve);
  line("Accepted", accepted)("RejectionReason", rejectionReason);
}

std::shared_ptr<SupportPlayersTrackerDiagnosticSystem> SupportPlayersTrackerDiagnosticSystem::GetDefault(int32_t seed) {
  return std::make_shared<SupportPlayersTrackerDiagnosticSystem>(
      StatTrackerConfig{.fileName = "support_players_data_seed" + std::to_string(seed) + ".csv", .seed = seed});
}

// The base class has dropped the subscriptions of the previous match just before this, and drops
// these on Detach or Dispose, so nothing has to be undone here.
void SupportPlayersTrackerDiagnosticSystem::BeginMatch() {
  StatsTrackingEventHub& hub = *Match().statsTrackingEventHub;
  Listen(hub.OnSimpleMovementCommandGeneration, this, &SupportPlayersTrackerDiagnosticSystem::HandleCommand);
  Listen(hub.OnAnimationMatchesAIMovement, this, &SupportPlayersTrackerDiagnosticSystem::HandleCheck);
}

// Only notes the command and adds no row to the report. A newer command overwrites the older: two
// commands followed by one check give one row, with the second command in it.
void SupportPlayersTrackerDiagnosticSystem::HandleCommand(FootballPlayer& player, const PlayerCommand& command,
                                                          const AnimationTime& time,
                                                          const FootballerAnimationNode* currentAnimation) {
  SupportPlayerCommandStatusCsvRow& row = currentPlayerCommands[player.Id()];
  row.desiredDirection = command.desiredDirection;
  row.lookAt = command.desiredLookAt;
  row.orientation = player.Orientation();
  // There may be no current animation; the column then holds the text NaN rather than staying
  // empty.
  row.currentAnimationName = currentAnimation ? currentAnimation->Name() : "NaN";
  row.animationTimeAtCommandGen = time.time;
}

// Completes the player's row and puts it in the report. The half about the command is what
// HandleCommand left there last, or the defaults if no command came before.
void SupportPlayersTrackerDiagnosticSystem::HandleCheck(FootballPlayer& player, const AnimationTime& time, bool ok,
                                                        const std::string& status) {
  SupportPlayerCommandStatusCsvRow& row = currentPlayerCommands[player.Id()];
  row.playerId = player.Id().id;
  row.animationTimeAtCommandResolve = time.time;
  row.accepted = ok;
  // The status is dropped when the check succeeds, so the column reads the same for each accepted
  // command.
  row.rejectionReason = ok ? "Success" : status;
  // Adds a copy. The row itself stays as it is, so a second check without a new command reports
  // the same command again.
  collectedData.push_back(row);
}

// --- How both teams were to play -------------------------------------------------------------------------------------

void MetaDataStatCollectionDiagnosticSystem::BeginMatch() {
  const AISystem& ai = base::Deref(Match().aiMaster);
  // Tactics are taken from team 0 alone, though the formation below covers both teams.
  const AIDifficulty& difficulty = ai.GetTeam(0).AiDifficulty();
  // Assigns the whole struct, which also empties the formation lists and run speeds. Without that,
  // the loop below would append a second match's players to those of the first.
  metaData = {.animationTimeStart = HighlightTime(),
              .teamMentality = std::string(base::ToText(difficulty.TacticalInfluence().teamMentality)),
              .focusPassing = std::string(base::ToText(difficulty.focusPassing)),
              .passingStyle = std::string(base::ToText(difficulty.passingStyle)),
              .pressingStyle = std::string(base::ToText(difficulty.pressingStyle)),
              .tacklingStyle = std::string(base::ToText(difficulty.tacklingStyle)),
              .marking = std::string(base::ToText(difficulty.marking)),
              .offsideTrap = std::string(base::ToText(difficulty.offsideTrap))};

  // Goes by id, and adds one position and one role per player, so entry 5 of both lists belongs to
  // player 5.
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    const PlayerId player{id};
    const FormationPositionData place = ai.GetTeam(player.TeamId()).GetFormationPositionData(player);
    // Maps -1 to 1 onto 0 to 1. A CB at -0.4 comes to 0.3, and is then moved to 0.4 by his role.
    float along = 0.5f + 0.5f * place.position.x;
    if (place.role == e_PlayerRole::GK) along += 0.05f;  // so that a drawing of the formation looks right
    if (place.role == e_PlayerRole::CB) along += 0.1f;
    if (place.role == e_PlayerRole::CF) along -= 0.1f;
    // Across the pitch the same mapping is turned round, as in the other reports: 0.5 becomes 0.75
    // and then 0.25.
    metaData.formationPositions.push_back({along, std::abs(1 - (0.5f + 0.5f * place.position.z))});
    metaData.formationRoles.emplace_back(base::ToText(place.role));
  }
  for (const SpeedCategory speed :
       {SpeedCategory::Stop, SpeedCategory::Walk, SpeedCategory::Jog, SpeedCategory::Run, SpeedCategory::Sprint})
    metaData.runSpeeds[speed] = DravelPlayerConsts::GetRangeForRunSpeed(speed, false);
}

std::string MetaDataStatCollectionDiagnosticSystem::Serialize() {
  // Time() needs a match. Once the tracker has left it, timeOffset already holds the total,
  // because Detach stored it there.
  metaData.animationTimeEnd = MatchContext() ? Time() : timeOffset;
  return core::JsonMapper::ToJson(metaData);
}

// A new field of the struct reaches the report only with a line here.
void Describe(base::Description<StatCollectionMetaData>& type) {
  type.Name("StatCollectionMetaData");
  type.Field<&StatCollectionMetaData::animationTimeStart>("AnimationTimeStart");
  type.Field<&StatCollectionMetaData::animationTimeEnd>("AnimationTimeEnd");
  type.Field<&StatCollectionMetaData::pitchWidth>("PitchWidth");
  type.Field<&StatCollectionMetaData::pitchHeight>("PitchHeight");
  type.Field<&StatCollectionMetaData::teamMentality>("TeamMentality");
  type.Field<&StatCollectionMetaData::focusPassing>("FocusPassing");
  type.Field<&StatCollectionMetaData::passingStyle>("PassingStyle");
  type.Field<&StatCollectionMetaData::pressingStyle>("PressingStyle");
  type.Field<&StatCollectionMetaData::tacklingStyle>("TacklingStyle");
  type.Field<&StatCollectionMetaData::marking>("Marking");
  type.Field<&StatCollectionMetaData::offsideTrap>("OffsideTrap");
  type.Field<&StatCollectionMetaData::formationPositions>("FormationPositions");
  type.Field<&StatCollectionMetaData::formationRoles>("FormationRoles");
  type.Field<&StatCollectionMetaData::runSpeeds>("RunSpeeds");
}

}  // namespace football
