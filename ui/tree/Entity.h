#pragma once

#include <memory>
#include <vector>

#include "ui/tree/Component.h"

namespace ui {

// An object with components. A destroyed entity has none and takes none.
class Entity : public EntityObject {
 public:
  static void Describe(base::Description<Entity>& type);

  // None when the entity is destroyed; the component is then not attached.
  template <class T>
  std::shared_ptr<T> AddComponent(std::shared_ptr<T> component) {
    return Attach(component) ? component : nullptr;
  }
  template <class T, class... Args>
  std::shared_ptr<T> AddComponent(Args&&... args) {
    return IsDestroyed() ? nullptr : AddComponent(Create<T>(std::forward<Args>(args)...));
  }
  // The one that is there, or a new one.
  template <class T>
  std::shared_ptr<T> AddComponentOnce() {
    if (auto* present = GetComponent<T>()) return Shared(present);
    return AddComponent<T>();
  }

  // The first living one of that class or a class derived from it, or none.
  template <class T>
  T* GetComponent() const {
    if (IsDestroyed()) return nullptr;
    for (const auto& component : components)
      if (auto* found = dynamic_cast<T*>(component.get()); found && !component->IsDestroyed()) return found;
    return nullptr;
  }
  Component* GetComponent(const base::Type& type) const;
  template <class T>
  bool HasComponent() const {
    return GetComponent<T>() != nullptr;
  }

  // Appends all living ones to a list that the caller may reuse.
  template <class T>
  void GetComponents(std::vector<T*>& list) const {
    if (IsDestroyed()) return;
    for (const auto& component : components)
      if (auto* found = dynamic_cast<T*>(component.get()); found && !component->IsDestroyed()) list.push_back(found);
  }
  void GetComponents(const base::Type& type, std::vector<Component*>& list) const;

  bool RemoveComponent(Component* component);      // destroys it; false when it isn't here
  bool DisconnectComponent(Component* component);  // leaves it alive, for another entity

 protected:
  void OnDestroy() override;  // destroys the components, in the order of their attachment

 private:
  bool Attach(const std::shared_ptr<Component>& component);
  std::shared_ptr<Component> Take(Component* component);

  std::vector<std::shared_ptr<Component>> components;
};

}  // namespace ui
