/*
 * Turns the items of a scenario into nodes made from blueprints, and drives the behaviours on
 * them. InstantiateProps clears the former props, then creates, places and initialises each new
 * one, and fills three lists: nodes to destroy later, props that tick, and colliders for the ball.
 * StartHighlight and Tick pass through the second list, which a target leaves when it is hit. The
 * classes at the end are two such behaviours.
 */
#include "match/scene/PropManager.h"

#include <tuple>

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "football/ball/PhysicalColliderView.h"
#include "match/data/MatchEvents.h"
#include "match/scene/PropBlueprints.h"
#include "platform/render/LineRenderer.h"
#include "platform/text/TextRenderer.h"

namespace match {
namespace {

// Four lines around the area, a little above the grass: its height lies along the pitch, its width across it.
void DrawOutline(const PropItemWrapper& item, platform::SceneNode& node) {
  constexpr float AboveGrass = 0.1f;
  const float x = item.height / 2, z = item.width / 2;
  const Vector3 middle = item.position + Vector3{0, AboveGrass, 0};
  // In world coordinates and in order around the area, so that neighbours share a side and the
  // modulo closes the last one. An area of height 10 and width 6 reaches 5 along x and 3 along z
  // from its middle.
  const Vector3 corners[] = {middle + Vector3{x, 0, z}, middle + Vector3{x, 0, -z}, middle + Vector3{-x, 0, -z},
                             middle + Vector3{-x, 0, z}};
  const auto lines = node.GetComponentsOfTree<platform::LineRenderer>(true);
  for (size_t i = 0; i < std::size(corners); ++i)
    base::At(lines, i)->positions = {corners[i], corners[(i + 1) % std::size(corners)]};
}

}  // namespace

void PropManager::InstantiateProps(const HighlightScenario& scenario) {
  // Subscribes on the first call only; a second subscription would handle the same hit twice.
  if (!std::exchange(listens, true))
    MatchEvents::I().OnBaseTargetScoredEvent += {this, &PropManager::OnBaseTargetScoredEvent};
  DeletePreviousProps();
  for (const PropItemWrapper& item : scenario.props) {
    platform::SceneNode& node = GetBlueprint(item.type)->Instantiate(&Node());
    props.emplace_back(&node);
    Place(item, node);
    // Must come before the search for a BaseProp, which otherwise would not find and initialise
    // it.
    if (item.type == PropItemType::DUMMY_PLAYER && item.isAnimated) node.AddComponent<AnimatingDummy>();
    if (auto* prop = node.GetComponent<BaseProp>()) {
      basePropsForTicking.emplace_back(prop);
      prop->Initialize(item);
    }
    const auto colliders = node.GetComponentsOfTree<football::PhysicalColliderView>(true);
    // Only the first collider of a prop is passed on, so a prop should not need more than one.
    if (!colliders.empty()) physicalColliderViews.emplace_back(colliders.front());
  }
}

void PropManager::DeletePreviousProps() {
  for (const auto& prop : props)
    if (prop) prop->Destroy();
  props.clear();
  basePropsForTicking.clear();
  physicalColliderViews.clear();
}

const PropManager::Blueprint& PropManager::GetBlueprint(PropItemType type) const {
  const auto found = blueprints.find(type);
  if (found == blueprints.end()) throw base::ArgumentOutOfRangeException("propItemType");
  return found->second;
}

void PropManager::Place(const PropItemWrapper& item, platform::SceneNode& node) {
  node.SetPosition(item.position);
  if (item.CanRotate()) node.SetRotation(base::Quaternion::Euler(0, item.orientation, 0));
  switch (item.type) {
    case PropItemType::PUNCHING_BAG: base::Deref(node.Find(CheckMarkNode)).SetActive(item.hasCheckMark); break;
    case PropItemType::MARKED_AREA: DrawOutline(item, node); break;
    // An item 14 wide stretches the rail of 7 to twice its length.
    case PropItemType::RAIL: node.SetLocalScale({1, 1, item.width / RailLength}); break;
    default: break;
  }
}

// Items from files have no number of their own.
bool PropManager::IsSame(const PropItemWrapper& a, const PropItemWrapper& b) {
  const auto all = [](const PropItemWrapper& item) {
    return std::tie(item.id, item.type, item.position, item.orientation, item.width, item.height, item.isAnimated,
                    item.animationPositions, item.animationSpeed, item.hasCheckMark, item.localizationKey,
                    item.reactToBallTarget, item.reactToPlayerInsteadOfBall, item.hideView,
                    item.followPlayerIndexNonZero);
  };
  // Two items with equal fields count as the same, and Find then returns the prop made first.
  return all(a) == all(b);
}

void PropManager::StartHighlight() {
  for (const auto& prop : std::vector(basePropsForTicking))
    if (prop) prop->StartHighlight();
}

void PropManager::Tick(float deltaSeconds) {
  for (const auto& prop : std::vector(basePropsForTicking))  // one that is hit leaves the list
    if (prop) prop->Tick(deltaSeconds);
}

void PropManager::OnBaseTargetScoredEvent(const BaseTargetScoredEvent& event) {
  // The target no longer ticks and Find no longer returns it, but its node stays in props until
  // the next clearing.
  std::erase_if(basePropsForTicking, [&](const auto& prop) { return prop.Get() == event.baseProp; });
}

void PropManager::OnDestroyed() {
  if (listens) MatchEvents::I().OnBaseTargetScoredEvent -= {this, &PropManager::OnBaseTargetScoredEvent};
}

void AnimatingDummy::OnInitialize() {
  animationSpeed = PropItem().animationSpeed;
  // Needs two positions in the item: the first is left, the second right. The dummy walks to the
  // right one first.
  leftAnimatingPosition = base::At(PropItem().animationPositions, 0);
  rightAnimatingPosition = base::At(PropItem().animationPositions, 1);
}

void AnimatingDummy::Tick(float deltaSeconds) {
  BaseProp::Tick(deltaSeconds);
  const Vector3 target = moveToLeft ? leftAnimatingPosition : rightAnimatingPosition;
  const Vector3 way = target - Node().Position();
  const float distance = way.Length(), step = animationSpeed * deltaSeconds;
  // With speed 2 and half a second the step is 1; at a distance of 4 it goes a quarter of the way.
  // At distance 0 this branch is not taken, so nothing is divided by zero.
  if (step < distance) return Node().SetPosition(Node().Position() + way * (step / distance));
  // Lands exactly on the target and turns round; what is left of the step is dropped.
  Node().SetPosition(target);
  moveToLeft = !moveToLeft;
}

void TextOnField::OnInitialize() {
  for (auto* label : Node().GetComponentsOfTree<platform::TextRenderer>(true))
    label->SetText(content::QvLocalization::Get(PropItem().localizationKey));
}

}  // namespace match
