#include "match/clash/HighlightDifficultyDecider.h"

#include "core/helpers/ListExtensions.h"
#include "match/clash/VodaRarezedaSettings.h"

namespace match {

HighlightDifficultyDecider::HighlightDifficultyDecider(int32_t homeOvr, int32_t awayOvr)
    : homeHighlightDifficulties(GenerateHighlightDifficulties(homeOvr - awayOvr)),
      awayHighlightDifficulties(GenerateHighlightDifficulties(awayOvr - homeOvr)) {}

HighlightDifficulty HighlightDifficultyDecider::Execute(bool isHome) {
  auto& left = isHome ? homeHighlightDifficulties : awayHighlightDifficulties;
  if (left.empty()) return HighlightDifficulty::Medium;
  const HighlightDifficulty next = left.front();
  left.erase(left.begin());
  return next;
}

std::vector<HighlightDifficulty> HighlightDifficultyDecider::GenerateHighlightDifficulties(int32_t ovrDiff) {
  const auto& data = HighlightDifficultySettings::I().data;
  const auto row = std::find_if(data.begin(), data.end(), [diff = std::clamp(ovrDiff, -7, 7)](const auto& known) {
    return known.ovrDiff == diff;
  });
  if (row == data.end()) return {};
  std::vector<HighlightDifficulty> difficulties;
  for (int32_t half = 0; half < 2; ++half) {
    auto once = row->highlightDifficulty;
    core::Shuffle(once, true);
    difficulties.insert(difficulties.end(), once.begin(), once.end());
  }
  return difficulties;
}

}  // namespace match
