#pragma once

#include <any>

#include "football/animation/DravelAnimationController.h"
#include "football/match/BallContacts.h"
#include "football/match/PlayerStatsModel.h"

namespace football {

class Player;
class ProtoHumanoid;
struct FootballPlayerDebugInfo;

// One of the 22 as the match sees him: his body, and where the teams think, the AI's player and the humanoid that
// decides for him. Both of these are there or neither is.
class BaseFootballPlayer {
 public:
  BaseFootballPlayer(FootballMatchContext& context, FEStateCollector& collector, PlayerId id, Player* player,
                     ProtoHumanoid* humanoid, DravelAnimationController& controller);
  virtual ~BaseFootballPlayer() = default;
  BaseFootballPlayer(const BaseFootballPlayer&) = delete;
  BaseFootballPlayer& operator=(const BaseFootballPlayer&) = delete;

  std::any externalFootballerData;               // the game's own
  FootballPlayerDebugInfo* debugInfo = nullptr;  // none for goalkeepers

  PlayerId Id() const { return id; }
  std::string Name() const { return controller.Name(); }
  int32_t GetTeamID() const { return id.TeamId(); }
  FootballMatchContext& MatchContext() const { return context; }
  football::Player* AIPlayer() const { return player; }
  ProtoHumanoid* BaseHumanoid() const { return humanoid; }
  DravelAnimationController& BaseAnimationController() const { return controller; }

  // His AI takes players off and puts them on.
  bool IsActive() const { return state.isActive; }
  void SetActive(bool value) { state.isActive = value; }

  const PlayerStatsModel& Stats() const { return state.statsModel; }
  void SetStats(const PlayerStatsModel& value) { state.statsModel = value; }

  Vector3 Position() const { return controller.CurrentTransform().position; }
  float Orientation() const { return controller.CurrentTransform().orientation; }
  Vector3 Direction() const { return controller.CurrentTransform().ForwardVector(); }
  Vector3 Velocity() const { return controller.Velocity(); }
  Vector3 EstimatePosition(float seconds) const { return Position() + Velocity() * seconds; }
  bool HasBall() const { return controller.HasBall(); }
  Vector3 MyGoalPosition() const;
  Vector3 OpponentGoalPosition() const;

  // What he is about, by the clip that he plays.
  float TimeToKick() const { return controller.Playing().timeToKick; }  // -1 without a kick in progress
  bool IsKickInProgress() const { return controller.Playing().isKickInProgress; }
  bool IsBallContactAborted() const { return controller.IsBallContactAborted(); }
  bool Staggered() const { return IsStagger(controller.Playing().specialActionType); }
  bool IsReactingToTackle() const {
    return controller.Playing().specialActionType == PlayerSpecialActionType::TackleReact;
  }
  bool IsSlideTackleInProgress() const { return Plays(BallContactType::SlideTackle); }
  bool IsStandingTackleInProgress() const { return Plays(BallContactType::StandingTackle); }
  bool IsTackleInProgress() const { return IsTackle(controller.Playing().ballContactType); }
  bool IsDribbleInProgress() const { return Plays(BallContactType::Dribble); }
  bool IsTrapInProgress() const { return Plays(BallContactType::Trap); }

  virtual bool IsPassingOrShooting() const { return false; }
  virtual NextContactAnimationInfo GetNextContactAnimation() const { return {}; }
  // Where he will stand if he goes on as he is told, and his joints in his own space, where somebody wants them.
  virtual DravelTransform PredictPositionOrientation(float seconds, BonePositions* outBones = nullptr) const;
  Vector3 PredictPosition(float seconds) const { return PredictPositionOrientation(seconds).position; }

 private:
  struct BaseFootballPlayerState {
    PlayerStatsModel statsModel;
    bool isActive = true;
    void VisitFields(StateFields& fields);
  };

  bool Plays(BallContactType type) const { return controller.Playing().ballContactType == type; }

  FootballMatchContext& context;
  const PlayerId id;
  football::Player* const player;
  ProtoHumanoid* const humanoid;
  DravelAnimationController& controller;
  BaseFootballPlayerState state;
};

// Records refer to players by number.
void VisitField(StateFields& fields, BaseFootballPlayer*& player);

}  // namespace football
