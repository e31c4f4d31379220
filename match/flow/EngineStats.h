#pragma once

#include <vector>

#include "base/Describe.h"
#include "core/registry/SingletonDataAssetResources.h"
#include "football/match/PlayerStatsModel.h"

namespace core {
class Random;
}
namespace model {
class PlayerDataWrapper;
}

// How good players are, for the football engine: measured against the other team, from 0 to 1.
namespace match {

struct FENormalizedStats {
  float speed = 0;
  float shootingAccuracy = 0;
  float shootingPower = 0;
  float ballGuarding = 0;
  float interceptions = 0;
  float markingCapability = 0;
  float slidingTackle = 0;
  float standingTackle = 0;
  float passAccuracy = 0;
  float closingSpeed = 0;
  float divingSpeed = 0;
  float positioning = 0;
  float prediction = 0;
  float reflexes = 0;

  static FENormalizedStats All(float value);
  static FENormalizedStats Random(core::Random& random, float minimum, float maximum);
  // A player twenty points below the opponents' rating has 0, one twenty above it 1.
  static FENormalizedStats Of(const model::PlayerDataWrapper& player, int32_t opponentAverageOvr);

  float Goalkeeping() const;
  float AverageValue() const;
};
void Describe(base::Description<FENormalizedStats>& type);

// From 0 to 1 between two values, and beyond them in the same way.
struct StatMapping {
  float minValue = 0;
  float maxValue = 0;

  float Map(float value) const { return minValue + (maxValue - minValue) * value; }
};
struct AsymetricStatMapping {
  float minValue = 0;
  float midValue = 0;  // at 0.5
  float maxValue = 0;

  float Map(float value) const {
    return value < 0.5f ? minValue + 2 * value * (midValue - minValue)
                        : midValue + 2 * (value - 0.5f) * (maxValue - midValue);
  }
};

// Between which of the engine's numbers the weakest and the best lie. While it is being tuned, all play alike: skill
// and the choice of highlights decide a match.
struct FEStatsMappings : core::SingletonDataAssetResources<FEStatsMappings> {
  AsymetricStatMapping runSpeed;
  AsymetricStatMapping sprintSpeed;
  AsymetricStatMapping dribbleJogSpeed;
  AsymetricStatMapping dribbleRunSpeed;
  AsymetricStatMapping dribbleSprintSpeed;
  StatMapping locomotionFakeAccelerationFactor;
  StatMapping locomotionFrom0AccelerationFactor;
  StatMapping dribbleAccelerationFactor;
  StatMapping shootingAccuracy;
  StatMapping shootingPower;
  AsymetricStatMapping passAccuracy;
  StatMapping interceptionPredictionTime;
  StatMapping markingCapability;
  StatMapping standingTackle;
  StatMapping slidingTackle;
  StatMapping ballGuarding;
  StatMapping goalkeeping;

  football::PlayerStatsModel Remap(const FENormalizedStats& normalizedStats) const;

  static void Describe(base::Description<FEStatsMappings>& type);
};

void Describe(base::Description<StatMapping>& type);
void Describe(base::Description<AsymetricStatMapping>& type);

std::vector<football::PlayerStatsModel> MapStats(const std::vector<std::shared_ptr<model::PlayerDataWrapper>>& players,
                                                 int32_t opponentAverageOvr);

}  // namespace match
