#pragma once

#include "match/clash/VodaRarezedaSettings.h"
#include "model/matches/MatchWrapper.h"

namespace match {

// How often a highlight ends with a goal, from assets/Settings/HighlightChances.json. Bots that play real highlights
// measure it.
struct HighlightChances : core::SingletonDataAssetResources<HighlightChances> {
  std::map<HighlightDifficulty, float> goalChance;
  float penaltyChance = 0;

  float Of(const ClashSequence& sequence) const;

  static void Describe(base::Description<HighlightChances>& type);
};

// A match's goals without a pitch: the card clash is played, and each highlight is decided by its chance.
model::MatchScore PlayClashMatch(const VodaRarezeda::TeamData& home, const VodaRarezeda::TeamData& away);

}  // namespace match
