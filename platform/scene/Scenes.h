#pragma once

#include "base/Event.h"
#include "base/Routine.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace platform {

// Nodes that come and go together.
class Scene {
 public:
  explicit Scene(std::string path) : path(std::move(path)) {}

  const std::string& Path() const { return path; }  // as it was given to Load
  int RootCount() const { return int(roots.size()); }
  SceneNode& Root(int index) const;
  SceneNode* Find(std::string_view path) const;  // "/Players/Player 1", without the slash too

 private:
  friend class SceneNode;
  friend class SceneTree;
  std::string path;
  std::vector<std::unique_ptr<SceneNode>> roots;
};

// A template for nodes, found by its path.
struct Blueprint {
  std::string path;
  base::Callback<void(SceneNode&)> build;  // gives a new node its components and children

  SceneNode& Instantiate(SceneNode* parent = nullptr) const;
};

enum class LoadMode { Replace, Add };

// A scene that loads or goes at the beginning of the next frame: co_await loading.Done();
class SceneOperation {
 public:
  bool IsDone() const { return *isDone; }
  base::Wait Done() const;

 private:
  friend class SceneTree;
  std::shared_ptr<bool> isDone = std::make_shared<bool>(false);
};

// All scenes of the running game, and all that live in them.
//
//   Scenes().Register("Stadium", [] { Scenes().Create("Pitch").AddComponent<Pitch>(); });
//   Scenes().Load("Stadium");
class SceneTree {
 public:
  SceneTree();
  ~SceneTree();

  // In the active scene, or below the parent.
  SceneNode& Create(std::string name, SceneNode* parent = nullptr);

  // By the path from the top, "/Players/Player 1", or by the name of any node, "Player 1". Names may contain dots.
  // Inactive nodes are found as well. Null where there is none.
  SceneNode* Find(std::string_view pathOrName) const;

  // In the order of their creation.
  template <class T>
  std::vector<T*> All(bool withInactive = false) const {
    std::vector<T*> found;
    for (Component* component : components)
      if (!component->isEnding && (withInactive || component->isActive))
        if (auto* match = dynamic_cast<T*>(component)) found.push_back(match);
    return found;
  }

  template <class T>
  T* First(bool withInactive = false) const {
    for (Component* component : components)
      if (!component->isEnding && (withInactive || component->isActive))
        if (auto* match = dynamic_cast<T*>(component)) return match;
    return nullptr;
  }

  // The builder creates the scene's nodes. A scene registered twice is built by the later one.
  void Register(std::string path, base::Callback<void()> builder);
  bool IsRegistered(std::string_view path) const;

  // Likewise for blueprints.
  void RegisterBlueprint(std::string path, base::Callback<void(SceneNode&)> build);
  std::shared_ptr<const Blueprint> FindBlueprint(std::string_view path) const;  // null where there is none

  // Replacing destroys all scenes at once, but for the nodes that are kept across loads.
  // Throws for a path that nobody registered; everything stays as it is then.
  void Load(std::string_view path, LoadMode mode = LoadMode::Replace);
  SceneOperation LoadLater(std::string_view path, LoadMode mode = LoadMode::Replace);
  void Unload(std::string_view path);  // nothing where no such scene is loaded; of several the last
  SceneOperation UnloadLater(std::string_view path);
  base::Event<Scene&> Loaded;
  base::Event<Scene&> Unloaded;

  Scene& Active() const { return *active; }
  void SetActive(Scene& scene) { active = &scene; }
  Scene* FindScene(std::string_view path) const;
  std::vector<Scene*> Loadeds() const;

  // For the frame loop.
  void BeginFrame();
  void FixedUpdate();
  void Update();
  void RunRoutines(base::Wait::Until at);
  void LateUpdate();
  void ChangeFocus(bool hasFocus);
  void ChangePaused(bool isPaused);
  void Quit();
  void RemoveDestroyed();
  void EndFrame();
  void Clear();

 private:
  friend class Component;
  friend class Behaviour;
  friend class SceneNode;

  template <class Call>
  void ForEachActive(Call call);
  template <class Call>
  void ForEachStarted(Call call);
  void Include(Component& component);
  Scene& Kept() { return *scenes.front(); }
  void StartBehaviours();
  Scene& AddScene(std::string path);
  void Remove(Scene& scene);
  SceneOperation AtNextFrame(base::Callback<void()> work);

  struct Registered {
    std::string path;
    base::Callback<void()> build;
  };
  std::vector<Registered> builders;
  std::vector<std::shared_ptr<const Blueprint>> blueprints;

  std::vector<std::unique_ptr<Scene>> scenes;  // the first holds what is kept across loads
  Scene* active = nullptr;
  std::vector<base::Callback<void()>> atNextFrame;

  // In the order of their creation.
  std::vector<Component*> components;
  std::vector<Behaviour*> behaviours;
  std::vector<Behaviour*> starting;

  std::vector<base::Handle<SceneNode>> leavingNodes;
  std::vector<base::Handle<Component>> leavingComponents;

  // What is gone keeps its memory until the end of the frame, because its own callbacks may still run.
  std::vector<std::unique_ptr<SceneNode>> goneNodes;
  std::vector<std::unique_ptr<Component>> goneComponents;
  std::vector<std::unique_ptr<Scene>> goneScenes;
};

SceneTree& Scenes();  // of the running game

}  // namespace platform
