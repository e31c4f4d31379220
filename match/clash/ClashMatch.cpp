/*
 * Turns the highlights of a simulated match into a score: for each one a random number is held
 * against the goal chance of its difficulty.
 */
#include "match/clash/ClashMatch.h"

#include "base/Checked.h"
#include "core/helpers/RandomUtil.h"
#include "match/clash/VodaRarezedaSimulationExecutor.h"

namespace match {

void HighlightChances::Describe(base::Description<HighlightChances>& type) {
  type.Name("HighlightChances");
  type.Field<&HighlightChances::goalChance>("GoalChance");
  type.Field<&HighlightChances::penaltyChance>("PenaltyChance");
}

float HighlightChances::Of(const ClashSequence& sequence) const {
  return base::Get(goalChance, sequence.highlightDifficulty);
}

model::MatchScore PlayClashMatch(const VodaRarezeda::TeamData& home, const VodaRarezeda::TeamData& away) {
  model::MatchScore score;
  for (const auto& [isRigged, sequence] : VodaRarezedaSimulationExecutor::GenerateHighlights(home, away)) {
    // A chance of 0.3 scores at 0.29 but not at 0.3. The goal goes to whoever has the ball after
    // the last clash, so the sequence must have clashes by then.
    if (core::RandomUtil::GetRandomFloat() < HighlightChances::I().Of(sequence))
      score = score.AddGoal(sequence.HomeAttacksNext(), false);
  }
  return score;
}

}  // namespace match
