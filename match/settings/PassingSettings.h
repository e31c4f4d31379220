#pragma once

#include "match/settings/StatRange.h"

namespace match {

// How the passes of a highlight are found.
struct PassingSettings {
  static const PassingSettings& I();  // those of SimulationSettings

  float maxErrorPerSecondForPass = 1.25f;  // metres by which a receiver may drift to the ball in a second
  // How high a lofted pass flies at least and at most, by its length over the ground.
  platform::Curve passDistanceToMinHightForHighBall;
  platform::Curve passDistanceToMaxHightForHighBall;
  float tapOnPlayerThreshold = 1;       // metres: a tap as near as that means the player himself
  float distanceForOneTouchShoot = 20;  // metres from the goal, within which a pass is meant to be shot at once
  float initialReceiveTime = 1;  // seconds in which whoever begins with the ball runs on before he stops to think
  StatRange<float> receiveTime;  // the same after a pass, by the passer's skill; 0 would never end
};

void Describe(base::Description<PassingSettings>& type);

}  // namespace match
