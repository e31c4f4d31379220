/*
 * Ties the general player to a DravelGoalkeeperAnimationController: the constructor takes a
 * controller of that type and passes it to the base, which is what lets AnimationController cast
 * it back without a check.
 */
#pragma once

#include "football/animation/DravelGoalkeeperAnimationController.h"
#include "football/match/BaseFootballPlayer.h"

namespace football {

class Goalkeeper final : public BaseFootballPlayer {
 public:
  Goalkeeper(FootballMatchContext& context, FEStateCollector& collector, PlayerId id, football::Player* player,
             ProtoHumanoid* humanoid, DravelGoalkeeperAnimationController& controller)
      : BaseFootballPlayer(context, collector, id, player, humanoid, controller) {}

  DravelGoalkeeperAnimationController& AnimationController() const {
    return static_cast<DravelGoalkeeperAnimationController&>(BaseAnimationController());
  }
};

void VisitField(StateFields& fields, Goalkeeper*& player);

}  // namespace football
