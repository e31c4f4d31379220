/*
 * Shows signs over the players' heads, arrows at their feet, the cone of a shot and the trail of a
 * sprint. AddPlayerIndicators builds the scene's share once, out of sight, and enters it into
 * MatchSceneReferences; AddSprintEffect does its part for a single figure. Signs and the pass lock
 * then look their player up through the references in each late update, so they follow whichever
 * figure stands for that number. Most of it runs on unscaled time and keeps its pace in slow
 * motion, whereas the pass lock closes in on game time.
 */
#include "match/scene/PlayerIndicators.h"

#include "base/math/SmoothStep.h"
#include "core/helpers/RandomUtil.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/intents/BallIntentCommands.h"
#include "match/scene/MarkShapes.h"
#include "match/scene/MatchMarks.h"
#include "match/stadium/SceneParts.h"
#include "platform/Services.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/render/LineRenderer.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/Assets.h"

namespace match {
namespace {

using base::Color;
using platform::SceneNode;

// Lifts marks off the ground, so that the two surfaces don't flicker through each other.
constexpr float OverGrass = 0.05f;

// Arrow i stands at 45 + 90 * i degrees, so the first at 45 and the second at 135. AddArrows
// shapes them with the same angles; change one and the other must follow, or the tips no longer
// point at the middle.
void Place(const GroundArrows& arrows, float distance, float alpha) {
  for (size_t i = 0; i < arrows.size(); ++i) {
    arrows[i]->Node().SetLocalPosition(On(Plane::Ground, distance, float(i) * base::Pi / 2 + base::Pi / 4));
    arrows[i]->OwnMaterial().SetFloat("_Alpha", alpha);
  }
}

// Each tip lies at its node's origin and the body reaches 0.42 outwards. The distance given to
// Place is therefore that of the tip: at 0.8 an arrow covers 0.8 to 1.22.
GroundArrows AddArrows(SceneNode& parent, Color color) {
  constexpr float Length = 0.42f, HalfWidth = 0.24f;
  GroundArrows arrows;
  for (size_t i = 0; i < arrows.size(); ++i) {
    const float angle = float(i) * base::Pi / 2 + base::Pi / 4;
    const Vector3 outwards = On(Plane::Ground, 1, angle), aside = On(Plane::Ground, 1, angle + base::Pi / 2);
    MeshBuilder mesh;
    const int32_t tip = mesh.Add({.position = {}, .color = color});
    const int32_t left = mesh.Add({.position = outwards * Length + aside * HalfWidth, .color = color});
    const int32_t right = mesh.Add({.position = outwards * Length - aside * HalfWidth, .color = color});
    mesh.Triangle(tip, left, right);
    arrows[i] = &AddMark(platform::Scenes().Create("Arrow", &parent), mesh);
  }
  return arrows;
}

// The quad has sides of 1 around its centre, so the node's scale is the size of the sign. Only the
// renderer is switched off, not the node, because the sign's own late update has to run to switch
// it on again.
IndicatorRenderer* AddSign(const std::string& picture, SceneNode& parent) {
  SceneNode& node = platform::Scenes().Create(picture, &parent);
  MeshBuilder mesh;
  mesh.Quad({.position = {-0.5f, -0.5f, 0}, .uv = {0, 0}}, {.position = {0.5f, -0.5f, 0}, .uv = {1, 0}},
            {.position = {-0.5f, 0.5f, 0}, .uv = {0, 1}}, {.position = {0.5f, 0.5f, 0}, .uv = {1, 1}});
  auto& sign = node.AddComponent<IndicatorRenderer>();
  sign.renderer = &AddMark(node, mesh);
  sign.renderer->OwnMaterial().SetMainTexture(platform::Resources().Load<platform::Texture>(picture));
  sign.renderer->SetEnabled(false);
  return &sign;
}

// The shape is 1 long, for Show to stretch to the distance of the goal. Its width isn't stretched:
// 0.5 at the shooter and 6.6 at the goal.
ShootingCone* AddShootingCone(SceneNode& parent) {
  constexpr float AtShooter = 0.25f, AtGoal = 3.3f;  // to either side
  constexpr Color Near = {1, 0.85f, 0.2f, 0.5f}, Far = {1, 0.2f, 0.2f, 0.55f};
  SceneNode& node = platform::Scenes().Create("Shooting cone", &parent);
  MeshBuilder mesh;
  mesh.Quad({.position = {-AtShooter, 0, 0}, .color = Near, .uv = {0, 0}},
            {.position = {AtShooter, 0, 0}, .color = Near, .uv = {1, 0}},
            {.position = {-AtGoal, 0, 1}, .color = Far, .uv = {0, 1}},
            {.position = {AtGoal, 0, 1}, .color = Far, .uv = {1, 1}});
  auto& cone = node.AddComponent<ShootingCone>();
  cone.colorMeshRenderer = &AddMark(node, mesh, SceneMaterial("Fill"));
  node.SetActive(false);
  return &cone;
}

}  // namespace

// --- Over their heads ------------------------------------------------------------------------------------------------

void IndicatorRenderer::Show(PlayerId value) {
  // Sets the target only; OnLateUpdate lets the sign grow towards it. The side is chosen here
  // once, so the sign doesn't jump across while the player moves.
  player = value;
  targetScale = 1;
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  const platform::Camera* eye = platform::Camera::Main();
  // Without a goal, a camera or a figure to compare, the side stays as it was.
  if (aside == 0 || !eye || !scene || !scene->goalTarget || !scene->GetPlayerView(player)) return;
  const auto onScreen = [eye](Vector3 place) { return eye->WorldToViewportPoint(place).x; };
  // The sign goes to the side away from the goal: if the goal is further right on the screen, it
  // stands on the left and leaves the view of the shot free.
  isLeft = onScreen(scene->goalTarget->Position()) > onScreen(scene->GetPlayerPosition(player));
}

// In a duel both players may have a sign, and stand close together.
float IndicatorRenderer::WayPastOthers(Vector3 place, const platform::Camera& eye) const {
  // The order of the list settles who gives way: a sign looks only at those before it, so two
  // never dodge each other. The shot sign of the tutorial isn't in the list and gives way to all
  // of them. Call this only where a scene has been found, as it isn't checked here.
  for (const auto& other : MatchSceneReferences::Instance()->playerIndicators->specialIndicators) {
    if (other.Get() == this) return 0;  // those behind it make room for this one
    const Vector3 way = place - other->Node().Position();
    const float right = Dot(way, eye.Node().Right()), up = Dot(way, eye.Node().Up());
    // Moves just far enough to stand a full size away, on the side where it is already. With size
    // 0.5 and an offset of 0.2 to the right, the way is 0.5 - 0.2 = 0.3; at -0.2 it is -0.3. Signs
    // that have shrunk to nothing don't count.
    if (other->lerpParameter > 0 && std::abs(right) < size && std::abs(up) < size)
      return (right < 0 ? -size : size) - right;
  }
  return 0;
}

void IndicatorRenderer::OnLateUpdate() {
  const float step = speed * platform::Time().UnscaledDelta();
  // Moves by one step at most and never past the target. At a speed of 4 and a frame of 0.05 s,
  // that is 0.2 a frame, so five frames from 0 to 1.
  lerpParameter += std::clamp(targetScale - lerpParameter, -step, step);
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  const platform::Camera* eye = platform::Camera::Main();
  // A sign on its way out stays visible until it has shrunk to 0, not just until its target
  // changes.
  const bool isShown = lerpParameter > 0 && eye && scene && scene->GetPlayerView(player);
  renderer->SetEnabled(isShown);
  if (!isShown) return;
  const float scale = size * base::SmoothStep(lerpParameter);
  const Vector3 feet = scene->GetPlayerPosition(player);
  const Vector3 right = eye->Node().Right();
  // The quad is centred, so half the size is added to make height the lower edge. The special shot
  // sign, with height 0.9 and size 0.5, has its centre 1.15 above the feet.
  const Vector3 place = feet + base::Up * (height + size / 2) + right * (isLeft ? -aside : aside);
  Node().SetPosition(place + right * WayPastOthers(place, *eye));
  // Takes the camera's rotation, so the picture stays flat to the screen.
  Node().SetRotation(eye->Node().Rotation());
  Node().SetLocalScale({scale, scale, 1});
}

// --- At their feet ---------------------------------------------------------------------------------------------------

void SelectIndicatorRenderer::StartSelectAnimation() {
  Node().SetActive(true);
  // A second call in the middle starts over; two runs at once would both move the same arrows.
  selectAnimation.Stop();
  selectAnimation = StartRoutine(Select());
}

// Rushes in from 15 to 0.8 metres in half a second, rests for two and fades in 0.3, about 2.8 s of
// real time. The opacity is full after 0.1 s, and its ratio runs on to nearly 5, which relies on
// SmoothStep holding at 1.
base::Routine SelectIndicatorRenderer::Select() {
  constexpr float SecondsToArrive = 0.5f, SecondsToAppear = 0.1f, SecondsToSee = 2, SecondsToGo = 0.3f;
  constexpr float Far = 15, Near = 0.8f;  // metres
  for (float passed = 0; passed < SecondsToArrive; passed += platform::Time().UnscaledDelta()) {
    Place(arrows, base::SmoothStep(Far, Near, passed / SecondsToArrive), base::SmoothStep(passed / SecondsToAppear));
    co_await base::NextFrame();
  }
  // The loop ends before it draws the last step, so the exact place and full opacity are set here.
  Place(arrows, Near, 1);
  co_await platform::RealSeconds(SecondsToSee);
  for (float passed = 0; passed < SecondsToGo; passed += platform::Time().UnscaledDelta()) {
    Place(arrows, Near, base::SmoothStep(1, 0, passed / SecondsToGo));
    co_await base::NextFrame();
  }
  Node().SetActive(false);
}

void PassLockRenderer::Activate(PlayerId value) {
  player = value;
  Node().SetActive(true);
  animation.Stop();
  animation = StartRoutine(CloseIn());
}

void PassLockRenderer::OnLateUpdate() {
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  // Without a figure the lock stays where it was last.
  if (!scene || !scene->GetPlayerView(player)) return;
  const Vector3 feet = scene->GetPlayerPosition(player);
  // Takes only the place on the ground, so the arrows stay down when the figure's height changes.
  Node().SetPosition({feet.x, OverGrass, feet.z});
}

// A little too far, and back.
base::Routine PassLockRenderer::CloseIn() {
  // From 2.6 in to 0.5 within 0.3 s, then out towards 0.95 within 0.2 s. The arrows stay visible
  // afterwards: nothing in this routine hides them.
  constexpr float SecondsToClose = 0.3f, SecondsToRest = 0.2f, Far = 2.6f, Nearest = 0.5f, Near = 0.95f;
  for (float passed = 0; passed < SecondsToClose; passed += platform::Time().Delta()) {
    Place(arrows, base::SmoothStep(Far, Nearest, passed / SecondsToClose), 1);
    co_await base::NextFrame();
  }
  for (float passed = 0; passed < SecondsToRest; passed += platform::Time().Delta()) {
    Place(arrows, base::SmoothStep(Nearest, Near, passed / SecondsToRest), 1);
    co_await base::NextFrame();
  }
}

// --- Shots and runs --------------------------------------------------------------------------------------------------

void ShootingCone::Show(Vector3 goal, Vector3 player) {
  // Both ends are put at the same height, so that LookAt doesn't tilt the cone and the distance is
  // that along the ground. A goal 16 away gives a scale of 16 along z.
  const Vector3 from = {player.x, OverGrass, player.z}, to = {goal.x, OverGrass, goal.z};
  Node().SetPosition(from);
  Node().LookAt(to);
  Node().SetLocalScale({1, 1, Distance(from, to)});
  Node().SetActive(true);
}

void ShootingCone::ResetColorFill() { Fill(0); }

void ShootingCone::IncrementPower(float multiplier) {
  constexpr float SecondsToFill = 1.2f;
  // At a multiplier of 1 the cone fills in 1.2 s, at 2 in 0.6 s. It adds the time of one frame, so
  // it is meant to be called once in each.
  Fill(power + platform::Time().UnscaledDelta() / SecondsToFill * multiplier);
}

void ShootingCone::Fill(float value) {
  constexpr float Empty = 0.2f;
  power = value;
  // The third value runs against the power: 1 when reset, 0.75 at a power of 0.25, and 0 when
  // full.
  colorMeshRenderer->OwnMaterial().SetVector("_FadeParams", {Empty, 1, 1 - power, -0.01f});
}

void ColorAnimation::OnEnabled() {
  // Drawn anew each time it is enabled, so that several of them don't shine in step.
  const auto draw = [] { return core::RandomUtil::GetRandomFloat(0.2f, 1); };
  rates = {draw(), draw(), draw()};
}

void ColorAnimation::OnUpdate() {
  phase += platform::Time().UnscaledDelta() * speed;
  const auto shine = [this](float rate) { return 0.5f + 0.5f * std::sin(phase * rate); };
  // Blue's wave also dims all three colours, so everything goes dark when it reaches 0. With red
  // and blue both at 0.5 and an intensity of 2, the brightness is 1 and each of them ends at 0.5.
  const float brightness = shine(rates.z) * intensity;
  auto& material = base::Deref(Node().GetComponent<platform::Renderer>()).OwnMaterial();
  material.SetVector("_EmissionColor",
                     {shine(rates.x) * brightness, shine(rates.y) * brightness, shine(rates.z) * brightness, 1});
}

void SprintVFXController::OnUpdate() {
  if (sprintVfx) sprintVfx->SetActive(IsPlayerAnAttackingRunner());
}

bool SprintVFXController::IsPlayerAnAttackingRunner() const {
  const HighlightContextBase* context = HighlightContextBase::I();
  // Figures may stand in the scene while no highlight runs, or after its engine has been disposed
  // of; the engine's team may be asked only past this point.
  if (!context || context->IsFinished() || context->Engine().Match().IsDisposed()) return false;
  // Whoever is to receive a pass counts as a runner too, even if the team names him as neither of
  // its two.
  if (dynamic_cast<const PassReceiveIntentCommand*>(context->GetIntentCommand(player).get())) return true;
  const auto& team = context->Engine().Team();
  return player == team.GetAttackingRunPlayer(0) || player == team.GetAttackingRunPlayer2(0);
}

// --- In the scene ----------------------------------------------------------------------------------------------------

void AddPlayerIndicators(MatchSceneReferences& scene) {
  SceneNode& parent = platform::Scenes().Create("Player indicators", &scene.Node());
  auto& indicators = parent.AddComponent<PlayerIndicators>();
  indicators.shootIndicator = AddSign("UI/Match/Tutorial/Icon_Target.png", parent);
  indicators.shootIndicator->height = 3.1f;  // where he thinks, there are dots already
  // The order matters beyond the pictures: in WayPastOthers the earlier sign keeps its place and
  // the later one moves aside.
  constexpr const char* Pictures[] = {"powerShoot", "doublePass",  "perfectCross", "doubleDribble",
                                      "powerStop",  "slideTackle", "attackingRun"};
  for (size_t i = 0; i < std::size(Pictures); ++i)
    indicators.specialIndicators[i] = AddSign("TraitIcons/UI/" + std::string(Pictures[i]) + ".png", parent);
  IndicatorRenderer& shot = indicators.Of(SpecialMove::Shot);  // seen from behind him; the word for it hides his head
  shot.size = 0.5f;
  shot.height = 0.9f;
  shot.aside = 0.75f;
  scene.playerIndicators = &indicators;

  // Hangs below the movement arrows and so goes along with them, which is why
  // SelectIndicatorRenderer never sets a position of its own.
  SceneNode& selection = platform::Scenes().Create("Selection", &scene.movementArrows->Node());
  scene.selectIndicator = &selection.AddComponent<SelectIndicatorRenderer>();
  scene.selectIndicator->arrows = AddArrows(selection, {1, 1, 1, 0.95f});
  selection.SetActive(false);

  SceneNode& lock = platform::Scenes().Create("Pass lock", &parent);
  scene.passLock = &lock.AddComponent<PassLockRenderer>();
  scene.passLock->arrows = AddArrows(lock, {0.3f, 1, 0.4f, 0.95f});
  lock.SetActive(false);

  scene.shootingCone = AddShootingCone(parent);
}

// The trail sits on a child node and its controller on the figure. The controller switches that
// child on and off, and would cut off its own updates if it sat there too.
void AddSprintEffect(SceneNode& figure, PlayerId player) {
  constexpr Color Light = {0.55f, 0.85f, 1, 0.7f};
  SceneNode& node = platform::Scenes().Create("Sprint", &figure);
  node.SetLocalPosition({0, 0.12f, 0});
  auto& trail = node.AddComponent<platform::TrailRenderer>(SceneMaterial("Trail"));
  trail.sortingOrder = MarkOrder;
  trail.time = 0.7f;
  trail.startWidth = 0.5f;
  trail.endWidth = 0.1f;
  trail.startColor = Light;
  trail.endColor = {Light.r, Light.g, Light.b, 0};
  node.SetActive(false);
  auto& controller = figure.AddComponent<SprintVFXController>();
  controller.sprintVfx = &node;
  controller.player = player;
}

}  // namespace match
