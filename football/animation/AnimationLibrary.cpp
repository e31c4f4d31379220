/*
 * Reads clips and their metadata, joins them into nodes and makes these findable by name or
 * number. For footballers and then for goalkeepers, ReadNodes collects the metadata, reads the
 * clips, adds a mirrored node to each plain one, and sorts. Clips of both kinds share one list and
 * one numbering, while the nodes of each kind are numbered from 0. These numbers are list indexes,
 * and the VisitField functions use them to turn pointers into ids and back.
 */
#include "football/animation/AnimationLibrary.h"

#include "base/Checked.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "football/animation/AnimationDataSerialization.h"
#include "football/animation/DravelFootballerStateMachine.h"
#include "football/animation/DravelGoalkeeperStateMachine.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/StateFields.h"
#include "platform/storage/Assets.h"

namespace football {
namespace {

// Compared with the end of a path, so "x_animmeta" is not taken for a clip although it contains
// this text.
constexpr std::string_view ClipEnding = "_anim";
constexpr std::string_view MetadataEnding = "_animmeta";

std::vector<std::string> PathsWith(const platform::Assets& assets, std::initializer_list<std::string_view> folders,
                                   std::string_view ending) {
  std::vector<std::string> found;
  for (const auto folder : folders)
    for (std::string& path : assets.Paths(folder))
      if (path.ends_with(ending)) found.push_back(std::move(path));
  return found;
}

// A broken file must not keep a match from starting.
std::unique_ptr<AnimationDataHolder> ReadClip(const platform::Assets& assets, const std::string& path) {
  static const core::QvLogger logger("AnimationEngineResources");
  try {
    auto clip = std::make_unique<AnimationDataHolder>(AnimationDataSerialization::Read(assets.LoadBytes(path)));
    // A clip without frames is reported but still returned: it gets a number in the library,
    // though no node.
    if (clip->data.keyFrames.empty()) logger.Error("Corrupt animation file " + path);
    return clip;
  } catch (const base::Exception& exception) {
    logger.Error("Corrupt animation file " + path, exception);
    return nullptr;
  }
}

template <class Node>
const Node* FindNode(const std::vector<Node>& nodes, std::string_view clipName, bool mirrored) {
  // The binary search needs nodes sorted by name, as ReadNodes leaves them. It finds the first of
  // that name, and the loop goes on through its namesakes until the mirroring fits too.
  const auto found = std::ranges::lower_bound(nodes, clipName, {}, &Node::Name);
  for (auto node = found; node != nodes.end() && node->Name() == clipName; ++node)
    if (node->Mirrored() == mirrored) return &*node;
  return nullptr;
}

template <class Node>
std::vector<std::string> NamesOf(const std::vector<Node>& nodes) {
  std::vector<std::string> names;
  for (const Node& node : nodes)
    if (!node.Mirrored()) names.push_back(node.Name());
  return names;
}

const AnimationLibrary& LibraryOf(const FootballMatchContext& match) { return base::Deref(match.animationLibrary); }

}  // namespace

template <class Node, class Metadata>
std::vector<Node> AnimationLibrary::ReadNodes(const platform::Assets& assets,
                                              std::initializer_list<std::string_view> folders) {
  // Filled before any clip is read, so the order in which clip and metadata files are listed does
  // not matter.
  std::unordered_map<std::string, Metadata> metadata;  // of several for one clip, the first counts
  for (const std::string& path : PathsWith(assets, folders, MetadataEnding)) {
    auto read = core::JsonMapper::ToObject<Metadata>(assets.LoadText(path));
    const std::string name = read.animationName;
    metadata.emplace(name, std::move(read));
  }

  std::vector<Node> nodes;
  for (const std::string& path : PathsWith(assets, folders, ClipEnding)) {
    auto clip = ReadClip(assets, path);
    if (!clip) continue;
    // The size before the clip is added is its index afterwards: the third clip gets 2.
    clip->id = int32_t(clips.size());
    // The reference stays good when the vector grows, because only the unique_ptr moves and not
    // the clip it owns.
    const AnimationDataHolder& added = *clips.emplace_back(std::move(clip));
    const auto found = metadata.find(added.sourceClipName);
    // The clip keeps its place in the list even if it gets no node, so the ids of later clips
    // still equal their indexes.
    if (found == metadata.end() || added.data.keyFrames.empty()) continue;
    const Node& node = nodes.emplace_back(added, found->second, false);
    // Made while `node` is still valid: the push_back may reallocate the vector and leave that
    // reference dangling.
    Node mirrored = node.MirroredClone();
    nodes.push_back(std::move(mirrored));
  }
  // False sorts before true, so the plain node precedes its mirror image. Nodes that are equal in
  // both keep the order in which they were read.
  std::ranges::stable_sort(nodes, {}, [](const Node& node) { return std::pair(node.Name(), node.Mirrored()); });
  // Numbered only after sorting, since ids serve as indexes. Clips read as b, a end up as a 0,
  // mirrored a 1, b 2, mirrored b 3.
  for (size_t i = 0; i < nodes.size(); ++i) nodes[i].id = int32_t(i);
  return nodes;
}

AnimationLibrary::AnimationLibrary(const platform::Assets& assets) {
  footballerNodes = ReadNodes<FootballerAnimationNode, FootballerAnimationMetadata>(
      assets, {"ProcessedAnimations/Common", "ProcessedAnimations/Footballer"});
  goalkeeperNodes =
      ReadNodes<GoalkeeperAnimationNode, GoalkeeperAnimationMetadata>(assets, {"ProcessedAnimations/Goalkeeper"});
  if (footballerNodes.empty() || goalkeeperNodes.empty()) throw base::IOException("The players' clips are missing");
  mirroringInfo = AnimationMirroringInfo::GenerateMirroringInfo(PlayerSkeleton::BoneNames());
  // The state machines receive this library itself, so they come last, when nodes and mirroring
  // are in place.
  footballerStateMachine = std::make_unique<DravelFootballerStateMachine>(*this);
  goalkeeperStateMachine = std::make_unique<DravelGoalkeeperStateMachine>(*this);
}

// Defined here because deleting through the unique_ptrs needs the complete state machine types,
// which the header only declares. As the last members, the state machines go before the nodes and
// clips.
AnimationLibrary::~AnimationLibrary() = default;

const FootballerAnimationNode* AnimationLibrary::FindFootballerNode(std::string_view clipName, bool mirrored) const {
  return FindNode(footballerNodes, clipName, mirrored);
}
const GoalkeeperAnimationNode* AnimationLibrary::FindGoalkeeperNode(std::string_view clipName, bool mirrored) const {
  return FindNode(goalkeeperNodes, clipName, mirrored);
}

std::vector<std::string> AnimationLibrary::AvailableFootballerNodeNames() const { return NamesOf(footballerNodes); }
std::vector<std::string> AnimationLibrary::AvailableGoalkeeperNodeNames() const { return NamesOf(goalkeeperNodes); }

// Looks at the first footballer node's clip alone; the others are not compared with it.
int32_t AnimationLibrary::GetBonesCount() const { return base::At(footballerNodes, 0).Animation().data.boneCount; }

// An id is looked up in the library of the match at hand. It means the same clip in another
// library only if that one read the same files in the same order.
void VisitField(StateFields& fields, const AnimationDataHolder*& clip) {
  fields.Reference(
      clip, [](const AnimationDataHolder& object) { return object.id; },
      [](FootballMatchContext& match, int32_t id) { return base::At(LibraryOf(match).Clips(), id).get(); });
}

void VisitField(StateFields& fields, const FootballerAnimationNode*& node) {
  fields.Reference(
      node, [](const FootballerAnimationNode& object) { return object.Id(); },
      [](FootballMatchContext& match, int32_t id) { return &base::At(LibraryOf(match).FootballerNodes(), id); });
}

void VisitField(StateFields& fields, const GoalkeeperAnimationNode*& node) {
  fields.Reference(
      node, [](const GoalkeeperAnimationNode& object) { return object.Id(); },
      [](FootballMatchContext& match, int32_t id) { return &base::At(LibraryOf(match).GoalkeeperNodes(), id); });
}

}  // namespace football
