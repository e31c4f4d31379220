#include "screens/cards/BuffedPlayerVfx.h"

namespace screens {

void BuffedPlayerVfx::Describe(base::Description<BuffedPlayerVfx>& type) {
  type.Name("BuffedPlayerVfx").Base<Control>();
  ui::SkinParts<&BuffedPlayerVfx::boosterPlayerVfx>(type);
}

void BuffedPlayerVfx::Show(bool isShown) {
  SetEnabled(isShown);
  SetVisible(isShown);
}

}  // namespace screens
