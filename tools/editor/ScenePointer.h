#pragma once

#include "tools/editor/EditorScene.h"

namespace editor {

// Takes hold of what stands in the editor's scene. A click selects, with Control more than one. What is selected moves
// with the left button and turns with the right one. The ball goes to the attacker near whom it is dropped. With
// Control, A selects all players, X takes a step back and Y takes it again.
class ScenePointer final : public platform::Behaviour {
 public:
  ScenePointer(ScenarioEditor& editor, EditorScene& scene) : editor(editor), scene(scene) {}  // which outlive it

  // Then the camera stays where it is.
  bool IsMovingObject() const { return left.held.has_value(); }
  bool IsRotatingObject() const { return right.held.has_value(); }

  base::Event<SelectedObject> ContextMenuOpen;  // a right click

 private:
  struct Held {
    Grip grip;
    SelectedObject object;
    float height;  // above the grass
  };
  struct Button {
    std::optional<Held> touched;  // where it went down
    std::optional<Held> held;     // the same, if it can be moved
    base::Vector2 start, last;
    bool isDragging = false;
  };

  void OnUpdate() override;
  void HandlePointer();
  void Press(Button& button, base::Vector2 point);
  void Move(Button& button, base::Vector2 point);
  void Release(Button& button);
  void Drag(const Held& held, Vector3 offset);
  void Drop();
  std::optional<Held> Pick(base::Vector2 point) const;
  std::optional<Vector3> PointAbove(base::Vector2 point, float height) const;

  ScenarioEditor& editor;
  EditorScene& scene;
  Button left, right;
};

}  // namespace editor
