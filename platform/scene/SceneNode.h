#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "base/Handle.h"
#include "base/math/Matrix.h"

namespace platform {

class Component;
class Scene;

// A place in the scene, with the components that make it something.
//
//   SceneNode& ball = Scenes().Create("Ball");
//   ball.SetPosition({0, 1, 0});
//   ball.AddComponent<BallView>(material);
//
// Its parent owns it, or its scene where it has none. Others keep a base::Handle, which reads as null once the node is
// destroyed; a plain pointer stays valid until the end of the frame.
// Space is left-handed: x to the right, y up, z forward.
class SceneNode final : public base::Handled {
 public:
  enum class Keep { World, Local };  // which placement stays when the parent changes

  SceneNode(std::string name, Scene& scene) : name(std::move(name)), scene(&scene) {}  // use Scenes().Create
  ~SceneNode();

  const std::string& Name() const { return name; }
  void SetName(std::string value) { name = std::move(value); }

  // Relative to this node: "Body/Head". Null where there is none. Inactive nodes are found as well.
  SceneNode* Find(std::string_view path) const;
  std::string Path() const;  // "/Players/Player 1/Body"

  SceneNode* Parent() const { return parent; }
  void SetParent(SceneNode* value, Keep keep = Keep::World);  // null: to the top of its scene
  SceneNode& Root();
  Scene& InScene() const { return *scene; }
  int ChildCount() const { return int(children.size()); }
  SceneNode& Child(int index) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);  // beyond the last: the last

  // Survives when other scenes replace its own, with the whole tree that it belongs to.
  void KeepAcrossLoads();

  // A node is active when it and all above it are set so. The callbacks and routines of inactive ones rest.
  bool IsActiveSelf() const { return isActiveSelf; }
  bool IsActive() const { return isActive; }
  void SetActive(bool value);

  int Layer() const { return layer; }
  void SetLayer(int value) { layer = value; }
  void SetLayerOfTree(int value);
  const std::string& Tag() const { return tag; }
  void SetTag(std::string value) { tag = std::move(value); }

  // Relative to the parent.
  base::Vector3 LocalPosition() const { return localPosition; }
  base::Quaternion LocalRotation() const { return localRotation; }
  base::Vector3 LocalScale() const { return localScale; }
  void SetLocalPosition(base::Vector3 value);
  void SetLocalRotation(base::Quaternion value);
  void SetLocalScale(base::Vector3 value);

  // In the world.
  base::Vector3 Position() const { return World().Point({}); }
  base::Quaternion Rotation() const;
  base::Vector3 Scale() const;  // exact unless a turned node lies in an unevenly scaled one
  void SetPosition(base::Vector3 value);
  void SetRotation(base::Quaternion value);
  void LookAt(base::Vector3 target, base::Vector3 up = base::Up);
  base::Vector3 Forward() const { return Rotation() * base::Forward; }
  base::Vector3 Up() const { return Rotation() * base::Up; }
  base::Vector3 Right() const { return Rotation() * base::Right; }
  const base::Matrix4& World() const;  // from this node's space to the world's

  // Runs the component's OnCreated before it returns.
  template <class T, class... Args>
  T& AddComponent(Args&&... args) {
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    T& added = *component;
    Add(std::move(component));
    return added;
  }

  // The first of that type or of one derived from it; null where there is none.
  template <class T>
  T* GetComponent() const {
    for (size_t i = 0; i < components.size(); ++i)
      if (auto* found = dynamic_cast<T*>(components[i].get())) return found;
    return nullptr;
  }

  template <class T>
  std::vector<T*> GetComponents() const {
    std::vector<T*> found;
    CollectComponents(found);
    return found;
  }

  // Of this node and all below it, parents first.
  template <class T>
  std::vector<T*> GetComponentsOfTree(bool withInactive = false) const {
    std::vector<T*> found;
    CollectComponentsOfTree(found, withInactive);
    return found;
  }

  // It stays as it is until all updates of this frame are done; then it is gone with everything below it.
  void Destroy();
  void DestroyNow();

 private:
  friend class Component;
  friend class Scene;
  friend class SceneTree;

  template <class T>
  void CollectComponents(std::vector<T*>& found) const {
    for (const auto& component : components)
      if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
  }

  template <class T>
  void CollectComponentsOfTree(std::vector<T*>& found, bool withInactive) const {
    if (!withInactive && !isActive) return;
    CollectComponents(found);
    for (const auto& child : children) child->CollectComponentsOfTree(found, withInactive);
  }

  void Add(std::unique_ptr<Component> component);
  std::vector<std::unique_ptr<SceneNode>>& Siblings() const;
  std::unique_ptr<SceneNode> TakeOut();
  void MoveTo(SceneNode* newParent, Scene& newScene);
  void SetSceneOfTree(Scene& value);
  void RefreshActive();
  void MarkMoved();
  void MarkEnding();
  void End();
  bool IsLeaving() const;

  std::string name;
  std::string tag;
  Scene* scene;
  SceneNode* parent = nullptr;
  std::vector<std::unique_ptr<SceneNode>> children;
  std::vector<std::unique_ptr<Component>> components;
  int layer = 0;
  bool isActiveSelf = true;
  bool isActive = true;
  bool isLeaving = false;  // Destroy was called
  bool isEnding = false;   // it is being destroyed, or gone

  base::Vector3 localPosition;
  base::Quaternion localRotation;
  base::Vector3 localScale = {1, 1, 1};
  mutable base::Matrix4 world;
  mutable bool hasMoved = false;  // world is out of date; then it is so in all nodes below as well
};

}  // namespace platform
