#include "football/match/FootballMatchContext.h"

#include "football/ball/BallAuthority.h"
#include "football/match/FootballPlayer.h"

namespace football {

FootballPlayer* FootballMatchContext::PlayerWithBall() const {
  const auto* controller = ballAuthority ? ballAuthority->PlayerWithBall() : nullptr;
  return controller ? controller->GetFootballPlayer() : nullptr;
}

}  // namespace football
