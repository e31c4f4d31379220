#include "tools/blends/BlendTestFiles.h"

#include <algorithm>
#include <map>

#include "base/Text.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballPlayer.h"
#include "tools/scenarios/MatchSetup.h"

namespace football {
namespace {

using platform::File;
using platform::Path;

constexpr const char* MergedStatsFile = "MergedStatsCollector.csv";
constexpr const char* AllTransitionsFile = "Transitions.csv";
constexpr const char* CommonBlendTestsFile = "CommonBlendTests.csv";
constexpr const char* FavoriteBlendTestsFile = "FavoriteBlendTests.csv";

struct Destination {
  std::string name;
  int32_t count = 0;
};
using Destinations = std::vector<Destination>;
using Transitions = std::map<std::string, Destinations>;  // by the clip that is left

std::vector<std::vector<std::string>> ReadRecords(const Path& path, size_t leastFields) {
  std::vector<std::vector<std::string>> records;
  for (const std::string& line : base::Split(base::Replace(platform::ReadText(path), "\r", ""), "\n", false)) {
    records.push_back(base::Split(line, ","));
    if (records.back().size() < leastFields) records.pop_back();
  }
  return records;
}

// Those of each clip by how often they follow it.
Transitions CountTransitions(const Path& mergedFile) {
  Transitions transitions;
  for (const auto& record : ReadRecords(mergedFile, 5)) {
    const std::string &source = record[2], &name = record[3];
    if (source == "None") continue;
    Destinations& destinations = transitions[source];
    auto destination = std::ranges::find(destinations, name, &Destination::name);
    if (destination == destinations.end()) destination = destinations.insert(destinations.end(), {name});
    ++destination->count;
  }
  for (auto& [source, destinations] : transitions)
    std::ranges::stable_sort(destinations, std::greater(), &Destination::count);
  return transitions;
}

std::string FormatTransitions(const Transitions& transitions) {
  std::string text;
  for (const auto& [source, destinations] : transitions) {
    int32_t total = 0;
    for (const Destination& destination : destinations) total += destination.count;
    for (const auto& [name, count] : destinations)
      text += core::Substitute("{0}, {1}, {2}, {3:0.#######}\n", source, name, count, double(count) / total);
  }
  return text;
}

std::span<const Destination> MostFrequent(const Destinations& destinations) {
  return std::span(destinations).first(std::min<size_t>(destinations.size(), 4));
}

std::string FormatBlends(const Transitions& transitions) {
  std::string text;
  for (const auto& [intro, mains] : transitions)
    for (const Destination& main : MostFrequent(mains))
      if (const auto outros = transitions.find(main.name); outros != transitions.end())
        for (const Destination& outro : MostFrequent(outros->second))
          text += BlendTest{intro, main.name, outro.name}.ToString() + "\n";
  return text;
}

std::optional<std::vector<BlendTest>> ReadBlends(const Path& path, const char* kind) {
  if (!std::filesystem::exists(path)) {
    core::QvLog::Logger()->Warning(core::Substitute("No {0} blend tests file exists", kind));
    return std::nullopt;
  }
  std::vector<BlendTest> blends;
  for (const auto& record : ReadRecords(path, 3)) blends.push_back({record[0], record[1], record[2]});
  return blends;
}

}  // namespace

void BlendTestFiles::CollectFromMatches(float seconds) const {
  std::filesystem::remove_all(statsFolder);  // of matches with other clips
  platform::MakeFolder(statsFolder);
  float total = 0;
  for (int32_t seed = 1; total < seconds; ++seed) {
    const auto collector = std::make_shared<TransitionStatsCollector>();
    FootballMatchConfig config = CreateDefaultMatchConfig(seed);
    config.diagnosticSystems.push_back(collector);
    DIdidizudDefaultDeploymentProvider kickOff;
    const auto match = CreateMatch(std::move(config), kickOff);
    bool isOver = false;  // nobody brings back a ball that has left the pitch
    match->MatchContext().eventHub->OnBallEvent += [&isOver](const BallEvent&) { isOver = true; };
    const float start = total;
    while (!isOver && total < seconds) {
      match->Tick();
      total = start + match->MatchContext().CurrentTime().time;
    }
    platform::WriteFile(StatsFile(seed), collector->Lines());
    match->Dispose();
  }
  MergeStatsFiles();
  GenerateBlendTestFile();
}

Path BlendTestFiles::StatsFile(int32_t seed) const {
  return statsFolder / ("StatsCollector" + std::to_string(seed) + ".csv");
}

void BlendTestFiles::MergeStatsFiles() const {
  std::vector<Path> parts;
  for (const auto& entry : std::filesystem::directory_iterator(statsFolder))
    if (entry.path().filename().string().starts_with("StatsCollector") && entry.path().extension() == ".csv")
      parts.push_back(entry.path());
  std::ranges::sort(parts);
  std::string merged;
  for (const Path& part : parts) merged += platform::ReadText(part) + "\n";
  platform::WriteFile(statsFolder / MergedStatsFile, merged);
}

void BlendTestFiles::GenerateBlendTestFile() const {
  const Path merged = statsFolder / MergedStatsFile;
  if (!std::filesystem::exists(merged))
    return core::QvLog::Error("Stats file " + merged.string() + " doesn't exist, please set the proper path");
  const Transitions transitions = CountTransitions(merged);
  platform::MakeFolder(folder);
  platform::WriteFile(folder / AllTransitionsFile, FormatTransitions(transitions));
  platform::WriteFile(folder / CommonBlendTestsFile, FormatBlends(transitions));
}

std::optional<std::vector<BlendTest>> BlendTestFiles::LoadCommonBlendTests() const {
  return ReadBlends(folder / CommonBlendTestsFile, "common");
}

std::optional<std::vector<BlendTest>> BlendTestFiles::LoadFavoriteBlendTests() const {
  return ReadBlends(folder / FavoriteBlendTestsFile, "favorite");
}

void BlendTestFiles::SaveFavorite(const BlendTest& blend) const {
  platform::MakeFolder(folder);
  const std::string line = blend.ToString() + "\n";
  File(folder / FavoriteBlendTestsFile, File::Mode::Append).Write(std::as_bytes(std::span(line)));
}

void TransitionStatsCollector::OnAfterTickUpdate() {
  const float now = MatchContext()->CurrentTime().time;
  for (const BaseFootballPlayer* player : MatchContext()->footballPlayers) {
    const auto* footballer = dynamic_cast<const FootballPlayer*>(player);
    if (!footballer) continue;
    const DravelFootballerStateMachineContext& clips = footballer->AnimationController().StateMachineContext();
    if (!clips.switchedAnimationThisFrame) continue;
    const float played = now - std::exchange(startTimes[footballer->Id()], now);
    lines += core::Substitute("{0:F3},{1},{2},{3},{4:F3}\n", now, footballer->Id().id,
                              clips.PreviousNode() ? clips.PreviousNode()->Name() : "None", clips.CurrentNode()->Name(),
                              played);
  }
}

}  // namespace football
