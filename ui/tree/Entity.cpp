/*
 * Attaches components to entities and ends both together. Attach lists a component and SetEntity
 * then initializes it, reports the attachment, and calls OnEntityInitialized at once or when the
 * entity's Initialized event comes. Destruction may start at either end: an entity destroys its
 * components, and a component removes itself from a living entity.
 */
#include "ui/tree/Entity.h"

#include <algorithm>

#include "ui/render/Infrastructure.h"
#include "ui/tree/Application.h"

namespace ui {

void Entity::Describe(base::Description<Entity>& type) { type.Name("Entity").Base<EntityObject>(); }

Component* Entity::GetComponent(const base::Type& type) const {
  if (IsDestroyed()) return nullptr;
  for (const auto& component : components)
    if (!component->IsDestroyed() && component->GetType().Is(type)) return component.get();
  return nullptr;
}

void Entity::GetComponents(const base::Type& type, std::vector<Component*>& list) const {
  if (IsDestroyed()) return;
  for (const auto& component : components)
    if (!component->IsDestroyed() && component->GetType().Is(type)) list.push_back(component.get());
}

bool Entity::Attach(const std::shared_ptr<Component>& component) {
  if (IsDestroyed() || !component) return false;
  // Listed before SetEntity, so that the component can already be found, or removed again, while
  // it is being attached.
  components.push_back(component);
  component->SetEntity(this);
  return true;
}

std::shared_ptr<Component> Entity::Take(Component* component) {
  const auto found =
      std::find_if(components.begin(), components.end(), [&](auto& each) { return each.get() == component; });
  if (found == components.end()) return nullptr;
  // Moved out before the erase, so the component outlives its place in the list.
  auto taken = std::move(*found);
  components.erase(found);
  return taken;
}

bool Entity::RemoveComponent(Component* component) {
  if (IsDestroyed()) return false;
  // Taken out before Destroy, because Component::OnDestroy calls back here; that second call finds
  // nothing and ends the recursion.
  const auto removed = Take(component);
  if (removed) removed->Destroy();
  return removed != nullptr;
}

bool Entity::DisconnectComponent(Component* component) {
  const auto disconnected = Take(component);
  if (disconnected) disconnected->SetEntity(nullptr);
  return disconnected != nullptr;
}

void Entity::OnDestroy() {
  // By index and with a shared_ptr of its own, since handlers run by Destroy could disturb an
  // iterator or drop the component.
  for (size_t i = 0; i < components.size(); ++i) {
    const auto component = components[i];
    component->Destroy();
    // Matters for a component whose own destruction is still running further up: Destroy returns
    // at once for it, yet it must not keep a pointer to this entity.
    component->SetEntity(nullptr);
  }
  components.clear();
  EntityObject::OnDestroy();
}

void Component::Describe(base::Description<Component>& type) { type.Name("Component").Base<EntityObject>(); }

void Component::SetEntity(ui::Entity* value) {
  if (entity == value) return;
  // Must come before the change of `entity`, as it unsubscribes from the old one.
  StopWaiting();
  entity = value;
  if (!entity) return;
  // Init takes effect once in a component's life, while OnAttached runs for every new entity.
  Init();
  OnAttached();
  if (!entity) return;  // it may have left at once
  if (entity->IsInitialized())
    OnEntityInitialized();
  else
    entity->Initialized += {this, &Component::OnEntityInitialized};
}

void Component::StopWaiting() {
  if (entity) entity->Initialized -= {this, &Component::OnEntityInitialized};
}

// Overrides call this one too, as Addon does, to end the wait.
void Component::OnEntityInitialized() { StopWaiting(); }

void Component::OnDestroy() {
  EntityObject::OnDestroy();
  // An entity under destruction is walking its list and clears it itself, so the component must
  // not remove itself then.
  if (!entity || entity->IsDestroyed()) return;
  StopWaiting();
  entity->RemoveComponent(this);
}

// Cleared this late so that handlers of Destroyed can still reach the entity.
void Component::OnDestroyFinished() { entity = nullptr; }

void Addon::Describe(base::Description<Addon>& type) { type.Name("Addon").Base<Component>(); }

// Null when detached, or when the entity is no control.
ui::Control* Addon::Control() const { return dynamic_cast<ui::Control*>(Entity()); }

void Addon::Invalidate() const {
  if (const auto* control = Control()) control->Invalidate();
}

void Addon::OnEntityInitialized() {
  Component::OnEntityInitialized();
  const auto* control = Control();
  if (Application::IsInPlayMode() && control && control->App() && control->App()->Infrastructure())
    control->App()->Infrastructure()->RegisterUpdatable(*this);
}

}  // namespace ui
