/*
 * Holds the tree of nodes together: who owns whom, where each lies, which are active and how they
 * go. Setters of the placement mark a subtree as out of date, and World() computes a matrix again
 * when it is asked for. RefreshActive instead carries a change down to components and children at
 * once. New parents and scenes go through MoveTo, which passes the ownership from one list to
 * another. Destroyed nodes move to a list in Scenes() that keeps their memory until the frame
 * ends.
 */
#include "platform/scene/SceneNode.h"

#include "base/Checked.h"
#include "platform/Console.h"
#include "platform/scene/Scenes.h"

namespace platform {
namespace {

// Callbacks may take children and components away while a list is walked; their memory stays until the frame's end.
template <class T>
std::vector<T*> Present(const std::vector<std::unique_ptr<T>>& owners) {
  std::vector<T*> present;
  present.reserve(owners.size());
  for (const auto& owner : owners) present.push_back(owner.get());
  return present;
}

// Below a parent scaled to 0 no local scale can restore the old one; 0 keeps infinity and NaN out
// of the matrices.
float SafeQuotient(float value, float by) { return by == 0 ? 0 : value / by; }

}  // namespace

SceneNode::~SceneNode() = default;

// Takes one name off the path at each level: "Body/Head" seeks "Body" here, then "Head" within it.
// Siblings may share a name, so a "Body" without a "Head" doesn't end the search.
SceneNode* SceneNode::Find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const auto& child : children) {
    if (child->name != first) continue;
    if (slash == path.npos) return child.get();
    if (SceneNode* found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

std::string SceneNode::Path() const { return (parent ? parent->Path() : "") + "/" + name; }

void SceneNode::SetParent(SceneNode* value, Keep keep) {
  if (value == parent) return;
  // Meets this node if the new parent is the node itself or lies below it; such a move would cut a
  // ring off the tree.
  for (const SceneNode* above = value; above; above = above->parent)
    if (above == this) throw base::ArgumentException(Path() + " can't lie in " + value->Path());

  // Read before the move, as all three depend on the old parent.
  const base::Vector3 position = Position();
  const base::Quaternion rotation = Rotation();
  const base::Vector3 scale = Scale();
  MoveTo(value, value ? *value->scene : *scene);
  if (keep == Keep::Local) return;

  const base::Vector3 above = value ? value->Scale() : base::Vector3{1, 1, 1};
  SetLocalScale({SafeQuotient(scale.x, above.x), SafeQuotient(scale.y, above.y), SafeQuotient(scale.z, above.z)});
  SetRotation(rotation);
  SetPosition(position);
}

SceneNode& SceneNode::Root() {
  SceneNode* top = this;
  while (top->parent) top = top->parent;
  return *top;
}

SceneNode& SceneNode::Child(int index) const { return *base::At(children, index); }

int SceneNode::SiblingIndex() const {
  const auto& siblings = Siblings();
  const auto self =
      std::find_if(siblings.begin(), siblings.end(), [this](const auto& node) { return node.get() == this; });
  return int(self - siblings.begin());
}

// The others keep their order: in A B C D, moving D to 1 gives A D B C, and moving A to 2 gives B
// C A D.
void SceneNode::SetSiblingIndex(int index) {
  auto& siblings = Siblings();
  const auto self = siblings.begin() + SiblingIndex();
  const auto target = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
  if (target < self) std::rotate(target, self, self + 1);
  if (target > self) std::rotate(self, self + 1, target + 1);
}

void SceneNode::KeepAcrossLoads() {
  SceneNode& root = Root();
  root.MoveTo(nullptr, Scenes().Kept());
}

void SceneNode::SetActive(bool value) {
  isActiveSelf = value;
  RefreshActive();
}

void SceneNode::SetLayerOfTree(int value) {
  layer = value;
  for (const auto& child : children) child->SetLayerOfTree(value);
}

void SceneNode::SetLocalPosition(base::Vector3 value) {
  localPosition = value;
  MarkMoved();
}

void SceneNode::SetLocalRotation(base::Quaternion value) {
  localRotation = value;
  MarkMoved();
}

void SceneNode::SetLocalScale(base::Vector3 value) {
  localScale = value;
  MarkMoved();
}

base::Quaternion SceneNode::Rotation() const { return parent ? parent->Rotation() * localRotation : localRotation; }

base::Vector3 SceneNode::Scale() const {
  if (!parent) return localScale;
  const base::Vector3 above = parent->Scale();
  return {above.x * localScale.x, above.y * localScale.y, above.z * localScale.z};
}

void SceneNode::SetPosition(base::Vector3 value) {
  // With an unturned parent at x = 10 and a scale of 2, a world x of 14 becomes a local 2.
  SetLocalPosition(parent ? parent->World().Inverse().Point(value) : value);
}

void SceneNode::SetRotation(base::Quaternion value) {
  SetLocalRotation(parent ? parent->Rotation().Inverse() * value : value);
}

void SceneNode::LookAt(base::Vector3 target, base::Vector3 up) {
  SetRotation(base::Quaternion::LookRotation(target - Position(), up));
}

const base::Matrix4& SceneNode::World() const {
  if (!hasMoved) return world;
  world = base::Matrix4::Transform(localPosition, localRotation, localScale);
  // Brings every node above up to date first, so no node is current below an outdated one.
  // MarkMoved relies on that when it stops early.
  if (parent) world = parent->World() * world;
  hasMoved = false;
  return world;
}

void SceneNode::MarkMoved() {
  if (hasMoved) return;
  hasMoved = true;
  for (const auto& child : children) child->MarkMoved();
}

void SceneNode::Add(std::unique_ptr<Component> owned) {
  if (isEnding) throw base::InvalidOperationException(name + " is destroyed and takes no component");
  Component& component = *owned;
  component.node = this;
  components.push_back(std::move(owned));
  Scenes().Include(component);
  Guard([&] { component.OnCreated(); });
  component.RefreshActive();
}

std::vector<std::unique_ptr<SceneNode>>& SceneNode::Siblings() const {
  return parent ? parent->children : scene->roots;
}

// The caller receives the ownership and has to store it, since dropping the result deletes the
// node with all below it.
std::unique_ptr<SceneNode> SceneNode::TakeOut() {
  auto& siblings = Siblings();
  const auto self = siblings.begin() + SiblingIndex();
  std::unique_ptr<SceneNode> owned = std::move(*self);
  siblings.erase(self);
  parent = nullptr;
  return owned;
}

void SceneNode::MoveTo(SceneNode* newParent, Scene& newScene) {
  if (isEnding || (newParent && newParent->isEnding))
    throw base::InvalidOperationException(name + " or its new parent is destroyed");
  // Siblings() goes by parent and scene: TakeOut needs the old values, push_back the new ones.
  std::unique_ptr<SceneNode> self = TakeOut();
  parent = newParent;
  SetSceneOfTree(newScene);
  Siblings().push_back(std::move(self));
  MarkMoved();
  RefreshActive();
}

void SceneNode::SetSceneOfTree(Scene& value) {
  if (scene == &value) return;
  scene = &value;
  for (const auto& child : children) child->SetSceneOfTree(value);
}

void SceneNode::RefreshActive() {
  const bool shouldBe = isActiveSelf && !isEnding && (!parent || parent->isActive);
  // Where this node's state stays, nothing below can change either. A child that was switched off
  // itself thus stays off when its parent comes back.
  if (isActive == shouldBe) return;
  isActive = shouldBe;
  for (Component* component : Present(components)) component->RefreshActive();
  for (SceneNode* child : Present(children)) child->RefreshActive();
}

// Destroy marks just the node it was called on; those below find out by asking upwards.
bool SceneNode::IsLeaving() const { return isLeaving || (parent && parent->IsLeaving()); }

void SceneNode::Destroy() {
  if (isLeaving || isEnding) return;
  isLeaving = true;
  Scenes().leavingNodes.push_back(this);
}

void SceneNode::DestroyNow() {
  if (isEnding) return;
  // The whole tree is marked before the first callback runs, so none can add a component to it or
  // move a node out. Components are then disabled and ended while the tree still hangs in its
  // place.
  MarkEnding();
  RefreshActive();
  End();
  Scenes().goneNodes.push_back(TakeOut());
}

void SceneNode::MarkEnding() {
  isEnding = true;
  for (const auto& child : children) child->MarkEnding();
}

void SceneNode::End() {
  for (Component* component : Present(components)) component->End();
  for (SceneNode* child : Present(children)) child->End();
  // Comes last, so handles to this node still work while its components and children end.
  EndHandles();
}

}  // namespace platform
