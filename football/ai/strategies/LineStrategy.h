#pragma once

#include "football/ai/strategies/PlayerBehaviourStrategy.h"

namespace football {

class UtilityCalculator;
struct ForceSpot;

// Places a field player: he begins at his place in the formation, is drawn to where he can support an attack, stays
// between an opponent and the goal, and keeps out of the way of those on the ball. How fast he goes depends on how far
// away the ball is, on his role and on how much he has run.
class LineStrategy : public PlayerBehaviourStrategy {
 public:
  // What the lines do differently.
  struct Habits {
    float staticBias;              // how much a player far from the ball holds to the team's plan
    float supportFrom, supportTo;  // his team's share of the ball, from which he supports an attack, and all he can
    float runFrom;                 // how much of that support makes him run behind the opponents' line
    float defensiveness;
    bool usesOffsideTrap;
    bool looksAheadAtRest;  // otherwise he keeps his way
  };

  LineStrategy(Player& player, const Habits& habits) : PlayerBehaviourStrategy(player), habits(habits) {}

  InputVelocity RequestInput(const MentalImage& mentalImage) override;

 private:
  Vector3 GetFormationPosition() const;
  Vector3 AddSupport(const MentalImage& mentalImage, Vector3 position);
  Vector3 GetSupportPositionForceField(const MentalImage& mentalImage, Vector3 basePosition, bool makeRun);
  void AddOpponentSpots(const MentalImage& mentalImage, bool makeRun);
  void AddTeamMateSpots(const MentalImage& mentalImage);
  void AddBallSpots(const MentalImage& mentalImage);

  Vector3 AddDefensiveComponent(const MentalImage& mentalImage, Vector3 desiredPosition, float bias) const;
  PlayerId SupportMarkingPlayer() const;  // whom he helps to mark though he needn't, if anybody
  Vector3 AddDeflectionIfNeeded(Vector3 position) const;

  float GetLazyVelocity(float desiredVelocity) const;
  float GetLazinessByPosition() const;
  float GetLazinessByRole() const;
  float ApplyShortTermFatigue(float lazyFactor) const;

  const Habits& habits;
};

class DefaultDefenseStrategy final : public LineStrategy {
 public:
  explicit DefaultDefenseStrategy(Player& player);
};
class DefaultMidfieldStrategy final : public LineStrategy {
 public:
  explicit DefaultMidfieldStrategy(Player& player);
};
class DefaultOffenseStrategy final : public LineStrategy {
 public:
  explicit DefaultOffenseStrategy(Player& player);
};

}  // namespace football
