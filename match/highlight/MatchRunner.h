#pragma once

#include <memory>
#include <vector>

#include "football/match/RevaziroVivariConfig.h"
#include "match/FootballTypes.h"

namespace match {

class HighlightContextBase;
class MatchData;
class MatchSceneReferences;
class VeskPlayerController;
struct TeamHighlightData;

// Plays the engine's match of one highlight in the match scene: as many whole ticks as the frame's time asks for, at
// the pace of the TimescaleController, and the figures in between.
class MatchRunnerBase {
 public:
  explicit MatchRunnerBase(HighlightContextBase& context);
  virtual ~MatchRunnerBase();
  MatchRunnerBase(const MatchRunnerBase&) = delete;
  MatchRunnerBase& operator=(const MatchRunnerBase&) = delete;

  void Initialize(std::shared_ptr<football::IGameSystem> gameSystem);  // throws without a match scene
  void Tick(float deltaSeconds);
  void SetAnimationTimeToCurrentEngineTime();  // the tick that runs is the frame's last
  void Dispose();

 protected:
  virtual football::RevaziroVivariConfig CreateRevaziroVivariConfig(
      std::shared_ptr<football::IGameSystem> gameSystem) = 0;

  football::PlayerController* PlayerControllerFactory();
  std::vector<base::Handle<football::PhysicalColliderView>> GetPhysicalColliderViews() const;
  const std::vector<football::PlayerView>& AnimationControllers() const { return animationControllers; }

 private:
  HighlightContextBase& context;
  std::vector<std::unique_ptr<VeskPlayerController>> playerControllers;
  std::vector<football::PlayerView> animationControllers;  // by player
  float animationTime = 0;                                 // up to which the match is to be played
};

// That of a real match.
class MatchRunner final : public MatchRunnerBase {
 public:
  MatchRunner(HighlightContextBase& context, std::shared_ptr<MatchData> matchData);

 private:
  football::RevaziroVivariConfig CreateRevaziroVivariConfig(std::shared_ptr<football::IGameSystem> gameSystem) override;

  const std::shared_ptr<MatchData> matchData;
};

}  // namespace match
