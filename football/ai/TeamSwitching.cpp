#include "football/ai/AISystem.h"
#include "football/ai/HumanGamer.h"
#include "football/ai/Player.h"
#include "football/ai/Team.h"
#include "football/ball/BallController.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/EnumerableExtensions.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

// Who of a team is its player on the ball, or next on it.
namespace football {

Player* Team::GetBestPossessionPlayer() const {
  football::Player* best = nullptr;
  for (football::Player* player : players) {
    if (!player->IsActive() || player->IsGoalkeeper()) continue;
    if (player->HasBall()) return player;
    if (!best || player->GetTimeNeededToGetToBall_ms() < best->GetTimeNeededToGetToBall_ms()) best = player;
  }
  return best;
}

Player* Team::GetBestPlayerForSwitching() const {
  if (humanGamer) return humanGamer->GetBestPlayerForSwitching();

  // Whoever has the ball, or is about to receive it.
  football::Player* onBall = aiSystem.PlayerWithBall();
  if (!onBall)
    if (const auto pass = MatchContext().passContext->ActivePass()) onBall = pass->receiver->AIPlayer();
  if (onBall && &onBall->Team() == this) return onBall;

  const bool isChased = !HasPossession() && onBall && onBall->FootballPlayer().GetNextContactAnimation().IsValid();
  football::Player* candidate = isChased ? GetBestPlayerToSwitch(*onBall) : GetBestPossessionPlayer();
  const football::Player& designated = DesignatedTeamPossessionPlayer();
  if (!candidate || candidate == &designated) return nullptr;

  float ratio = (candidate->GetTimeNeededToGetToBall_ms() + 600) / (designated.GetTimeNeededToGetToBall_ms() + 600);
  if (candidate->HasPossession()) ratio *= 0.5f;
  if (designated.HasPossession()) ratio *= 2;
  const bool isFirstTick = std::abs(aiSystem.ActualTime_ms()) < 0.1f;
  const bool shouldSwitch =
      ratio < 0.9f || isFirstTick || (!HasPossession() && ShouldSwitchInDefence()) || candidate->HasBall();
  return shouldSwitch ? candidate : nullptr;
}

// The nearest to where the opponent touches the ball next. Whoever staggers has further to go.
Player* Team::GetBestPlayerToSwitch(const football::Player& opponent) const {
  const NextContactAnimationInfo contact = opponent.FootballPlayer().GetNextContactAnimation();
  const Vector3 place = contact.IsValid() ? contact.position : MatchContext().ballController->GetPosition();
  PlayerList closest;
  GetClosestPlayers(place, closest, 3, nullptr, true);
  if (closest.empty()) return nullptr;
  return MinObject(closest, [&](const football::Player* player) {
    return Distance(player->Position(), place) * (player->FootballPlayer().Staggered() ? 2.5f : 1);
  });
}

// Nobody is on the ball for certain, or the opponent has left the designated player behind.
bool Team::ShouldSwitchInDefence() const {
  const football::Player* carrier = aiSystem.PlayerWithBall();
  if (!carrier || MatchContext().passContext->IsPassInProgress()) return true;
  const football::Player& designated = DesignatedTeamPossessionPlayer();
  return carrier->IsInFront(designated) && carrier->IsPlayerCloserToOpponentGoalByMeters(designated, 1) &&
         Distance(carrier->Position(), designated.Position()) >= 5;
}

}  // namespace football
