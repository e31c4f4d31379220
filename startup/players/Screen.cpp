#include "startup/players/Screen.h"

#include "platform/hosts/HeadlessHost.h"
#include "platform/input/Input.h"
#include "screens/home/MainScreen.h"
#include "ui/lists/ListItem.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

namespace startup {

using base::Vector2;

namespace {

// Empty for what takes no taps of its own. Rows have no ids.
std::string NameOf(const ui::Control& control) {
  if (!control.Id().empty()) return control.GetType().name + " " + control.Id();
  const auto* row = dynamic_cast<const ui::ListItem*>(&control);
  return row ? row->GetType().name + " " + std::to_string(row->Index()) : "";
}

}  // namespace

std::string ShownPage() {
  const ui::Application* app = ui::Application::CurrentApp();
  if (!app) return {};
  if (const ui::Control* popup = app->Popups().TopControl()) return popup->GetType().name;
  if (const auto* main = screens::MainScreen::Instance(); main && main->SubScreen())
    return main->SubScreen()->GetType().name;
  const ui::Control* scene = app->SceneHolder().CurrentSceneRoot();
  return scene ? scene->GetType().name : "";
}

Vector2 MiddleOf(const ui::Control& control) {
  const ui::UiBounds bounds = control.BoundsOnScreen();
  return {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
}

const ui::Control* ControlAt(Vector2 point) {
  return ui::Application::CurrentApp()->Raycaster().Cast({point.x, point.y, 0});
}

bool IsReached(const ui::Control& control) {
  const ui::Control* hit = ControlAt(MiddleOf(control));
  return hit == &control || ui::ControlUtil::IsDescendant(hit, &control);
}

std::vector<Target> TargetsOnScreen() {
  std::vector<Target> targets;
  ui::Application* app = ui::Application::CurrentApp();
  if (!app) return targets;
  const ui::UiBounds screen = app->BoundsOnScreen();
  for (const ui::Control* control : app->SortedControls()) {
    const std::string name = NameOf(*control);
    if (name.empty() || !control->GloballyVisible() || !control->GloballyClickable()) continue;
    const ui::UiBounds bounds = control->BoundsOnScreen();
    const bool isBackground = bounds.width > screen.width * 0.9f && bounds.height > screen.height * 0.5f;
    if (isBackground || bounds.Intersection(screen).IsEmpty()) continue;
    targets.push_back({control, MiddleOf(*control), name});
  }
  return targets;
}

void Tap(platform::HeadlessHost& host, Vector2 point) {
  for (const auto phase : {platform::TouchPhase::Began, platform::TouchPhase::Ended}) {
    platform::Input().Post(platform::InputState::TouchChange{0, phase, point});
    host.RunFor(0.04f);
  }
}

void PressKey(platform::HeadlessHost& host, platform::KeyCode key) {
  for (const bool isDown : {true, false}) platform::Input().Post(platform::InputState::KeyChange{key, isDown});
  host.RunFor(0.04f);
}

}  // namespace startup
