#pragma once

#include "football/match/FootballEventListener.h"

// What one tick's log holds. It is valid for that tick only.
namespace match {

// The first event of that kind, or none.
template <class Event>
const Event* Get(const football::PerFrameEventsLog& log) {
  for (const auto& event : log)
    if (const auto* found = dynamic_cast<const Event*>(event.get())) return found;
  return nullptr;
}

template <class Event>
bool Has(const football::PerFrameEventsLog& log) {
  return Get<Event>(log) != nullptr;
}

}  // namespace match
