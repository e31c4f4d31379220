#include "model/squad/PlayerAttributesWrapper.h"

#include "content/text/QvLocalization.h"

namespace model {
namespace {

constexpr int32_t NumberOfOutfieldAttributes = 11;

using enum PlayerAttributeType;

}  // namespace

PlayerAttributesWrapper::PlayerAttributesWrapper(const Communication::PlayerAttributes& attributes, bool isGoalkeeper)
    : values{attributes.acceleration,
             attributes.runningSpeed,
             attributes.sprintingSpeed,
             attributes.shootingAccuracy,
             attributes.shootingPower,
             attributes.passingAccuracy,
             attributes.receivingCapability,
             attributes.ballGuarding,
             attributes.tackling,
             attributes.interceptions,
             attributes.marking,
             attributes.positioning,
             attributes.reflexes,
             attributes.divingSpeed,
             attributes.closingSpeed,
             attributes.prediction},
      isGoalkeeper(isGoalkeeper) {}

int32_t PlayerAttributesWrapper::GetValue(PlayerAttributeType stat) const {
  if (stat >= Acceleration && stat <= Marking) return values[size_t(stat)];
  if (stat >= Positioning && stat <= Prediction)
    return values[size_t(int32_t(stat) - int32_t(Positioning) + NumberOfOutfieldAttributes)];

  switch (stat) {
    case Physical: return Mean({Acceleration, RunningSpeed, SprintingSpeed});
    case Shooting: return Mean({ShootingAccuracy, ShootingPower});
    case Passing: return Mean({PassingAccuracy, ReceivingCapability});
    case BallControl: return GetValue(BallGuarding);
    case Defending: return Mean({Tackling, Interceptions, Marking});
    case Goalkeeping: return Mean({Positioning, Reflexes, DivingSpeed, ClosingSpeed, Prediction});
    case Footballing: return Mean({Physical, Shooting, BallControl, Passing, Defending});
    default: throw base::ArgumentOutOfRangeException("stat: " + std::to_string(int32_t(stat)));
  }
}

int32_t PlayerAttributesWrapper::Ovr() const { return GetValue(isGoalkeeper ? Goalkeeping : Footballing); }

int32_t PlayerAttributesWrapper::Mean(std::initializer_list<PlayerAttributeType> stats) const {
  int32_t sum = 0;
  for (const auto stat : stats) sum += GetValue(stat);
  return sum / int32_t(stats.size());
}

std::shared_ptr<Communication::PlayerAttributes> PlayerAttributesWrapper::ToProto() const {
  return Communication::New<Communication::PlayerAttributes>({
      .acceleration = GetValue(Acceleration),
      .runningSpeed = GetValue(RunningSpeed),
      .sprintingSpeed = GetValue(SprintingSpeed),
      .shootingAccuracy = GetValue(ShootingAccuracy),
      .shootingPower = GetValue(ShootingPower),
      .passingAccuracy = GetValue(PassingAccuracy),
      .receivingCapability = GetValue(ReceivingCapability),
      .ballGuarding = GetValue(BallGuarding),
      .tackling = GetValue(Tackling),
      .interceptions = GetValue(Interceptions),
      .marking = GetValue(Marking),
      .positioning = GetValue(Positioning),
      .reflexes = GetValue(Reflexes),
      .divingSpeed = GetValue(DivingSpeed),
      .closingSpeed = GetValue(ClosingSpeed),
      .prediction = GetValue(Prediction),
  });
}

std::string PlayerStatExtensions::Localize(PlayerAttributeType attributeType) {
  return content::QvLocalization::Get("PlayerAttribute_" + std::to_string(int32_t(attributeType)));
}

}  // namespace model
