#pragma once

#include <memory>
#include <vector>

#include "match/intents/MovementIntentCommands.h"
#include "match/mechanics/VeskPassInteractionAPI.h"

namespace match {

// Decides as soon as a pass begins whether a defender cuts it out. Those are asked who stand in a triangle that opens
// from the passer to the tapped point and see the ball; where nobody stands in it, all who are nearer to its end than
// the receiver.
class InterceptSystem {
 public:
  explicit InterceptSystem(HighlightContextBase& context) : context(context), interactions(context) {}

  // The first to get there, or none. The pass learns of the triangle.
  std::shared_ptr<InterceptIntentCommand> TryIntercept(PassIntentCommand& pass);

  static Triangle2 CalculateInterceptTriangle(Vector3 passer, Vector2 passTapPosition);
  bool CanSeeBall(PlayerId opponent, Vector3 ballPosition) const;

 private:
  using Command = std::shared_ptr<InterceptIntentCommand>;

  std::vector<Command> CalculateInterceptCommands(const PassIntentCommand& pass, const Triangle2& triangle) const;
  bool CanAct(PlayerId player) const;
  bool IsInZone(PlayerId player, const Triangle2& triangle) const;
  Command Ask(PlayerId opponent, const PassIntentCommand& pass) const;
  Command Weaken(const Command& command, const PassIntentCommand& pass) const;

  HighlightContextBase& context;
  VeskPassInteractionAPI interactions;
};

}  // namespace match
