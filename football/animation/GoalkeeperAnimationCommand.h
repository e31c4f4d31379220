#pragma once

#include <memory>

#include "base/FixedList.h"
#include "football/animation/AnimationTypes.h"
#include "football/match/MatchMemory.h"
#include "football/match/MatchTypes.h"
#include "football/match/SerializationStream.h"

namespace football {

// What a goalkeeper is asked to do in one tick. As with footballers, commands carry a facing of the pitch and the state
// machine the turn that is still to be made.
struct DravelGoalkeeperStateMachineParameters {
  float speed = 0;  // m/s
  float orientation = 0;
  float direction = 0;  // of the motion, relative to the facing
  GoalkeeperBallContactType ballContactType = GoalkeeperBallContactType::None;
  int32_t ballContactSideDistance = 0;  // a band, -5 to 5 for dives
  int32_t ballContactHeight = 0;        // a band, 0 to 10
  int32_t animationVariantSeed = 0;
  ForceAnimationInterruptType animationInterruptType = ForceAnimationInterruptType::None;
  GoalkeeperStance stance = GoalkeeperStance::Low;
  float timeStretchFactor = 1;

  bool IsStop() const { return speed == 0; }
  DravelGoalkeeperStateMachineParameters MirroredClone() const;
  void RotateByAngle(float degrees);

  void VisitFields(StateFields& fields);

  friend bool operator==(const DravelGoalkeeperStateMachineParameters&,
                         const DravelGoalkeeperStateMachineParameters&) = default;
};

struct GoalkeeperAnimationCommandEntry {
  float time = 0;         // of the match, from which it applies
  float finishTime = -1;  // when not set
  DravelGoalkeeperStateMachineParameters parameters;

  void VisitFields(StateFields& fields);
};

// What a goalkeeper's animation is to do over the coming seconds. It is shared and means itself, as a footballer's
// command does: hold it by shared_ptr, and copy it only to get another command.
class DravelGoalkeeperAnimationCommand final : public SerializableObject {
 public:
  base::FixedList<GoalkeeperAnimationCommandEntry, 8> entries;  // in ascending time

  // A drift that is added to the goalkeeper's position from the start time up to before the end time.
  Vector3 horizontalOffsetPerSecond;
  float horizontalOffsetStartTime = 0;
  float horizontalOffsetEndTime = 0;

  bool ballContactSuccess = false;  // the contact catches or deflects the ball
  bool ballContactAborted = false;  // somebody else was there first
  GoalkeeperDeflectType enforcedDeflectType = GoalkeeperDeflectType::None;

  void AddEntry(float time, const DravelGoalkeeperStateMachineParameters& parameters);

  // As with footballers' commands.
  DravelGoalkeeperStateMachineParameters* GetParametersForTime(float time);
  GoalkeeperAnimationCommandEntry* KickEntry();  // the first with a contact, or none
  GoalkeeperAnimationCommandEntry* LastEntry();  // or none
  bool IsKickCommand() { return KickEntry() != nullptr; }
  float FinishExecutionTime() const;  // throws without entries
  float HorizontalOffsetDuration() const { return horizontalOffsetEndTime - horizontalOffsetStartTime; }

  std::string_view ClassName() const override { return "DravelGoalkeeperAnimationCommand"; }
  void VisitFields(StateFields& fields) override;

  // Entries, drift, its end, and what becomes of the contact.
  friend bool operator==(const DravelGoalkeeperAnimationCommand& a, const DravelGoalkeeperAnimationCommand& b);
};

}  // namespace football
