#include <gtest/gtest.h>

#include "football/ai/TeamAIController.h"
#include "football/ai/strategies/PlayerBehaviourStrategy.h"
#include "football/behaviours/HuntBaseMovementBehaviour.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// A manager's team, number 1, which attacks towards negative x. Player 9 of the others has the ball on the centre spot.
struct ManagedMatch {
  explicit ManagedMatch(const AIDifficulty& difficulty) : thinking({.aITeamAIDifficulty = &difficulty}) { Think(); }

  void Think() {
    for (int i = 0; i < 30; ++i) thinking.AI().Process();
  }
  float WorthOfTheBallAt(Vector3 place) {
    return thinking.AIPlayer(19).PassBehaviour().TacticalSituationAnalyzer().Evaluate(thinking.AIPlayer(20), place,
                                                                                      false);
  }

  ThinkingMatch thinking;
};

float MetresUpThePitch(ManagedMatch& match) {
  float sum = 0;
  for (const Player* player : match.thinking.AI().GetTeam(1).AllPlayers())
    sum -= player->Team().TeamAIController().GetAdaptedFormationPosition(*player, false).x;
  return sum / PlayersInTeam;
}

float MenMarked(ManagedMatch& match) {
  float count = 0;
  for (const Player* player : match.thinking.AI().GetTeam(1).AllPlayers()) count += player->GetManMarkingId().IsValid();
  return count;
}

// A forward, twelve metres from the ball.
float Hunts(ManagedMatch& match) {
  match.thinking.Place(20, match.thinking.Body(9).Position() + Vector3{0, 0, 12});
  match.Think();
  Player& forward = match.thinking.AIPlayer(20);
  forward.SetManMarkingId({});
  forward.Team().SetHuntingPlayersNum(PlayersInTeam);
  PlayerCommand command;
  return forward.MainMovementBehaviour().HuntMovement().TryMovement({}, command, false);
}

float DepthOfTheLastLine(ManagedMatch& match) {
  for (int32_t id = 12; id < 16; ++id) match.thinking.Place(id, {30, 0, 10 * float(id) - 135});
  match.Think();
  float deepest = 0;
  for (int32_t id = 12; id < 16; ++id) {
    const Player& defender = match.thinking.AIPlayer(id);
    deepest = std::max(deepest, defender.GetActiveStrategy().RequestInput(defender.MentalImage()).desiredPoint.x);
  }
  return deepest;
}

TEST(Tactics, ChangeWhatTheyName) {
  struct Case {
    const char* what;
    float (*measure)(ManagedMatch& match);
    void (*more)(AIDifficulty& difficulty);
    void (*less)(AIDifficulty& difficulty);
  };
  const auto influence = [](const char* name) { return ShippedAIAssets().LoadTacticalInfluence(name); };
  static const auto attacking = influence("HardAttackingMentalityConfig");
  static const auto defending = influence("HardDefendingMentalityConfig");
  for (const Case& c : {
           Case{"mentality", &MetresUpThePitch, [](auto& team) { team.tacticalInfluenceConfig = attacking; },
                [](auto& team) { team.tacticalInfluenceConfig = defending; }},
           Case{"flank",
                [](ManagedMatch& match) {
                  return match.WorthOfTheBallAt({-20, 0, 25});
                },
                [](auto& team) { team.focusPassing = FocusPassing::RightFlank; },
                [](auto& team) { team.focusPassing = FocusPassing::LeftFlank; }},
           Case{"middle",
                [](ManagedMatch& match) {
                  return match.WorthOfTheBallAt({-20, 0, 0});
                },
                [](auto& team) { team.focusPassing = FocusPassing::ThroughTheMiddle; },
                [](auto& team) { team.focusPassing = FocusPassing::DownBothFlanks; }},
           Case{"long passes",
                [](ManagedMatch& match) {
                  return match.WorthOfTheBallAt({-20, 0, 0});
                },
                [](auto& team) { team.passingStyle = PassingStyle::Long; },
                [](auto& team) { team.passingStyle = PassingStyle::Short; }},
           Case{"pressing", &Hunts, [](auto& team) { team.pressingStyle = PressingStyle::High; },
                [](auto& team) { team.pressingStyle = PressingStyle::Low; }},
           Case{"marking", &MenMarked, [](auto& team) { team.marking = Marking::ManToMan; },
                [](auto& team) { team.marking = Marking::Zonal; }},
           Case{"offside trap", &DepthOfTheLastLine, [](auto& team) { team.offsideTrap = OffsideTrap::Off; },
                [](auto& team) { team.offsideTrap = OffsideTrap::On; }},
       }) {
    AIDifficulty more = ShippedAIAssets().GetAiVsAIDifficulty();
    AIDifficulty less = more;
    c.more(more);
    c.less(less);
    ManagedMatch first(more), second(less);
    EXPECT_GT(c.measure(first), c.measure(second)) << c.what;
  }
}

}  // namespace
}  // namespace football
