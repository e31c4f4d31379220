#pragma once

#include "football/animation/ActionAnimationSelectors.h"
#include "tools/selection/AnimationSelectionSnapshot.h"

namespace football {

// Asks the selectors of clips all that a match could ask, so that a change of clips or of a selector shows what it
// does:
//
//   const AnimationSelectionLookupManager manager(AnimationEngineResources::I().Library());
//   for (const auto& analyzer : manager.Analyzers()) AnimationSelectionLookupManager::Analyze(*analyzer);
class AnimationSelectionLookupManager {
 public:
  using States = AnimationSelectionAnalyzer::States;

  explicit AnimationSelectionLookupManager(std::shared_ptr<const AnimationLibrary> library);

  const AnimationLibrary& Library() const { return *library; }
  const States& AllAnimationStates() const { return *allAnimationStates; }
  const States& LocomotionStates() const { return *locomotionStates; }
  const States& DribbleStates() const { return *dribbleStates; }
  const std::vector<std::unique_ptr<AnimationSelectionAnalyzer>>& Analyzers() const { return analyzers; }

  // Some seconds of work for the largest. Logs how long the selector took.
  static AnimationSelectionSnapshot Analyze(const AnimationSelectionAnalyzer& analyzer);

  // Clips that aren't chosen even by whoever asks for exactly what they show, whatever he has done before.
  std::vector<std::string> FindClipsThatNobodyChooses() const;

 private:
  bool IsEverChosen(const FootballerAnimationNode& node) const;
  void LoadAnimationStates();
  void CreateAnalyzers();

  std::shared_ptr<const AnimationLibrary> library;
  AnimationNodesDictionary nodes;
  std::shared_ptr<States> allAnimationStates, locomotionStates, dribbleStates;
  std::vector<std::unique_ptr<AnimationSelectionAnalyzer>> analyzers;
};

// What all selectors choose now against their baselines in the folder, and which clips none of them ever chooses, in
// words. Accepting makes it the baselines.
std::string CompareSelections(const AnimationSelectionLookupManager& manager, const platform::Path& folder);
void AcceptSelections(const AnimationSelectionLookupManager& manager, const platform::Path& folder);

}  // namespace football
