/*
 * Keeps the answers of an analyser as small numbers that point into a list of clip names, and
 * stores them as JSON. A snapshot is made for an analyser and then filled by one AddNext per
 * question, in the order of the questions, or it is read from a file. Differences are found by
 * going through two snapshots in step, which makes sense only if both describe the same questions.
 */
#include "tools/selection/AnimationSelectionSnapshot.h"

#include <algorithm>
#include <map>

#include "base/Checked.h"
#include "core/helpers/StringFormat.h"
#include "core/json/JsonMapper.h"
#include "football/animation/FootballerAnimationNode.h"

namespace football {
namespace {

// Stands in the index like the name of a clip and is written to files, so another spelling would
// make older baselines report it as a missing clip.
const std::string NoNode = "None";

}  // namespace

AnimationSelectionSnapshot::AnimationSelectionSnapshot(const AnimationSelectionAnalyzer& analyzer)
    : analyzerName(analyzer.Name()) {
  const AnimationSelectionAnalyzer::States& states = analyzer.AnimationStates();
  descriptors.push_back({states.name, int32_t(states.sorted.size())});
  for (const AnimationSelectionParameterEnumerator& parameter : analyzer.ParameterEnumerators())
    descriptors.push_back({parameter.name, parameter.numValues});
  results.reserve(size_t(analyzer.TotalItems()));
}

const std::string& AnimationSelectionSnapshot::ResultAt(int32_t resultIndex) const {
  return base::At(animationIndex, base::At(results, resultIndex));
}

void AnimationSelectionSnapshot::AddNext(const FootballerAnimationNode* node) {
  // The size is taken before the name is pushed, so it is the place the name will get. The nodes
  // A, B, A, null give the index A, B, None and the results 0, 1, 0, 2. Places are 16 bits wide,
  // which limits an index to 32768 entries.
  const auto [place, isNew] = places.try_emplace(node, int16_t(animationIndex.size()));
  if (isNew) animationIndex.push_back(node ? node->ToString() : NoNode);
  results.push_back(place->second);
}

std::vector<std::string> AnimationSelectionSnapshot::FindMissingNodes(const AnimationLibrary& library) const {
  std::vector<std::string> missing = animationIndex;
  std::erase(missing, NoNode);
  for (const FootballerAnimationNode& node : library.FootballerNodes()) std::erase(missing, node.ToString());
  return missing;
}

// The count of results is compared too, so that a place valid in one snapshot is valid in the
// other.
bool AnimationSelectionSnapshot::Matches(const AnimationSelectionSnapshot& other) const {
  return descriptors == other.descriptors && results.size() == other.results.size();
}

std::vector<int32_t> AnimationSelectionSnapshot::ResultRuns() const {
  std::vector<int32_t> runs;
  for (const int16_t result : results) {
    // Runs lie flat as pairs of count and result: 4, 4, 4, 7 becomes 3, 4, 1, 7. The last element
    // is thus the current result and the one before it its count, which starts at 0 and is raised
    // at once.
    if (runs.empty() || runs.back() != result) runs.insert(runs.end(), {0, result});
    ++runs[runs.size() - 2];
  }
  return runs;
}

void AnimationSelectionSnapshot::SetResultRuns(const std::vector<int32_t>& runs) {
  results.clear();
  for (size_t i = 0; i + 1 < runs.size(); i += 2) results.insert(results.end(), size_t(runs[i]), int16_t(runs[i + 1]));
}

AnimationSelectionSnapshot AnimationSelectionSnapshot::ReadBaselineReport(const platform::Path& path) {
  auto snapshot = core::JsonMapper::ToObject<AnimationSelectionSnapshot>(platform::ReadText(path));
  // Looks up each place now, so that a damaged file fails on reading and not in the middle of a
  // comparison.
  for (const int16_t result : snapshot.results) base::At(snapshot.animationIndex, result);
  if (snapshot.analyzerName.empty()) throw base::FormatException(path.string() + " is no baseline");
  return snapshot;
}

void AnimationSelectionSnapshot::WriteBaselineReport(const platform::Path& path) const {
  platform::MakeFolder(path.parent_path());
  platform::WriteFile(path, core::JsonMapper::ToJson(*this));
}

void AnimationSelectionSnapshot::ParameterDescriptor::Describe(base::Description<ParameterDescriptor>& type) {
  type.Name("ParameterDescriptor").Field<&ParameterDescriptor::name>("Name");
  type.Field<&ParameterDescriptor::numValues>("NumValues");
}

void AnimationSelectionSnapshot::Describe(base::Description<AnimationSelectionSnapshot>& type) {
  using Self = AnimationSelectionSnapshot;
  type.Name("AnimationSelectionSnapshot").Field<&Self::analyzerName>("AnalyzerName");
  type.Field<&Self::descriptors>("ParameterDescriptors").Field<&Self::animationIndex>("AnimationIndex");
  type.Property<&Self::ResultRuns, &Self::SetResultRuns>("Results");
}

std::string FormatDifferences(const AnimationSelectionAnalyzer& analyzer, const AnimationSelectionSnapshot& baseline,
                              const AnimationSelectionSnapshot& now) {
  constexpr size_t MostLines = 20;
  if (!baseline.Matches(now)) return "  The baseline answers other questions: clips end in other ways now\n";
  struct Exchange {
    std::string before, now;
    int32_t count = 0, example = 0;
  };
  std::map<std::pair<std::string, std::string>, Exchange> byNames;
  for (int32_t i = 0; i < int32_t(now.ResultCount()); ++i) {
    const std::string &old = baseline.ResultAt(i), &chosen = now.ResultAt(i);
    // The example is set only when a pair of names is new, so it stays the first question with
    // that exchange: seen at questions 3 and 9, it has count 2 and example 3.
    if (old != chosen) ++byNames.try_emplace({old, chosen}, Exchange{old, chosen, 0, i}).first->second.count;
  }

  std::vector<Exchange> exchanges;
  for (const auto& [names, exchange] : byNames) exchanges.push_back(exchange);
  // The map hands the exchanges over sorted by name, and the stable sort keeps that order among
  // equal counts, so equal input gives equal text.
  std::ranges::stable_sort(exchanges, std::greater(), &Exchange::count);
  std::string text;
  auto parameters = analyzer.InitialParameters();
  for (const Exchange& exchange : std::span(exchanges).first(std::min(exchanges.size(), MostLines))) {
    // Has to be a statement of its own before the text is put together: SetValues fills the
    // parameters that are printed there, and the order in which arguments are evaluated isn't
    // fixed.
    const std::string state = analyzer.SetValues(exchange.example, parameters).ToString();
    text += core::Substitute("  {0,7} times {1} instead of {2}, as after {3}\n          with {4}\n", exchange.count,
                             exchange.now, exchange.before, state, parameters.ToString());
  }
  if (exchanges.size() > MostLines) text += core::Substitute("  and {0} others\n", exchanges.size() - MostLines);
  return text;
}

}  // namespace football
