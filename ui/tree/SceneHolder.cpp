#include "ui/tree/SceneHolder.h"

#include <thread>

#include "ui/tree/Application.h"

namespace ui {

constinit const EventTypeOf<SceneChangingContext> SceneHolder::SceneChangingEvent("SceneChanging", true);
constinit const EventType SceneHolder::SceneChangedEvent("SceneChanged", true);

std::shared_ptr<Control> SceneInfo::Instantiate() const {
  auto control = std::dynamic_pointer_cast<Control>(Create(base::Deref(type)));
  if (!control) throw base::InvalidCastException(type->name + " is no control");
  return control;
}

void SceneHolder::Describe(base::Description<SceneHolder>& type) { type.Name("SceneHolder").Base<Group>(); }

void SceneHolder::OnConstructed() {
  Group::OnConstructed();
  SetCanReceiveRaycast(false);
  SetOverrideParentLayout(ParentLayoutOverrideType::Alignment);
}

Control* SceneHolder::CurrentSceneRoot() const {
  return currentSceneRoot && !currentSceneRoot->IsDestroyed() ? currentSceneRoot.get() : nullptr;
}

Control* SceneHolder::Open(const base::Type& sceneType, bool forceReopen) {
  if (!forceReopen && IsOpen(sceneType.name)) return CurrentSceneRoot();
  SceneChangingContext context;
  context.name = sceneType.name;
  Dispatch(SceneChangingEvent, context);
  DestroyCurrentScene();

  if (SimulateSlowLoadMs > 0) std::this_thread::sleep_for(std::chrono::milliseconds(SimulateSlowLoadMs));
  const CreationScope scope(*this);
  Install(SceneInfo{sceneType.name, &sceneType}.Instantiate(), sceneType.name);
  return CurrentSceneRoot();
}

void SceneHolder::Open(std::shared_ptr<Control> newScene, std::string name, bool forceReopen) {
  if (!forceReopen && IsOpen(name)) return;
  DestroyCurrentScene();
  Install(std::move(newScene), std::move(name));
}

void SceneHolder::Install(std::shared_ptr<Control> scene, std::string name) {
  currentSceneName = std::move(name);
  currentSceneRoot = std::move(scene);
  AddChild(currentSceneRoot);
  Dispatch(SceneChangedEvent);
}

void SceneHolder::DestroyCurrentScene() {
  if (const auto scene = std::exchange(currentSceneRoot, nullptr)) scene->Destroy();
}

}  // namespace ui
