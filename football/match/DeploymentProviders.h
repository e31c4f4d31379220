#pragma once

#include <span>

#include "football/animation/AnimationTypes.h"
#include "football/match/PitchDeploymentData.h"

// The beginnings of matches: kick-off, set pieces, whatever a scenario says, or one player alone.
namespace football {

// Both teams in their own halves in the default formation, team 0 with the ball on the centre spot.
class DIdidizudDefaultDeploymentProvider : public PitchDeploymentProvider {
 public:
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override;

 protected:
  // A team that is being placed. Its own goal is on the side -1 or 1.
  struct Team {
    int32_t id;
    float side;
    bool hasPossessionAtKickOff;
    std::span<PlayerSetupData> players;  // the goalkeeper first
  };

  virtual void DeployTheBall(PitchDeploymentData& data, FootballMatchContext& context);
  virtual void DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context, const Team& team);
  virtual void FixPositionsOfPlayersCloseToBall(PitchDeploymentData& data, FootballMatchContext& context,
                                                const Team& team);

  static void PlaceGoalkeeper(PitchDeploymentData& data, FootballMatchContext& context, const Team& team);

 private:
  void DeployTeam(PitchDeploymentData& data, FootballMatchContext& context, int32_t teamId, float side,
                  bool hasPossessionAtKickOff);
};

// Where a player has to start so that his run-up meets the ball.
struct SetPieceTakerPlacement {
  Vector3 position;
  float orientation = 0;
};

// What a set piece has to know of the clip in which it is taken: the root's motion up to the contact, and where the
// ball is then, from the player.
struct SetPieceClip {
  float startOrientation = 0;
  Vector3 contactPosition = {0, 0, 2.5f};
  float contactOrientation = 0;
  Vector3 contactOffset = {0.2f, 0, 0.4f};

  // Of the first clip with such a kick. A match without clips gives the run-up above.
  static SetPieceClip Find(const FootballMatchContext& context, BallContactType kick);
};

class SetPieceDeploymentProvider : public DIdidizudDefaultDeploymentProvider {
 public:
  static SetPieceTakerPlacement ComputeSetPieceTakerInitialPosition(const SetPieceClip& clip, Vector3 ballPosition,
                                                                    float worldSpaceOrientationAtKick);

 protected:
  static constexpr int32_t KickTakerId = 9;  // in his team

  // Everybody but the goalkeeper at random between two lines before the goal on that side (-1 or 1), facing the ball.
  static void CrowdBeforeGoal(PitchDeploymentData& data, FootballMatchContext& context, const Team& team,
                              float goalSide, float halfWidth);
  static void PlaceKickTaker(PitchDeploymentData& data, FootballMatchContext& context, int32_t attackingTeamId,
                             BallContactType kick, float orientationAtKick);

  void FixPositionsOfPlayersCloseToBall(PitchDeploymentData&, FootballMatchContext&, const Team&) override {}
};

class CornerKickDeploymentProvider final : public SetPieceDeploymentProvider {
 public:
  explicit CornerKickDeploymentProvider(CornerID cornerID);
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override;

 private:
  void DeployTheBall(PitchDeploymentData& data, FootballMatchContext& context) override;
  void DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context, const Team& team) override;

  CornerID cornerID;
  bool onLeftSideOfPitch;
  bool isCloseToCamera;
};

// Near the goal on one side, with a wall of four.
class FreeKickDeploymentProvider final : public SetPieceDeploymentProvider {
 public:
  FreeKickDeploymentProvider(bool shootAtGoal, bool onLeftSide) : shootAtGoal(shootAtGoal), onLeftSide(onLeftSide) {}
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override;

 private:
  void DeployTheBall(PitchDeploymentData& data, FootballMatchContext& context) override;
  void DeployPlayers(PitchDeploymentData& data, FootballMatchContext& context, const Team& team) override;
  void SetDefensiveWall(PitchDeploymentData& data, FootballMatchContext& context) const;
  int32_t DefendingTeamId() const { return onLeftSide ? 0 : 1; }
  float SideOfPitch() const { return onLeftSide ? -1 : 1; }

  bool shootAtGoal;
  bool onLeftSide;
};

// What the game has already decided.
class ScenarioDeploymentProvider final : public PitchDeploymentProvider {
 public:
  // `playerWithTheBallId` is a player's number, or -1. Team, index and possession in the data follow from it.
  ScenarioDeploymentProvider(PitchDeploymentData data, int32_t playerWithTheBallId);
  PitchDeploymentData BuildDeploymentData(FootballMatchContext&) override { return data; }

 private:
  PitchDeploymentData data;
};

// One field player of team 0, for a match without AI.
class SinglePlayerDeploymentProvider final : public PitchDeploymentProvider {
 public:
  explicit SinglePlayerDeploymentProvider(bool playerHasTheBall) : playerHasTheBall(playerHasTheBall) {}
  SinglePlayerDeploymentProvider(Vector3 playerPosition, float playerOrientation, Vector3 ballPosition,
                                 bool playerHasTheBall)
      : playerHasTheBall(playerHasTheBall),
        initialPlayerPosition(playerPosition),
        initialPlayerOrientation(playerOrientation),
        initialBallPosition(ballPosition) {}
  PitchDeploymentData BuildDeploymentData(FootballMatchContext& context) override;

 private:
  bool playerHasTheBall;
  Vector3 initialPlayerPosition;
  float initialPlayerOrientation = 90;
  Vector3 initialBallPosition = {0, 0.11f, 0};
};

}  // namespace football
