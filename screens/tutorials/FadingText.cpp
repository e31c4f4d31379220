#include "screens/tutorials/FadingText.h"

#include <algorithm>

namespace screens {

void FadingText::Tick(ui::Label& label, float realSeconds) {
  const float step = realSeconds / seconds;
  if (label.Text() == text) {
    if (!text.empty() && owner.Alpha() < 1) owner.SetAlpha(std::min(owner.Alpha() + step, 1.f));
    return;
  }
  if (owner.Alpha() > 0) return owner.SetAlpha(std::max(owner.Alpha() - step, 0.f));
  label.SetText(text);
}

}  // namespace screens
