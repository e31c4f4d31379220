/*
 * Looks up a player's skills in one array and works out the grouped ratings from them, each group
 * as a mean that may itself be made of means. The same array is written back into a message by
 * ToProto.
 */
#include "model/squad/PlayerAttributesWrapper.h"

#include "content/text/QvLocalization.h"
#include "world/Players.h"
#include "world/Ratings.h"

namespace model {
namespace {

constexpr int32_t NumberOfOutfieldAttributes = 11;

using enum PlayerAttributeType;

}  // namespace

PlayerAttributesWrapper::PlayerAttributesWrapper(const Communication::PlayerAttributes& attributes, bool isGoalkeeper)
    : values(Communication::world::ValuesOf(attributes)), isGoalkeeper(isGoalkeeper) {}

int32_t PlayerAttributesWrapper::GetValue(PlayerAttributeType stat) const {
  if (stat >= Acceleration && stat <= Marking) return values[size_t(stat)];
  // Reflexes is 101, so 101 - 100 + 11 gives place 12; Prediction ends at 15, the last one.
  if (stat >= Positioning && stat <= Prediction)
    return values[size_t(int32_t(stat) - int32_t(Positioning) + NumberOfOutfieldAttributes)];

  switch (stat) {
    case Physical: return Mean({Acceleration, RunningSpeed, SprintingSpeed});
    case Shooting: return Mean({ShootingAccuracy, ShootingPower});
    case Passing: return Mean({PassingAccuracy, ReceivingCapability});
    case BallControl: return GetValue(BallGuarding);
    case Defending: return Mean({Tackling, Interceptions, Marking});
    case Goalkeeping: return Mean({Positioning, Reflexes, DivingSpeed, ClosingSpeed, Prediction});
    // Five groups count alike, however many skills they have: BallGuarding alone weighs as much as
    // the three of Defending together.
    case Footballing: return Mean({Physical, Shooting, BallControl, Passing, Defending});
    // Numbers between the groups, such as 150, end here.
    default: throw base::ArgumentOutOfRangeException("stat: " + std::to_string(int32_t(stat)));
  }
}

int32_t PlayerAttributesWrapper::Ovr() const { return GetValue(isGoalkeeper ? Goalkeeping : Footballing); }

int32_t PlayerAttributesWrapper::Mean(std::initializer_list<PlayerAttributeType> stats) const {
  int32_t sum = 0;
  for (const auto stat : stats) sum += GetValue(stat);
  // Cuts the fraction off: 71 and 70 give 70. The list must not be empty.
  return sum / int32_t(stats.size());
}

std::shared_ptr<Communication::PlayerAttributes> PlayerAttributesWrapper::ToProto() const {
  const auto attributes = Communication::New<Communication::PlayerAttributes>();
  const auto skills = Communication::world::SkillsOf(*attributes);
  // Writes through pointers into the new message; the order has to be that of ValuesOf in the
  // constructor.
  for (size_t i = 0; i < skills.size(); ++i) *skills[i] = values[i];
  return attributes;
}

std::string PlayerStatExtensions::Localize(PlayerAttributeType attributeType) {
  return content::QvLocalization::Get("PlayerAttribute_" + std::to_string(int32_t(attributeType)));
}

}  // namespace model
