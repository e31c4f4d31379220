#pragma once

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

}  // namespace screens
