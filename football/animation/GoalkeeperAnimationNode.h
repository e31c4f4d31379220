#pragma once

#include "football/animation/AnimationData.h"
#include "football/animation/AnimationMetadata.h"
#include "football/animation/DravelNodeContext.h"
#include "football/animation/GoalkeeperAnimationCommand.h"

namespace football {

// A clip with its purpose, as the goalkeepers' state machine chooses and plays it. As footballers' nodes, each exists
// as it was made and mirrored, and belongs to the match's AnimationLibrary.
class GoalkeeperAnimationNode {
 public:
  GoalkeeperAnimationNode(const AnimationDataHolder& animation, GoalkeeperAnimationMetadata metadata, bool mirrored)
      : animation(&animation), metadata(std::move(metadata)), mirrored(mirrored) {}
  GoalkeeperAnimationNode MirroredClone() const { return {*animation, metadata.MirroredClone(), !mirrored}; }

  const AnimationDataHolder& Animation() const { return *animation; }
  const GoalkeeperAnimationMetadata& Metadata() const { return metadata; }
  bool Mirrored() const { return mirrored; }
  int32_t Id() const { return id; }  // its place in the AnimationLibrary
  const std::string& Name() const { return animation->sourceClipName; }
  std::string ToString() const { return mirrored ? Name() + "M" : Name(); }

  void Tick(float deltaTime, DravelNodeContext& context,
            const DravelGoalkeeperStateMachineParameters& parameters) const;

  // Whether this clip may come after the current one. A held ball is let go only when its catch is to be recovered
  // from.
  bool CanFollow(const GoalkeeperAnimationNode& currentNode, bool shouldRecoverFromCatch,
                 SpeedMatchMode matchInSpeed) const;
  bool MatchesParams(const DravelGoalkeeperStateMachineParameters& parameters, bool ignoreSpeed = false) const;

  static int32_t CalculateNodeKey(GoalkeeperBallContactType type) { return int32_t(type); }
  int32_t GetNodeKey() const { return CalculateNodeKey(metadata.ballContactType); }

 private:
  friend class AnimationLibrary;

  const AnimationDataHolder* animation;
  GoalkeeperAnimationMetadata metadata;
  bool mirrored;
  int32_t id = -1;
};

// In the state of a match, a node travels as its id.
void VisitField(StateFields& fields, const GoalkeeperAnimationNode*& node);

// How long a goalkeeper needs to reach a ball at that distance.
struct GoalkeeperHeuristicsModel {
  float c = 0.6f;
  float ds = 20;
  float ds2 = 4.5f;

  float EvaluateTime(float distance) const;
};
void Describe(base::Description<GoalkeeperHeuristicsModel>& type);

// From the worst goalkeeper to the best. Both lists are equally long.
struct GoalkeeperHeuristicsHolder {
  std::vector<GoalkeeperHeuristicsModel> deflectParams;
  std::vector<GoalkeeperHeuristicsModel> catchParams;
};
void Describe(base::Description<GoalkeeperHeuristicsHolder>& type);

}  // namespace football
