/*
 * Keeps a net's displacement and velocity in small textures and moves them on by two shader passes
 * in each late update of the match. A hit is only stored at first; the next step starts the
 * ripple, reports the hit, draws, and then weakens the push for the step after. The net is drawn
 * with its own material, which has to point at whichever displacement texture was written last.
 */
#include "football/ball/AnimateWave.h"

#include "football/match/FootballEventListener.h"
#include "platform/render/Graphics.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneNode.h"

namespace football {
namespace {

constexpr int32_t Resolution = 32;
constexpr int32_t MaxForceDelay = 30;  // ticks over which a hit is spread, ever weaker
constexpr float RippleDuration = 8;

std::shared_ptr<platform::RenderTexture> MakeTexture(platform::FilterMode filter) {
  auto texture =
      std::make_shared<platform::RenderTexture>(Resolution, Resolution, 0, platform::RenderTextureFormat::RHalf);
  texture->filterMode = filter;
  return texture;
}

std::shared_ptr<platform::Material> MakeMaterial(const char* shader) {
  return std::make_shared<platform::Material>(platform::Shader::Find(shader));
}

}  // namespace

// The match's side of a net, which may outlive its scene.
class AnimateWave::NetAnimation final : public AnimationEngine::Animated {
 public:
  explicit NetAnimation(AnimateWave& wave) : wave(&wave) {}

  void InternalBeforeUpdate(const AnimationTime&) override {}
  void InternalUpdate(const AnimationTime&) override {}
  void InternalLateUpdate(const AnimationTime& time) override {
    if (wave) wave->Step(time);
  }
  void SetFootballEventListener(IFootballEventListener* listener) override {
    if (wave) wave->footballEventListener = listener;
  }

 private:
  base::Handle<AnimateWave> wave;
};

std::shared_ptr<AnimationEngine::Animated> AnimateWave::Animation() { return std::make_shared<NetAnimation>(*this); }

// The push of a hit is kept in the velocity material between ticks, so each net needs one of its
// own, as it gets here.
void AnimateWave::UseShippedMaterials() {
  computeVelocityMaterial = MakeMaterial("Match/NetVelocity");
  computePositionMaterial = MakeMaterial("Match/NetDisplacement");
  clearDisplacementMaterial = MakeMaterial("Match/NetClear");
  netMaterial = MakeMaterial("Match/Net");
}

// The textures are made anew as well, so a ripple under way loses the shape it has so far.
void AnimateWave::SetGoalNetAlpha(float value) {
  goalNetAlpha = value;
  SetupTextures();
}

void AnimateWave::SetupTextures() {
  if (!netMaterial || !platform::Graphics::Exists()) return;
  velocityTexture = {MakeTexture(platform::FilterMode::Point), MakeTexture(platform::FilterMode::Point)};
  positionTexture = {MakeTexture(platform::FilterMode::Bilinear), MakeTexture(platform::FilterMode::Bilinear)};
  source = 0;
  // Only the first of each pair needs clearing: source is 0, so the second is written by a step
  // before it is read.
  for (const auto& textures : {velocityTexture, positionTexture})
    platform::Graphics::Current().Blit(textures[1], textures[0], clearDisplacementMaterial.get());

  myNetMaterial = std::make_shared<platform::Material>(*netMaterial);
  myNetMaterial->SetTexture("DisplacementTex", positionTexture[source]);
  myNetMaterial->SetFloat("_Alpha", goalNetAlpha);
  if (auto* renderer = Node().GetComponent<platform::Renderer>()) renderer->SetMaterial(myNetMaterial);
}

void AnimateWave::Shoot(Vector3 hitPosition, Vector4 shootData) {
  // The request stands until the next step takes it up. A hit after that, during a ripple, starts
  // the push and the duration afresh.
  if (!netMaterial || shotRequested) return;
  netCollisionDetected = true;
  externalForce = {shootData.x, shootData.y, shootData.z};
  netHitPosition = hitPosition;
  if (computeVelocityMaterial)
    computeVelocityMaterial->SetVector("BallData", {shootData.x, shootData.y, shootData.z, 0});
  shotRequested = true;
  forceDelay = MaxForceDelay;
}

void AnimateWave::Reset() { shotRequested = animationInProgress = netCollisionDetected = netCollisionReported = false; }

void AnimateWave::Step(const AnimationTime& time) {
  if (!netMaterial) return;
  // Makes up for a start at which the material or the graphics weren't there yet.
  if (!myNetMaterial) SetupTextures();
  if (shotRequested) {
    animationInProgress = true;
    shotRequested = false;
    shotRequestTime = time.time;
  }
  if (time.time - shotRequestTime > RippleDuration) animationInProgress = false;
  if (!animationInProgress) return;

  // Comes before the check of the materials, so that the match hears of the hit even where nothing
  // can be drawn.
  ReportHit(time);
  if (!myNetMaterial || !computeVelocityMaterial || !computePositionMaterial) return;
  DrawStep();
  SpendForce(time.deltaTime);
}

void AnimateWave::ReportHit(const AnimationTime& time) {
  if (!netCollisionDetected || netCollisionReported) return;
  // Marked even without a listener, so one that is set later doesn't hear of an old hit. Further
  // hits ripple but stay unreported until Reset.
  netCollisionReported = true;
  if (footballEventListener)
    footballEventListener->ReportFootballEvent(BallEvent(time, BallEventType::BallTouchedTheNet, netHitPosition, 0));
}

// The velocity pass reads the old displacement and the old velocity; the displacement pass then
// needs the new velocity, so their order matters. One index serves both pairs and may change only
// after both passes.
void AnimateWave::DrawStep() {
  platform::Graphics& graphics = platform::Graphics::Current();
  const size_t target = 1 - source;
  computeVelocityMaterial->SetTexture("SrcVelocityTex", velocityTexture[source]);
  graphics.Blit(positionTexture[source], velocityTexture[target], computeVelocityMaterial.get());
  computePositionMaterial->SetTexture("SrcVelocityTex", velocityTexture[target]);
  graphics.Blit(positionTexture[source], positionTexture[target], computePositionMaterial.get());
  source = target;
  myNetMaterial->SetTexture("DisplacementTex", positionTexture[source]);
}

void AnimateWave::SpendForce(float deltaTime) {
  if (forceDelay < 1) return;
  --forceDelay;
  // Runs after the drawing, so the first step still has the values from Shoot. The next ones get
  // 29/30, 28/30 and so on down to 1/30 of strength / deltaTime; after the 30th step the vector is
  // zero and stays so.
  const float strength = externalForce.z / deltaTime * float(forceDelay) / MaxForceDelay;
  computeVelocityMaterial->SetVector(
      "BallData", forceDelay == 0 ? Vector4() : Vector4{externalForce.x, externalForce.y, strength, 0});
}

}  // namespace football
