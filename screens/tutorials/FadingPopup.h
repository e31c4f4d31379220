#pragma once

#include "ui/motion/Animation.h"
#include "ui/overlays/DisplayableControl.h"

namespace screens {

// Gives a popup its animations: it fades in when it opens, and out when it closes.
inline void FadeInAndOut(ui::DisplayableControl& popup) {
  const auto fade = [&popup](float from, float to) {
    const auto animation = std::make_shared<ui::Animation>();
    animation->startValue = from;
    animation->endValue = to;
    animation->duration = 0.3f;
    animation->onProgress = {&popup, &ui::Control::SetAlpha};
    popup.AutoDispose(animation);
    return animation;
  };
  popup.SetOpenAnimation(fade(0, 1));
  popup.SetCloseAnimation(fade(1, 0));
}

}  // namespace screens
