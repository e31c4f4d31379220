/*
 * Decides where the ball and the players stand when play starts: at kick-off, corners, free kicks,
 * in scenarios and with a single player. The ball is placed first, as players are turned towards
 * it and keep their distance from it. Set pieces run the common build and then overwrite parts of
 * it: flags, the taker and, for free kicks, the wall. Team 0 is set up with side -1, the negative
 * x half, and team 1 with side 1. Random draws come from the match's generator, so their order and
 * number decide what a seed gives.
 */
#include "football/match/DeploymentProviders.h"

#include "base/Exception.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/DravelTransform.h"
#include "football/ball/BallState.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"
#include "football/match/FormationData.h"

namespace football {
namespace {

// With half a pitch of 50 m the goalkeeper stands at 49 m, one metre in front of his line.
constexpr float GoalkeeperOnGoalLine = 0.98f;  // of half the pitch
constexpr float CentreCircle = 9.4f;           // a step outside the line
constexpr float PenaltyAreaDepth = 16.5f;
constexpr float GoalAreaDepth = 5.5f;
constexpr float WallDistance = 9.15f;
// A tolerance for floats: a contact closer than this counts as happening in that frame.
constexpr float NoTime = 0.001f;

float OrientationTowards(Vector3 from, Vector3 to) { return GFUtil::ConvertDirectionToOrientation(Get2D(to - from)); }

// On the given spot, facing the ball.
void Place(PlayerSetupData& player, Vector3 position, Vector3 ball) {
  // Absolute, so the spot doesn't scale if it is later resolved on a pitch of another size.
  player.initialPosition = DeploymentPosition::Abs(position);
  player.initialOrientation = OrientationTowards(position, ball);
}

// Includes the goalkeeper if he is in the span. Of players equally far away the first wins, which
// keeps the choice repeatable.
size_t ClosestPlayer(std::span<const PlayerSetupData> players, Vector3 position, const PitchDescription& pitch) {
  const auto distance = [&](const PlayerSetupData& player) {
    return Distance(player.initialPosition.Get(pitch), position);
  };
  const auto nearer = [&](const PlayerSetupData& a, const PlayerSetupData& b) { return distance(a) < distance(b); };
  return size_t(std::min_element(players.begin(), players.end(), nearer) - players.begin());
}

}  // namespace

// --- Kick-off --------------------------------------------------------------------------------------------------------

PitchDeploymentData DIdidizudDefaultDeploymentProvider::BuildDeploymentData(FootballMatchContext& context) {
  PitchDeploymentData data;
  data.actionType = FootballActionType::FreePlay;
  data.startsWithKickOff = true;
  // Must come before the teams: their orientations are computed from the ball's position.
  DeployTheBall(data, context);
  DeployTeam(data, context, 0, -1, true);
  DeployTeam(data, context, 1, 1, false);
  return data;
}

void DIdidizudDefaultDeploymentProvider::DeployTeam(PitchDeploymentData& data, FootballMatchContext& context,
                                                    int32_t teamId, float side, bool hasPossessionAtKickOff) {
  // The span points into data, so what is placed through it lands there directly. With eleven in a
  // team, team 1 gets the indices 11 to 21.
  const Team team = {teamId, side, hasPossessionAtKickOff,
                     std::span(data.players).subspan(size_t(teamId * PlayersInTeam), size_t(PlayersInTeam))};
  const FormationData formation = FormationData::Default();
  // Has to precede DeployPlayers, which reads these positions.
  for (size_t i = 0; i < team.players.size(); ++i) team.players[i].formationPositionData = formation.positions[i];
  DeployPlayers(data, context, team);
  // Comes last, as it moves players away from where DeployPlayers has put them.
  FixPositionsOfPlayersCloseToBall(data, context, team);
}

void DIdidizudDefaultDeploymentProvider::DeployTheBall(PitchDeploymentData& data, FootballMatchContext&) {
  // Raised by its radius, so that the ball lies on the ground of the centre spot instead of being
  // half sunk into it.
  data.ball = DeploymentPosition::Abs({0, BallRadius, 0});
}

void DIdidizudDefaultDeploymentProvider::PlaceGoalkeeper(PitchDeploymentData& data, FootballMatchContext& context,
                                                         const Team& team) {
  const PitchDescription& pitch = context.pitchDescription;
  Place(team.players[0], {pitch.HalfSizeX() * team.side * GoalkeeperOnGoalLine, 0, 0}, data.ball.Get(pitch));
}

void DIdidizudDefaultDeploymentProvider::DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context,
                                                       const Team& team) {
  PlaceGoalkeeper(data, context, team);
  const PitchDescription& pitch = context.pitchDescription;
  const float halfX = pitch.HalfSizeX();
  const float halfZ = pitch.HalfSizeZ();
  const float side = team.side;
  for (PlayerSetupData& player : team.players.subspan(1)) {
    const Vector3 formation = player.formationPositionData.position;
    // One draw per outfield player, up to a metre across, so that lines don't look ruled.
    const float scatter = context.randomGenerator.Range(-1, 1);
    // Along the pitch this is side * halfX * (0.2 - 0.3 * formation.x). With halfX 50 and side -1,
    // a formation.x of -1 gives -25, 0 gives -10 and 1 gives 5, which is over the halfway line.
    // The signs of side mirror the formation for the other team, in z as well.
    Vector3 position = {0.2f * halfX * side + 0.5f * (halfX * -side * 0.6f * formation.x), 0,
                        halfZ * -side * 0.8f * formation.z + scatter};
    // Keeps him in his own half, at least half a metre from the line: the 5 from above becomes
    // -0.5.
    if (position.x * side < 0.5f) position.x = 0.5f * side;
    // Pushed straight out from the centre, which keeps him on his side: (-3, 0, 4) is 5 m away and
    // becomes (-5.64, 0, 7.52). It has to follow the step above, which can bring a player nearer
    // to the centre.
    if (position.Length() < CentreCircle) position = GetNormalized(position, {side, 0, 0}) * CentreCircle;
    Place(player, position, data.ball.Get(pitch));
  }
}

void DIdidizudDefaultDeploymentProvider::FixPositionsOfPlayersCloseToBall(PitchDeploymentData& data,
                                                                          FootballMatchContext& context,
                                                                          const Team& team) {
  const PitchDescription& pitch = context.pitchDescription;
  const Vector3 ball = data.ball.Get(pitch);
  // An index that no player has, so the loop below spares nobody in the team without the ball.
  size_t atTheBall = team.players.size();
  if (team.hasPossessionAtKickOff) {
    // One metre from the ball, while DeployPlayers leaves outfield players outside the circle, so
    // at a kick-off ClosestPlayer picks him.
    Place(team.players[9], {1, 0, 0}, ball);
    Place(team.players[5], {-15.2f, 0, -2.4f * team.side}, ball);
    atTheBall = ClosestPlayer(team.players, ball, pitch);
    // With the ball on the centre spot its ground position is zero and the fallback counts: for
    // side -1 that is (1, 0, 0). The kicker ends at x = 0.3, looking towards his own half, where
    // player 5 waits at (-15.2, 0, 2.4).
    const Vector3 behind = GetNormalized(Get2D(ball), {-team.side, 0, 0});
    Place(team.players[atTheBall], Get2D(ball) + behind * 0.3f, ball);
    data.playerWithTheBallInTeamIndex = int32_t(atTheBall);
  }

  // Metres around the ball: teammates of the kicker may stand closer than opponents.
  const float room = team.hasPossessionAtKickOff ? 2 : 5;
  for (size_t i = 0; i < team.players.size(); ++i) {
    const Vector3 position = team.players[i].initialPosition.Get(pitch);
    // Written as a negation so that a distance that is NaN leaves the player where he is.
    if (i == atTheBall || !(Distance(position, ball) < room)) continue;
    // The room is added to the distance he has already: an opponent 3 m away ends at about 8 m,
    // not at 5.
    Place(team.players[i], position + GetNormalized(position - ball) * room, ball);
  }
}

// --- Set pieces ------------------------------------------------------------------------------------------------------

SetPieceClip SetPieceClip::Find(const FootballMatchContext& context, BallContactType kick) {
  // Without a library, or without a matching clip below, the caller gets an empty clip instead of
  // an exception.
  if (!context.animationLibrary) return {};
  const auto& nodes = context.animationLibrary->FootballerNodes();
  // The first clip with this contact type is taken, so the order of the library decides among
  // several.
  const auto node = std::find_if(nodes.begin(), nodes.end(),
                                 [kick](const auto& node) { return node.Metadata().ballContactType == kick; });
  if (node == nodes.end()) return {};

  const auto& frames = node->Animation().data.keyFrames;
  const auto contact = std::find_if(frames.begin(), frames.end(), [](const KeyFrame& frame) {
    return frame.ballContactInfo.hasBallContact && frame.ballContactInfo.timeToContact < NoTime;
  });
  // Unlike a missing clip this is an error, since without a contact frame there is no pose to line
  // up with the ball.
  if (contact == frames.end()) throw base::Exception("The clip " + node->Name() + " never touches the ball");
  // The first frame exists, as the contact was found among the frames.
  return {frames.front().rootMotionOrientation, contact->rootMotionPosition, contact->rootMotionOrientation,
          contact->ballContactInfo.contactOffset};
}

SetPieceTakerPlacement SetPieceDeploymentProvider::ComputeSetPieceTakerInitialPosition(
    const SetPieceClip& clip, Vector3 ballPosition, float worldSpaceOrientationAtKick) {
  const DravelTransform atContact = {clip.contactPosition, clip.contactOrientation};
  // The clip's origin as seen from the pose at contact: the way back from the kick to the start of
  // the run-up.
  const Vector3 backToStart = atContact.Matrix().Inverse().Point({});
  DravelTransform taker = {ballPosition, worldSpaceOrientationAtKick};
  // Steps from the ball back to where his body is at contact, leaving height out; the next move
  // undoes the run-up. With a contact at (0, 0, 3), an offset of (0.2, 0, 0.5) and orientations of
  // 0, he starts at (-0.2, 0, -3.5) from the ball. Played from there, the clip meets the ball.
  taker.ApplyDeltaMotion({-clip.contactOffset.x, 0, -clip.contactOffset.z}, 0);
  taker.ApplyDeltaMotion(backToStart, 0);
  // He turns during his run-up, so he starts turned the other way.
  return {taker.position, worldSpaceOrientationAtKick - (clip.contactOrientation - clip.startOrientation)};
}

void SetPieceDeploymentProvider::CrowdBeforeGoal(PitchDeploymentData& data, FootballMatchContext& context,
                                                 const Team& team, float goalSide, float halfWidth) {
  const PitchDescription& pitch = context.pitchDescription;
  for (PlayerSetupData& player : team.players.subspan(1)) {
    // From the edge of the penalty area to that of the goal area: with half a pitch of 52.5 m and
    // goalSide 1, between 36 and 47. For goalSide -1 the bounds come as -36 and -47, the larger
    // first. x is drawn before z, and swapping them changes what a seed gives.
    const float x = context.randomGenerator.Range(goalSide * (pitch.HalfSizeX() - PenaltyAreaDepth),
                                                  goalSide * (pitch.HalfSizeX() - GoalAreaDepth));
    const float z = context.randomGenerator.Range(-halfWidth, halfWidth);
    Place(player, {x, 0, z}, data.ball.Get(pitch));
  }
}

void SetPieceDeploymentProvider::PlaceKickTaker(PitchDeploymentData& data, FootballMatchContext& context,
                                                int32_t attackingTeamId, BallContactType kick,
                                                float orientationAtKick) {
  // Needs the ball in its place already. The result replaces the spot that the taker got with his
  // team.
  const auto placement = ComputeSetPieceTakerInitialPosition(
      SetPieceClip::Find(context, kick), data.ball.Get(context.pitchDescription), orientationAtKick);
  PlayerSetupData& taker = data.players[PlayerId{attackingTeamId * PlayersInTeam + KickTakerId}];
  taker.initialPosition = DeploymentPosition::Abs(placement.position);
  taker.initialOrientation = placement.orientation;
}

CornerKickDeploymentProvider::CornerKickDeploymentProvider(CornerID cornerID)
    : cornerID(cornerID),
      onLeftSideOfPitch(cornerID == CornerID::LeftClose || cornerID == CornerID::LeftFar),
      isCloseToCamera(cornerID == CornerID::LeftClose || cornerID == CornerID::RightClose) {}

PitchDeploymentData CornerKickDeploymentProvider::BuildDeploymentData(FootballMatchContext& context) {
  // Run first, as the lines below replace the kick-off's settings that it leaves behind.
  PitchDeploymentData data = SetPieceDeploymentProvider::BuildDeploymentData(context);
  data.actionType = FootballActionType::CornerKick;
  data.startsWithKickOff = false;
  data.cornerId = cornerID;
  // Nobody starts with the ball; the taker has to run up to it.
  data.playerWithTheBallInTeamIndex = -1;
  data.setPieceTakerInTeamIndex = KickTakerId;
  data.aiTeamHasTheBall = onLeftSideOfPitch;
  // Degrees at the moment of the kick: 350 for left close, 170 for left far, 10 for right close
  // and -170 for right far. They aren't wrapped into one turn.
  const float orientation = (onLeftSideOfPitch ? 350 : 10) - (isCloseToCamera ? 0 : 180);
  // Team 0 has the left goal, so a corner on the left belongs to team 1.
  PlaceKickTaker(data, context, onLeftSideOfPitch ? 1 : 0, BallContactType::CornerKick, orientation);
  return data;
}

void CornerKickDeploymentProvider::DeployTheBall(PitchDeploymentData& data, FootballMatchContext& context) {
  Vector3 position = context.pitchDescription.GetCornerPosition(cornerID);
  // One metre from the goal line towards the middle: -52.5 becomes -51.5.
  position.x += position.x < 0 ? 1 : -1;
  data.ball = DeploymentPosition::Abs(position);
}

void CornerKickDeploymentProvider::DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context,
                                                 const Team& team) {
  PlaceGoalkeeper(data, context, team);
  // Both teams crowd before the same goal, the one on the corner's side, and no wider than its
  // frame.
  CrowdBeforeGoal(data, context, team, onLeftSideOfPitch ? -1 : 1, context.pitchDescription.GoalFrameHalfWidth());
}

PitchDeploymentData FreeKickDeploymentProvider::BuildDeploymentData(FootballMatchContext& context) {
  PitchDeploymentData data = SetPieceDeploymentProvider::BuildDeploymentData(context);
  data.actionType = FootballActionType::FreeKick;
  data.startsWithKickOff = false;
  data.freeKickShootsAtGoal = shootAtGoal;
  data.playerWithTheBallInTeamIndex = -1;
  data.setPieceTakerInTeamIndex = KickTakerId;
  data.aiTeamHasTheBall = onLeftSide;
  const Vector3 goal = context.pitchDescription.GetGoalPosition(onLeftSide);
  // The attackers are the team that doesn't defend. He is lined up to face the middle of the goal
  // as he kicks.
  PlaceKickTaker(data, context, 1 - DefendingTeamId(), BallContactType::FreeKick,
                 OrientationTowards(data.ball.position, goal));
  // After the crowd has been placed, because the wall takes four defenders out of it.
  SetDefensiveWall(data, context);
  return data;
}

void FreeKickDeploymentProvider::DeployTheBall(PitchDeploymentData& data, FootballMatchContext& context) {
  // Between these angles the sine runs from -0.34 to -1 and back, the cosine from -0.94 to 0.94.
  // The ball thus lies 10.3 to 30 m in front of the goal line and up to 23.5 m to either side;
  // SideOfPitch turns the distance into the pitch.
  const auto [sine, cosine] = SinCos(context.randomGenerator.Range(200, 340) * base::DegreesToRadians);
  const Vector3 goal = context.pitchDescription.GetGoalPosition(onLeftSide);
  data.ball = DeploymentPosition::Abs({goal.x + sine * 30 * SideOfPitch(), goal.y, cosine * 25 + goal.z});
}

void FreeKickDeploymentProvider::DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context,
                                               const Team& team) {
  PlaceGoalkeeper(data, context, team);
  // A full goal width to either side, wider than at a corner.
  CrowdBeforeGoal(data, context, team, SideOfPitch(), context.pitchDescription.goalFrameWidth);
}

void FreeKickDeploymentProvider::SetDefensiveWall(PitchDeploymentData& data, FootballMatchContext& context) const {
  // Read without the pitch, which works because DeployTheBall stores an absolute position.
  const Vector3 ball = data.ball.position;
  const Vector3 towardsGoal = (context.pitchDescription.GetGoalPosition(onLeftSide) - ball).Normalized();
  DravelTransform place = {ball + towardsGoal * WallDistance, GFUtil::ConvertDirectionToOrientation(towardsGoal)};
  // The place was facing the goal; half a turn makes the wall look at the ball.
  place.ApplyDeltaMotion({-2, 0, 0}, 180);
  // Starts at 1 to leave the goalkeeper in his goal. Neighbours stand 0.8 m apart, so the four
  // span 2.4 m from first to last.
  for (int32_t inTeam = 1; inTeam <= 4; ++inTeam) {
    const PlayerId id = {DefendingTeamId() * PlayersInTeam + inTeam};
    data.players[id].initialPosition = DeploymentPosition::Abs(place.position);
    data.players[id].initialOrientation = place.orientation;
    data.playersInDefenseWall.push_back(id);
    place.ApplyDeltaMotion({0.8f, 0, 0}, 0);
  }
}

// --- Others ----------------------------------------------------------------------------------------------------------

ScenarioDeploymentProvider::ScenarioDeploymentProvider(PitchDeploymentData scenario, int32_t playerWithTheBallId)
    : data(std::move(scenario)) {
  // Ids run through both teams: with eleven in each, 14 becomes index 3 and the line below gives
  // the ball to the AI team.
  data.playerWithTheBallInTeamIndex = playerWithTheBallId % PlayersInTeam;  // -1 stays -1
  data.aiTeamHasTheBall = playerWithTheBallId >= PlayersInTeam;
}

PitchDeploymentData SinglePlayerDeploymentProvider::BuildDeploymentData(FootballMatchContext&) {
  PitchDeploymentData data = PitchDeploymentData::GetAllDisabledDeploymentData();
  data.actionType = FootballActionType::Scenario;
  data.ball = DeploymentPosition::Abs(initialBallPosition);
  // Index and id agree here because player 1 belongs to team 0.
  data.playerWithTheBallInTeamIndex = playerHasTheBall ? 1 : -1;
  PlayerSetupData& player = data.players[PlayerId{1}];
  // Replaces the whole record, so fields not named here return to their defaults instead of
  // keeping what the disabled deployment gave him.
  player = {.initialPosition = DeploymentPosition::Abs(initialPlayerPosition),
            .initialOrientation = initialPlayerOrientation};
  return data;
}

}  // namespace football
