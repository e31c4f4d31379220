#include "match/stadium/StadiumScene.h"

#include "football/views/GroundShadow.h"
#include "match/stadium/GoalPosts.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

using platform::SceneNode;
using platform::Scenes;

void AddLights(const Daylight& daylight, SceneNode& parent) {
  auto& manager = Scenes().Create("Lights", &parent).AddComponent<MultiLightManager>();
  for (size_t i = 0; i < std::size(daylight.lamps); ++i) {
    const Daylight::Lamp& lamp = daylight.lamps[i];
    if (lamp.towards != base::Vector3()) {
      SceneNode& node = Scenes().Create("Light", &manager.Node());
      node.LookAt(-lamp.towards);
      auto& light = node.AddComponent<platform::Light>();
      light.color = lamp.color;
      manager.lights[i] = {&light, lamp.intensity};
    }
    manager.SetLightData(manager.lights[i].light.Get(), lamp.intensity, i);
  }
  const auto& [sky, ground] = std::tie(daylight.sky, daylight.ground);
  platform::SetGlobalVector("custom_Sky", {sky.r, sky.g, sky.b, 1});
  platform::SetGlobalVector("custom_Ground", {ground.r, ground.g, ground.b, 1});
  football::GroundShadow::Set(daylight.shadowCount, daylight.shadow);
}

void AddArena(const StadiumLook& look, std::shared_ptr<platform::Mesh> blades, SceneNode& parent) {
  auto& arena = Scenes().Create("Arena", &parent).AddComponent<Arena>();
  const auto add = [&](PitchPattern pattern) {
    platform::MeshRenderer& turf = Ground::AddTurf(look.pitch, pattern, arena.Node());
    turf.Node().SetActive(pattern == look.pattern);
    return &turf;
  };
  arena.defaultPitchRenderer = add(PitchPattern::Stripes);
  arena.circularPatternPitchRenderer = add(PitchPattern::Circles);
  arena.complexPatternPitchRenderer = add(PitchPattern::Squares);
  Ground::AddBlades(std::move(blades), arena.Node());
  Ground::AddLines(look.pitch, arena.Node());
}

StadiumMeshes MakeMeshes(const StadiumLook& look, bool hasCrowd) {
  const Daylight& daylight = Daylight::At(look.daytime);
  const Bowl bowl(look.pitch);
  return {.blades = Ground::MakeBlades(),
          .stands = MakeStands(bowl, daylight, look.fans),
          .crowd = hasCrowd ? MakeCrowd(bowl, daylight, look.fans) : nullptr};
}

}  // namespace

void ComingStadium::Prepare(const StadiumLook& wanted) {
  const bool hasCrowd = ObjectDetailController::IsEnabled(ObjectDetailType::Crowd);
  look = wanted;
  meshes = std::async(std::launch::async, [wanted, hasCrowd] { return MakeMeshes(wanted, hasCrowd); });
}

const StadiumMeshes* ComingStadium::Ready() const {
  const bool isReady = meshes.valid() && meshes.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  return isReady ? &meshes.get() : nullptr;
}

StadiumMeshes ComingStadium::Take(const StadiumLook& wanted) {
  const auto prepared = std::exchange(meshes, {});
  if (prepared.valid() && look == wanted) return prepared.get();
  return MakeMeshes(wanted, ObjectDetailController::IsEnabled(ObjectDetailType::Crowd));
}

Stadium& BuildStadium(const StadiumLook& look) {
  const Daylight& daylight = Daylight::At(look.daytime);
  const Bowl bowl(look.pitch);
  SceneNode& root = Scenes().Create("Stadium");
  auto& stadium = root.AddComponent<Stadium>();
  AddLights(daylight, root);
  const StadiumMeshes meshes = ComingStadium::Instance().Take(look);
  AddArena(look, meshes.blades, root);
  AddStands(bowl, daylight, meshes.stands, root);
  if (meshes.crowd) AddCrowd(meshes.crowd, root);
  if (ObjectDetailController::IsEnabled(ObjectDetailType::Flags)) AddFlags(bowl, look.pitch, look.fans, root);
  stadium.standsAnimatorList.emplace_back(&root.AddComponent<StandsAnimator>());
  for (const bool left : {true, false}) {
    stadium.goalTriggers.emplace_back(&AddGoal(look.pitch, left, root));
    stadium.goalTriggers.back()->BallEntered += {&stadium, &Stadium::OnBallEntered};
    auto& colliders = left ? stadium.homeNetColliders : stadium.awayNetColliders;
    for (auto* net : Scenes().All<football::NetCollider>())
      if ((net->pitchSide == football::NetCollider::PitchSide::Left) == left) colliders.emplace_back(net);
  }
  return stadium;
}

}  // namespace match
