#include "screens/cards/BuffedPlayerVfx.h"

#include "screens/kit/RewardEffects.h"

namespace screens {

void BuffedPlayerVfx::Describe(base::Description<BuffedPlayerVfx>& type) {
  type.Name("BuffedPlayerVfx").Base<Control>();
  ui::SkinParts<&BuffedPlayerVfx::boosterPlayerVfx>(type);
}

void BuffedPlayerVfx::Show(bool isShown) {
  SetEnabled(isShown);
  SetVisible(isShown);
  RegisterRewardEffects();
  boosterPlayerVfx->SetSource(isShown ? BuffEffect : "");
}

}  // namespace screens
