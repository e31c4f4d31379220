#include "match/data/HighlightData.h"

#include "base/Checked.h"
#include "match/data/MatchTutorialState.h"

namespace match {
namespace {

using Highlights = HighlightData::Highlights;

template <class Condition>
Highlights Where(const Highlights& highlights, Condition condition) {
  Highlights found;
  for (const auto& highlight : highlights)
    if (condition(*highlight)) found.push_back(highlight);
  return found;
}

std::shared_ptr<Highlight> LastOf(const Highlights& highlights) {
  return highlights.empty() ? nullptr : highlights.back();
}

bool IsFinished(const Highlight& highlight) { return highlight.highlightState == HighlightState::Finished; }

bool AreFinished(const Highlights& highlights) {
  return std::all_of(highlights.begin(), highlights.end(),
                     [](const auto& highlight) { return IsFinished(*highlight); });
}

}  // namespace

std::shared_ptr<Highlight> HighlightData::GetFirstWithState(HighlightState state) const {
  for (const auto& highlight : highlights)
    if (highlight->highlightState == state) return highlight;
  return nullptr;
}

std::shared_ptr<Highlight> HighlightData::NextHighlight(bool isHomeAttacking) const {
  for (const auto& highlight : highlights)
    if (highlight->highlightState == HighlightState::NotStarted && highlight->isHomeAttacking == isHomeAttacking)
      return highlight;
  return nullptr;
}

std::shared_ptr<Highlight> HighlightData::LastFinished() const { return LastOf(Where(highlights, &IsFinished)); }

std::shared_ptr<Highlight> HighlightData::LastFinished(bool isHomeAttacking) const {
  return LastOf(Where(HighlightsOf(isHomeAttacking), &IsFinished));
}

std::shared_ptr<Highlight> HighlightData::FirstHighlight() const {
  if (highlights.empty()) throw base::InvalidOperationException("The match has no highlights.");
  return highlights.front();
}

Highlights HighlightData::HighlightsOf(bool isHomeAttacking) const {
  return Where(highlights, [&](const Highlight& highlight) { return highlight.isHomeAttacking == isHomeAttacking; });
}

Highlights HighlightData::RegularHighlights() const {
  return Where(highlights, [](const Highlight& highlight) { return !highlight.isPenalty; });
}

bool HighlightData::RegularHighlightsFinished() const { return AreFinished(RegularHighlights()); }

Highlights HighlightData::PenaltyHighlights() const {
  return Where(highlights, [](const Highlight& highlight) { return highlight.isPenalty; });
}

Highlights HighlightData::PenaltyHighlights(bool isHomeAttacking) const {
  return Where(PenaltyHighlights(),
               [&](const Highlight& highlight) { return highlight.isHomeAttacking == isHomeAttacking; });
}

int32_t HighlightData::PenaltiesUnfinishedCount(bool isHomeAttacking) const {
  const auto kicks = PenaltyHighlights(isHomeAttacking);
  return int32_t(kicks.size() - Where(kicks, &IsFinished).size());
}

bool HighlightData::AreAllPenaltiesFinished() const { return AreFinished(PenaltyHighlights()); }

std::vector<int32_t> HighlightData::AllOpponentAiLevels() const {
  std::vector<int32_t> levels;
  for (const auto& highlight : highlights)
    if (highlight->highlightState != HighlightState::NotStarted) levels.push_back(highlight->opponentTeamAiLevel);
  return levels;
}

void HighlightData::AddPenaltyHighlights(const Highlights& added) {
  for (const auto& highlight : added)
    if (!highlight->isPenalty) throw base::ArgumentException("Not all highlights are penalties!");
  highlights.insert(highlights.end(), added.begin(), added.end());
}

void HighlightData::RewindHighlights(int32_t count) {
  if (count < 0 || size_t(count) > highlights.size()) throw base::ArgumentOutOfRangeException("count");
  highlights.erase(highlights.begin(), highlights.begin() + count);
  for (const auto& highlight : highlights) highlight->highlightIndex -= count;
}

void HighlightData::MarkAllHighlightsAsFinished() {
  for (const auto& highlight : highlights) highlight->highlightState = HighlightState::Finished;
}

MatchTutorialState MatchTutorialState::Next() const {
  if (allPhases.empty()) throw base::InvalidOperationException("No phase of the tutorial is left.");
  return {{allPhases.begin() + 1, allPhases.end()}};
}

}  // namespace match
