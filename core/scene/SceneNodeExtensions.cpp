/*
 * Adds, finds and deletes nodes below a given one, working on the scene's own tree.
 */
#include "core/scene/SceneNodeExtensions.h"

#include "platform/scene/Scenes.h"

namespace core {

platform::SceneNode& AddChild(platform::SceneNode* parent, std::string name) {
  platform::SceneNode& child = platform::Scenes().Create(std::move(name), parent);
  if (parent) child.SetLayer(parent->Layer());
  return child;
}

platform::SceneNode* GetChildByName(platform::SceneNode& node, std::string_view name, bool includeInactive) {
  // An inactive node hides everything below it from the search, even children that are active
  // themselves.
  if (!includeInactive && !node.IsActive()) return nullptr;
  if (node.Name() == name) return &node;
  for (int i = 0; i < node.ChildCount(); ++i)
    if (platform::SceneNode* found = GetChildByName(node.Child(i), name, includeInactive)) return found;
  return nullptr;
}

void DeleteAllChildren(platform::SceneNode& node, base::Callback<bool(platform::SceneNode&)> deleteCondition) {
  // Gathered before anything is destroyed, so that the loop's indices can't shift and the
  // condition sees all children still in place.
  std::vector<platform::SceneNode*> leaving;
  for (int i = 0; i < node.ChildCount(); ++i)
    if (!deleteCondition || deleteCondition(node.Child(i))) leaving.push_back(&node.Child(i));
  for (platform::SceneNode* child : leaving) child->Destroy();
}

}  // namespace core
