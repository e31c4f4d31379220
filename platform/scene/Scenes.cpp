/*
 * Keeps the scenes of the game and calls their behaviours in each phase of a frame. BeginFrame
 * does the queued loads and unloads, then starts new behaviours; the update phases walk the list
 * that Include fills. EndFrame destroys what Destroy has queued, drops it from the lists and frees
 * its memory. The first scene holds what is kept across loads and is never removed; the
 * constructor adds a second, so that there is an active one before any load.
 */
#include "platform/scene/Scenes.h"

#include "base/Checked.h"
#include "platform/Console.h"
#include "platform/frame/FrameTime.h"

namespace platform {
namespace {

const SceneNode* FindByName(const SceneNode& node, std::string_view name) {
  if (node.Name() == name) return &node;
  for (int i = 0; i < node.ChildCount(); ++i)
    if (const SceneNode* found = FindByName(node.Child(i), name)) return found;
  return nullptr;
}

}  // namespace

SceneNode& Scene::Root(int index) const { return *base::At(roots, index); }

// "/Players/Player 1" picks the roots called "Players" and searches below them, going on to the
// next root of that name if one fails. Without the leading slash the whole text is one name,
// sought at any depth.
SceneNode* Scene::Find(std::string_view pathOrName) const {
  const bool isPath = pathOrName.starts_with('/');
  if (isPath) pathOrName.remove_prefix(1);
  const size_t slash = isPath ? pathOrName.find('/') : pathOrName.npos;

  for (const auto& root : roots) {
    if (!isPath) {
      if (const SceneNode* found = FindByName(*root, pathOrName)) return const_cast<SceneNode*>(found);
    } else if (root->Name() == pathOrName.substr(0, slash)) {
      if (slash == pathOrName.npos) return root.get();
      if (SceneNode* found = root->Find(pathOrName.substr(slash + 1))) return found;
    }
  }
  return nullptr;
}

base::Wait SceneOperation::Done() const {
  // Copies the shared pointer to the flag, so the wait outlives the operation it came from.
  return base::WaitUntil([isDone = isDone] { return *isDone; });
}

SceneNode& Blueprint::Instantiate(SceneNode* parent) const {
  // "Props/Ball" names the node "Ball". Without a slash, rfind gives npos, npos + 1 wraps to 0,
  // and the whole path is the name.
  SceneNode& node = Scenes().Create(path.substr(path.rfind('/') + 1), parent);
  build(node);
  return node;
}

SceneTree::SceneTree() {
  AddScene("");  // what is kept across loads
  AddScene("");
  active = scenes.back().get();
}

SceneTree::~SceneTree() = default;

void SceneTree::Clear() {
  Loaded.Clear();
  Unloaded.Clear();
  for (Scene* scene : Loadeds()) Remove(*scene);
  Remove(Kept());
  EndFrame();
}

SceneNode& SceneTree::Create(std::string name, SceneNode* parent) {
  Scene& scene = parent ? *parent->scene : *active;
  auto owned = std::make_unique<SceneNode>(std::move(name), scene);
  SceneNode& node = *owned;
  // Even a node with a parent begins as a root, because SetParent takes it out of its old list
  // first. That move also makes it inactive below an inactive parent.
  scene.roots.push_back(std::move(owned));
  if (parent) node.SetParent(parent, SceneNode::Keep::Local);
  return node;
}

SceneNode* SceneTree::Find(std::string_view pathOrName) const {
  for (const auto& scene : scenes)
    if (SceneNode* found = scene->Find(pathOrName)) return found;
  return nullptr;
}

void SceneTree::Register(std::string path, base::Callback<void()> builder) {
  std::erase_if(builders, [&](const Registered& registered) { return registered.path == path; });
  builders.push_back({std::move(path), std::move(builder)});
}

bool SceneTree::IsRegistered(std::string_view path) const {
  return std::any_of(builders.begin(), builders.end(), [&](const Registered& known) { return known.path == path; });
}

void SceneTree::RegisterBlueprint(std::string path, base::Callback<void(SceneNode&)> build) {
  // FindBlueprint returns its own shared pointer, which stays intact while erase shifts the
  // elements. For a new path it is null and matches nothing. Whoever holds the replaced blueprint
  // can go on using it.
  std::erase(blueprints, FindBlueprint(path));
  blueprints.push_back(std::make_shared<Blueprint>(Blueprint{std::move(path), std::move(build)}));
}

std::shared_ptr<const Blueprint> SceneTree::FindBlueprint(std::string_view path) const {
  for (const auto& blueprint : blueprints)
    if (blueprint->path == path) return blueprint;
  return nullptr;
}

void SceneTree::Load(std::string_view path, LoadMode mode) {
  const auto known =
      std::find_if(builders.begin(), builders.end(), [&](const auto& known) { return known.path == path; });
  if (known == builders.end()) throw base::ArgumentException("There is no scene " + std::string(path));
  // A copy, as the builder may itself register scenes and so move or erase the entry.
  const base::Callback<void()> build = known->build;

  Scene* const before = active;
  // Listed before AddScene, so the new scene isn't among the replaced ones. It is active before
  // they go, so nodes created by their last callbacks land in it.
  const std::vector<Scene*> old = Loadeds();
  Scene& scene = AddScene(std::string(path));
  active = &scene;
  if (mode == LoadMode::Replace)
    for (Scene* replaced : old) Remove(*replaced);
  Guard(build);
  // An added scene is active just while its builder runs, so that Create fills it.
  if (mode == LoadMode::Add) active = before;
  RaiseGuarded(Loaded, scene);
}

SceneOperation SceneTree::LoadLater(std::string_view path, LoadMode mode) {
  // Checked now, so that a wrong path fails at the caller and not in the next frame.
  if (!IsRegistered(path)) throw base::ArgumentException("There is no scene " + std::string(path));
  return AtNextFrame([this, path = std::string(path), mode] { Load(path, mode); });
}

void SceneTree::Unload(std::string_view path) {
  if (Scene* scene = FindScene(path)) Remove(*scene);
}

SceneOperation SceneTree::UnloadLater(std::string_view path) {
  return AtNextFrame([this, path = std::string(path)] { Unload(path); });
}

SceneOperation SceneTree::AtNextFrame(base::Callback<void()> work) {
  SceneOperation operation;
  atNextFrame.push_back([work = std::move(work), isDone = operation.isDone] {
    Guard(work);
    *isDone = true;
  });
  return operation;
}

Scene* SceneTree::FindScene(std::string_view path) const {
  // Stops before index 0, the kept scene, and goes backwards so that the latest of several with
  // one path is found.
  for (size_t i = scenes.size() - 1; i > 0; --i)
    if (scenes[i]->path == path) return scenes[i].get();
  return nullptr;
}

std::vector<Scene*> SceneTree::Loadeds() const {
  std::vector<Scene*> loaded;
  for (size_t i = 1; i < scenes.size(); ++i) loaded.push_back(scenes[i].get());
  return loaded;
}

Scene& SceneTree::AddScene(std::string path) {
  scenes.push_back(std::make_unique<Scene>(std::move(path)));
  return *scenes.back();
}

// DestroyNow takes each root out of the list; asking again each time also catches roots that
// callbacks create meanwhile.
void SceneTree::Remove(Scene& scene) {
  while (!scene.roots.empty()) scene.roots.back()->DestroyNow();

  const auto self =
      std::find_if(scenes.begin(), scenes.end(), [&](const auto& owner) { return owner.get() == &scene; });
  // Not found means that a callback has already removed it. The kept scene is emptied but stays.
  if (self == scenes.end() || self == scenes.begin()) return;
  goneScenes.push_back(std::move(*self));
  scenes.erase(self);
  // With the kept scene, A and B, removing the active B makes A active; removing A as well brings
  // a new empty scene, so active always points to a listed one.
  if (active == &scene) active = scenes.size() > 1 ? scenes.back().get() : &AddScene("");
  RaiseGuarded(Unloaded, scene);
}

void SceneTree::Include(Component& component) {
  components.push_back(&component);
  if (auto* behaviour = dynamic_cast<Behaviour*>(&component)) {
    behaviours.push_back(behaviour);
    starting.push_back(behaviour);
  }
}

void SceneTree::BeginFrame() {
  // The queue is emptied first: work that queues more work leaves it to the next frame.
  for (const auto& work : std::exchange(atNextFrame, {})) work();
  StartBehaviours();
}

void SceneTree::StartBehaviours() {
  for (Behaviour* behaviour : std::exchange(starting, {})) {
    if (behaviour->isEnding) continue;
    // Goes back into the queue until it is active; if it is destroyed instead, EndFrame drops it.
    if (!behaviour->isActive || behaviour->isLeaving || behaviour->node->IsLeaving()) {
      starting.push_back(behaviour);
      continue;
    }
    behaviour->hasStarted = true;
    Guard([&] { behaviour->OnStart(); });
  }
}

// Goes by index because a callback may create behaviours and make the vector grow; the count is
// taken beforehand, so those wait for the next call. isActive is read at each one's turn, which
// leaves out those that an earlier callback switched off.
template <class Call>
void SceneTree::ForEachActive(Call call) {
  for (size_t i = 0, count = behaviours.size(); i < count; ++i)
    if (Behaviour* behaviour = behaviours[i]; behaviour->isActive) Guard([&] { call(*behaviour); });
}

template <class Call>
void SceneTree::ForEachStarted(Call call) {
  ForEachActive([&](Behaviour& behaviour) {
    if (behaviour.hasStarted) call(behaviour);
  });
}

void SceneTree::FixedUpdate() {
  ForEachStarted([](Behaviour& behaviour) { behaviour.OnFixedUpdate(); });
}

void SceneTree::Update() {
  ForEachStarted([](Behaviour& behaviour) { behaviour.OnUpdate(); });
}

// Asks neither for isActive nor for hasStarted, unlike the callbacks: routines can step before
// OnStart has run.
void SceneTree::RunRoutines(base::Wait::Until at) {
  for (size_t i = 0, count = behaviours.size(); i < count; ++i)
    if (const auto& routines = behaviours[i]->routines) routines->Step(at, Time().FrameCount());
}

void SceneTree::LateUpdate() {
  StartBehaviours();
  ForEachStarted([](Behaviour& behaviour) { behaviour.OnLateUpdate(); });
}

void SceneTree::ChangeFocus(bool hasFocus) {
  ForEachActive([=](Behaviour& behaviour) { behaviour.OnChangedFocus(hasFocus); });
}

void SceneTree::ChangePaused(bool isPaused) {
  ForEachActive([=](Behaviour& behaviour) { isPaused ? behaviour.OnPaused() : behaviour.OnResumed(); });
}

void SceneTree::Quit() {
  ForEachActive([](Behaviour& behaviour) { behaviour.OnQuit(); });
}

void SceneTree::RemoveDestroyed() {
  // Their callbacks may destroy more.
  for (size_t i = 0; i < leavingComponents.size(); ++i)
    if (Component* component = leavingComponents[i].Get()) component->DestroyNow();
  // If a parent and its child are both queued, the child goes with the parent; its handle then
  // reads as null and is skipped.
  for (size_t i = 0; i < leavingNodes.size(); ++i)
    if (SceneNode* node = leavingNodes[i].Get()) node->DestroyNow();
  leavingComponents.clear();
  leavingNodes.clear();
}

void SceneTree::EndFrame() {
  RemoveDestroyed();
  // Reads the components themselves, so the lists have to be cleared of them before their memory
  // is freed below.
  const auto isGone = [](const Component* component) { return component->isEnding; };
  std::erase_if(components, isGone);
  std::erase_if(behaviours, isGone);
  std::erase_if(starting, isGone);

  // Destructors may destroy other nodes; those go with the next frame.
  const auto scenes = std::exchange(goneScenes, {});
  // Locals are destroyed in reverse order: components first, then nodes, then the scenes that the
  // nodes point to.
  const auto nodes = std::exchange(goneNodes, {});
  const auto parts = std::exchange(goneComponents, {});
}

}  // namespace platform
