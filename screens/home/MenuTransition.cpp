/*
 * Builds a zigzag band as a mesh and moves it across the screen. Cover() puts the control on the
 * app's top layer and returns after 0.42 seconds, while the sweep still runs, so that the caller
 * can change what lies below. The control then destroys itself after 1.1 seconds.
 */
#include "screens/home/MenuTransition.h"

#include "match/stadium/MeshBuilder.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "screens/app/TellmarApp.h"
#include "screens/kit/Tween.h"

namespace screens {
namespace {

constexpr const char* Effect = "VfxUI/ZigZagFullScreenVFX/ZigZagFullScreenVFX_MENU_TRANSITION.blueprint";
constexpr float SweepSeconds = 1.1f, SecondsToCover = 0.42f;

// The skin shows it three times as large, so a screen is this high.
constexpr float Height = 2 / 3.0f;
// In numbers: Height is 0.67, HalfLength 0.8 and Start 1.8, so the middle travels from -1.8 to
// 1.8.
constexpr float HalfLength = 1.2f * Height, Start = 1.5f * Height + HalfLength;

// From the one side of the screen to the other, however wide that is.
class Sweep final : public platform::Behaviour {
  void OnEnabled() override { Place(); }
  void OnUpdate() override {
    // Unscaled time keeps the sweep going when game time is slowed or paused.
    passed = std::fmod(passed + platform::Time().UnscaledDelta(), SweepSeconds);
    Place();
  }
  // After 0.42 seconds the middle is near -0.43 and the blue band reaches from -1.23 to 0.37, past
  // both edges of an upright 9:16 screen at -0.19 and 0.19.
  void Place() { Node().SetLocalPosition({base::Lerp(-Start, Start, passed / SweepSeconds), 0, 0}); }

  float passed = 0;
};

void AddBand(match::MeshBuilder& mesh, float halfLength, base::Color color) {
  constexpr int Teeth = 5;
  constexpr float Tooth = Height / Teeth, Depth = 0.09f;
  const auto corner = [&](float middle, int step) {
    // Odd steps are pushed ahead at both ends alike, so the two edges run parallel.
    const float ahead = step % 2 == 0 ? 0 : Depth;
    return match::MeshBuilder::Vertex{.position = {middle + ahead, float(step) * Tooth / 2 - Height / 2, 0},
                                      .color = color};
  };
  for (int i = 0; i < 2 * Teeth; ++i)
    mesh.Quad(corner(-halfLength, i), corner(halfLength, i), corner(-halfLength, i + 1), corner(halfLength, i + 1));
}

void BuildZigzag(platform::SceneNode& node) {
  match::MeshBuilder mesh;
  // The three bands lie at the same depth, so their order counts: each shorter one covers the last
  // and leaves a rim of 0.05 at both ends.
  AddBand(mesh, HalfLength + 0.1f, {1, 0.82f, 0.1f, 1});
  AddBand(mesh, HalfLength + 0.05f, {1, 1, 1, 1});
  AddBand(mesh, HalfLength, {0.1f, 0.13f, 0.42f, 1});
  node.AddComponent<platform::MeshRenderer>(
      mesh.Build("Zigzag"),
      std::make_shared<platform::Material>(platform::Shader::Find("Unlit/UnlitTransparentColor")));
  node.AddComponent<Sweep>();
}

}  // namespace

void MenuTransition::Describe(base::Description<MenuTransition>& type) {
  type.Name("MenuTransition").Base<Control>();
  ui::SkinParts<&MenuTransition::blueprintHolder>(type);
}

void MenuTransition::OnConstructed() {
  Control::OnConstructed();
  // Registered under the name that SetSource asks for, hence before it, and only once, as later
  // transitions find it.
  if (!platform::Scenes().FindBlueprint(Effect)) platform::Scenes().RegisterBlueprint(Effect, &BuildZigzag);
  blueprintHolder->SetSource(Effect);
}

void MenuTransition::OnStartInRuntime() {
  Control::OnStartInRuntime();
  // This tween moves nothing; it only measures the control's life.
  const auto life = Tween(0, 1, SweepSeconds, {});
  life->OnFinish() += [this] { Destroy(); };
  AutoDispose(life);
}

base::Routine MenuTransition::Cover() {
  TellmarApp* app = TellmarApp::Instance();
  if (!app) co_return;
  app->TopLayerHolder().AddChild<MenuTransition>();
  co_await platform::RealSeconds(SecondsToCover);
}

}  // namespace screens
