#pragma once

#include <memory>

#include "match/FootballTypes.h"

namespace football {
class Player;
}

namespace match {

class HighlightContextBase;
class IntentCommand;

// Sends a defender against the player with the ball, and draws beforehand what will come of it: whether he tackles at
// all, standing or sliding, and whether he wins the ball. That lies in the context's TackleContext.
class TackleSystem {
 public:
  using Command = std::shared_ptr<IntentCommand>;

  explicit TackleSystem(HighlightContextBase& context) : context(context) {}

  // The defender's command, or none where nobody is there. He tackles at once, or when the player gets the ball.
  Command TryTackle(football::Player& playerToGetTackled);
  Command PrepareTackle(football::Player& playerToGetTackled);

  // Who stands between him and the goal, before others; the nearest. Nobody who is nearer to the halfway line than he.
  PlayerId GetPlayerToDefend(football::Player& playerToGetTackled) const;
  void SetTackleContext(PlayerId defender, PlayerId playerToGetTackled);
  static float CalculateTackleSuccessChance(PlayerId defender, PlayerId playerToGetTackled);

 private:
  template <class Prepared>
  Command Challenge(football::Player& playerToGetTackled);

  HighlightContextBase& context;
};

}  // namespace match
