/*
 * Does the work of the singleton behaviours that needs no knowledge of their class: the shared
 * parent node, the naming and the placing below that parent.
 */
#include "core/registry/GenericMonoSingleton.h"

#include "base/Exception.h"
#include "platform/scene/Scenes.h"

namespace core {

platform::SceneNode& GenericMonoSingletonBase::ParentSceneNode() {
  platform::SceneNode* node = platform::Scenes().Find("/_Singletons");
  if (!node) node = &platform::Scenes().Create("_Singletons");
  // Repeated on each call, so that a node found in a scene is kept as well as one created here.
  node->KeepAcrossLoads();
  return *node;
}

std::string GenericMonoSingletonBase::NameFor(std::type_index type) { return base::FullName(type); }

void GenericMonoSingletonBase::MoveToPlace(const std::string& nodeName) {
  Node().SetName(nodeName);
  if (Node().Parent() != &ParentSceneNode()) Node().SetParent(&ParentSceneNode());
}

void GenericMonoSingletonBase::FailSubstitution() {
  throw base::Exception(
      "Invalid type mapping defined in InjectionMapper, substitution type has to be derived from input type",
      base::InvalidCastException());
}

}  // namespace core
