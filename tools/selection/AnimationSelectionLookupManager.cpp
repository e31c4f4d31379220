/*
 * Puts each numbered question of an analyser to its selector of clips and records the answers for
 * comparison with stored baselines. The states a footballer can come from are gathered from the
 * library first and then shared by the analysers, which combine them with grids of parameters. An
 * enumerator turns an index on such a grid into a parameter and back, and both ways have to agree.
 * Comparing and accepting run the analysers afresh, whereas the search for clips that nobody
 * chooses needs no baseline.
 */
#include "tools/selection/AnimationSelectionLookupManager.h"

#include <algorithm>
#include <chrono>
#include <set>

#include "base/Rounding.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/DravelFootballerStateMachine.h"
#include "football/animation/LocomotionAnimationSelector.h"

namespace football {
namespace {

using Enumerator = AnimationSelectionParameterEnumerator;
using Parameters = DravelFootballerStateMachineParameters;
using State = AnimationSelectionCompleteAnimationState;
using States = AnimationSelectionAnalyzer::States;

// The whole circle.
constexpr int32_t Angles = 73;
// Both ends of the circle are on the grid: index 0 is -180, 36 is 0 and 72 is 180, hence 73 angles
// and not 72.
float AngleOf(int32_t index) { return float(5 * index - 180); }
// A tie goes to the even step: 7.5 / 5 = 1.5 becomes 2, so index 38, while 2.5 gives 36. Nothing
// is clamped: 183 gives 73, one beyond the grid.
int32_t IndexOfAngle(float angle) { return base::ToNearestEven(angle / 5) + 36; }

template <float Parameters::*Member>
Enumerator AngleEnumerator(const char* name) {
  return {name, Angles, [](Parameters& parameters, int32_t index) { parameters.*Member = AngleOf(index); },
          [](const Parameters& parameters) { return IndexOfAngle(parameters.*Member); }};
}

// Steps of a quarter turn; zero has the given index.
template <float Parameters::*Member, int32_t Zero>
Enumerator QuarterTurnEnumerator(const char* name, int32_t count) {
  // With Zero = 1 and a count of 4 the values are -90, 0, 90 and 180; with Zero = 2 and a count of
  // 5 they run from -180 to 180. Both ways need the same Zero.
  return {name, count, [](Parameters& parameters, int32_t index) { parameters.*Member = 90 * float(index - Zero); },
          [](const Parameters& parameters) { return base::ToNearestEven(parameters.*Member / 90) + Zero; }};
}

template <bool Parameters::*Member>
Enumerator FlagEnumerator(const char* name) {
  return {name, 2, [](Parameters& parameters, int32_t index) { parameters.*Member = index == 1; },
          [](const Parameters& parameters) { return int32_t(parameters.*Member); }};
}

template <auto Member, auto First, auto Second>
Enumerator EitherEnumerator(const char* name) {
  // The way back only tests for First, so any other value gets index 1, even one that is neither
  // of the two.
  return {name, 2, [](Parameters& parameters, int32_t index) { parameters.*Member = index == 0 ? First : Second; },
          [](const Parameters& parameters) { return parameters.*Member == First ? 0 : 1; }};
}

const Enumerator Orientation = AngleEnumerator<&Parameters::orientation>("Orientation");

const Enumerator Speed = {"Speed", 5,
                          [](Parameters& parameters, int32_t index) { parameters.speed = SpeedCategory(index); },
                          [](const Parameters& parameters) { return int32_t(parameters.speed); }};

// Nobody is told to walk without the ball: a walk counts as standing.
const Enumerator LocomotionSpeed = {
    "Speed", 4,
    [](Parameters& parameters, int32_t index) { parameters.speed = SpeedCategory(index == 0 ? 0 : index + 1); },
    [](const Parameters& parameters) { return std::max(int32_t(parameters.speed) - 1, 0); }};

const Enumerator KickSpeed = {
    "KickSpeed", int32_t(DravelPlayerConsts::KickSpeedRanges.size()),
    [](Parameters& parameters, int32_t index) {
      const Range range = DravelPlayerConsts::KickSpeedRanges[size_t(index)];
      parameters.kickSpeed = (range.minValue + range.maxValue) / 2;
    },
    [](const Parameters& parameters) { return DravelPlayerConsts::GetKickSpeedRangeIndex(parameters.kickSpeed); }};

platform::Path BaselineOf(const AnimationSelectionAnalyzer& analyzer, const platform::Path& folder) {
  return folder / (analyzer.Name() + ".json");
}

// Exactly what a clip shows.
Parameters AskingFor(const FootballerAnimationMetadata& clip) {
  // A clip has its height only as an index, while the parameters want a height, so the middle of
  // the range stands for it.
  const Range heights = DravelPlayerConsts::GetBallContactRangeForHeightIndex(clip.ballContactHeightIndex);
  return {.speed = clip.outSpeed,
          .orientation = clip.outOrientation,
          .direction = clip.outDirection,
          .lookAtDirection = clip.lookAtDirection,
          .staggerDirection = clip.staggerDirection,
          .defensivePosture = clip.isNear,
          .kickSpeed = clip.kickSpeed.Mid(),
          .kickDirection = clip.kickDirection,
          .kickLofted = clip.kickLofted,
          .ballContactType = clip.ballContactType,
          .trickType = clip.trickType,
          .ballContactHeight = heights.Mid(),
          .ballBlockDirection = clip.ballBlockDirection,
          .animationVariantSeed = clip.animationVariantSeed,
          .celebrationAttitude = clip.celebrationAttitude,
          .specialActionType = clip.specialActionType};
}

// Traps count as dribbles here, so the states they lead to go to the dribble list and not to the
// locomotion list.
bool NodeIsDribble(const FootballerAnimationNode& node) {
  const BallContactType type = node.Metadata().ballContactType;
  return IsDribble(type) || type == BallContactType::Trap;
}

}  // namespace

// The library member is declared before the dictionary and so is set first; the dictionary must
// read the member, as the argument has been moved from by then. States come before analysers,
// which share the lists that loading creates.
AnimationSelectionLookupManager::AnimationSelectionLookupManager(std::shared_ptr<const AnimationLibrary> clips)
    : library(std::move(clips)), nodes(*library) {
  LoadAnimationStates();
  CreateAnalyzers();
}

void AnimationSelectionLookupManager::LoadAnimationStates() {
  allAnimationStates = std::make_shared<States>(States{"AllAnimationState", {}});
  locomotionStates = std::make_shared<States>(States{"LocomotionAnimationState", {}});
  dribbleStates = std::make_shared<States>(States{"DribbleAnimationState", {}});
  const auto add = [&](const FootballerAnimationNode& node, const AdditionalMatchingParams& matchingParams) {
    const FootballerAnimationMetadata& metadata = node.Metadata();
    const State state = {{metadata.outSpeed, metadata.outDirection, node.Mirrored()}, matchingParams, node.Name()};
    // Each state goes to the list of its kind and to the list of all. The search for duplicates is
    // linear because the lists are sorted only at the end.
    for (States* states :
         {NodeIsDribble(node) ? dribbleStates.get() : locomotionStates.get(), allAnimationStates.get()})
      if (std::ranges::find(states->sorted, state) == states->sorted.end()) states->sorted.push_back(state);
  };

  // Going through the clips by name keeps the order of adding independent of the library's order,
  // which matters where states are equal and the first one stays.
  std::vector<const FootballerAnimationNode*> byName;
  for (const FootballerAnimationNode& node : library->FootballerNodes()) byName.push_back(&node);
  std::ranges::sort(byName, {}, &FootballerAnimationNode::ToString);
  for (const FootballerAnimationNode* node : byName) {
    // Each clip gives one state with default matching parameters and one for each range in which
    // it can be interrupted: two ranges give up to three states, fewer if some are equal.
    add(*node, {});
    if (const auto& interruptibility = node->Metadata().interruptibility)
      for (const auto& range : interruptibility->interruptibilityRanges) add(*node, range.interruptionParams);
  }
  // The place of a state is part of a question's number, so an order that changed between runs
  // would set a baseline against answers to other questions.
  for (const auto& states : {allAnimationStates, locomotionStates, dribbleStates}) std::ranges::sort(states->sorted);
}

// Each call of add joins a selector, a list of states, initial parameters and enumerators for what
// varies. The order of enumerators decides how questions are numbered, so changing it means that
// stored baselines no longer match. Selectors are built from the library or the dictionary, which
// are declared before the analysers and so outlive them.
void AnimationSelectionLookupManager::CreateAnalyzers() {
  const auto add = [&]<class Selector>(const char* name, std::unique_ptr<Selector> selector,
                                       const std::shared_ptr<States>& states, const Parameters& parameters,
                                       std::vector<Enumerator> enumerators) {
    analyzers.push_back(std::make_unique<AnimationSelectionAnalyzer>(name, std::move(selector), states, parameters,
                                                                     std::move(enumerators)));
  };
  // The enumerators alone make 73 * 4 * 4 * 2 * 5 = 11680 combinations, to be asked for each
  // state.
  add("Locomotion", std::make_unique<LocomotionAnimationSelector>(*library), allAnimationStates, {},
      {Orientation, QuarterTurnEnumerator<&Parameters::direction, 1>("Direction", 4), LocomotionSpeed,
       FlagEnumerator<&Parameters::defensivePosture>("DefensivePosture"),
       QuarterTurnEnumerator<&Parameters::lookAtDirection, 2>("LookAtDirection", 5)});
  add("Kick", std::make_unique<KickAnimationSelector>(*library), allAnimationStates,
      {.ballContactType = BallContactType::Kick},
      {KickSpeed, AngleEnumerator<&Parameters::kickDirection>("KickDirection"),
       FlagEnumerator<&Parameters::kickLofted>("KickLofted"), Speed});
  add("Dribble", std::make_unique<DribbleAnimationSelector>(nodes), allAnimationStates,
      {.ballContactType = BallContactType::Dribble},
      {EitherEnumerator<&Parameters::ballContactType, BallContactType::Dribble, BallContactType::DribbleNoContact>(
           "BallContactType"),
       Speed, Orientation});
  add("Trap", std::make_unique<TrapAnimationSelector>(*library), locomotionStates,
      {.ballContactType = BallContactType::Trap}, {Speed, Orientation});
  add("Block", std::make_unique<BlockAnimationSelector>(*library), locomotionStates,
      {.ballContactType = BallContactType::Block},
      {AngleEnumerator<&Parameters::ballBlockDirection>("BlockDirection")});
  add("Tackle", std::make_unique<TackleAnimationSelector>(nodes), allAnimationStates, {},
      {EitherEnumerator<&Parameters::ballContactType, BallContactType::StandingTackle, BallContactType::SlideTackle>(
           "Type"),
       Orientation});
  add("SpecialAction", std::make_unique<SpecialActionAnimationSelector>(nodes), allAnimationStates, {},
      {EitherEnumerator<&Parameters::specialActionType, PlayerSpecialActionType::SlideTackleStagger,
                        PlayerSpecialActionType::TackleReact>("Type")});
  add("Celebration", std::make_unique<CelebrationAnimationSelector>(nodes), locomotionStates,
      {.celebrationAttitude = PlayerCelebrationAttitude::Cheerful}, {});
}

AnimationSelectionSnapshot AnimationSelectionLookupManager::Analyze(const AnimationSelectionAnalyzer& analyzer) {
  AnimationSelectionSnapshot snapshot(analyzer);
  Parameters parameters = analyzer.InitialParameters();
  const auto start = std::chrono::steady_clock::now();
  // Answers are added in the order of the questions, so place i of the snapshot answers question
  // i; comparing relies on that.
  for (int32_t i = 0; i < analyzer.TotalItems(); ++i) {
    const State& state = analyzer.SetValues(i, parameters);
    AnimationSelectionResult result;
    analyzer.Selector().GetTargetAnimationNode(state.animationStateDescriptor, parameters,
                                               state.additionalMatchingParams, result);
    snapshot.AddNext(result.GetNode());
  }
  const auto spent = std::chrono::steady_clock::now() - start;
  core::QvLog::Logger()->Info(core::Substitute("GetTargetAnimationNode {0}",
                                               std::chrono::duration_cast<std::chrono::milliseconds>(spent).count()));
  return snapshot;
}

// The parameters stay fixed while the states before vary, until one leads to the clip. The state
// machine picks the selector, not an analyser.
bool AnimationSelectionLookupManager::IsEverChosen(const FootballerAnimationNode& node) const {
  const Parameters parameters = AskingFor(node.Metadata());
  const AnimationSelector& selector = library->FootballerStateMachine().GetAnimationSelector(parameters);
  return std::ranges::any_of(allAnimationStates->sorted, [&](const State& state) {
    AnimationSelectionResult result;
    selector.GetTargetAnimationNode(state.animationStateDescriptor, parameters, state.additionalMatchingParams, result);
    // Searches all clips of the result, not just the one from GetNode, so being among them is
    // enough. Addresses are compared, so another node of the same name doesn't count.
    return std::ranges::find(result.animations, &node) != result.animations.end();
  });
}

std::vector<std::string> AnimationSelectionLookupManager::FindClipsThatNobodyChooses() const {
  std::set<std::string> names, chosen;
  for (const FootballerAnimationNode& node : library->FootballerNodes()) {
    if (node.Metadata().specialActionType == PlayerSpecialActionType::Jostle) continue;  // it lies over other clips
    names.insert(node.Name());
    // Nodes can share a name. Once one of them is chosen the name is settled, and the others skip
    // the search through the states.
    if (!chosen.contains(node.Name()) && IsEverChosen(node)) chosen.insert(node.Name());
  }
  std::vector<std::string> others;
  // Needs both inputs sorted, which the sets ensure; the names come out sorted too.
  std::ranges::set_difference(names, chosen, std::back_inserter(others));
  return others;
}

// A missing baseline is only mentioned and its analysis left out, but one that can't be read
// throws and ends the whole comparison.
std::string CompareSelections(const AnimationSelectionLookupManager& manager, const platform::Path& folder) {
  std::string text;
  for (const auto& analyzer : manager.Analyzers()) {
    const platform::Path file = BaselineOf(*analyzer, folder);
    text += core::Substitute("{0}, {1} questions\n", analyzer->Name(), analyzer->TotalItems());
    if (!std::filesystem::exists(file)) {
      text += "  There is no baseline yet\n";
      continue;
    }
    const auto baseline = AnimationSelectionSnapshot::ReadBaselineReport(file);
    for (const std::string& name : baseline.FindMissingNodes(manager.Library())) text += "  NO NODE " + name + "\n";
    text += FormatDifferences(*analyzer, baseline, AnimationSelectionLookupManager::Analyze(*analyzer));
  }
  for (const std::string& clip : manager.FindClipsThatNobodyChooses()) text += "Nobody can choose " + clip + "\n";
  return text;
}

// Replaces the baselines one after another, so if one fails, those before it are already new.
void AcceptSelections(const AnimationSelectionLookupManager& manager, const platform::Path& folder) {
  for (const auto& analyzer : manager.Analyzers())
    AnimationSelectionLookupManager::Analyze(*analyzer).WriteBaselineReport(BaselineOf(*analyzer, folder));
}

}  // namespace football
