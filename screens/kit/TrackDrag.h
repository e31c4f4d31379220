#pragma once

#include "base/math/Scalar.h"
#include "ui/events/Events.h"
#include "ui/input/DragUtil.h"
#include "ui/tree/Control.h"

namespace screens {

// How far along a track the pointer of a mouse or drag event is: 0 at the left end, 1 at the right one, and beyond.
inline float ProgressOnTrack(const ui::Control& track, const ui::EventArgument& argument) {
  const auto& mouse = ui::CastContext<ui::MouseEventContext>(argument.Context());
  const ui::UiVector3 local = track.Transform().ToLocalSpace(ui::ToUiVector3(mouse.position));
  return ui::DragUtil::NormalizeProgress(ui::ToUiVector2(local), track.Size(), ui::Orientation::Horizontal);
}

// Takes a slider's new progress, held between 0 and 1. Whether it has changed.
inline bool ChangeProgress(float& progress, float value) {
  value = value > 0 ? std::min(value, 1.0f) : 0;  // also for what is no number
  if (base::Approximately(progress, value)) return false;
  progress = value;
  return true;
}

}  // namespace screens
