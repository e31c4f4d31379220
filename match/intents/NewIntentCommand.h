#pragma once

#include "football/match/FootballMatchContext.h"
#include "match/highlight/HighlightContextBase.h"

namespace match {

// Intent commands change while the match runs, so they live in its memory:
//
//   return NewIntentCommand<TackleIntentCommand>(Context(), PlayerId(), tackleOption);
template <class Command, class... Arguments>
std::shared_ptr<Command> NewIntentCommand(HighlightContextBase& context, Arguments&&... arguments) {
  return context.MatchContext().memory.New<Command>(context, std::forward<Arguments>(arguments)...);
}

}  // namespace match
