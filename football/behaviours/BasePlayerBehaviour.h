#pragma once

#include "football/ai/MentalImage.h"
#include "football/ai/Player.h"
#include "football/match/FootballMatchContext.h"

namespace football {

struct ProxyAiSettings;

// Something that a player may come to do: pass, shoot, dribble, run. Each player has one of each behaviour, and all of
// them share his PlayerCommandResolverState. A behaviour appends the commands that it would like to the queue of the
// tick, or nothing.
class BasePlayerBehaviour {
 public:
  BasePlayerBehaviour(Player& player, PlayerCommandResolverState& resolverState)
      : player(player), resolverState(resolverState) {}
  virtual ~BasePlayerBehaviour() = default;
  BasePlayerBehaviour(const BasePlayerBehaviour&) = delete;
  BasePlayerBehaviour& operator=(const BasePlayerBehaviour&) = delete;

  // The chance, from 0 to 1, that nobody touches a pass or shot of that flight time on its way.
  static float GetKickOdds(const Player& player, Vector3 target, e_FunctionType kind, float duration);

 protected:
  FootballMatchContext& MatchContext() const { return player.MatchContext(); }
  football::AISystem& AISystem() const { return player.AISystem(); }
  football::Team& Team() const { return player.Team(); }
  const football::MentalImage& MentalImage() const { return player.MentalImage(); }
  BaseFootballPlayer& FootballPlayer() const { return player.FootballPlayer(); }
  PlayerController& Controller() const { return player.GetController(); }
  football::ForceSpotCalculator& ForceSpotCalculator() const { return player.ForceSpotCalculator(); }
  const football::ProxyAiSettings& ProxyAiSettings() const { return *MatchContext().proxyAiSettings; }
  ActionRiggingContext& RiggingContext() const { return player.RiggingContext(); }

  bool HasBestPossession() const { return player.HasPossession() && player.PossessionAmount() >= 1; }
  bool TeamHasBestPossession() const;
  // Ten metres ahead in that direction, of where he will be in so many seconds.
  Vector3 LookAheadPoint(float seconds, Vector3 direction) const;
  // Takes the ball of that kick, or a loose one, and goes on as the input says. He hurries to be there first.
  PlayerCommand CreateTrapCommand(const InputVelocity& input, std::shared_ptr<IKickData> kick, bool hurry) const;

  Player& player;
  PlayerCommandResolverState& resolverState;
};

}  // namespace football
