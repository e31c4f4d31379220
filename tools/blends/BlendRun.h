#pragma once

#include "football/match/FootballMatch.h"
#include "tools/blends/BallPlan.h"

namespace football {

// Clips that one footballer plays one after the other.
struct BlendChain {
  struct Segment {
    const FootballerAnimationNode* node;
    float startTime;
  };
  std::vector<Segment> segments;  // the first one's time doesn't count
};

// One footballer who plays a chain from its beginning, whatever the engine would choose, in a match of his own.
//
//   BlendRun run(library, chain, BlendRun::StadiumForOne());
//   while (run.Time() < 2) run.Tick();
class BlendRun final : private IBallContactModifier {
 public:
  static constexpr PlayerId Player = {1};
  static constexpr Vector3 InitialPosition = {0, 0, 5};

  static StadiumSetupData StadiumForOne();
  // How fast he runs. These speeds are those at which clips play as they were made.
  static PlayerStatsModel Stats();

  BlendRun(std::shared_ptr<const AnimationLibrary> library, BlendChain chain, StadiumSetupData stadium,
           const BallPlan& ballPlan = {}, std::shared_ptr<DebugService> debugService = nullptr);
  ~BlendRun() { match.Dispose(); }

  float Time() const { return time; }
  void Tick();
  void TickWithoutBall();  // the player alone, who touches nothing

  DravelFootballerAnimationController& Body() const { return *body; }
  BallController& Ball() { return *match.MatchContext().ballController; }

 private:
  void ApplySegmentTransition();
  void StopAtEndOfClip();

  void OnWillKick(BallContactType) override {}
  void OnKickAboutToHappen() override {}
  void OnPreBallContact(BallContactDescriptor& descriptor) override;
  bool ShouldAllowBallContactAbort(BaseFootballPlayer&, const BallContactDescriptor&) override { return true; }

  const BlendChain chain;
  const BallPlan ballPlan;
  std::shared_ptr<DravelFootballerAnimationController> body;
  FootballMatch match;
  float time = 0;
  size_t segment = 0;
};

}  // namespace football
