#pragma once

#include <memory>

#include "base/Describe.h"
#include "base/Handle.h"
#include "football/ball/PhysicalBall.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace football {

void Describe(base::Description<SimulationParams>& type);

// A ball that flies in a scene without a match.
//
//   LooseBall ball(match::AddBall().Node());
//   ball.Replace().Kick(kick);
//   ball.Advance(platform::Time().Delta());  // in each frame
//
// It moves in whole ticks. Time that makes none counts for the next frame, so it flies alike at any frame rate.
class LooseBall {
 public:
  explicit LooseBall(platform::SceneNode& shown) : shown(&shown) {}

  // A new one in the place of the old, at rest on the centre spot.
  PhysicalBall& Replace(const SimulationParams& params = SimulationParams::DefaultWithMagnus());
  PhysicalBall* Body() const { return body.get(); }  // none before the first

  int32_t Advance(float seconds);          // how many ticks it was
  void Show() const;                       // its node goes where it is
  void Restart() { rest = 0, ticks = 0; }  // its flight begins now
  float FlightTime() const { return float(ticks) * TickDuration; }

 private:
  base::Handle<platform::SceneNode> shown;
  std::unique_ptr<PhysicalBall> body;
  float rest = 0;
  int32_t ticks = 0;
};

}  // namespace football
