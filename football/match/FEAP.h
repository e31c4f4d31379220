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
  // won't do; the match before is kept then.
  static void SetupRevaziroVivari(const RevaziroVivariConfig& engineConfig);

  static RevaziroVivariAPI* API() { return api.get(); }  // none before the first match
  // For those who go on after a tick in which the match may have been replaced.
  static std::shared_ptr<RevaziroVivariAPI> SharedAPI() { return api; }
  static void ResetState();

  // Gives every match that is shown its overlays. The game has none; developers' programs set it before the first
  // match.
  using DebugServiceFactory = base::Callback<std::shared_ptr<DebugService>(const RevaziroVivariAPI::PlayerViews&)>;
  static DebugServiceFactory debugServices;
  static std::shared_ptr<DebugService> CreateDebugService(const RevaziroVivariAPI::PlayerViews& views);

 private:
  static std::shared_ptr<RevaziroVivariAPI> api;
};

}  // namespace football
