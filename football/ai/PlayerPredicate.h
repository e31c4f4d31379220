#pragma once

#include <memory>
#include <vector>

namespace football {

class FEStateCollector;
class Player;

// A question about a player that is answered with yes or no. Rules for when somebody begins or ends a run are made of
// them:
//
//   const auto canStart = Predicates::AllTrue({Predicates::TeamHasBallPossession(),
//                                              Predicates::Not(Predicates::BallRetainerOnHisHalf())});
//   if (canStart->Evaluate(player)) ...
class PlayerPredicate {
 public:
  virtual ~PlayerPredicate() = default;

  virtual bool Evaluate(const Player& player) = 0;
  // The same rule with a memory of its own, where it has one.
  virtual std::shared_ptr<PlayerPredicate> Clone() const = 0;
};

// The ball retainer is the designated player of the player's own team.
namespace Predicates {

using Predicate = std::shared_ptr<PlayerPredicate>;

// These ask no further than they have to.
Predicate AllTrue(std::vector<Predicate> predicates);
Predicate AnyTrue(std::vector<Predicate> predicates);
Predicate Not(Predicate predicate);  // its clones share what it negates

Predicate AngleSmallerThan(float degrees);  // from the retainer's facing to the player
Predicate BallRetainerHorizontalDistanceFromOpponentGoalSmallerThan(float metres);
Predicate BallRetainerOnOpponentHalf();
Predicate BallRetainerOnHisHalf();
Predicate DistanceFromBallRetainerSmallerThan(float metres);
Predicate DistanceFromOffsideLargerThan(float metres);
Predicate AttackingRunCooldownExpired();
Predicate AttackingRunDesireGreaterThan(float desire);
Predicate AttackingRunDesireLowerThan(float desire);  // or equal to it
Predicate SupportPlayerDesireGreaterThan(float desire);
Predicate PassInProgress();
Predicate TeamHasBallPossession();

// The retainer hasn't seen the player for so many seconds. It remembers one loss only, whoever is asked about, and only
// where it is asked. With a collector its memory belongs to the match's state.
Predicate SightLost(float deactivationTimeAfterSightLoss, FEStateCollector* collector = nullptr);

}  // namespace Predicates
}  // namespace football
