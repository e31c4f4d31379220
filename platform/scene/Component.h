#pragma once

#include <memory>

#include "base/Handle.h"
#include "base/Routine.h"

namespace platform {

class SceneNode;

// A part of a scene node: a mesh, a camera, a collider, or a Behaviour with code of its own.
class Component : public base::Handled {
 public:
  Component() = default;
  virtual ~Component() = default;

  SceneNode& Node() const { return *node; }  // not in the constructor

  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool value);
  bool IsActive() const { return isActive; }  // enabled, and its node is active

  void Destroy();  // as with nodes
  void DestroyNow();

 protected:
  virtual void OnCreated() {}
  virtual void OnEnabled() {}   // right after OnCreated, and whenever it becomes active
  virtual void OnDisabled() {}  // also before OnDestroyed
  virtual void OnDestroyed() {}

 private:
  friend class SceneNode;
  friend class SceneTree;
  virtual void RestWithNode() {}
  void RefreshActive();
  void End();

  SceneNode* node = nullptr;
  bool isEnabled = true;
  bool isActive = false;
  bool isLeaving = false;  // Destroy was called
  bool isEnding = false;   // it is being destroyed, or gone
};

// A component that takes part in the frames. FrameLoop.h has their order; behaviours are called in the order of their
// creation. A callback may destroy its own behaviour, its node and the whole scene.
class Behaviour : public Component {
 public:
  // Runs until its end, and ends with this behaviour or when the node becomes inactive.
  base::Routine StartRoutine(base::Routine routine);
  void StopRoutines();

 protected:
  virtual void OnStart() {}  // before its first frame
  virtual void OnFixedUpdate() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnChangedFocus(bool /*hasFocus*/) {}
  virtual void OnPaused() {}
  virtual void OnResumed() {}
  virtual void OnQuit() {}

 private:
  friend class SceneTree;
  void RestWithNode() override { StopRoutines(); }

  std::unique_ptr<base::RoutineRunner> routines;
  bool hasStarted = false;
};

}  // namespace platform
