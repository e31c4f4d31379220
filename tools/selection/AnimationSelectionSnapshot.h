#pragma once

#include <unordered_map>

#include "base/Describe.h"
#include "football/animation/AnimationLibrary.h"
#include "platform/storage/File.h"
#include "tools/selection/AnimationSelectionAnalyzer.h"

namespace football {

// Which clip a selector chose for each question of an analyser. Snapshots are stored as baselines, to be compared with
// what it chooses after a change.
class AnimationSelectionSnapshot {
 public:
  struct ParameterDescriptor {
    std::string name;
    int32_t numValues = 0;

    static void Describe(base::Description<ParameterDescriptor>& type);
    friend bool operator==(const ParameterDescriptor&, const ParameterDescriptor&) = default;
  };

  explicit AnimationSelectionSnapshot(const AnimationSelectionAnalyzer& analyzer);
  AnimationSelectionSnapshot() = default;

  const std::string& AnalyzerName() const { return analyzerName; }
  size_t ResultCount() const { return results.size(); }
  // "None" where no clip fits.
  const std::string& ResultAt(int32_t resultIndex) const;
  void AddNext(const FootballerAnimationNode* node);

  // Clips that were chosen and that there are no more.
  std::vector<std::string> FindMissingNodes(const AnimationLibrary& library) const;

  // Whether they answer the same questions; their answers may differ.
  bool Matches(const AnimationSelectionSnapshot& other) const;

  // Throws for a file that is no snapshot.
  static AnimationSelectionSnapshot ReadBaselineReport(const platform::Path& path);
  void WriteBaselineReport(const platform::Path& path) const;

  static void Describe(base::Description<AnimationSelectionSnapshot>& type);

 private:
  // Neighbours are often equal: a file has how many, and which.
  std::vector<int32_t> ResultRuns() const;
  void SetResultRuns(const std::vector<int32_t>& runs);

  std::string analyzerName;
  std::vector<ParameterDescriptor> descriptors;  // of the states, then of each parameter
  std::vector<std::string> animationIndex;       // in the order in which they were first chosen
  std::vector<int16_t> results;                  // places in the index
  std::unordered_map<const FootballerAnimationNode*, int16_t> places;
};

// What has changed, in words: each exchange of a clip for another one with how often it happens and an example.
std::string FormatDifferences(const AnimationSelectionAnalyzer& analyzer, const AnimationSelectionSnapshot& baseline,
                              const AnimationSelectionSnapshot& now);

}  // namespace football
