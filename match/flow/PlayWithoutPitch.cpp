#include "match/flow/PlayWithoutPitch.h"

#include "core/helpers/RandomUtil.h"
#include "match/clash/ClashMatch.h"
#include "match/clash/VodaRarezedaSimulationExecutor.h"
#include "match/flow/MatchModel.h"

namespace match {

void PlayWithoutPitch(MatchModel& match) {
  constexpr int32_t ClashesOfAMatch = 2 * VodaRarezedaSimulationExecutor::HighlightsOfEachSide;
  const auto& settings = VodaRarezedaSettings::I();
  std::optional<VodaRarezedaSimulationExecutor> clash;
  int32_t clashes = 0;  // the first match of a user has more than a clash lasts for
  while (const auto highlight = match.StartNextHighlight()) {
    float chance = HighlightChances::I().penaltyChance;
    if (!highlight->isPenalty) {
      if (clashes++ % ClashesOfAMatch == 0) clash.emplace(settings.homeTeam.Ovr(), settings.awayTeam.Ovr());
      const auto& sequence =
          clash->GenerateNextClashSequenceHighlight(settings.homeTeam, settings.awayTeam).clashSequence;
      highlight->isHomeAttacking = sequence.HomeAttacksNext();
      chance = HighlightChances::I().Of(sequence);
    }
    const bool isHome = highlight->isHomeAttacking;
    if (core::RandomUtil::GetRandomFloat() < chance) {
      match.OnGoalScored(highlight, isHome == match.Data()->isUserHome);
      highlight->highlightActions.push_back(
          HighlightAction::Create(HighlightActionType::Goal, isHome, {}, football::InvalidPlayerId));
    } else {
      highlight->highlightActions.push_back(HighlightAction::CreateRandomFailingAction(isHome));
    }
    match.FinishCurrentHighlight(highlight);
  }
}

}  // namespace match
