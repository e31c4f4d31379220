#pragma once

#include <optional>
#include <string>
#include <vector>

#include "football/match/DiagnosticSystem.h"
#include "football/match/PlayerId.h"
#include "platform/storage/File.h"

namespace football {

// Three clips that a footballer plays one after the other.
struct BlendTest {
  std::string intro, main, outro;

  std::string ToString() const { return intro + "," + main + "," + outro; }
  friend bool operator==(const BlendTest&, const BlendTest&) = default;
};

// Which chains of clips are worth a look: those that matches play most often, and developers' favourites. All of it is
// text, one record a line, with commas between its fields.
//
//   TransitionStatsCollector in matches -> StatsCollector*.csv -> MergeStatsFiles -> GenerateBlendTestFile
class BlendTestFiles {
 public:
  explicit BlendTestFiles(platform::Path folder = "assets/AnimationBlends",
                          platform::Path statsFolder = "DiagnosticReports/AnimationBlends")
      : folder(std::move(folder)), statsFolder(std::move(statsFolder)) {}

  // All of that with new matches of two AI teams, until so many seconds were played.
  void CollectFromMatches(float seconds) const;

  platform::Path StatsFile(int32_t seed) const;  // of one match
  void MergeStatsFiles() const;
  // Counts the merged transitions, and writes a table of all of them and the common blends.
  void GenerateBlendTestFile() const;

  // In the files' order. None, and a warning in the log, where there is no file.
  std::optional<std::vector<BlendTest>> LoadCommonBlendTests() const;
  std::optional<std::vector<BlendTest>> LoadFavoriteBlendTests() const;
  void SaveFavorite(const BlendTest& blend) const;

 private:
  platform::Path folder;
  platform::Path statsFolder;
};

// Writes down each change of a field player's clip. Its lines say when, who, from what, to what, and for how many
// seconds he had played the first.
class TransitionStatsCollector final : public DiagnosticSystem {
 public:
  void OnAfterTickUpdate() override;
  const std::string& Lines() const { return lines; }

 private:
  PerPlayer<float> startTimes = {};
  std::string lines;
};

}  // namespace football
