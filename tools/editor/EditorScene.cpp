/*
 * Shows the editor's current scenario as nodes in a stadium. Build sets up the lasting parts:
 * parents, ball, blueprints and camera. RefreshAllObjectsOnScene then brings the views in line
 * with the scenario, by index: surplus views are destroyed from the back, missing ones are
 * created, and those whose model no longer fits are replaced. Grips carry the object's type and
 * index, so that what is hit can be traced back to the scenario. Walking props advance within the
 * refresh, too, and so move just as often as it is called.
 */
#include "tools/editor/EditorScene.h"

#include "football/ball/BallControllerView.h"
#include "match/scene/MarkShapes.h"
#include "match/scene/PropBlueprints.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/StadiumScene.h"
#include "platform/frame/FrameTime.h"
#include "platform/physics/Collider.h"
#include "platform/render/Camera.h"
#include "platform/text/TextRenderer.h"
#include "tools/editor/NewScenarios.h"

namespace editor {

using match::PropManager;
using platform::SceneNode;
using platform::Scenes;
using enum SelectedObjectType;

namespace {

constexpr base::Color Selected = {1, 0.85f, 0.1f, 0.95f}, BallColor = {1, 0, 0, 1},
                      LimiterColor = {0.2f, 0.9f, 1, 0.9f};
constexpr float BallSize = 3.5f;  // times its own, as one looks from high above
// It grows with the ball, or the enlarged one would sink into the grass: 0.11 * 3.5 = 0.385 up.
constexpr Vector3 BallAtFeet = {0, 0.11f * BallSize, 0};
constexpr float BallAhead = 0.9f;

SceneNode& AddSelectedView(SceneNode& node, float diameter) {
  SceneNode& ring = match::AddRingNode("Selected", node, match::Plane::Ground, 0.42f, Selected);
  ring.SetLocalPosition({0, 0.04f, 0});
  ring.SetLocalScale({diameter, 1, diameter});
  return ring;
}

// Something to take hold of, on a node of its own: the size of the others may change.
SceneNode& AddGrip(SceneNode& node, Grip grip, SelectedObject object, Vector3 size) {
  SceneNode& place = Scenes().Create("Grip", &node);
  // The box's centre is lifted by half its height, so it stands on the node's origin instead of
  // reaching below it.
  place.AddComponent<platform::BoxCollider>(size, Vector3{0, size.y / 2, 0});
  place.AddComponent<ScenarioEditorObject>(grip, object);
  return place;
}

Vector3 Facing(float orientation) { return base::Quaternion::Euler(0, orientation, 0) * base::Forward; }

}  // namespace

EditorScene& EditorScene::Build(ScenarioEditor& editor) {
  match::BuildStadium({});
  SceneNode& own = Scenes().Create("Scenario editor");
  auto& scene = own.AddComponent<EditorScene>(editor);
  scene.playerParent = &Scenes().Create("Players", &own);
  scene.propParent = &Scenes().Create("Props", &own);
  scene.ball = &match::AddBall(&own).Node();
  scene.ball->SetTag("");  // no match plays with it
  scene.ball->SetLocalScale(Vector3{1, 1, 1} * BallSize);
  AddGrip(*scene.ball, Grip::Ball, {}, {0.3f, 0.2f, 0.3f});
  SceneNode& marker = match::AddRingNode("Ball marker", *scene.ball, match::Plane::Ground, 0.36f, BallColor);
  // Local to the enlarged ball: -0.1 * 3.5 = -0.35, which with the ball at 0.385 leaves the ring
  // 0.035 above the grass.
  marker.SetLocalPosition({0, -0.1f, 0});
  marker.SetLocalScale(Vector3{1, 1, 1} * 0.45f);
  scene.blueprints = match::MakePropBlueprints();

  SceneNode& eye = Scenes().Create("Editor camera", &own);
  scene.camera = &eye.AddComponent<platform::Camera>();
  scene.camera->fieldOfView = 42;
  eye.SetPosition({17, 62, -64});  // the attack's half and a little more, between the panels
  eye.LookAt({17, 0, -3});
  return scene;
}

// Asks the views, not the scenario, so a walking prop is found where it is now. The views must
// have been refreshed since the object was added.
Vector3 EditorScene::PositionOf(SelectedObject object) const {
  if (object.type == Prop) return base::Deref(base::At(props, object.index).node).Position();
  return base::Deref(base::At(players[size_t(object.type)], object.index).node).Position();
}

void EditorScene::RefreshAllObjectsOnScene() {
  RefreshPlayers(AttackingPlayer);
  RefreshPlayers(DefendingPlayer);
  RefreshAllProps();
  RefreshBall();
}

EditorScene::PlayerView EditorScene::CreatePlayer(SelectedObject player, bool isGoalkeeper) {
  const bool isAttacking = player.type == AttackingPlayer;
  SceneNode& node = Scenes().Create(
      (isAttacking ? "Attacking Player " : "Defending Player ") + std::to_string(player.index), playerParent.Get());
  AddGrip(node, Grip::Object, player, {1.6f, 2, 1.6f});
  const int32_t first = isAttacking ? 0 : football::PlayersInTeam;
  // The id just picks the kit: a side's first number for the goalkeeper, its second for everyone
  // else. The number passed beside it below differs from player to player.
  const football::PlayerId inKit = {first + (isGoalkeeper ? 0 : 1)};
  return {isGoalkeeper, &node, &AddSelectedView(node, 2.2f),
          football::PlayerModel(kits.LookOf(inKit, first + player.index), &node)};
}

void EditorScene::RefreshPlayers(SelectedObjectType side) {
  const auto& scenario = editor.CurrentScenario();
  const auto& team = side == AttackingPlayer ? scenario.attackingTeamData : scenario.defendingTeamData;
  auto& views = players[size_t(side)];
  for (; views.size() > team.positions.size(); views.pop_back()) views.back().node->Destroy();
  for (int32_t i = 0; size_t(i) < team.positions.size(); ++i) {
    const auto index = size_t(i);
    // Only the first of a side can be in goal: with no positions listed he is, otherwise his
    // position decides.
    const bool isGoalkeeper =
        i == 0 && (team.positionsOnPitch.empty() || team.positionsOnPitch[0] == match::PositionOnPitch::GK);
    // The model gets its kit on creation, so a change between goalkeeper and field player needs a
    // new view.
    if (index < views.size() && views[index].isGoalkeeper != isGoalkeeper) {
      views[index].node->Destroy();
      views[index] = CreatePlayer({side, i}, isGoalkeeper);
    }
    if (index == views.size()) views.push_back(CreatePlayer({side, i}, isGoalkeeper));
    const PlayerView& view = views[index];
    view.node->SetPosition(team.positions[index]);
    view.node->SetRotation(base::Quaternion::Euler(0, team.orientations[index], 0));
    view.selectedView->SetActive(editor.IsSelected({side, i}));
  }
}

void EditorScene::RefreshBall() {
  const ScenarioDataWrapper& scenario = editor.CurrentScenario();
  const SelectedObject holder = {AttackingPlayer, scenario.playerWithBallIndex};
  // A carried ball goes before the holder's. With neither a carried ball nor a holder who exists,
  // it is hidden.
  ball->SetActive(carriedBall || editor.Contains(holder));
  if (carriedBall) return ball->SetPosition(*carriedBall + BallAtFeet);
  if (!editor.Contains(holder)) return;
  const auto& team = scenario.attackingTeamData;
  // It lies 0.9 in front of the holder, whichever way he faces, so it has to be placed anew when
  // he turns.
  ball->SetPosition(team.positions[size_t(holder.index)] + Facing(team.orientations[size_t(holder.index)]) * BallAhead +
                    BallAtFeet);
}

// --- Props -----------------------------------------------------------------------------------------------------------

EditorScene::PropView EditorScene::CreatePropObject(const PropItemWrapper& prop, int32_t index) {
  const PropKind* kind = FindPropKind(prop.type);
  PropView view = {.type = prop.type};
  // What this build doesn't know keeps its place in the list, and a mark on the grass.
  SceneNode& node =
      kind ? blueprints.at(prop.type)->Instantiate(propParent.Get()) : Scenes().Create("", propParent.Get());
  view.node = &node;
  for (const auto layer : {match::ErrorLayer, match::HighlightLayer})
    if (SceneNode* const found = node.Find(layer)) found->SetActive(false);
  const Vector3 size = kind ? kind->size : Vector3{1, 1, 1};
  view.grip = &AddGrip(node, Grip::Object, {Prop, index}, size);
  // The ring goes round the longer side on the ground: a prop of 2 by 1 gets a diameter of 2.8.
  view.selectedView = &AddSelectedView(node, std::max(size.x, size.z) + 0.8f);
  if (!kind || !kind->CanBeAnimated()) return view;
  for (const bool isLeft : {true, false}) {
    SceneNode& end =
        match::AddRingNode(isLeft ? "Left end" : "Right end", *propParent, match::Plane::Ground, 0.2f, LimiterColor);
    AddGrip(end, isLeft ? Grip::LeftLimiter : Grip::RightLimiter, {Prop, index}, {1.2f, 0.4f, 1.2f});
    view.limiters[isLeft ? 0 : 1] = &end;
  }
  return view;
}

void EditorScene::DestroyProp(PropView& view) {
  view.node->Destroy();
  for (auto& end : view.limiters)
    if (end) end->Destroy();
}

void EditorScene::RefreshAllProps() {
  const auto& wanted = editor.CurrentScenario().props;
  std::map<std::string, int32_t> numbers;
  // Views belong to places in the list, not to certain props. If the second of three props is
  // removed, the last view goes, and the second one takes over what was the third prop, being
  // rebuilt if the type differs.
  for (; props.size() > wanted.size(); props.pop_back()) DestroyProp(props.back());
  for (int32_t i = 0; size_t(i) < wanted.size(); ++i) {
    const PropItemWrapper& prop = wanted[size_t(i)];
    if (size_t(i) < props.size() && props[size_t(i)].type != prop.type) {
      DestroyProp(props[size_t(i)]);
      props[size_t(i)] = CreatePropObject(prop, i);
    }
    if (size_t(i) == props.size()) props.push_back(CreatePropObject(prop, i));
    const PropKind* const kind = FindPropKind(prop.type);
    const std::string name = kind ? kind->name : "Unknown prop";
    // Numbers start from 1 for each name, so two of a kind with another between them are still 1
    // and 2.
    props[size_t(i)].node->SetName(name + " " + std::to_string(++numbers[name]));
    props[size_t(i)].selectedView->SetActive(editor.IsSelected({Prop, i}));
    RefreshProp(props[size_t(i)], prop);
  }
}

// Brings one view in line with its prop. Place comes first and Walk last, because Walk overrides
// the position that Place has set.
void EditorScene::RefreshProp(PropView& view, const PropItemWrapper& prop) {
  PropManager::Place(prop, *view.node);
  if (SceneNode* const fill = view.node->Find(match::FillLayer)) {
    constexpr float LayerSize = 10;
    // The layer measures 10 at scale 1, so a width of 5 gives 0.5.
    fill->SetLocalScale({prop.width / LayerSize, 1, prop.height / LayerSize});
    fill->SetActive(!prop.hideView);
    // Unknown props have a bare node without a fill, so the kind is there whenever this is
    // reached.
    const Vector3 gripped = FindPropKind(prop.type)->size;
    // Divided by the size the box was built with, as scale multiplies it: 6 wide over a built 2
    // gives 3. The height of the box stays.
    view.grip->SetLocalScale({prop.height / gripped.x, 1, prop.width / gripped.z});  // all of it
  }
  // The text is set up again just when its key differs from the one last shown, not at each
  // refresh.
  if (auto* text = view.node->GetComponent<match::TextOnField>(); text && view.text != prop.localizationKey) {
    view.text = prop.localizationKey;
    text->Initialize(prop);
    for (auto* label : view.node->GetComponentsOfTree<platform::TextRenderer>(true))
      if (label->Text().empty()) label->SetText(prop.localizationKey);  // there is no such text yet
  }
  for (size_t end = 0; end < 2; ++end) {
    if (!view.limiters[end]) continue;
    view.limiters[end]->SetActive(prop.isAnimated);
    // An animated prop must have both positions, as they are read here without a check.
    if (prop.isAnimated) view.limiters[end]->SetPosition(prop.animationPositions[end] + Vector3{0, 0.05f, 0});
  }
  Walk(view, prop);
}

// Takes one step of a walk to and fro between the two ends. An empty walksAt means that the prop
// stands still, and a prop that is no longer animated loses it here.
void EditorScene::Walk(PropView& view, const PropItemWrapper& prop) {
  if (!prop.isAnimated) view.walksAt.reset();
  if (!view.walksAt) return;
  const Vector3 target = prop.animationPositions[view.moveToLeft ? 0 : 1], way = target - *view.walksAt;
  const float step = platform::Time().Delta() * prop.animationSpeed;
  // Arriving within the step lands exactly on the end and turns round for the next one: with 0.01
  // to go and a step of 0.02 it stops at the end. It also keeps a way of length 0 from being
  // normalized.
  const bool arrives = way.Length() <= step;
  view.walksAt = arrives ? target : *view.walksAt + way.Normalized() * step;
  if (arrives) view.moveToLeft = !view.moveToLeft;
  view.node->SetPosition(*view.walksAt);
}

void EditorScene::PlayAnimation(int32_t prop) {
  // The walk begins at the scenario's position, towards the end that moveToLeft names from before.
  // The scenario itself isn't changed by walking.
  base::At(props, prop).walksAt = base::At(editor.CurrentScenario().props, prop).position;
}

// The next refresh puts the prop back in its place, since Place is then no longer overridden.
void EditorScene::StopAnimation(int32_t prop) { base::At(props, prop).walksAt.reset(); }

bool EditorScene::IsAnimationInProgress(int32_t prop) const {
  // The menu may ask about a prop without a view; that counts as not walking. A negative index
  // becomes a huge size_t and fails the same test.
  return size_t(prop) < props.size() && props[size_t(prop)].walksAt;
}

}  // namespace editor
