#pragma once

#include <memory>

#include "football/animation/AnimationTypes.h"
#include "football/match/PlayerId.h"

namespace football {

class FootballPlayer;
class Player;
struct BallContactDescriptor;
struct DribbleOption;

// The game's hand in what its players do: it makes them do something else at once, whatever they were about. Only for
// a match whose players think.
namespace Helpers {

// He doesn't kick the ball that he is about to kick: he takes it along. The orientation is that of the pitch.
void ForceTransitionKickToDribble(FootballPlayer& player, SpeedCategory speed, float orientation);

// He turns about himself with the ball, and leaves an opponent behind: to the left, or mirrored to the right.
void ForceTransitionSpinDribble(FootballPlayer& player, bool isMirrored);

// The direction is relative to his facing.
void ForceStagger(FootballPlayer& player, float staggerDirectionLocal, PlayerSpecialActionType staggerType);

// A dribble that way, or none.
std::shared_ptr<DribbleOption> GetSimpleDribbleOption(Player& player, SpeedCategory speed, float orientation);

// Stages one tackle whose outcome is decided beforehand. Whoever plays the two players tells it when the tackle begins
// and what became of it.
class TackleOrchestrationContext {
 public:
  enum class TacklePhase : int32_t { None, Started, Finished };

  // The type is that of a standing or a sliding tackle.
  TackleOrchestrationContext(PlayerId tacklingPlayerId, PlayerId targetPlayerId, football::TrickType trickType,
                             BallContactType tackleType, bool tackleSuccessful)
      : tacklingPlayerId(tacklingPlayerId),
        targetPlayerId(targetPlayerId),
        trickType(trickType),
        tackleType(tackleType),
        tackleSuccessful(tackleSuccessful) {}

  PlayerId TacklingPlayerId() const { return tacklingPlayerId; }
  PlayerId TargetPlayerId() const { return targetPlayerId; }
  football::TrickType TrickType() const { return trickType; }
  BallContactType TackleType() const { return tackleType; }
  bool TackleSuccessful() const { return tackleSuccessful; }
  TacklePhase Phase() const { return phase; }

  // Both are known before the tackle begins.
  void RegisterTackler(FootballPlayer& player) { tacklingPlayer = &player; }
  void RegisterTarget(FootballPlayer& player) { targetPlayer = &player; }

  // Each throws when it is not its turn.
  void TackleInitiated();
  void TackleFinished(BallContactDescriptor& descriptor);  // of the tackler's contact, which it changes

 private:
  void Require(TacklePhase expected, const char* operation) const;
  void SpinAway();

  const PlayerId tacklingPlayerId;
  const PlayerId targetPlayerId;
  const football::TrickType trickType;
  const BallContactType tackleType;
  const bool tackleSuccessful;
  TacklePhase phase = TacklePhase::None;
  FootballPlayer* tacklingPlayer = nullptr;
  FootballPlayer* targetPlayer = nullptr;
};

constexpr auto EnumNames(TackleOrchestrationContext::TacklePhase) {
  using enum TackleOrchestrationContext::TacklePhase;
  return std::to_array<base::EnumName<TackleOrchestrationContext::TacklePhase>>(
      {{None, "None"}, {Started, "Started"}, {Finished, "Finished"}});
}

}  // namespace Helpers

}  // namespace football
