#pragma once

#include "base/Handle.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace match {

class HighlightContextBase;

// The target that the user draws over his goal while he predicts a shot: a green core, which is the smaller the farther
// from the middle he puts it, a yellow ring around it once the time is up, and an arc that fills until then. A save is
// decided by the sizes that green and yellow part have here (RainbowTargetSettings), so a match without pictures needs
// this component and its three nodes as well.
class GoalkeeperRainbowTarget final : public platform::Behaviour {
 public:
  // Its children; the timer's picture has the material property "_Arc2".
  base::Handle<platform::SceneNode> greenPart;
  base::Handle<platform::SceneNode> yellowPart;
  base::Handle<platform::SceneNode> timerPart;

  float targetSize = 0;
  float normalizedStat = 0;  // the shooter's advantage over the goalkeeper, from 0 to 1

  void Initialize(float value) { normalizedStat = value; }
  void Reset(float newTargetSize);
  void UpdateTime(float timeRatio);  // of the time to choose that has passed
  void UpdateScale(const HighlightContextBase& context);

 private:
  void SetArc(float degrees);
};

}  // namespace match
