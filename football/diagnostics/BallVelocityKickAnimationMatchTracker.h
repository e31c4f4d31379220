#pragma once

#include "football/diagnostics/AnimationMatchingHelpers.h"
#include "football/diagnostics/MetricsCollector.h"

namespace football {

class BaseFootballPlayer;
struct AnimationEvent;
struct BallContactDescriptor;

// Whether the balls that field players kick fly as their clips look: as fast, and the same way. Those that don't are
// written to the console.
class BallVelocityKickAnimationMatchTracker final : public MetricsCollector {
 public:
  // By what the player was about, in the order in which it first came.
  template <class Record>
  using ByBehaviour = std::vector<std::pair<BehaviourType, std::vector<Record>>>;

  using MetricsCollector::MetricsCollector;

  void Initialize(FootballMatch& match) override;

  const ByBehaviour<KickSpeedMatchRecord>& Speeds() const { return speeds; }
  const ByBehaviour<KickDirectionMatchRecord>& Directions() const { return directions; }
  std::string DumpToLog(bool errorsOnly) const;  // empty where there is nothing to show

 private:
  void Listen(FootballMatchContext& match) override;
  void StopListening(FootballMatchContext& match) override;
  void DeliverCollectedData() override;
  void OnBallAnimationEvent(BaseFootballPlayer& player, const AnimationEvent& event,
                            const BallContactDescriptor& descriptor);

  ByBehaviour<KickSpeedMatchRecord> speeds;
  ByBehaviour<KickDirectionMatchRecord> directions;
};

}  // namespace football
