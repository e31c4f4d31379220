#include "startup/players/Newcomer.h"

#include "base/Exception.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/scene/ArchController.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "screens/home/MainScreen.h"
#include "screens/match/UserInputManager.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"
#include "screens/tutorials/TutorialHandController.h"
#include "screens/tutorials/TutorialMatchPopup.h"
#include "ui/controls/Button.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

using base::Vector2;
using platform::TouchPhase;
using screens::TutorialHandType;

Vector2 ScreenSize() { return {float(platform::Screen().Width()), float(platform::Screen().Height())}; }

Vector2 MiddleOf(const ui::Control& control) {
  const ui::UiSize size = control.Size();
  const auto middle = control.Transform().ToWorldSpace({size.width / 2, size.height / 2, 0});
  return {middle.x, middle.y};
}

// The one that the eye falls on: the lowest that can be tapped.
const ui::Button* ButtonOf(const ui::Control& control) {
  const ui::Button* found = nullptr;
  const auto consider = [&found](const ui::Button* button) {
    if (button && (!found || MiddleOf(*button).y > MiddleOf(*found).y)) found = button;
  };
  const auto* self = dynamic_cast<const ui::Button*>(&control);
  if (self && self->GloballyVisible() && self->GloballyClickable() && self->GloballyEnabled() &&
      self->GlobalAlpha() > 0.5f)
    consider(self);
  for (const auto& child : control.Children()) consider(ButtonOf(*child));
  return found;
}

// At the end of a match.
const ui::Control* FindContinue(const ui::Control& root) {
  if (root.Id() == "continueButton" && root.GloballyVisible() && root.GlobalAlpha() > 0.5f) return &root;
  for (const auto& child : root.Children())
    if (const ui::Control* found = FindContinue(*child)) return found;
  return nullptr;
}

// Where the tip of a hand points, if he sees one.
std::optional<Vector2> FindHand(const ui::Control& root) {
  const ui::Control* hand =
      dynamic_cast<const screens::TutorialHandController*>(&root) ? root.GetById("hand") : nullptr;
  if (hand && hand->GloballyVisible()) {
    const auto tip = hand->Transform().ToWorldSpace({0.4f * hand->Size().width, 0, 0});
    const Vector2 screen = ScreenSize();
    if (tip.x > 0 && tip.y > 0 && tip.x < screen.x && tip.y < screen.y) return Vector2{tip.x, tip.y};
  }
  for (const auto& child : root.Children())
    if (const auto found = FindHand(*child)) return found;
  return {};
}

}  // namespace

// With long frames where nothing has to be hit.
void Newcomer::Pass(float seconds) {
  host.SetFrameSeconds(seconds < 0.3f ? 0.033f : 0.1f);
  host.RunFor(seconds);
  host.SetFrameSeconds(0.033f);
}

void Newcomer::Press(Vector2 point) {
  finger = point;
  platform::Input().Post(platform::InputState::TouchChange{0, TouchPhase::Began, finger});
  Pass(0.06f);
}

void Newcomer::MoveTo(Vector2 point) {
  constexpr int Steps = 8;
  const Vector2 way = (point - finger) * (1.f / Steps);
  for (int step = 0; step < Steps; ++step) {
    finger = finger + way;
    platform::Input().Post(platform::InputState::TouchChange{0, TouchPhase::Moved, finger});
    Pass(0.04f);
  }
}

void Newcomer::Release() {
  platform::Input().Post(platform::InputState::TouchChange{0, TouchPhase::Ended, finger});
  Pass(0.06f);
}

void Newcomer::Tap(Vector2 point) {
  Press(point);
  Release();
}

void Newcomer::Tap(const ui::Control& control) { Tap(MiddleOf(control)); }

void Newcomer::Act() {
  Touch();
  Pass(0.5f);
}

void Newcomer::Touch() {
  constexpr int Home = 2;
  const ui::Application* app = ui::Application::CurrentApp();
  const ui::Control* popup = app ? app->Popups().TopControl() : nullptr;
  if (const auto* overlay = dynamic_cast<const screens::TutorialFullScreenPopup*>(popup)) {
    if (!overlay->IsWaiting()) Follow(*overlay);
  } else if (popup && !dynamic_cast<const screens::TutorialMatchPopup*>(popup)) {
    if (const ui::Button* button = ButtonOf(*popup))
      Tap(*button);
    else
      Tap(Vector2{ScreenSize().x / 2, 0.7f * ScreenSize().y});  // packs want to be tapped anywhere
  } else if (const ui::Control* screen = app ? app->CurrentScreenRoot() : nullptr) {
    const auto* main = screens::MainScreen::Instance();
    if (const auto* input = screen->GetByType<screens::UserInputManager>()) {
      Play(*input);
    } else if (main && main->Navigation().SelectedIndex() != Home) {
      Tap(*main->Navigation().GetListItem(Home));
    }
  }
}

void Newcomer::Follow(const screens::TutorialFullScreenPopup& overlay) {
  const Vector2 window = MiddleOf(overlay.TapGroup());
  switch (overlay.Data().HandType) {
    case TutorialHandType::Default:
    case TutorialHandType::BottomHand: return Tap(window);
    case TutorialHandType::None: return Tap(Vector2{ScreenSize().x / 2, 0.95f * ScreenSize().y});  // beside it
    case TutorialHandType::DragHandEnd: return;
    case TutorialHandType::DragHandStart: break;
  }
  Press(window);
  Pass(0.8f);
  MoveTo(window - Vector2{0, 60});
  Pass(0.5f);
  const auto* next = ui::Application::CurrentApp()->Popups().TopControl<screens::TutorialFullScreenPopup>();
  if (next && next->Data().HandType == TutorialHandType::DragHandEnd) MoveTo(MiddleOf(next->TapGroup()));
  Release();
}

void Newcomer::Play(const screens::UserInputManager& input) {
  using enum screens::UserInputMode;
  if (input.InputMode() == Shooting) return Shoot();
  if (input.InputMode() != PassingAndMovement) {
    if (const ui::Control* button = FindContinue(*ui::Application::CurrentApp()->CurrentScreenRoot())) Tap(*button);
    return;
  }
  const auto& context = *match::HighlightContextBase::I();
  const auto findFeet = [&context] {
    return platform::Camera::Main()->WorldToScreenPoint(context.GetPlayerPosition(context.VeskDesignatedPlayerId()));
  };
  auto feet = findFeet();
  const bool isInSight = feet.z > 0 && feet.x > 0 && feet.x < ScreenSize().x && feet.y > 0 && feet.y < ScreenSize().y;
  if (!isInSight) throw base::Exception("He is to play with somebody whom he can't see");
  const ui::Control* shoot = input.GetById("shootPassButton");
  if (shoot && shoot->GloballyVisible()) return Tap(*shoot);

  Pass(2);  // until the hand shows it
  const auto hand = FindHand(*ui::Application::CurrentApp()->CurrentScreenRoot());
  if (!hand) return;
  if (!input.CurrentLimits().canMove) {
    Tap(*hand);
    return Tap(*hand);
  }
  feet = findFeet();  // the camera may have moved
  Press({feet.x, ScreenSize().y - feet.y});
  MoveTo(*hand);
  Release();
}

// Away from the goalkeeper, and when the arrow is in the green. His third shot, the first one past a wall, is too low
// and springs back to him.
void Newcomer::Shoot() {
  const auto& context = *match::HighlightContextBase::I();
  Pass(1.2f);  // the camera comes near
  const Vector2 screen = ScreenSize();
  const bool isOnTheLeft = context.GetOpponentGoalkeeperPosition().z > 0;
  Press({0.5f * screen.x, 0.725f * screen.y});
  MoveTo({(isOnTheLeft ? 0.42f : 0.58f) * screen.x, 0.85f * screen.y});
  const auto* arch = platform::Scenes().First<match::ArchController>();
  if (++shots == 3) {
    MoveTo({finger.x, 0.82f * screen.y});
    return Release();
  }
  for (int patience = 0; patience < 400 && arch && arch->Zone() != match::ArchZone::Green; ++patience) host.RunFrame();
  Release();
}

}  // namespace startup
