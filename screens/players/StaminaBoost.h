#pragma once

#include <algorithm>
#include <cmath>

#include "base/Callback.h"
#include "model/squad/PlayerDataWrapper.h"

namespace screens {

// How far a player is to be rested at once, in steps. Each costs a booster, or tokens once the user's boosters are
// used up.
class StaminaBoost {
 public:
  StaminaBoost() = default;
  StaminaBoost(int32_t stamina, int32_t gainOfStep, int64_t ownedBoosters, float tokensForBooster)
      : stamina(stamina), gainOfStep(gainOfStep), ownedBoosters(ownedBoosters), tokensForBooster(tokensForBooster) {}
  static StaminaBoost For(const model::PlayerDataWrapper& player);  // of the user, with what he owns

  // He, or what the user owns, has changed: as many steps as are still of use.
  void Follow(const model::PlayerDataWrapper& player);

  int32_t Before() const { return After(steps - 1); }  // the last step
  int32_t After() const { return After(steps); }       // all of them
  int32_t Boosters() const { return int32_t(std::min<int64_t>(steps, ownedBoosters)); }
  int32_t Tokens() const { return int32_t(std::ceil(tokensForBooster * float(steps - Boosters()))); }
  int64_t BoostersLeft() const { return ownedBoosters - Boosters(); }
  bool HasBoosters() const { return ownedBoosters > 0; }

  bool CanAdd() const { return gainOfStep > 0 && After() < model::PlayerDataWrapper::MaxStamina; }
  bool CanReduce() const { return steps > 1; }
  void Add() { steps += CanAdd(); }
  void Reduce() { steps -= CanReduce(); }

  // Rests him, unless something is missing; then the user is told, and false comes at once. The callback hears how it
  // ended.
  bool Buy(const model::PlayerDataWrapper& player, base::Callback<void(bool)> callback) const;

 private:
  int32_t After(int32_t count) const {
    return std::min(stamina + count * gainOfStep, model::PlayerDataWrapper::MaxStamina);
  }

  int32_t stamina = 0, gainOfStep = 0, steps = 1;
  int64_t ownedBoosters = 0;
  float tokensForBooster = 0;
};

}  // namespace screens
