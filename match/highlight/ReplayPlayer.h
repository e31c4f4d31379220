#pragma once

#include <memory>

#include "match/data/ReplayHistory.h"

namespace match {

class HighlightContextBase;

// Gives a highlight the inputs of a recorded one, each before the very tick before which it came.
class ReplayPlayer {
 public:
  ReplayPlayer(HighlightContextBase& context, std::shared_ptr<const ReplayData> replay)
      : context(context), replay(std::move(replay)) {}

  void GiveDueInputs();
  bool IsTimeUp() const;

 private:
  HighlightContextBase& context;
  const std::shared_ptr<const ReplayData> replay;
};

// For the record of an input that is given now.
ReplayMoment MomentOfInput(const HighlightContextBase& context, PlayerId player);

}  // namespace match
