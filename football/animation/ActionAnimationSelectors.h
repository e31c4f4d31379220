/*
 * Picks clips for footballers' actions. A caller hands the playing state and the parameters to
 * GetTargetAnimationNode, and the choice comes back in an AnimationSelectionResult;
 * NodeMatchesParams is the test of a single node. Some selectors take their nodes from the
 * AnimationLibrary when they are built, others look them up in an AnimationNodesDictionary. Nodes
 * are held as raw pointers and the dictionary by reference, so both must outlive the selectors.
 * Nothing about a single player is kept in the fields declared here. The jostle selector stands
 * outside the class hierarchy and returns its node directly.
 */
#pragma once

#include <unordered_map>
#include <vector>

#include "football/animation/AnimationSelector.h"

// The selectors of all that a footballer does besides running. The library's order decides between equals.
namespace football {

// Named only by reference and by pointer in this header, so a declaration is enough for both.
class AnimationLibrary;
struct DravelFootballerJostleCommand;

using AnimationNodes = std::vector<const FootballerAnimationNode*>;

// Clips that differ in whatever else, but turn the player or the ball by the same angle. It weighs most when one is
// chosen, so that all of them are mostly passed over at once.
struct NodesOfAngle {
  // The heights lie beside the pointer, so a ball out of reach can be told without following it to
  // the node.
  struct ReachingNode {
    const FootballerAnimationNode* node;
    Range heights;  // of a ball that it reaches
  };

  // One value stands for the whole group: a clip with another turn, if added here, would be judged
  // by the wrong angle.
  float angle;
  // A vector keeps the order in which clips were added, which matters where the library's order
  // settles a tie.
  std::vector<ReachingNode> nodes;
};

// By purpose and turn: see FootballerAnimationNode::CalculateNodeKey.
class AnimationNodesDictionary {
 public:
  explicit AnimationNodesDictionary(const AnimationLibrary& library);

  // Hands out a reference, not a copy, so it may not be used after the dictionary is gone. As the
  // method is const, a lookup can't add a list for a key that is absent.
  const AnimationNodes& Find(const DravelFootballerStateMachineParameters& parameters) const;

 private:
  // Purpose and turn share one number, so a single lookup leaves only clips alike in both. Several
  // clips may have the same key, hence a list for each.
  std::unordered_map<int32_t, AnimationNodes> nodes;
};

class KickAnimationSelector final : public AnimationSelector {
 public:
  explicit KickAnimationSelector(const AnimationLibrary& library);
  // The answer goes into `result`; the selector itself stays unchanged, as the method is const.
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  // Turns every node down, so whoever asks through the base class gets no kick from it. The choice
  // rests with GetTargetAnimationNode alone.
  bool NodeMatchesParams(const FootballerAnimationNode&, const Parameters&) const override { return false; }

  // The angle of a group is the ball's here and not the player's, unlike in TrapAnimationSelector;
  // the two lists can't be searched with the same angle.
  std::vector<NodesOfAngle> kicks;  // by the ball's way
};

class TrapAnimationSelector final : public AnimationSelector {
 public:
  explicit TrapAnimationSelector(const AnimationLibrary& library);
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  // Sees the node and the parameters, but neither the playing state nor the matching parameters.
  // What depends on those has to be decided in GetTargetAnimationNode.
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;

  std::vector<NodesOfAngle> traps;  // by the player's
};

class BlockAnimationSelector final : public AnimationSelector {
 public:
  explicit BlockAnimationSelector(const AnimationLibrary& library);
  // All that fit equally well.
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  // The contact type alone decides. The parameters are left unnamed because no request changes the
  // answer.
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters&) const override {
    return node.Metadata().ballContactType == BallContactType::Block;
  }

  AnimationNodes nodes;
};

// The others look up what they need by its key.
class KeyedAnimationSelector : public AnimationSelector {
 protected:
  // Binds the reference without copying, so the dictionary has to be built before the selectors,
  // and a temporary must not be passed. Being protected, this constructor serves derived classes
  // only.
  explicit KeyedAnimationSelector(const AnimationNodesDictionary& dictionary) : dictionary(dictionary) {}

  using Matches = bool (*)(const FootballerAnimationNode& node, const Parameters& parameters);
  // The first that fits, with the strictest of these modes that has one.
  bool SetFirstMatch(const AnimationStateDescriptor& state, const Parameters& parameters,
                     const AdditionalMatchingParams& matchingParams, std::initializer_list<SpeedMatchMode> modes,
                     Matches matches, AnimationSelectionResult& result) const;

  // The five selectors derived from this class can all be given the same dictionary, so its lists
  // need to be built only once. A reference member also means that these selectors can't be
  // assigned to.
  const AnimationNodesDictionary& dictionary;
};

class DribbleAnimationSelector final : public KeyedAnimationSelector {
 public:
  explicit DribbleAnimationSelector(const AnimationNodesDictionary& nodes) : KeyedAnimationSelector(nodes) {}
  // Has a say in the clip that is already playing, not just in the next one: the layer comes in as
  // non-const, whereas GetTargetAnimationNode may only read the state.
  void UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                              AnimationSelectionResult& result) const override;
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;
};

// Has no UpdateCurrentAnimation of its own, unlike dribbling and staggering, so a playing tackle
// is handled as the base class does it.
class TackleAnimationSelector final : public KeyedAnimationSelector {
 public:
  explicit TackleAnimationSelector(const AnimationNodesDictionary& nodes) : KeyedAnimationSelector(nodes) {}
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;
};

// Overrides UpdateCurrentAnimation as the dribble selector does; a change to that method's
// contract in the base class concerns both.
class StaggerActionAnimationSelector final : public KeyedAnimationSelector {
 public:
  explicit StaggerActionAnimationSelector(const AnimationNodesDictionary& nodes) : KeyedAnimationSelector(nodes) {}
  void UpdateCurrentAnimation(Layer& layer, const Parameters& parameters,
                              AnimationSelectionResult& result) const override;
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;
};

// Reactions to tackles.
class SpecialActionAnimationSelector final : public KeyedAnimationSelector {
 public:
  explicit SpecialActionAnimationSelector(const AnimationNodesDictionary& nodes) : KeyedAnimationSelector(nodes) {}
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;
};

class CelebrationAnimationSelector final : public KeyedAnimationSelector {
 public:
  explicit CelebrationAnimationSelector(const AnimationNodesDictionary& nodes) : KeyedAnimationSelector(nodes) {}
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;
};

// Tests nodes against the parameters as the keyed selectors do, but goes through a list of its own
// instead of the dictionary, so it needs no key.
class DefenseWallAnimationSelector final : public AnimationSelector {
 public:
  explicit DefenseWallAnimationSelector(const AnimationLibrary& library);
  void GetTargetAnimationNode(const AnimationStateDescriptor& state, const Parameters& parameters,
                              const AdditionalMatchingParams& matchingParams,
                              AnimationSelectionResult& result) const override;

 private:
  bool NodeMatchesParams(const FootballerAnimationNode& node, const Parameters& parameters) const override;

  AnimationNodes nodes;
};

// Corner kicks and free kicks have a clip each.
class SetPieceAnimationSelector final : public AnimationSelector {
 public:
  // The type matters only during construction and isn't stored; the node found is all that
  // remains. Corner kicks and free kicks therefore need an object each.
  SetPieceAnimationSelector(const AnimationLibrary& library, BallContactType type);
  const FootballerAnimationNode* Node() const { return node; }  // or none
  void GetTargetAnimationNode(const AnimationStateDescriptor&, const Parameters&, const AdditionalMatchingParams&,
                              AnimationSelectionResult& result) const override {
    // The state and the parameters are ignored, so every call gives the same answer. A null node
    // is passed on as it is, without a check here.
    result.SetNode(node);
  }

 private:
  bool NodeMatchesParams(const FootballerAnimationNode&, const Parameters&) const override { return false; }

  // Stays null if the constructor sets nothing, and Node() then returns that; its callers have to
  // check.
  const FootballerAnimationNode* node = nullptr;
};

// For the layer on which players jostle.
class JostleAnimationSelector {
 public:
  // Not an AnimationSelector: Find needs no result object and reports "no clip" as a null pointer,
  // which callers have to expect.
  explicit JostleAnimationSelector(const AnimationLibrary& library);
  // None without a command, and while the player does something that leaves no arm for it.
  const FootballerAnimationNode* Find(const DravelFootballerJostleCommand* command,
                                      const FootballerAnimationNode& baseLayerNode) const;

 private:
  AnimationNodes nodes;
};

}  // namespace football
