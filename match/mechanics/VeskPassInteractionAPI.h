#pragma once

#include <memory>
#include <optional>

#include "football/decisions/PassInteractionAPI.h"
#include "match/FootballTypes.h"

namespace match {

class HighlightContextBase;

// Whether and how a defender gets to a pass that is about to be played, once he has noticed it. Until then he goes on
// as he does.
class VeskPassInteractionAPI {
 public:
  using Result = std::shared_ptr<football::FootballerAnimationQueryResult>;

  explicit VeskPassInteractionAPI(HighlightContextBase& context) : context(context) {}

  // Without a limit a forced interception drifts as far as it has to. Attempts need no time to notice.
  Result GetInteractionForPassData(football::Humanoid& humanoid, float interceptReactionTime,
                                   const football::PassData& pass, football::OpponentPassInteractionType type,
                                   std::optional<float> maxHorizontalOffsetPerSecond = {}) const;

 private:
  Result GetInterceptQueryResult(football::Humanoid& humanoid, float interceptReactionTime,
                                 const football::PassData& pass, float trapMaxHorizontalOffsetPerSecond) const;

  HighlightContextBase& context;
};

}  // namespace match
