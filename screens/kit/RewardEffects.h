#pragma once

namespace screens {

// What flies out of packs, into wallets and over a goal, each with a PackOpeningVfxView:
//
//   RegisterRewardEffects();
//   control3D->SetSource(OpenedPackEffect);
inline constexpr const char* OpenedPackEffect = "PackOpen/packOpenVFX_blueprint.blueprint";
inline constexpr const char* FlyingCurrencyEffect = "Blueprints/FlyingCurrencyBlueprint.blueprint";
inline constexpr const char* GoalEffect = "VfxUI/Match/goalScored_vfx.blueprint";
void RegisterRewardEffects();

}  // namespace screens
