#pragma once

#include <memory>
#include <vector>

#include "football/ball/BallControllerView.h"
#include "football/match/RevaziroVivariConfig.h"
#include "match/FootballTypes.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace football {
class AnimateWave;
}
namespace platform {
class Camera;
class LineRenderer;
class Renderer;
}  // namespace platform

namespace match {

class BallTrail;
class GoalkeeperRainbowTarget;
class GoalSavedRenderer;
class GoalScoredRenderer;
class HighlightFlowGraph;
class MovementArrows;
class PassLockRenderer;
class PlayerWithBallIndicator;
class PropManager;
class SelectIndicatorRenderer;
class ShootingCone;
class SoundManager;
class TapMarker;
struct PlayerIndicators;

using football::PlayerView;

// How the figures of a highlight are made. Each call gives a new one, on a node of its own.
struct MatchBlueprints {
  using Player = base::Callback<PlayerView()>;

  base::Callback<base::Handle<football::BallControllerView>()> ballBlueprint;
  Player homePlayerBlueprint;  // the user's field players, whether or not he plays at home
  Player awayPlayerBlueprint;
  Player goalkeeperBlueprint;
};

// What stands in the match scene, for all who show or move it. Whoever builds the scene adds this component to it and
// fills it in; what is left out reads as null.
//
//   if (auto* scene = MatchSceneReferences::Instance()) scene->goalTarget->SetActive(true);
class MatchSceneReferences final : public platform::Behaviour {
 public:
  template <class Target>
  using Ref = base::Handle<Target>;
  using NodeRef = Ref<platform::SceneNode>;

  // That of the present match scene, or none.
  static MatchSceneReferences* Instance() { return instance.Get(); }

  MatchBlueprints matchBlueprints;
  std::vector<PlayerView> animationControllers;            // by player; the runner fills it in for each highlight
  std::shared_ptr<HighlightFlowGraph> highlightFlowGraph;  // of the highlight that is being played
  NodeRef opponentWithBallIndicator;
  Ref<platform::Camera> mainCamera;
  Ref<platform::LineRenderer> trajectoryRenderer;
  Ref<football::BallControllerView> ball;
  Ref<BallTrail> ballTrailRenderer;
  Ref<TapMarker> tapMarker;
  Ref<TapMarker> passMarker;
  Ref<PlayerWithBallIndicator> playerWithBallIndicator;
  Ref<MovementArrows> movementArrows;
  Ref<SelectIndicatorRenderer> selectIndicator;
  Ref<PassLockRenderer> passLock;
  Ref<PlayerIndicators> playerIndicators;
  Ref<ShootingCone> shootingCone;
  Ref<PropManager> propManager;
  Ref<SoundManager> soundManager;
  NodeRef shooterVfx;
  NodeRef perfectShotVfx;
  Ref<GoalScoredRenderer> goalScoredVfx;
  Ref<GoalSavedRenderer> goalSavedVfx;
  Ref<GoalSavedRenderer> perfectZoneVfx;
  Ref<platform::LineRenderer> slingshotTrajectory;
  Ref<platform::LineRenderer> movementTrajectory;
  NodeRef goalTarget;
  Ref<platform::Renderer> receiveTimeIndicator;  // an arc that shrinks
  Ref<football::AnimateWave> goalNetAway;
  NodeRef opponentGoalShootMark;
  NodeRef goalkeeperTarget;
  NodeRef goalkeeperTapTarget;
  Ref<GoalkeeperRainbowTarget> goalkeeperRainbowTarget;
  NodeRef goalkeeperReactionTarget;
  NodeRef goalkeeperReactionTargetConfirmed;

  const MatchBlueprints::Player& GetBlueprint(int32_t playerId) const;
  PlayerView GetPlayerView(PlayerId player) const;   // none where he isn't shown
  Vector3 GetPlayerPosition(PlayerId player) const;  // of his figure, between two ticks; throws where there is none

 private:
  void OnCreated() override { instance = this; }

  inline static base::Handle<MatchSceneReferences> instance;
};

}  // namespace match
