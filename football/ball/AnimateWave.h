#pragma once

#include <array>
#include <memory>

#include "football/animation/AnimationEngine.h"
#include "football/match/Vectors.h"
#include "platform/render/Material.h"
#include "platform/render/Texture.h"
#include "platform/scene/Component.h"

namespace football {

// Lets a goal net ripple where the ball hits it. It sits on the node of the net's mesh; the ripple is worked out on the
// graphics card, a step in each tick of the match, which hears once of a hit.
//
//   stadium.netAnimationComponents.push_back(wave.Animation());
//   wave.Shoot(hitPoint, {u, v, strength, 0});
class AnimateWave final : public platform::Behaviour {
 public:
  // Set before the match begins. Without all of them the net hangs still.
  std::shared_ptr<platform::Material> computeVelocityMaterial;
  std::shared_ptr<platform::Material> computePositionMaterial;
  std::shared_ptr<platform::Material> clearDisplacementMaterial;
  std::shared_ptr<platform::Material> netMaterial;  // the look of all nets; each has a copy of its own
  void UseShippedMaterials();

  // What a match moves. It does nothing once the net is gone.
  std::shared_ptr<AnimationEngine::Animated> Animation();

  // The texture coordinates of the hit, and how hard it was. Another hit in the same tick is left out.
  void Shoot(Vector3 hitPosition, Vector4 shootData);
  // The next hit is reported again.
  void Reset();

  float GoalNetAlpha() const { return goalNetAlpha; }
  void SetGoalNetAlpha(float value);

  bool IsRippling() const { return animationInProgress; }
  const std::shared_ptr<platform::RenderTexture>& Displacement() const { return positionTexture[source]; }

 private:
  class NetAnimation;
  using Textures = std::array<std::shared_ptr<platform::RenderTexture>, 2>;  // one is read while the other is written

  void OnStart() override { SetupTextures(); }
  void SetupTextures();
  void Step(const AnimationTime& time);
  void ReportHit(const AnimationTime& time);
  void DrawStep();
  void SpendForce(float deltaTime);

  Textures velocityTexture;
  Textures positionTexture;
  size_t source = 0;
  std::shared_ptr<platform::Material> myNetMaterial;
  float goalNetAlpha = 1;

  int32_t forceDelay = -1;  // ticks in which the hit still pushes
  Vector3 externalForce;    // the texture coordinates and the strength
  Vector3 netHitPosition;
  bool shotRequested = false;
  float shotRequestTime = 0;
  bool animationInProgress = false;
  bool netCollisionDetected = false;
  bool netCollisionReported = false;
  IFootballEventListener* footballEventListener = nullptr;
};

}  // namespace football
