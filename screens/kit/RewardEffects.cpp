#include "screens/kit/RewardEffects.h"

#include "content/resources/QvResources.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"
#include "screens/kit/PackOpeningVfxView.h"

namespace screens {
namespace {

using platform::ParticleSystem;

void Register(const char* path, const base::Callback<void(platform::SceneNode&)>& build) {
  if (!platform::Scenes().FindBlueprint(path)) platform::Scenes().RegisterBlueprint(path, build);
}

}  // namespace

void RegisterRewardEffects() {
  // Stars fly up out of the pack. A unit is half as high as the control.
  Register(OpenedPackEffect, [](platform::SceneNode& node) {
    node.AddComponent<PackOpeningVfxView>();
    auto& stars = node.AddComponent<ParticleSystem>();
    stars.OwnMaterial().SetMainTexture(content::QvResources::Load<platform::Texture>("UI/HomeScreen/Icon_Star.png"));
    stars.burstCount = 60;
    stars.lifetime = {0.6f, 1.3f};
    stars.speed = {0.6f, 2.2f};
    stars.size = {0.04f, 0.14f};
    stars.spread = 70;
    stars.gravity = 1.2f;
    stars.startColor = {1, 0.95f, 0.5f, 1};
    stars.endColor = {1, 0.7f, 0.1f, 0};
  });
  // A swarm that stays together until it has arrived; who lets it fly gives it its picture and size.
  Register(FlyingCurrencyEffect, [](platform::SceneNode& node) {
    node.AddComponent<PackOpeningVfxView>();
    auto& swarm = node.AddComponent<ParticleSystem>();
    swarm.burstCount = 0;
    swarm.lifetime = {0.9f, 1};
    swarm.speed = {0.2f, 1.6f};
    swarm.size = {0.35f, 0.6f};
    swarm.gravity = 0;
    swarm.maxSpin = 60;
    swarm.endColor = {1, 1, 1, 0.8f};
  });
  // Confetti bursts from the middle and falls.
  Register(GoalEffect, [](platform::SceneNode& node) {
    node.AddComponent<PackOpeningVfxView>();
    for (const base::Color color : {base::Color{1, 0.85f, 0.2f, 1}, {1, 1, 1, 1}, {0.3f, 0.75f, 1, 1}}) {
      auto& confetti = platform::Scenes().Create("Confetti", &node).AddComponent<ParticleSystem>();
      confetti.burstCount = 50;
      confetti.lifetime = {0.9f, 1.9f};
      confetti.speed = {0.7f, 3};
      confetti.size = {0.03f, 0.07f};
      confetti.gravity = 1.2f;
      confetti.maxSpin = 720;
      confetti.startColor = color;
      confetti.endColor = {color.r, color.g, color.b, 0};
      confetti.Play();  // it went off when it was added
    }
  });
  // Tongues of fire that lick up from below, the inner ones bright and short.
  Register(BuffEffect, [](platform::SceneNode& node) {
    struct Flames {
      float width, height, size;
      base::Color start, end;
    };
    for (const Flames& look : {Flames{0.8f, 1.6f, 1.1f, {1, 0.3f, 0, 1}, {0.9f, 0.1f, 0, 0.8f}},
                               {0.5f, 1.1f, 0.75f, {1, 0.85f, 0.2f, 1}, {1, 0.55f, 0, 0.8f}}}) {
      auto& holder = platform::Scenes().Create("Flames", &node);
      holder.SetLocalPosition({0, -0.45f, 0});
      auto& fire = holder.AddComponent<ParticleSystem>();
      fire.OwnMaterial().SetMainTexture(content::QvResources::Load<platform::Texture>("UI/Common/Flame.png"));
      fire.burstCount = 14;
      fire.burnsOn = true;
      fire.width = look.width;
      fire.lifetime = {0.5f, 0.9f};
      fire.speed = {look.height / 2, 2 * look.height};
      fire.size = {look.size * 0.7f, look.size};
      fire.endSize = 0.2f;
      fire.spread = 8;
      fire.gravity = 0;
      fire.tilt = 8;
      fire.maxSpin = 0;
      fire.startColor = look.start;
      fire.endColor = look.end;
      fire.Play();
    }
  });
}

}  // namespace screens
