/*
 * Narrows the general player to one whose body is driven by a DravelFootballerAnimationController.
 * The constructor takes a controller of that type and hands it to the base; AnimationController
 * gets it back from there, and the question about turns is answered from the clip it plays.
 */
#pragma once

#include "football/animation/DravelFootballerAnimationController.h"
#include "football/match/BaseFootballPlayer.h"

namespace football {

class Humanoid;

// A field player.
class FootballPlayer final : public BaseFootballPlayer {
 public:
  FootballPlayer(FootballMatchContext& context, FEStateCollector& collector, PlayerId id, football::Player* player,
                 ProtoHumanoid* humanoid, DravelFootballerAnimationController& controller)
      : BaseFootballPlayer(context, collector, id, player, humanoid, controller) {}

  // The cast is unchecked. It holds as long as the base returns the controller that the
  // constructor gave it.
  DravelFootballerAnimationController& AnimationController() const {
    return static_cast<DravelFootballerAnimationController&>(BaseAnimationController());
  }

  // The comparison is exact: a clip that ends at any angle but zero counts as a turn, to either
  // side.
  bool IsTurnInProgress() const { return AnimationController().Playing().outOrientation != 0; }
  SpeedCategory CurrentDesiredOutspeed() const;  // throws while he has nothing to do

  bool IsPassingOrShooting() const override;
  NextContactAnimationInfo GetNextContactAnimation() const override;
  DravelTransform PredictPositionOrientation(float seconds, BonePositions* outBones = nullptr) const override;
  DravelTransform PredictPositionOrientation(float seconds,
                                             const std::shared_ptr<DravelFootballerAnimationCommand>& command,
                                             BonePositions* outBones = nullptr) const;
};

void VisitField(StateFields& fields, FootballPlayer*& player);

}  // namespace football
