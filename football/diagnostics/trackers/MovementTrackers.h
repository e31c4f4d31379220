/*
 * Declares the records of three reports and the trackers that fill them. The movement tracker
 * samples frames into one container, the support tracker keeps an unfinished row per player until
 * a check completes it, and the last one notes tactics and formation when a match begins. Plain
 * structs hold the data, and the Describe overloads give the JSON ones their keys.
 */
#pragma once

#include <array>
#include <map>

#include "football/animation/Range.h"
#include "football/diagnostics/trackers/CsvReport.h"
#include "football/match/PitchDescription.h"

namespace football {

// Named only by pointer or reference here, so declarations will do and the full headers stay in
// the source file.
class FootballerAnimationNode;
struct PlayerCommand;

// --- Who was where ---------------------------------------------------------------------------------------------------

struct MovementPlayerData {
  int32_t playerId = -1;
  // In fractions of the pitch, as NormalizeForReport gives it; the height is kept.
  Vector3 position;
  float speed = 0;
  Vector3 direction;
};
struct MovementBallData {
  Vector3 position;
  int32_t playerWithTheBallId = -1;
};
struct MovementFrameData {
  float time = 0;  // goes on from match to match
  // Starts over with each match, so alone it doesn't identify a frame.
  float highlightTime = 0;
  std::vector<MovementPlayerData> playerMovementData;
  MovementBallData movementBallData;
};
struct MovementDataContainer {
  int32_t seed = 0;
  std::vector<MovementFrameData> movementFrameData;
  // Multiply a position's x by this, and its z by pitchHeight, to get back to the pitch's own
  // units.
  float pitchWidth = PitchDescription().sizeX;
  float pitchHeight = PitchDescription().sizeZ;
};

void Describe(base::Description<MovementPlayerData>& type);
void Describe(base::Description<MovementBallData>& type);
void Describe(base::Description<MovementFrameData>& type);
void Describe(base::Description<MovementDataContainer>& type);

// Ten times a second.
class MovementStatTrackerDiagnosticSystem final : public StatTrackerDiagnosticSystem {
 public:
  explicit MovementStatTrackerDiagnosticSystem(StatTrackerConfig config);
  static std::shared_ptr<MovementStatTrackerDiagnosticSystem> GetDefault(int32_t seed);

  // Refers to the tracker's own data, which grows while a match runs. Don't keep references to
  // single frames, since adding one may move them.
  const MovementDataContainer& Data() const { return data; }

 private:
  void CollectStats() override;
  std::string Serialize() override;

  MovementDataContainer data;
};

// --- What players were told ------------------------------------------------------------------------------------------

struct SupportPlayerCommandStatusCsvRow {
  // Filled in by the check, not by the command, so it is still -1 in a row that hasn't been
  // reported yet.
  int32_t playerId = -1;
  Vector3 desiredDirection;
  Vector3 lookAt;
  float orientation = 0;
  // Stands for a command that came without a current animation, or for a check without any
  // command.
  std::string currentAnimationName = "NaN";
  float animationTimeAtCommandGen = 0;
  float animationTimeAtCommandResolve = 0;
  // This and the reason are the outcome of the check; a row keeps its last outcome until the next
  // one.
  bool accepted = false;
  std::string rejectionReason = "NaN";

  void AddColumns(CsvLine& line) const;
};

// Whether players do as their AI told them last. Works only where the match collects statistics of support players.
class SupportPlayersTrackerDiagnosticSystem final
    : public CSVStatTrackerDiagnosticSystem<SupportPlayerCommandStatusCsvRow> {
 public:
  using CSVStatTrackerDiagnosticSystem::CSVStatTrackerDiagnosticSystem;
  static std::shared_ptr<SupportPlayersTrackerDiagnosticSystem> GetDefault(int32_t seed);

 private:
  void BeginMatch() override;
  void HandleCommand(FootballPlayer& player, const PlayerCommand& command, const AnimationTime& time,
                     const FootballerAnimationNode* currentAnimation);
  void HandleCheck(FootballPlayer& player, const AnimationTime& time, bool ok, const std::string& status);

  // The row in progress of each player. HandleCommand writes one half, HandleCheck the other and
  // then copies it into the report.
  PerPlayer<SupportPlayerCommandStatusCsvRow> currentPlayerCommands;
};

// --- How both teams were to play -------------------------------------------------------------------------------------

struct StatCollectionMetaData {
  float animationTimeStart = 0;
  // Set only while the report is being written; 0 until then.
  float animationTimeEnd = 0;
  float pitchWidth = PitchDescription().sizeX;
  float pitchHeight = PitchDescription().sizeZ;
  // Of team 0.
  std::string teamMentality, focusPassing, passingStyle, pressingStyle, tacklingStyle, marking, offsideTrap;
  // Indexed by player id, in step with formationRoles.
  std::vector<Vector2> formationPositions;  // of both teams
  std::vector<std::string> formationRoles;
  std::map<SpeedCategory, Range> runSpeeds;
};

void Describe(base::Description<StatCollectionMetaData>& type);

// Takes no samples during play: what it reports is read at the start of a match, apart from the
// end time.
class MetaDataStatCollectionDiagnosticSystem final : public StatTrackerDiagnosticSystem {
 public:
  using StatTrackerDiagnosticSystem::StatTrackerDiagnosticSystem;

 private:
  void BeginMatch() override;
  std::string Serialize() override;

  StatCollectionMetaData metaData;
};

}  // namespace football
