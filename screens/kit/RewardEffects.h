#pragma once

namespace screens {

// What flies out of packs and into wallets, each with a PackOpeningVfxView:
//
//   RegisterRewardEffects();
//   control3D->SetSource(OpenedPackEffect);
inline constexpr const char* OpenedPackEffect = "PackOpen/packOpenVFX_blueprint.blueprint";
inline constexpr const char* FlyingCurrencyEffect = "Blueprints/FlyingCurrencyBlueprint.blueprint";
void RegisterRewardEffects();

}  // namespace screens
