#include "match/scene/GoalkeeperRainbowTarget.h"

#include <cmath>

#include "match/highlight/HighlightContextBase.h"
#include "match/settings/SimulationSettings.h"
#include "platform/render/Renderer.h"

namespace match {
void GoalkeeperRainbowTarget::Reset(float newTargetSize) {
  targetSize = newTargetSize;
  yellowPart->SetLocalScale({1, 1, 1});
  yellowPart->SetActive(false);
  greenPart->SetLocalScale({1, 1, 1});
  SetArc(0);
}

void GoalkeeperRainbowTarget::UpdateTime(float timeRatio) {
  SetArc(timeRatio * 360);
  yellowPart->SetActive(base::Approximately(timeRatio, 1));
}

void GoalkeeperRainbowTarget::UpdateScale(const HighlightContextBase& context) {
  const Vector2 goal = context.GoalSize();
  const float margin = GoalkeeperSettings::I().gkRainbowTarget.GetMaxOffsetToPost(targetSize, normalizedStat);
  const float fromMiddle = Distance(Node().Position(), {-HighlightContextBase::GoalLineX, goal.y / 2, 0});
  const float aside = std::min(fromMiddle / ((goal.x - 2 * margin) / 2), 1.f);
  const float green = Lerp(GoalkeeperSettings::I().gkRainbowTarget.greenTargetSize, aside, normalizedStat);
  const float yellow = GoalkeeperSettings::I().gkRainbowTarget.yellowTargetSize.Evaluate(aside);
  greenPart->SetLocalScale({green, green, 1});
  if (timerPart) timerPart->SetLocalScale({green, green, 1});
  yellowPart->SetLocalScale({yellow, yellow, 1});
}

void GoalkeeperRainbowTarget::SetArc(float degrees) {
  auto* picture = timerPart ? timerPart->GetComponent<platform::Renderer>() : nullptr;
  if (picture) picture->OwnMaterial().SetFloat("_Arc2", degrees);
}

}  // namespace match
