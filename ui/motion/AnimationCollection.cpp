/*
 * Tells the file reader under which names the fields of an animation file are found, and answers
 * how long an animation lasts and which one a trigger starts. End times are gathered upwards: a
 * control's from its properties, a triggered animation's from its controls.
 */
#include "ui/motion/AnimationCollection.h"

#include "base/Describe.h"

namespace ui {
namespace {

template <class Parts>
float LatestEnd(const Parts& parts) {
  // Starting from 0 makes an animation without parts end at 0, and no end is ever negative. Parts
  // that end at 0.3 and 0.5 give 0.5.
  float end = 0;
  for (const auto& part : parts) end = std::max(end, part.GetEndTime());
  return end;
}

}  // namespace

void Describe(base::Description<ControlAnimation>& type) {
  type.Name("ControlAnimation").Field<&ControlAnimation::controlPath>("ControlPath");
  type.Field<&ControlAnimation::pathType>("PathType").Field<&ControlAnimation::properties>("Properties");
}
void Describe(base::Description<TriggeredAnimation>& type) {
  type.Name("TriggeredAnimation").Field<&TriggeredAnimation::triggerType>("TriggerType");
  type.Field<&TriggeredAnimation::triggerId>("TriggerId");
  type.Field<&TriggeredAnimation::controlAnimations>("ControlAnimations");
}
void Describe(base::Description<AnimationCollection>& type) {
  type.Name("AnimationCollection").Field<&AnimationCollection::name>("Name");
  type.Field<&AnimationCollection::triggeredAnimations>("TriggeredAnimations");
}

float ControlAnimation::GetEndTime() const { return LatestEnd(properties); }
float TriggeredAnimation::GetEndTime() const { return LatestEnd(controlAnimations); }

const TriggeredAnimation* AnimationCollection::MatchingTriggeredAnimation(TriggerType type, std::string_view id) const {
  const auto found = std::find_if(triggeredAnimations.begin(), triggeredAnimations.end(),
                                  [&](const auto& each) { return each.Matches(type, id); });
  // This points into the vector, so it holds only while the collection lives and its animations
  // aren't added to or removed.
  return found == triggeredAnimations.end() ? nullptr : &*found;
}

}  // namespace ui
