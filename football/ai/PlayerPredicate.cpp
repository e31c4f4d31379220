/*
 * Builds yes-or-no questions about a player, which can be joined into larger conditions with
 * AllTrue, AnyTrue and Not. Most are plain tests with one limit and read the player, his team or
 * the match at the moment of asking. Several measure him against his team's designated possession
 * player. SightLost alone remembers earlier answers, so its result depends on when and how often
 * it is evaluated.
 */
#include "football/ai/PlayerPredicate.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/PlayerSensors.h"
#include "football/ai/Team.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/match/FEStateCollector.h"
#include "football/match/KickData.h"

namespace football::Predicates {
namespace {

// This is the designated player, whether or not he has the ball at the moment. He can be the very
// player asked about, whose distance from him is then 0.
const Player& Retainer(const Player& player) { return player.Team().DesignatedTeamPossessionPlayer(); }

// Asks a question that needs no memory, with one number at most.
class Question final : public PlayerPredicate {
 public:
  using Test = bool (*)(const Player& player, float parameter);

  // The test is a plain function pointer, so its lambda can capture nothing; a limit has to travel
  // through `parameter`.
  Question(Test test, float parameter) : test(test), parameter(parameter) {}

  bool Evaluate(const Player& player) override { return test(player, parameter); }
  // Evaluating changes nothing in here, so a plain copy is a full clone.
  Predicate Clone() const override { return std::make_shared<Question>(*this); }

 private:
  Test test;
  float parameter;
};

Predicate Ask(Question::Test test, float parameter = 0) { return std::make_shared<Question>(test, parameter); }

// Serves as both "and" and "or". With `decisive` false the first false answer settles it as false;
// with true the first true answer settles it as true.
class Several final : public PlayerPredicate {
 public:
  Several(std::vector<Predicate> predicates, bool decisive) : predicates(std::move(predicates)), decisive(decisive) {}

  bool Evaluate(const Player& player) override {
    // Stops at the deciding answer, so later predicates are not evaluated in that call. A
    // SightLost further down the list then notices nothing, which makes the order matter.
    for (const Predicate& predicate : predicates)
      if (predicate->Evaluate(player) == decisive) return decisive;
    // Reached when nobody gave the deciding answer, and also for an empty list: AllTrue of nothing
    // is true and AnyTrue of nothing is false.
    return !decisive;
  }
  Predicate Clone() const override {
    auto clone = std::make_shared<Several>(*this);
    // The copy above shares its children with this object. They are cloned one by one so that a
    // SightLost directly in the list gets a memory of its own.
    for (Predicate& predicate : clone->predicates) predicate = predicate->Clone();
    return clone;
  }

 private:
  std::vector<Predicate> predicates;
  bool decisive;  // the answer that ends the asking
};

class Negation final : public PlayerPredicate {
 public:
  explicit Negation(Predicate predicate) : predicate(std::move(predicate)) {}

  bool Evaluate(const Player& player) override { return !predicate->Evaluate(player); }
  Predicate Clone() const override { return std::make_shared<Negation>(*this); }

 private:
  Predicate predicate;
};

// Becomes true when the designated player has not seen the player for longer than the given time.
// It holds one memory, so one instance should be asked about one player only.
class Sight final : public PlayerPredicate {
 public:
  Sight(float deactivationTime, FEStateCollector* collector) {
    state.deactivationTimeAfterSightLoss = deactivationTime;
    if (collector) collector->AddState("SightLostPredicateState", state);
  }

  bool Evaluate(const Player& player) override {
    const float now = player.MatchContext().CurrentTime().time;
    const bool isVisible = Retainer(player).PlayerSensorSystem().IsPlayerVisible(player.Id());
    // Only the first unseen evaluation notes the time; later ones keep it. With a loss at 10 and a
    // limit of 2, the answer is false at 11.5 and true at 12.5. Being seen again clears the flag,
    // and the next loss starts a new count.
    if (!isVisible && !state.sightJustLost) state.timeOfSightLoss = now;
    state.sightJustLost = !isVisible;
    return !isVisible && now - state.timeOfSightLoss > state.deactivationTimeAfterSightLoss;
  }
  // Takes over only the limit. The clone starts with no loss noted, and its state is not given to
  // a collector.
  Predicate Clone() const override { return std::make_shared<Sight>(state.deactivationTimeAfterSightLoss, nullptr); }

 private:
  struct State {
    float deactivationTimeAfterSightLoss = 0;
    // Stays true for as long as he is out of sight, not just at the first moment.
    bool sightJustLost = false;
    float timeOfSightLoss = 0;

    void VisitFields(StateFields& fields) {
      fields("DeactivationTimeAfterSightLoss", deactivationTimeAfterSightLoss)("SightJustLost", sightJustLost);
      fields("TimeOfSightLoss", timeOfSightLoss);
    }
  };

  State state;
};

}  // namespace

Predicate AllTrue(std::vector<Predicate> predicates) { return std::make_shared<Several>(std::move(predicates), false); }
Predicate AnyTrue(std::vector<Predicate> predicates) { return std::make_shared<Several>(std::move(predicates), true); }
Predicate Not(Predicate predicate) { return std::make_shared<Negation>(std::move(predicate)); }

Predicate AngleSmallerThan(float degrees) {
  return Ask(
      [](const Player& player, float limit) { return Retainer(player).GetDirectionAngleRelativeTo(player) < limit; },
      degrees);
}

Predicate BallRetainerHorizontalDistanceFromOpponentGoalSmallerThan(float metres) {
  return Ask(
      [](const Player& player, float limit) {
        const Team& team = player.Team();
        // Counts along the length of the pitch only and ignores how far wide he is. With side -1,
        // a goal at x = 50 and the player at 30 give 20; with side 1 both signs turn and the
        // result is the same.
        return (team.OpponentGoalPosition().x - Retainer(player).Position().x) * float(-team.GetSide()) < limit;
      },
      metres);
}

Predicate BallRetainerOnOpponentHalf() {
  return Ask([](const Player& player, float) { return Retainer(player).IsOnOpponentHalf(); });
}

// The centre line counts as his own half, so this is the exact opposite of
// BallRetainerOnOpponentHalf.
Predicate BallRetainerOnHisHalf() {
  return Ask([](const Player& player, float) { return Retainer(player).IsOnTeamHalf(); });
}

Predicate DistanceFromBallRetainerSmallerThan(float metres) {
  return Ask([](const Player& player,
                float limit) { return Distance(Retainer(player).Position(), player.Position()) < limit; },
             metres);
}

Predicate DistanceFromOffsideLargerThan(float metres) {
  return Ask(
      [](const Player& player, float limit) {
        return player.MainMovementBehaviour().AttackingRunMovement().DistanceToOffsideLine(player.Position()) > limit;
      },
      metres);
}

Predicate AttackingRunCooldownExpired() {
  return Ask([](const Player& player, float) {
    return player.ResolverState().attackingRunPerPlayerCooldown.IsCooldownExpired(player.MatchContext().CurrentTime());
  });
}

Predicate AttackingRunDesireGreaterThan(float desire) {
  return Ask(
      [](const Player& player, float limit) {
        return player.MainMovementBehaviour().AttackingRunMovement().AttackingRunDesire() > limit;
      },
      desire);
}

// Being the negation of "greater than", this is also true when the desire equals the limit.
Predicate AttackingRunDesireLowerThan(float desire) { return Not(AttackingRunDesireGreaterThan(desire)); }

Predicate SupportPlayerDesireGreaterThan(float desire) {
  return Ask([](const Player& player, float limit) { return player.ResolverState().supportPlayerDesire > limit; },
             desire);
}

// Concerns the whole match: the answer does not depend on which player, or which team, is asked
// about.
Predicate PassInProgress() {
  return Ask([](const Player& player, float) { return player.MatchContext().passContext->IsPassInProgress(); });
}

Predicate TeamHasBallPossession() {
  return Ask([](const Player& player, float) { return player.AISystem().BestPossessionTeam() == &player.Team(); });
}

// Each call creates a separate memory. The collector may be null, and the state is then not
// registered.
Predicate SightLost(float deactivationTimeAfterSightLoss, FEStateCollector* collector) {
  return std::make_shared<Sight>(deactivationTimeAfterSightLoss, collector);
}

}  // namespace football::Predicates
