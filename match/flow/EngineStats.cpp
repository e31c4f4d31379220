#include "match/flow/EngineStats.h"

#include "core/helpers/RandomUtil.h"
#include "model/squad/PlayerDataWrapper.h"

namespace match {

using model::PlayerAttributeType;

namespace {

constexpr float PointsToTheEnds = 20;

constexpr float FENormalizedStats::*Fields[] = {
    &FENormalizedStats::speed,         &FENormalizedStats::shootingAccuracy, &FENormalizedStats::shootingPower,
    &FENormalizedStats::ballGuarding,  &FENormalizedStats::interceptions,    &FENormalizedStats::markingCapability,
    &FENormalizedStats::slidingTackle, &FENormalizedStats::standingTackle,   &FENormalizedStats::passAccuracy,
    &FENormalizedStats::closingSpeed,  &FENormalizedStats::divingSpeed,      &FENormalizedStats::positioning,
    &FENormalizedStats::prediction,    &FENormalizedStats::reflexes};

}  // namespace

void Describe(base::Description<FENormalizedStats>& type) {
  using Self = FENormalizedStats;
  type.Name("FENormalizedStats").Field<&Self::speed>("Speed").Field<&Self::shootingAccuracy>("ShootingAccuracy");
  type.Field<&Self::shootingPower>("ShootingPower").Field<&Self::ballGuarding>("BallGuarding");
  type.Field<&Self::interceptions>("Interceptions").Field<&Self::markingCapability>("MarkingCapability");
  type.Field<&Self::slidingTackle>("SlidingTackle").Field<&Self::standingTackle>("StandingTackle");
  type.Field<&Self::passAccuracy>("PassAccuracy").Field<&Self::closingSpeed>("ClosingSpeed");
  type.Field<&Self::divingSpeed>("DivingSpeed").Field<&Self::positioning>("Positioning");
  type.Field<&Self::prediction>("Prediction").Field<&Self::reflexes>("Reflexes");
}

FENormalizedStats FENormalizedStats::All(float value) {
  FENormalizedStats stats;
  for (const auto field : Fields) stats.*field = value;
  return stats;
}

FENormalizedStats FENormalizedStats::Random(core::Random& random, float minimum, float maximum) {
  FENormalizedStats stats;
  for (const auto field : Fields) stats.*field = float(minimum + (maximum - minimum) * random.NextDouble());
  return stats;
}

FENormalizedStats FENormalizedStats::Of(const model::PlayerDataWrapper& player, int32_t opponentAverageOvr) {
  const auto value = [&](PlayerAttributeType type) {
    const int32_t points = player.GetAttributeWithModifiers(type) - opponentAverageOvr;
    return std::clamp((float(points) + PointsToTheEnds) / (2 * PointsToTheEnds), 0.f, 1.f);
  };
  const float speed = (value(PlayerAttributeType::RunningSpeed) + value(PlayerAttributeType::SprintingSpeed) +
                       value(PlayerAttributeType::Acceleration)) /
                      3;
  return {.speed = speed,
          .shootingAccuracy = value(PlayerAttributeType::ShootingAccuracy),
          .shootingPower = value(PlayerAttributeType::ShootingPower),
          .ballGuarding = value(PlayerAttributeType::BallGuarding),
          .interceptions = value(PlayerAttributeType::Interceptions),
          .markingCapability = value(PlayerAttributeType::Marking),
          .slidingTackle = value(PlayerAttributeType::Tackling),
          .standingTackle = value(PlayerAttributeType::Tackling),
          .passAccuracy = value(PlayerAttributeType::PassingAccuracy),
          .closingSpeed = value(PlayerAttributeType::ClosingSpeed),
          .divingSpeed = value(PlayerAttributeType::DivingSpeed),
          .positioning = value(PlayerAttributeType::Positioning),
          .prediction = value(PlayerAttributeType::Prediction),
          .reflexes = value(PlayerAttributeType::Reflexes)};
}

float FENormalizedStats::Goalkeeping() const {
  return (closingSpeed + divingSpeed + positioning + prediction + reflexes) / 5;
}

float FENormalizedStats::AverageValue() const {
  float sum = 0;
  for (const auto field : Fields) sum += this->*field;
  return sum / float(std::size(Fields));
}

football::PlayerStatsModel FEStatsMappings::Remap(const FENormalizedStats&) const { return {}; }

std::vector<football::PlayerStatsModel> MapStats(const std::vector<std::shared_ptr<model::PlayerDataWrapper>>& players,
                                                 int32_t opponentAverageOvr) {
  std::vector<football::PlayerStatsModel> stats;
  for (const auto& player : players) {
    const bool isKnown = player && player->stats.attributes;
    const auto normalized = isKnown ? FENormalizedStats::Of(*player, opponentAverageOvr) : FENormalizedStats::All(0.5f);
    stats.push_back(FEStatsMappings::I().Remap(normalized));
  }
  return stats;
}

void Describe(base::Description<StatMapping>& type) {
  type.Name("StatMapping").Field<&StatMapping::minValue>("MinValue").Field<&StatMapping::maxValue>("MaxValue");
}

void Describe(base::Description<AsymetricStatMapping>& type) {
  type.Name("AsymetricStatMapping");
  type.Field<&AsymetricStatMapping::minValue>("MinValue");
  type.Field<&AsymetricStatMapping::midValue>("MidValue");
  type.Field<&AsymetricStatMapping::maxValue>("MaxValue");
}

void FEStatsMappings::Describe(base::Description<FEStatsMappings>& type) {
  using F = FEStatsMappings;
  type.Name("FEStatsMappings");
  type.Field<&F::runSpeed>("RunSpeed");
  type.Field<&F::sprintSpeed>("SprintSpeed");
  type.Field<&F::dribbleJogSpeed>("DribbleJogSpeed");
  type.Field<&F::dribbleRunSpeed>("DribbleRunSpeed");
  type.Field<&F::dribbleSprintSpeed>("DribbleSprintSpeed");
  type.Field<&F::locomotionFakeAccelerationFactor>("LocomotionFakeAccelerationFactor");
  type.Field<&F::locomotionFrom0AccelerationFactor>("LocomotionFrom0AccelerationFactor");
  type.Field<&F::dribbleAccelerationFactor>("DribbleAccelerationFactor");
  type.Field<&F::shootingAccuracy>("ShootingAccuracy");
  type.Field<&F::shootingPower>("ShootingPower");
  type.Field<&F::passAccuracy>("PassAccuracy");
  type.Field<&F::interceptionPredictionTime>("InterceptionPredictionTime");
  type.Field<&F::markingCapability>("MarkingCapability");
  type.Field<&F::standingTackle>("StandingTackle");
  type.Field<&F::slidingTackle>("SlidingTackle");
  type.Field<&F::ballGuarding>("BallGuarding");
  type.Field<&F::goalkeeping>("Goalkeeping");
}

}  // namespace match
