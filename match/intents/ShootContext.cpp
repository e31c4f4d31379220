#include "match/intents/ShootContext.h"

#include "core/helpers/StringFormat.h"
#include "football/diagnostics/TickDumpData.h"

namespace match {

float ShootContext::ShootDistance() const {
  const Vector3 way = targetPosition - kickPosition;
  return Vector3{way.x, 0, way.z}.Length();
}

std::string ShootContext::ToString() const {
  return core::Substitute(
      "ShootContext(PlayerId: {0}, KickPosition: {1}, KickTime: {2}, TargetPosition: {3}, TargetArriveTime: {4}, Zone: "
      "{5}-)",
      playerId.id, football::ToGeneralText(kickPosition), kickTime, football::ToGeneralText(targetPosition),
      targetArriveTime, zone);
}

}  // namespace match
