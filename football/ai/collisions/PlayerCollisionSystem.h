#pragma once

#include <optional>
#include <vector>

#include "football/ai/collisions/BoxCollision.h"
#include "football/animation/AnimationTypes.h"
#include "football/animation/DravelTransform.h"
#include "football/match/PlayerId.h"

namespace football {

class BaseFootballPlayer;
class FEStateCollector;
class FootballPlayer;
struct FootballMatchContext;
struct PlayerCollisionSystemConfig;

// Lets players bump into each other. Those who run side by side jostle, who is hit hard staggers, who is caught by a
// tackle falls, and nobody runs through anybody. Whoever is staggered or pushed loses the ball.
class PlayerCollisionSystem {
 public:
  PlayerCollisionSystem(FootballMatchContext& matchContext, FEStateCollector& collector);  // enters the context

  void Tick();  // once everybody has his command, and before anybody moves

  // Whoever stages a duel takes its victim out of this.
  void EnableCollisionCheckForPlayer(PlayerId player, bool enable) { enableCollision[player] = enable; }
  bool IsCollisionCheckEnabledForPlayer(PlayerId player) const { return enableCollision[player]; }

 private:
  // A player as he will be in a moment.
  struct Prediction {
    DravelTransform transform;
    OrientedBox torso;
  };
  // Two bodies that are about to touch.
  struct Collision {
    BaseFootballPlayer* left;
    BaseFootballPlayer* right;
    std::optional<Vector3> tackledAt;  // the left one's legs were caught there by the right one
    float overlap = 0;                 // of their torsos otherwise
  };
  // What one of the two brings into a collision of torsos.
  struct Side;

  void CollectCollisions();
  void TestPair(BaseFootballPlayer& left, BaseFootballPlayer& right);
  const Prediction& Predict(const BaseFootballPlayer& player);
  bool ShouldTestLegCollision(const BaseFootballPlayer& a, const BaseFootballPlayer& b) const;
  void ApplyJostling(BaseFootballPlayer& left, BaseFootballPlayer& right);

  void HandleLegCollision(const Collision& collision);
  void HandleUpbodyCollision(const Collision& collision);
  Side DescribeSide(BaseFootballPlayer& player, Vector3 towardsOther, bool areTeamMates);
  float MinVelocityForStagger(const Side& left, const Side& right, bool areTeamMates) const;
  void Stagger(const Side& left, const Side& right);
  void StaggerBoth(const Side& left, const Side& right);
  void Separate(Side& left, Side& right, Vector3 overlap);
  void GiveWay(Side& side, const Side& other);

  void ApplyStagger(BaseFootballPlayer& player, BaseFootballPlayer& other, float localDirection);
  void SetStagger(FootballPlayer& player, BaseFootballPlayer& other, float localDirection,
                  PlayerSpecialActionType type);
  void Push(BaseFootballPlayer& player, Vector3 offset);
  void LoseTheBall(BaseFootballPlayer& player);
  bool IsImmuneToStagger(PlayerId player) const;

  FootballMatchContext& context;
  PerPlayer<bool> enableCollision;

  // Of this tick.
  std::vector<Collision> collisions;
  PerPlayer<std::optional<Prediction>> predictions;
};

}  // namespace football
