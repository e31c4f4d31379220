#pragma once

#include <string>

#include "base/Handle.h"
#include "core/SceneBehaviourEventDispatcher.h"
#include "core/registry/IoCContainer.h"
#include "platform/scene/Scenes.h"

namespace core {

class GenericMonoSingletonBase : public SceneBehaviourEventDispatcher {
 public:
  // "_Singletons", which outlives all scenes.
  static platform::SceneNode& ParentSceneNode();

 protected:
  static std::string NameFor(std::type_index type);
  void MoveToPlace(const std::string& nodeName);
  [[noreturn]] static void FailSubstitution();
};

// The one behaviour of its class. It lives on a node of its own below "_Singletons", where scenes may also place it.
//
//   class PopupController : public GenericMonoSingleton<PopupController> { ... };
//   PopupController::Instance().Show(popup);
//
// Where the registry has a substitution type for the class, the behaviour is of that type. For the main thread, while
// an engine runs.
template <class T>
class GenericMonoSingleton : public GenericMonoSingletonBase {
 public:
  static T& Instance() {
    if (T* made = instance.Get()) return *made;
    platform::SceneNode* node = platform::Scenes().Find(HierarchyPath());
    if (!node) node = &platform::Scenes().Create(SceneNodeName(), &ParentSceneNode());
    instance = node->GetComponent<T>();
    if (!instance) instance = &AddTo(*node);
    return *instance;
  }

  static T* PeekInstance() { return instance.Get(); }  // makes none
  static void Initialize() { Instance(); }

  static const std::string& SceneNodeName() {
    static const std::string name = NameFor(typeid(T));
    return name;
  }
  static std::string HierarchyPath() { return "/_Singletons/" + SceneNodeName(); }

 protected:
  virtual void Init() {}  // once, when the first behaviour of the class is made

  void OnCreated() override {
    SceneBehaviourEventDispatcher::OnCreated();
    if (living) return Node().Destroy();  // another one was first
    MoveToPlace(SceneNodeName());
    living = static_cast<T*>(this);
    Init();
  }

 private:
  static T& AddTo(platform::SceneNode& node) {
    const auto addSubstitution = InjectionMapper::ResolveComponentSafe<T>();
    if (!addSubstitution) return node.AddComponent<T>();
    if (auto* added = dynamic_cast<T*>(&addSubstitution(node))) return *added;
    FailSubstitution();
  }

  // These read as null when the behaviour is destroyed, so that the next use makes a new one.
  inline static base::Handle<T> instance;
  inline static base::Handle<T> living;
};

}  // namespace core
