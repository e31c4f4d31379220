#pragma once

namespace screens {

// What flies out of packs, into wallets and over a goal, each with a PackOpeningVfxView, and the fire of players whom
// the season makes better:
//
//   RegisterRewardEffects();
//   control3D->SetSource(OpenedPackEffect);
inline constexpr const char* OpenedPackEffect = "PackOpen/packOpenVFX_blueprint.blueprint";
inline constexpr const char* FlyingCurrencyEffect = "Blueprints/FlyingCurrencyBlueprint.blueprint";
inline constexpr const char* GoalEffect = "VfxUI/Match/goalScored_vfx.blueprint";
inline constexpr const char* BuffEffect = "VfxUI/BoostedPlayerVFX/boostedPlayerVfx_blueprint.blueprint";
void RegisterRewardEffects();

}  // namespace screens
