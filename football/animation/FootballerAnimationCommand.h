#pragma once

#include <memory>
#include <optional>

#include "base/FixedList.h"
#include "football/animation/FootballerParameters.h"
#include "football/ball/KickDescriptor.h"
#include "football/match/MatchMemory.h"
#include "football/match/PlayerStatsModel.h"
#include "football/match/Time.h"

namespace football {

struct FootballerAnimationCommandEntry {
  float time = 0;                                     // of the match, from which it applies
  DravelFootballerStateMachineParameters parameters;  // with angles of the pitch

  std::string ToString() const;
  void VisitFields(StateFields& fields);
};

// What a field player's animation is to do over the coming seconds.
//
//   auto command = memory.New<DravelFootballerAnimationCommand>();
//   command->playerBehaviourType = BehaviourType::Intercept;
//   command->AddEntry(now, run);
//   command->AddEntry(contactTime, trap);
//
// The solver that makes a command, the decisions and the animation controller share one object: who waits for a
// contact, or aborts it, means this command and no equal one. So hold it by shared_ptr, and copy it only by Clone.
class DravelFootballerAnimationCommand final : public SerializableObject {
 public:
  using Entries = base::FixedList<FootballerAnimationCommandEntry, 12>;

  BehaviourType playerBehaviourType = BehaviourType::Unknown;
  Entries entries;  // in ascending time: their builders see to it

  // A drift that is added to the player's position from the start time up to before the end time, give or take half a
  // tick.
  Vector3 horizontalOffsetPerSecond;
  float horizontalOffsetStartTime = 0;
  float horizontalOffsetEndTime = 0;

  Vector3 reachedPosition;   // where the player is when the command completes
  float completionTime = 0;  // the ball's contact, or the arrival

  std::shared_ptr<KickDescriptor> kickDescriptor;  // how the ball leaves the contact
  // The command whose contact this one waits for: a passer's kick, the dribble of a tackled player.
  std::shared_ptr<DravelFootballerAnimationCommand> ballContactDependency;
  bool isBallContactAborted = false;  // the animation plays on, but the contact fails

  const std::optional<PlayerStatsModel>& Stats() const { return stats; }
  void SetStats(const PlayerStatsModel& value);  // throws for statistics that are not valid

  void AddEntry(float time, const DravelFootballerStateMachineParameters& parameters);

  // Those of the latest entry that has begun, give or take half a tick; before the first, the first one's. None only
  // for a command without entries.
  DravelFootballerStateMachineParameters* GetParametersForTime(float time);

  // The first entry of its kind, or none.
  FootballerAnimationCommandEntry* KickEntry();
  FootballerAnimationCommandEntry* DribbleEntry();
  FootballerAnimationCommandEntry* TrapEntry();
  FootballerAnimationCommandEntry* TackleEntry();
  FootballerAnimationCommandEntry* BallContactEntry();
  FootballerAnimationCommandEntry* LastEntry();

  bool IsKickCommand() const { return Has(IsKick); }
  bool IsDribbleCommand() const { return Has(BallContactType::Dribble) && !IsKickCommand(); }
  bool IsTrapCommand() const { return Has(BallContactType::Trap) && !IsKickCommand(); }
  bool IsTackleCommand() const { return Has(IsTackle); }
  bool IsBallContactCommand() const { return Has(IsBallContact); }
  bool IsLocomotionCommand() const;
  bool IsTwoTouch() const;
  bool BallContactCanBeDelayed() const;

  // The drift in the tick at that time.
  Vector3 HorizontalOffsetAt(const AnimationTime& time) const {
    const bool drifts =
        horizontalOffsetStartTime - HalfTick <= time.time && time.time < horizontalOffsetEndTime - HalfTick;
    return drifts ? horizontalOffsetPerSecond * time.deltaTime : Vector3();
  }
  float HorizontalOffsetDuration() const { return horizontalOffsetEndTime - horizontalOffsetStartTime; }
  Vector3 HorizontalOffset() const { return horizontalOffsetPerSecond * HorizontalOffsetDuration(); }

  // Throws without a contact to delay.
  void DelayBallContactEntry(float receiveTimeDelay);

  // Forgets kick, abort and what the entries ask for; their times and the kind of command stay.
  void Reset();

  // Another command that asks for the same. Its kick is another one too, so with a kick it isn't equal to this.
  std::shared_ptr<DravelFootballerAnimationCommand> Clone(MatchMemory& memory) const;

  std::string ToString() const;

  std::string_view ClassName() const override { return "DravelFootballerAnimationCommand"; }
  void VisitFields(StateFields& fields) override;

  // Entries, drift, place and time of completion, and the very same kick.
  friend bool operator==(const DravelFootballerAnimationCommand& a, const DravelFootballerAnimationCommand& b);

 private:
  bool Has(bool (*isOfKind)(BallContactType)) const;
  bool Has(BallContactType type) const;
  FootballerAnimationCommandEntry* Find(bool (*isOfKind)(BallContactType));

  std::optional<PlayerStatsModel> stats;
};

// A shoulder against another player, on its own animation layer.
struct DravelFootballerJostleCommand {
  float endTime = 0;    // of the match; the controller drops the command then
  float direction = 0;  // of the other player, from this one's facing
  bool alt = false;     // each of the two plays another variant

  void VisitFields(StateFields& fields);
};

}  // namespace football
