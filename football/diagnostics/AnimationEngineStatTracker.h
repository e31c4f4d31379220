#pragma once

#include <array>
#include <string_view>
#include <utility>

#include "football/diagnostics/AnimationEngineStatHelpers.h"
#include "football/diagnostics/MetricsCollector.h"
#include "football/match/FootballEvents.h"

namespace football {

struct AnimationEvent;
struct BallContactDescriptor;

// How well field players' clips meet the ball: how far it was from the foot, how fast they had to slide to it, and
// which solvers found something. Contacts that look wrong are written to the console.
class AnimationEngineStatTracker final : public MetricsCollector {
 public:
  struct Contact {
    PlayerId playerId;
    float time = 0;  // of the match
    BallContactRecord ballContact;
    PlayerSlidingRecord sliding;
  };
  struct ContactsOfKind {
    std::string title;
    std::vector<Contact> contacts;
  };
  struct SolverUse {
    std::string solverName;
    int32_t successes = 0;
    int32_t failures = 0;
  };

  using MetricsCollector::MetricsCollector;

  void Initialize(FootballMatch& match) override;

  const std::array<ContactsOfKind, 3>& Contacts() const { return contacts; }  // dribbles, kicks and traps
  const std::vector<SolverUse>& SolverUses() const { return solverUses; }     // in the order of their first use
  std::string DumpToLog(bool errorsOnly) const;                               // empty without any contact

 private:
  void Listen(FootballMatchContext& match) override;
  void StopListening(FootballMatchContext& match) override;
  void DeliverCollectedData() override;
  void DeliverSolverUses() const;

  void OnBallAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                            const BallContactDescriptor& descriptor);
  void ReportSolverUse(std::string_view solverName, bool successful);

  std::array<ContactsOfKind, 3> contacts = {{{"Dribble", {}}, {"Kick", {}}, {"Trap", {}}}};
  std::vector<SolverUse> solverUses;
};

}  // namespace football
