#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

// What scene nodes don't offer themselves.
namespace core {

// The node's component of that type, added where there is none.
template <class T>
T& GetOrCreate(platform::SceneNode& node) {
  if (T* component = node.GetComponent<T>()) return *component;
  return node.AddComponent<T>();
}

template <class T>
void RemoveComponents(base::Handle<platform::SceneNode> node) {
  if (!node) return;
  for (T* component : node->GetComponents<T>()) component->Destroy();
}

// A new node in the same place as its parent and on the same layer.
platform::SceneNode& AddChild(platform::SceneNode* parent, std::string name);

// The node itself or the first below it with that name, depth first. Null where there is none.
platform::SceneNode* GetChildByName(platform::SceneNode& node, std::string_view name, bool includeInactive);

// All of them where there is no condition.
void DeleteAllChildren(platform::SceneNode& node, base::Callback<bool(platform::SceneNode&)> deleteCondition = nullptr);

}  // namespace core
