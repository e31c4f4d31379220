/*
 * Reads the running match afresh in each drawing function and keeps nothing between calls.
 * AddMatchGizmos() at the end enters the functions in the catalogue, which later calls them
 * through plain pointers. Missing parts of the match make base::Deref throw, whereas things that
 * may well be absent, such as a chosen supporting player, a grid or a desired point, just draw
 * nothing. Shapes go straight to DebugGizmos(), so their heights are not lifted as in GizmosUtil.
 */
#include "football/ai/AISystem.h"
#include "football/ai/PitchZone.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/ball/BallController.h"
#include "football/decisions/GoalkeeperHumanoid.h"
#include "platform/debug/Gizmos.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/PlayerGizmos.h"

// What concerns a whole match: lines, zones, the ball's way, goalkeepers, and how scenes are steered.
namespace football {
namespace {

using namespace FootballPlayerGizmo;
using platform::DebugGizmos;

using Match = FootballMatchContext;

const Team& TeamOf(const Match& match, int32_t id) { return base::Deref(match.aiMaster).GetTeam(id); }

// --- The pitch -------------------------------------------------------------------------------------------------------

void DrawOffsideLineGizmo(Match& match) {
  const float half = match.pitchDescription.HalfSizeZ();
  for (const int32_t id : {0, 1}) {
    // Asks the opponents of each team in turn, so both teams' lines appear, each across the full
    // width of the pitch. They have no colour of their own and take the current one.
    const float x = TeamOf(match, id).OpponentTeam().GetOffsideLine(0);
    DebugGizmos().Line({x, 0, -half}, {x, 0, half});
  }
}

void DrawGoalMarkerGizmo(Match& match) {
  // Half of the 7.32 metres between the posts, and the height of the bar.
  constexpr float HalfWidth = 3.66f, Height = 2.44f;
  const float half = match.pitchDescription.HalfSizeX();
  // Two goals, two heights and two posts make eight spheres, red at the end where x is positive
  // and yellow at the other.
  for (const float x : {half, -half})
    for (const float y : {0.0f, Height})
      for (const float z : {HalfWidth, -HalfWidth}) DebugGizmos().Sphere({x, y, z}, 0.3f, x > 0 ? Red : Yellow);
}

// The corners from which balls are crossed.
void DrawCrossingArea(Match& match) {
  const ProxyAiSettings& settings = base::Deref(match.proxyAiSettings);
  const Vector3 size = {settings.crossZoneMaxXDistanceFromGoal, 0, settings.crossZoneMaxZDistanceFromGoal};
  // Half a zone inwards from the corner, so that its outer edges lie on the lines. With half a
  // pitch of 52.5 by 34 and a zone of 16 by 20, the centre is at 44.5 and 24; the loops mirror it
  // into all four corners.
  const Vector3 centre = PitchDescription().HalfSize() - size / 2;
  for (const float x : {centre.x, -centre.x})
    for (const float z : {centre.z, -centre.z}) DebugGizmos().Cube({x, 0, z}, size, Green);
}

void DrawBallPrediction(Match& match) {
  for (const Vector3 position : base::Deref(match.ballController).Predictions().Positions())
    DebugGizmos().Sphere(position, 0.2f, Yellow);
}

// --- Teams -----------------------------------------------------------------------------------------------------------

enum class TeamLine { None, Back, Midfield, Forward };

// Goalkeepers get None, which the formation drawing never asks for, so they are in no line. A role
// that is not listed throws, so a new one has to be entered here.
TeamLine LineOf(e_PlayerRole role) {
  using enum e_PlayerRole;
  switch (role) {
    case GK: return TeamLine::None;
    case CB:
    case LB:
    case RB: return TeamLine::Back;
    case DM:
    case CM:
    case LM:
    case RM:
    case AM: return TeamLine::Midfield;
    case CF: return TeamLine::Forward;
    default: throw base::ArgumentOutOfRangeException("role");
  }
}

void DrawTeamFormationLineGizmos(Match& match) {
  for (const int32_t id : {0, 1}) {
    for (const TeamLine line : {TeamLine::Back, TeamLine::Midfield, TeamLine::Forward}) {
      std::vector<Vector3> positions;
      for (const Player* player : TeamOf(match, id).AllPlayers())
        if (player->IsActive() && LineOf(player->GetFormationPositionData().role) == line)
          positions.push_back(player->Position());
      // Sorted across the pitch, so that each player is joined to his neighbour; in the order of
      // the team the line would run back and forth.
      std::ranges::stable_sort(positions, {}, &Vector3::z);
      // Starts at the second player: four make three segments, and one or none draws nothing.
      for (size_t i = 1; i < positions.size(); ++i)
        DebugGizmos().Line(positions[i - 1], positions[i], MarkingColour(id));
    }
  }
}

// The places around the supporting player of a team, the better the greener.
void DrawSupportPlayerScoringSystem(const Match& match, int32_t teamId) {
  const Player* player = TeamOf(match, teamId).TeamAIController().SupportPlayerTeamController().ChosenSupportPlayer();
  if (!player) return;
  // A rating of 0 is red, 1 is green and 0.5 halfway between. Unlike the zone values in
  // DrawZones(), it is not clamped here.
  for (const auto& [place, rating] : player->SupportPlayerCalculator().RatePlaces())
    DebugGizmos().Cube(place, {2, 0, 2}, base::Lerp(Red, Green, rating));
}

// The catalogue takes functions with the match as their only parameter, so each team needs one
// that fixes its number.
void DrawSupportPlayerScoringSystemHomeTeam(Match& match) { DrawSupportPlayerScoringSystem(match, 0); }
void DrawSupportPlayerScoringSystemAwayTeam(Match& match) { DrawSupportPlayerScoringSystem(match, 1); }

// --- Goalkeepers -----------------------------------------------------------------------------------------------------

void DrawGKRushRange(Match& match) {
  // Centred on each team's own goal, with the radius from the settings that both teams share.
  for (const int32_t id : {0, 1})
    DebugGizmos().Sphere(TeamOf(match, id).MyGoalPosition(),
                         base::Deref(match.proxyAiSettings).gkMinDistanceForCollectIntercept, Green);
}

void DrawGoalkeeperGizmo(Match& match) {
  // Only the goalkeeper of team 0 is shown.
  const Player& goalkeeper = base::Deref(TeamOf(match, 0).Goalkeeper());
  const auto& decisions = base::Deref(base::Cast<GoalkeeperHumanoid>(&goalkeeper.Humanoid()));
  const auto& point = decisions.CurrentCommand().desiredPoint;
  // A command without a desired point is an ordinary case, not an error.
  if (!point) return;
  DebugGizmos().Line(goalkeeper.Position(), *point, Red);
  DebugGizmos().Cube(*point, {1, 1, 1}, Red);
}

// --- Steered scenes --------------------------------------------------------------------------------------------------

// The places that were rated for somebody, the better the greener. Both players have the same ones, so their frames
// need different gaps.
void DrawZones(const ActionRiggingContext& rigging, const PitchZoneGrid* grid, float gap) {
  if (!grid) return;
  // Turns the grid to the side of the rigged team: for side 1 a centre at x = 20 is drawn at -20,
  // for side -1 it stays at 20. z is not mirrored.
  const auto ahead = float(-rigging.RiggedTeam().GetSide());
  for (const PitchZone& zone : grid->Grid()) {
    const Vector3 centre = zone.CenterScaled();
    // The gap is taken off the whole width, half of it on each side. A zone 5 wide is drawn 4.7
    // wide for the assistant and 3.5 for the shooter, so with both overlays on, one frame lies
    // inside the other.
    DebugGizmos().Cube({centre.x * ahead, 0, centre.z}, {zone.WidthScaled() - gap, 0, zone.HeightScaled() - gap},
                       base::Lerp(Red, Green, base::Clamp01(zone.zoneValue)));
  }
}

void DrawRiggingAssistantPositionGizmos(Match& match) {
  const ActionRiggingContext& rigging = base::Deref(match.actionRiggingContext);
  DrawZones(rigging, rigging.AssistantGrid(), 0.3f);
}

void DrawRiggingShooterPositionGizmos(Match& match) {
  const ActionRiggingContext& rigging = base::Deref(match.actionRiggingContext);
  DrawZones(rigging, rigging.ShooterGrid(), 1.5f);
}

void DrawRiggingGizmos(Match& match) {
  const RiggingSystemLog& log = base::Deref(match.actionRiggingContext).RiggingSystemLog();
  // Either place may be unset, and is then left out. The height is dropped, so the marks lie at 0.
  const auto draw = [](const std::optional<Vector3>& place, base::Color colour) {
    if (place) DebugGizmos().Cube({place->x, 0, place->z}, {2, 0, 2}, colour);
  };
  draw(log.assistantDesiredPosition, Green);
  draw(log.shooterDesiredPosition, Red);
}

}  // namespace

// Pass::Scene has to be given each time, because the default is Update. These functions use
// DebugGizmos() directly, and some rely on the current colour, which belongs to the scene pass.
// The order here is the order in the list.
void AddMatchGizmos(Catalogue& catalogue) {
  catalogue.AddMatchGizmo("Offside lines", &DrawOffsideLineGizmo, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("GK Rush Range", &DrawGKRushRange, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Ball predictions", &DrawBallPrediction, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Goal Markers", &DrawGoalMarkerGizmo, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Rigging - Assistant Positioning", &DrawRiggingAssistantPositionGizmos,
                          Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Draw Support Player Scoring System - Home Team", &DrawSupportPlayerScoringSystemHomeTeam,
                          Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Draw Support Player Scoring System - Away Team", &DrawSupportPlayerScoringSystemAwayTeam,
                          Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Rigging - Shooter Positioning", &DrawRiggingShooterPositionGizmos, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Rigging - Chosen Positioning", &DrawRiggingGizmos, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Show Crossing Area", &DrawCrossingArea, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Team formation lines", &DrawTeamFormationLineGizmos, Catalogue::Pass::Scene);
  catalogue.AddMatchGizmo("Goalkeeper Gizmo", &DrawGoalkeeperGizmo, Catalogue::Pass::Scene);
}

}  // namespace football
