#pragma once

#include <memory>
#include <vector>

#include "football/match/SerializationStream.h"

namespace football {

class FootballerAnimationQueryResult;
class PassData;
class ShootData;

// A decided kick of a match: a pass or a shot, from the moment in which it is planned.
class IKickData : public SerializableObject {
 public:
  int32_t id = -1;  // given by the pass context when the kick is buffered
  bool ballWasKicked = false;

  virtual bool IsValid() const = 0;
  virtual bool IsHighBall() const = 0;
  virtual std::shared_ptr<FootballerAnimationQueryResult> KickResult() const = 0;  // the kicker's animation
  virtual void SetKickResult(std::shared_ptr<FootballerAnimationQueryResult> value) = 0;
  virtual float KickTime() const = 0;  // of the match
};

// Keeps account of the kick in flight. Actions buffer a kick when they begin, and start it when the ball is struck;
// whoever wins the ball clears it.
class MatchPassContext {
 public:
  MatchPassContext() { bufferedKicks.reserve(16); }

  void BufferKick(std::shared_ptr<IKickData> kick);
  void StartKick(std::shared_ptr<IKickData> kick);  // buffered or not
  void Clear();                                     // ids go on counting

  // None also when the kick in flight isn't valid any more.
  std::shared_ptr<IKickData> ActiveBallKick() const {
    return activeBallKick && activeBallKick->IsValid() ? activeBallKick : nullptr;
  }
  bool NoActiveKick() const { return !ActiveBallKick(); }

  // Call these without naming the type.
  template <class Pass = PassData>
  std::shared_ptr<Pass> ActivePass() const {
    return std::dynamic_pointer_cast<Pass>(ActiveBallKick());
  }
  template <class Shot = ShootData>
  std::shared_ptr<Shot> ActiveShootAtGoal() const {
    return std::dynamic_pointer_cast<Shot>(ActiveBallKick());
  }
  template <class Pass = PassData>
  bool IsPassInProgress() const {
    return ActivePass<Pass>() != nullptr;
  }

  std::shared_ptr<IKickData> GetKickData(int32_t id) const;  // in flight or buffered

  void VisitFields(StateFields& fields);

 private:
  int32_t nextKickActionId = 0;
  std::shared_ptr<IKickData> activeBallKick;
  std::vector<std::shared_ptr<IKickData>> bufferedKicks;
};

}  // namespace football
