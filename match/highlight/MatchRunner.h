#pragma once

#include <memory>
#include <vector>

#include "football/match/RevaziroVivariAPI.h"
#include "football/match/RevaziroVivariConfig.h"
#include "match/FootballTypes.h"

namespace match {

class HighlightContextBase;
class VeskPlayerController;
struct Highlight;
struct MatchData;

// Plays the engine's match of one highlight in the match scene: as many whole ticks as the frame's time asks for, at
// the pace of the TimescaleController, and shows the figures as they are in between.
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

  football::RevaziroVivariAPI& Engine() const;  // throws before Initialize

 protected:
  virtual football::RevaziroVivariConfig CreateRevaziroVivariConfig(
      std::shared_ptr<football::IGameSystem> gameSystem) = 0;

  // One for each player; they live as long as the runner.
  football::PlayerController* PlayerControllerFactory();
  // What all matches have, whoever plays in them.
  void Equip(football::RevaziroVivariConfig& config, int32_t seed,
             std::shared_ptr<football::IGameSystem> gameSystem) const;
  const std::vector<football::PlayerView>& AnimationControllers() const { return animationControllers; }

 private:
  // Those of the props and of the goals.
  std::vector<base::Handle<football::PhysicalColliderView>> GetPhysicalColliderViews() const;

  HighlightContextBase& context;
  std::vector<std::unique_ptr<VeskPlayerController>> playerControllers;
  std::vector<football::PlayerView> animationControllers;  // by player
  std::shared_ptr<football::RevaziroVivariAPI> engine;     // refers to the controllers
  float animationTime = 0;                                 // up to which the match is to be played
};

// That of a real match: both teams as the highlight's scenario has them.
class MatchRunner final : public MatchRunnerBase {
 public:
  MatchRunner(HighlightContextBase& context, std::shared_ptr<const Highlight> highlight,
              std::shared_ptr<const MatchData> matchData);

 private:
  football::RevaziroVivariConfig CreateRevaziroVivariConfig(std::shared_ptr<football::IGameSystem> gameSystem) override;

  const std::shared_ptr<const Highlight> highlight;
  const std::shared_ptr<const MatchData> matchData;
};

}  // namespace match
