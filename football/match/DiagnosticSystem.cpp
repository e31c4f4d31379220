/*
 * Adds a diagnostic system to a running match's own list or takes it out again, with the back
 * pointer telling whether there is a match to leave.
 */
#include "football/match/DiagnosticSystem.h"

#include "football/match/FootballMatch.h"

namespace football {

void DiagnosticSystem::Attach(FootballMatch& match) {
  footballMatch = &match;
  auto& systems = match.DiagnosticSystems();
  // Throws std::bad_weak_ptr unless a shared_ptr already owns this object.
  const auto self = shared_from_this();
  if (std::find(systems.begin(), systems.end(), self) == systems.end()) systems.push_back(self);
}

void DiagnosticSystem::Detach() {
  if (!footballMatch) return;
  std::erase(footballMatch->DiagnosticSystems(), shared_from_this());
  footballMatch = nullptr;
}

FootballMatchContext* DiagnosticSystem::MatchContext() const {
  return footballMatch ? &footballMatch->MatchContext() : nullptr;
}

}  // namespace football
