#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "football/animation/AnimationMirroringInfo.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/animation/GoalkeeperAnimationNode.h"

namespace platform {
class Assets;
}

namespace football {

class DravelFootballerStateMachine;
class DravelGoalkeeperStateMachine;

// All clips with their nodes: read once, never changed, and shared by all matches, in whatever threads they run. Nodes
// and clips live as long as it does, so each match holds it.
//
//   std::shared_ptr<const AnimationLibrary> library = AnimationEngineResources::I().Library();
//   const FootballerAnimationNode* start = library->FindFootballerNode(FootballerStartNodeName);
class AnimationLibrary {
 public:
  // What the state machines start with.
  static constexpr std::string_view FootballerStartNodeName = "fwd_s00_a000";
  static constexpr std::string_view GoalkeeperStartNodeName = "gk-move-mid-fwd_s00";

  // Reads what lies in ProcessedAnimations: Common and Footballer for footballers, Goalkeeper for goalkeepers. A clip
  // that can't be read is reported and left out; metadata that can't be read throws.
  explicit AnimationLibrary(const platform::Assets& assets);
  AnimationLibrary(const AnimationLibrary&) = delete;
  AnimationLibrary& operator=(const AnimationLibrary&) = delete;
  ~AnimationLibrary();

  const DravelFootballerStateMachine& FootballerStateMachine() const { return *footballerStateMachine; }
  const DravelGoalkeeperStateMachine& GoalkeeperStateMachine() const { return *goalkeeperStateMachine; }
  const AnimationMirroringInfo& MirroringInfo() const { return mirroringInfo; }  // of the clips' skeleton

  // By name, each followed by its mirror image. Selectors take the first that fits, so the order counts.
  const std::vector<FootballerAnimationNode>& FootballerNodes() const { return footballerNodes; }
  const std::vector<GoalkeeperAnimationNode>& GoalkeeperNodes() const { return goalkeeperNodes; }

  // None where there is no such clip.
  const FootballerAnimationNode* FindFootballerNode(std::string_view clipName, bool mirrored = false) const;
  const GoalkeeperAnimationNode* FindGoalkeeperNode(std::string_view clipName, bool mirrored = false) const;

  // Without the mirrored ones, sorted.
  std::vector<std::string> AvailableFootballerNodeNames() const;
  std::vector<std::string> AvailableGoalkeeperNodeNames() const;

  int32_t GetBonesCount() const;  // throws without nodes

  // Clips have numbers too, also those without a node.
  const std::vector<std::unique_ptr<AnimationDataHolder>>& Clips() const { return clips; }

 private:
  template <class Node, class Metadata>
  std::vector<Node> ReadNodes(const platform::Assets& assets, std::initializer_list<std::string_view> folders);

  std::vector<std::unique_ptr<AnimationDataHolder>> clips;
  std::vector<FootballerAnimationNode> footballerNodes;
  std::vector<GoalkeeperAnimationNode> goalkeeperNodes;
  AnimationMirroringInfo mirroringInfo;
  std::unique_ptr<const DravelFootballerStateMachine> footballerStateMachine;
  std::unique_ptr<const DravelGoalkeeperStateMachine> goalkeeperStateMachine;
};

}  // namespace football
