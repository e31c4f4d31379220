#pragma once

#include "base/Checked.h"
#include "ui/controls/LayoutGroups.h"

namespace ui {

// Base of the game's screens, and of the pages that a screen shows one at a time.
class UiScreen : public Control {
 public:
  static void Describe(base::Description<UiScreen>& type) { type.Name("UiScreen").Base<Control>(); }
};
class UiSubScreen : public Control {
 public:
  static void Describe(base::Description<UiSubScreen>& type) { type.Name("UiSubScreen").Base<Control>(); }
};

// A screen with pages.
class IScreenWithSubScreens {
 public:
  virtual ~IScreenWithSubScreens() = default;
  virtual Control* OpenSubScreen(const base::Type& type) = 0;
};

// Names a scene that can be opened.
struct SceneInfo {
  std::string name;
  const base::Type* type = nullptr;

  template <class T>
  static SceneInfo Of(std::string name = base::TypeOf<T>().name) {
    return {std::move(name), &base::TypeOf<T>()};
  }
  std::shared_ptr<Control> Instantiate() const;  // throws for a class that is no control

  friend bool operator==(const SceneInfo&, const SceneInfo&) = default;
};

struct SceneChangingContext : EventContext {
  std::string name;  // of the class that is about to open
};

// Holds one screen, or one page of a screen, and replaces it when another one opens.
class SceneHolder : public Group {
 public:
  static const EventTypeOf<SceneChangingContext> SceneChangingEvent;  // while the old scene is still there
  static const EventType SceneChangedEvent;

  // For developers: how long every scene seems to load.
  inline static int SimulateSlowLoadMs = 0;

  static void Describe(base::Description<SceneHolder>& type);

  // A scene that is open already stays as it is, unless it is forced to open anew.
  Control* Open(const base::Type& sceneType, bool forceReopen = false);
  Control* Open(const SceneInfo& scene, bool forceReopen = false) { return Open(base::Deref(scene.type), forceReopen); }
  template <class T>
  T* Open(bool forceReopen = false) {
    return dynamic_cast<T*>(Open(base::TypeOf<T>(), forceReopen));
  }
  // One that was made already.
  void Open(std::shared_ptr<Control> newScene, std::string name, bool forceReopen = false);
  void DestroyCurrentScene();

  const std::string& CurrentSceneName() const { return currentSceneName; }
  Control* CurrentSceneRoot() const;  // none when it was destroyed

  EventProperty SceneChanging() { return {*this, SceneChangingEvent}; }
  EventProperty SceneChanged() { return {*this, SceneChangedEvent}; }

 protected:
  void OnConstructed();

 private:
  bool IsOpen(std::string_view name) const { return currentSceneName == name && CurrentSceneRoot(); }
  void Install(std::shared_ptr<Control> scene, std::string name);

  std::string currentSceneName;
  std::shared_ptr<Control> currentSceneRoot;
};

}  // namespace ui
