#pragma once

#include <map>
#include <vector>

#include "match/data/HighlightScenario.h"
#include "match/scene/BaseProp.h"
#include "platform/scene/Scenes.h"

namespace football {
class PhysicalColliderView;
}

namespace match {

struct BaseTargetScoredEvent;

// Sets up what a scenario has standing on the pitch, and clears it away for the next one.
//
//   props.InstantiateProps(scenario);  // before the engine asks for colliders
//   props.StartHighlight();
//   props.Tick(seconds);               // in each update
class PropManager final : public platform::Behaviour {
 public:
  using Blueprint = std::shared_ptr<const platform::Blueprint>;
  std::map<PropItemType, Blueprint> blueprints;  // one for each kind, set by whoever builds the scene

  void InstantiateProps(const HighlightScenario& scenario);
  void DeletePreviousProps();
  const Blueprint& GetBlueprint(PropItemType type) const;  // throws for an unknown kind
  void StartHighlight();
  void Tick(float deltaSeconds);

  // Puts what a blueprint made to the item's place, in its size.
  static void Place(const PropItemWrapper& item, platform::SceneNode& node);

  const std::vector<base::Handle<platform::SceneNode>>& Props() const { return props; }
  std::vector<base::Handle<football::PhysicalColliderView>> physicalColliderViews;  // what the ball runs into

  // The prop that was made of this item, if it is one of the class and still ticks: props.Find<MarkedArea>(item).
  template <class Kind>
  Kind* Find(const PropItemWrapper& item) const {
    for (const auto& prop : basePropsForTicking)
      if (prop && IsSame(prop->PropItem(), item))
        if (auto* found = dynamic_cast<Kind*>(prop.Get())) return found;
    return nullptr;
  }

 private:
  static bool IsSame(const PropItemWrapper& a, const PropItemWrapper& b);
  void OnDestroyed() override;
  void OnBaseTargetScoredEvent(const BaseTargetScoredEvent& event);

  std::vector<base::Handle<platform::SceneNode>> props;
  std::vector<base::Handle<BaseProp>> basePropsForTicking;
  bool listens = false;
};

// A dummy that walks between two places.
class AnimatingDummy final : public BaseProp {
 public:
  void Tick(float deltaSeconds) override;

 private:
  void OnInitialize() override;

  float animationSpeed = 0;
  bool moveToLeft = false;
  Vector3 leftAnimatingPosition;
  Vector3 rightAnimatingPosition;
};

// Writes a text on the grass.
class TextOnField final : public BaseProp {
  void OnInitialize() override;
};

}  // namespace match
