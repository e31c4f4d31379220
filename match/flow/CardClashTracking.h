#pragma once

#include "match/clash/ClashData.h"

namespace match {

struct Highlight;

// What analytics hear of the card clash before a highlight.
struct CardClashTracking {
  static void PhaseStarted(const Highlight& highlight, const ClashSequence& sequence);
  static void ClashShown(const Highlight& highlight, int32_t index, const ClashData& clash);
  static void PhaseEnded(const Highlight& highlight);  // which has become what the clash decided
  static void GestureFinished(const Highlight& highlight);
};

}  // namespace match
