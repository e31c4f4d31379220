#pragma once

#include <optional>

#include "football/behaviours/HuntBaseMovementBehaviour.h"
#include "match/highlight/VeskPlayerController.h"

namespace match {

// Finds what a defender can do against the player with the ball at this moment. Each has one.
class VeskTackleResolver {
 public:
  using Command = std::optional<football::PlayerCommand>;

  VeskTackleResolver(HighlightContextBase& context, football::Player& player);

  // The tackle that the context's TackleContext wants, and then true; or else he marks.
  bool ResolveTackle(football::PlayerCommandQueue& commandQueue);
  Command TryTackle(bool isSlidingTackle);  // from the front only
  Command TrySimpleMarking(PlayerId attackerId);
  Command TryMovement(const football::InputVelocity& input);
  Command TryHunting(const football::InputVelocity& input);
  // Binds his place in the team's plan to the attacker, where that one is at least so far away.
  Command TryMarking(float minimumDistanceFromTheAttacker);

 private:
  HighlightContextBase& context;
  football::Player& player;
  football::HuntBaseMovementBehaviour huntMovement;
};

}  // namespace match
