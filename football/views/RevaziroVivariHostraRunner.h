#pragma once

#include <optional>
#include <vector>

#include "football/animation/IDravelAnimationControllerView.h"
#include "football/ball/BallControllerView.h"
#include "football/match/FootballMatch.h"

namespace football {

// The situation with which a match of the sandbox begins. Red is the left side of the pitch, blue the right one.
enum class HighlightStartType : int32_t {
  Kickoff,
  CornerRedClose,
  CornerRedFar,
  CornerBlueClose,
  CornerBlueFar,
  FreeKickShootBlue,
  FreeKickPassBlue,
  FreeKickShootRed,
  FreeKickPassRed,
};

constexpr auto EnumNames(HighlightStartType) {
  using enum HighlightStartType;
  return std::to_array<base::EnumName<HighlightStartType>>({{Kickoff, "Kickoff"},
                                                            {CornerRedClose, "CornerRedClose"},
                                                            {CornerRedFar, "CornerRedFar"},
                                                            {CornerBlueClose, "CornerBlueClose"},
                                                            {CornerBlueFar, "CornerBlueFar"},
                                                            {FreeKickShootBlue, "FreeKickShootBlue"},
                                                            {FreeKickPassBlue, "FreeKickPassBlue"},
                                                            {FreeKickShootRed, "FreeKickShootRed"},
                                                            {FreeKickPassRed, "FreeKickPassRed"}});
}

// Throws for an unknown start.
std::shared_ptr<PitchDeploymentProvider> CreateDeploymentProvider(HighlightStartType start);

// Plays a match in a scene of its own, without the game around it: with all players, the ball, the nets and the goals
// that it finds there. For developers who watch the engine, and for tests that measure it.
class RevaziroVivariHostraRunner final : public platform::Behaviour {
 public:
  using PlayerView = base::Handle<IDravelAnimationControllerView>;

  HighlightStartType startType = HighlightStartType::Kickoff;
  std::vector<PlayerView> goalkeeperAnimationControllers;       // team 0's first
  std::vector<PlayerView> footballerAnimationControllers;       // the first ten are team 0's
  std::shared_ptr<PitchDeploymentProvider> deploymentProvider;  // in place of the start type, if there is one
  PlayerView initialPlayerWithTheBall;                          // counts only where one plays alone
  base::Handle<BallControllerView> ballControllerView;          // the scene's, if it isn't set
  FootballMatchConfig config;                                   // a seed of 0 is drawn anew for each run
  bool useAISystem = false;  // the teams think, by the game's settings if not by others
  // Reports that the match writes when it ends.
  bool useMovementStatCollectionSystem = false;
  bool useSupportPlayersStatCollectionSystem = false;
  bool usePassingStatCollectionSystem = false;
  bool useTackleStatCollectionSystem = false;
  std::string dumpFile;  // the tracker's, without seed and ending; empty for none
  float dumpAfterSeconds = 15;
  float playTimescale = 1;
  float startFromTime = -0.5f;  // of the match, in the first frame; it waits until 0

  // A test that is to be played instead, once. Whoever sets it loads the scene then.
  struct Scenario {
    std::shared_ptr<PitchDeploymentProvider> deploymentProvider;
    std::shared_ptr<DiagnosticSystem> diagnosticSystem;
    const AIDifficulty* leftTeamDifficulty = nullptr;
    const AIDifficulty* rightTeamDifficulty = nullptr;
  };
  static std::optional<Scenario> dynamicScenario;
  bool IsRunningIntegrationTest() const { return isRunningIntegrationTest; }

  FootballMatch* Match() const { return footballMatch.get(); }  // none before the first frame
  PerPlayer<PlayerView> PlayerViews() const;
  float AnimationTime() const;           // how far the match should be
  float GetInterpolationFactor() const;  // between its last two ticks
  void Pause(bool value);
  void Reset();  // the clock, not the match

 private:
  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

  void ConfigureMatch();
  void ConfigureAI();
  void AddStatTrackers();
  StadiumSetupData CreateStadiumSetupData();
  std::shared_ptr<PitchDeploymentProvider> ChooseDeploymentProvider();
  void UpdateViews(float simulationTime, float t);

  std::unique_ptr<FootballMatch> footballMatch;
  double startTime = 0;
  double pausedSince = 0;
  double pausedDuration = 0;
  bool paused = false;
  bool isRunningIntegrationTest = false;
};

}  // namespace football
