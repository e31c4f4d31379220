/*
 * Plays as a new user would who does what the game shows him. Touch looks at what is on top, a
 * tutorial hint, another popup or the screen, and hands over to Follow, Play or Shoot or taps by
 * itself. These go down to Press, MoveTo and Release, which share the finger's place and must come
 * in this order. Every step lets the host run, so controls found before it may be gone after it
 * and are looked up again.
 */
#include "startup/players/Newcomer.h"

#include "base/Exception.h"
#include "match/flow/MatchModel.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/scene/ArchController.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "screens/home/MainScreen.h"
#include "screens/match/UserInputManager.h"
#include "screens/tutorials/Lessons.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"
#include "screens/tutorials/TutorialHandController.h"
#include "screens/tutorials/TutorialMatchPopup.h"
#include "startup/players/Screen.h"
#include "ui/controls/Button.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

using base::Vector2;
using platform::TouchPhase;
using screens::TutorialHandType;

Vector2 ScreenSize() { return {float(platform::Screen().Width()), float(platform::Screen().Height())}; }

// The one that the eye falls on: the lowest that can be tapped.
const ui::Button* ButtonOf(const ui::Control& control) {
  const ui::Button* found = nullptr;
  const auto consider = [&found](const ui::Button* button) {
    // A larger y is lower on the screen: of buttons at 300 and 800 the one at 800 wins. At equal
    // height the first one found stays.
    if (button && (!found || MiddleOf(*button).y > MiddleOf(*found).y)) found = button;
  };
  const auto* self = dynamic_cast<const ui::Button*>(&control);
  if (self && self->GloballyVisible() && self->GloballyClickable() && self->GloballyEnabled() &&
      self->GlobalAlpha() > 0.5f)
    consider(self);
  // Children are searched even if the control itself is no button or can't be tapped.
  for (const auto& child : control.Children()) consider(ButtonOf(*child));
  return found;
}

const ui::Control* FindVisible(const ui::Control& root, std::string_view id) {
  // What is half faded or more counts as not seen, as in ButtonOf.
  if (root.Id() == id && root.GloballyVisible() && root.GlobalAlpha() > 0.5f) return &root;
  for (const auto& child : root.Children())
    if (const ui::Control* found = FindVisible(*child, id)) return found;
  return nullptr;
}

// Where the tip of a hand points, if he sees one.
std::optional<Vector2> FindHand(const ui::Control& root) {
  const ui::Control* hand =
      dynamic_cast<const screens::TutorialHandController*>(&root) ? root.GetById("hand") : nullptr;
  if (hand && hand->GloballyVisible()) {
    // The tip lies 0.4 of the width along the hand's own axis, 40 for a hand 100 wide. The
    // transform carries it to the screen, so a turned hand still points right. Tips off the screen
    // are passed over and the search goes on.
    const auto tip = hand->Transform().ToWorldSpace({0.4f * hand->Size().width, 0, 0});
    const Vector2 screen = ScreenSize();
    if (tip.x > 0 && tip.y > 0 && tip.x < screen.x && tip.y < screen.y) return Vector2{tip.x, tip.y};
  }
  for (const auto& child : root.Children())
    if (const auto found = FindHand(*child)) return found;
  return {};
}

// Of whom he plays with, if he sees them.
std::optional<Vector2> FindFeet() {
  const auto* context = match::HighlightContextBase::I();
  const platform::Camera* camera = platform::Camera::Main();
  if (!context || !camera) return {};
  const auto feet = camera->WorldToScreenPoint(context->GetPlayerPosition(context->VeskDesignatedPlayerId()));
  const Vector2 screen = ScreenSize();
  // With z at 0 or less the point is behind the camera, where x and y would mislead. Then y is
  // flipped, since touches count from the top: 300 of 1000 becomes 700.
  if (feet.z <= 0 || feet.x <= 0 || feet.x >= screen.x || feet.y <= 0 || feet.y >= screen.y) return {};
  return Vector2{feet.x, screen.y - feet.y};
}

}  // namespace

// With long frames where nothing has to be hit.
void Newcomer::Pass(float seconds) {
  // Touches of 0.06 s run in frames of 0.033 s, a wait of 2 s in frames of 0.1 s. Afterwards it is
  // always 0.033 s, so a caller that wants another length must set it after its last Pass.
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
  // The way is cut into eight moves, so the game sees a drag and not a jump: 80 to the right
  // become eight moves of 10.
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

// Touch without this pause is for callers who want the moment right after a tap.
void Newcomer::Act() {
  Touch();
  Pass(0.5f);
}

void Newcomer::Touch() {
  constexpr int Home = 2;
  const ui::Application* app = ui::Application::CurrentApp();
  const ui::Control* popup = app ? app->Popups().TopControl() : nullptr;
  if (const auto* overlay = dynamic_cast<const screens::TutorialFullScreenPopup*>(popup)) {
    // While the hint waits he does nothing, not even on the screen below it. A TutorialMatchPopup,
    // in contrast, doesn't stop him from playing.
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
      // On the home tab itself he taps nothing and waits for what comes.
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
    // This end belongs to a drag that begins at DragHandStart, so there is nothing to do for it
    // alone.
    case TutorialHandType::DragHandEnd: return;
    case TutorialHandType::DragHandStart: break;
  }
  Press(window);
  Pass(0.8f);
  // Up by 60, as y grows downwards. That begins the drag, and the hint for its end may replace the
  // first one.
  MoveTo(window - Vector2{0, 60});
  Pass(0.5f);
  // Looked up anew, since the overlay passed in may be gone. Without a hint for the end the finger
  // is still lifted, so that no touch stays down.
  const auto* next = ui::Application::CurrentApp()->Popups().TopControl<screens::TutorialFullScreenPopup>();
  if (next && next->Data().HandType == TutorialHandType::DragHandEnd) MoveTo(MiddleOf(next->TapGroup()));
  Release();
}

void Newcomer::Play(const screens::UserInputManager& input) {
  using enum screens::UserInputMode;
  if (input.InputMode() == Shooting) return Shoot();
  if (input.InputMode() != PassingAndMovement) {
    const ui::Control& screen = *ui::Application::CurrentApp()->CurrentScreenRoot();
    if (const ui::Control* button = FindVisible(screen, "continueButton")) Tap(*button);  // at the end of a match
    return;
  }
  if (!FindFeet()) throw base::Exception("He is to play with somebody whom he can't see");
  const ui::Control* shoot = input.GetById("shootPassButton");
  if (shoot && shoot->GloballyVisible()) return Tap(*shoot);

  Pass(2);  // until the hand shows it
  // The chance may have ended during the wait, so neither the screen nor the input from before is
  // used any more.
  const ui::Control* screen = ui::Application::CurrentApp()->CurrentScreenRoot();
  const auto* now = screen ? screen->GetByType<screens::UserInputManager>() : nullptr;
  const auto hand = now ? FindHand(*screen) : std::nullopt;
  if (!hand) return;  // or the chance is over
  if (!now->CurrentLimits().canMove) {
    const auto& match = match::MatchModel::Instance().Data();
    const bool isHighPass =
        screens::LessonOf(match->tutorialState.CurrentPhase()).gesture == screens::Lesson::Gesture::Lob;
    // A high pass takes two taps on the same place, this one and the next.
    if (isHighPass) Tap(*hand);
    return Tap(*hand);
  }
  const auto feet = FindFeet();  // the camera may have moved
  if (!feet) return;
  Press(*feet);
  MoveTo(*hand);
  Release();
}

// Away from the goalkeeper, and when the arrow is in the green. Round a wall he does just what the hand shows: he
// presses the ball on its side and pulls it straight down.
void Newcomer::Shoot() {
  Pass(1.2f);  // the camera comes near
  const auto* context = match::HighlightContextBase::I();
  const ui::Control* page = ui::Application::CurrentApp()->CurrentScreenRoot();
  const auto* input = page ? page->GetByType<screens::UserInputManager>() : nullptr;
  if (!context || !input) return;
  // The count goes up with each shot that gets this far, as it stands before the other condition.
  // The shot numbered shotAtWall is pulled from the middle even where curving is allowed.
  const bool isCurved = ++shots != shotAtWall && input->CurrentLimits().curvesShot;
  const ui::Control* ball = FindVisible(*input, isCurved ? "leftButton" : "middleButton");
  if (!ball) return;
  // With the goalkeeper at positive z he pulls to the left, otherwise to the right: 160 on a
  // screen 1000 wide. A curved shot has no sideways part.
  const float aside = isCurved ? 0 : context->GetOpponentGoalkeeperPosition().z > 0 ? -0.16f : 0.16f;
  Press(MiddleOf(*ball));
  MoveTo({finger.x + aside * ScreenSize().x, 0.85f * ScreenSize().y});
  const auto isGreen = [] {  // or the chance has ended
    const auto* arch = platform::Scenes().First<match::ArchController>();
    return !arch || arch->Zone() == match::ArchZone::Green;
  };
  // Set after the last Pass, which would undo it. With 1300 frames of 0.01 s he holds the ball for
  // 13 s at most, then lets go in whatever zone the arrow is.
  host.SetFrameSeconds(0.01f);  // a keen eye
  for (int patience = 0; patience < 1300 && !isGreen(); ++patience) host.RunFrame();
  // Posted here and not by Release, whose Pass would return to longer frames before the game sees
  // the finger lifted.
  platform::Input().Post(platform::InputState::TouchChange{0, TouchPhase::Ended, finger});
  host.RunFrame();
  host.SetFrameSeconds(0.033f);
}

}  // namespace startup
