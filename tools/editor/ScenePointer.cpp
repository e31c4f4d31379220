/*
 * Turns touches, the right mouse button and a few keys into calls on the scenario editor. Press
 * notes what lies under the pointer, Move drags it once the pointer has left a small radius, and
 * Release decides whether all of it was a drag or a click. A drag changes the editor in many small
 * moves and becomes one step on release; the ball instead travels in the scene alone until it is
 * dropped.
 */
#include "tools/editor/ScenePointer.h"

#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace editor {

using base::Vector2;
using platform::Input;
using platform::KeyCode;

namespace {

// The pointer counts y from the top, the camera's rays from the bottom: in a window 720 high, 100
// becomes 620.
Vector2 FromBelow(Vector2 point) { return {point.x, float(platform::Screen().Height()) - point.y}; }

bool IsModifierHeld() { return Input().IsKeyHeld(KeyCode::LeftControl) || Input().IsKeyHeld(KeyCode::LeftCommand); }

}  // namespace

void ScenePointer::OnUpdate() {
  HandlePointer();
  if (!IsModifierHeld()) return;
  if (Input().HasKeyGoneDown(KeyCode::A)) editor.SelectAll();
  if (Input().HasKeyGoneDown(KeyCode::X)) editor.Undo();
  if (Input().HasKeyGoneDown(KeyCode::Y)) editor.Redo();
}

// The left button is a finger, so fingers do as well.
void ScenePointer::HandlePointer() {
  const auto touches = Input().Touches();
  if (!touches.empty()) {
    const platform::Touch& touch = touches.front();
    if (touch.phase == platform::TouchPhase::Began) Press(left, touch.position);
    Move(left, touch.position);
    // Phases from Ended on finish the press, so the comparison relies on the order of the enum.
    if (touch.phase >= platform::TouchPhase::Ended) Release(left);
  }
  const Vector2 mouse = Input().MousePosition();
  if (Input().HasButtonGoneDown(1)) Press(right, mouse);
  if (right.touched) Move(right, mouse);
  if (Input().HasButtonGoneUp(1)) Release(right);
}

void ScenePointer::Press(Button& button, Vector2 point) {
  button = {.touched = Pick(point), .start = point, .last = point};
  if (!button.touched) return;
  const auto& [grip, object, height] = *button.touched;
  const bool isWalking = object.type == SelectedObjectType::Prop && scene.IsAnimationInProgress(object.index);
  // An object moves only if it was selected before this press, so the first click selects and the
  // next press can drag. Limiters and the ball need no selection, but answer to the left button
  // alone.
  const bool canMove = grip == Grip::Object ? editor.IsSelected(object) && !isWalking : &button == &left;
  if (canMove) button.held = button.touched;
}

void ScenePointer::Move(Button& button, Vector2 point) {
  constexpr float Shake = 5;  // pixels that a click may move
  // Returns without touching last, so nothing is lost: pressed at x 100, a move to 103 does
  // nothing, and one to 106 drags by the whole way from 100. Once dragging, moves of any size
  // count.
  if (!button.isDragging && Distance(point, button.start) < Shake) return;
  // Set even if nothing is held, so that a drag across an unselected object doesn't end as a click
  // on it.
  button.isDragging = true;
  if (!button.held) return;
  const auto from = PointAbove(button.last, button.held->height), to = PointAbove(point, button.held->height);
  button.last = point;
  // A ray may miss the plane, for instance above the horizon; that move is skipped.
  if (!from || !to) return;
  if (&button == &right) return editor.OnObjectLookAt(*to);
  Drag(*button.held, {to->x - from->x, 0, to->z - from->z});
}

void ScenePointer::Drag(const Held& held, Vector3 offset) {
  switch (held.grip) {
    case Grip::Object: return editor.OnObjectDrag(offset);
    case Grip::LeftLimiter: return editor.OnLimiterDrag(held.object.index, 0, offset);
    case Grip::RightLimiter: return editor.OnLimiterDrag(held.object.index, 1, offset);
    case Grip::Ball: scene.carriedBall = scene.carriedBall.value_or(scene.BallPosition()) + offset;
  }
}

void ScenePointer::Release(Button& button) {
  // Emptied first, so that on each way out below nothing is held any more and the camera is free
  // again.
  const Button released = std::exchange(button, {});
  if (released.isDragging) {
    if (scene.carriedBall) return Drop();
    if (editor.HasChanged()) editor.SaveToScenario();
    return;
  }
  if (!released.touched || released.touched->grip != Grip::Object) return;
  const SelectedObject object = released.touched->object;
  &button == &left ? editor.OnObjectSelected(object, IsModifierHeld()) : ContextMenuOpen(object);
}

void ScenePointer::Drop() {
  const Vector3 place = *std::exchange(scene.carriedBall, std::nullopt);
  const auto& attackers = editor.CurrentScenario().attackingTeamData.positions;
  // Of attackers equally near the first wins: distances 4, 2 and 2 give index 1.
  const auto nearest =
      std::ranges::min_element(attackers, {}, [&](Vector3 attacker) { return Distance(attacker, place); });
  editor.PlayerWithBallSelectedOnScreen({SelectedObjectType::AttackingPlayer, int32_t(nearest - attackers.begin())});
}

std::optional<ScenePointer::Held> ScenePointer::Pick(Vector2 point) const {
  // Hits on colliders without a ScenarioEditorObject are passed over, so they don't block what is
  // behind them.
  for (const auto& hit : platform::RaycastAll(scene.Camera().ScreenPointToRay(FromBelow(point))))
    if (const auto* found = hit.collider->Node().GetComponent<ScenarioEditorObject>())
      return Held{found->grip, found->object, hit.collider->Node().Position().y};
  return std::nullopt;
}

std::optional<Vector3> ScenePointer::PointAbove(Vector2 point, float height) const {
  const base::Ray ray = scene.Camera().ScreenPointToRay(FromBelow(point));
  const auto distance = ray.DistanceToPlane({0, height, 0}, base::Up);
  return distance ? std::optional(ray.At(*distance)) : std::nullopt;
}

}  // namespace editor
