#pragma once

#include "match/scene/PropManager.h"

namespace match {

constexpr std::string_view CheckMarkNode = "Check mark";  // a punching bag's, shown once it has been hit
constexpr float RailLength = 7;                           // along its z, before it is stretched

// How each kind of prop is made. What a kind does beyond standing there is a BaseProp of its own, which `behaviours`
// adds:
//
//   MakePropBlueprints({{PropItemType::MARKED_AREA, [](platform::SceneNode& node) { node.AddComponent<MarkedArea>();
//   }}});
using PropBehaviours = std::map<PropItemType, base::Callback<void(platform::SceneNode&)>>;
std::map<PropItemType, PropManager::Blueprint> MakePropBlueprints(const PropBehaviours& behaviours = {});

// The children of a marked area: four lines and these layers, ten metres long and wide.
constexpr std::string_view FillLayer = "Fill", ErrorLayer = "Error", HighlightLayer = "Highlight";

}  // namespace match
