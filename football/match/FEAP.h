#pragma once

#include <memory>

#include "football/match/RevaziroVivariAPI.h"
#include "football/match/RevaziroVivariConfig.h"

namespace football {

// Sets up the match that the game shows; there is one at a time. Matches that nobody looks at don't need it.
//
//   FEAP::SetupRevaziroVivari(config);
//   FEAP::API()->TickRevaziroVivari(now);
//   FEAP::API()->MatchContext();
class FEAP {
 public:
  // In place of the match before, which the game has disposed of. Throws, and reports why, where the configuration
  // won't do; the match before is kept then. The debug service, if any, outlives the match.
  static void SetupRevaziroVivari(const RevaziroVivariConfig& engineConfig, DebugService* debugService = nullptr);

  static RevaziroVivariAPI* API() { return api.get(); }  // none before the first match
  // For those who go on after a tick in which the match may have been replaced.
  static std::shared_ptr<RevaziroVivariAPI> SharedAPI() { return api; }
  static void ResetState();

 private:
  static std::shared_ptr<RevaziroVivariAPI> api;
};

}  // namespace football
