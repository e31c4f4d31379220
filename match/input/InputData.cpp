#include "match/input/InputData.h"

#include "core/helpers/ListExtensions.h"
#include "core/helpers/StringFormat.h"
#include "football/diagnostics/TickDumpData.h"

namespace match {

using core::Substitute;
using football::ToGeneralText;

std::string PassInputData::ToString() const {
  return Substitute("PassInputData = [Position: {0}, IsLofted: {1}]", ToGeneralText(position), isLofted);
}

std::string ShootInputData::ToString() const {
  return Substitute("ShootInputData = [InitialSpeed: {0}, TargetPosition: {1} Spin: {2}]", initialSpeed,
                    ToGeneralText(targetPosition), spin);
}

std::string MovementInputData::ToString() const {
  std::vector<std::string> points;
  for (const Vector3 point : trajectory) points.push_back(ToGeneralText(point));
  return Substitute("MovementInputData = [Speed: {0}, Trajectory: {1}]", speed, core::ToStringPretty(points));
}

std::string DiveInputData::ToString() const {
  return Substitute("DiveInputData = [DiveDirection: {0}, UserGaveInput: {1}]", ToGeneralText(diveDirection),
                    userGaveInput);
}

void Describe(base::Description<PassInputData>& type) {
  type.Name("PassInputData").Field<&PassInputData::isLofted>("IsLofted");
  type.Field<&PassInputData::position>("Position");
  type.Field<&PassInputData::screenPosition>("ScreenPosition");
}

void Describe(base::Description<ShootInputData>& type) {
  type.Name("ShootInputData").Field<&ShootInputData::spin>("Spin");
  type.Field<&ShootInputData::targetPosition>("TargetPosition");
  type.Field<&ShootInputData::initialSpeed>("InitialSpeed");
  type.Field<&ShootInputData::archZone>("ArchZone");
  type.Field<&ShootInputData::inputDuration>("InputDuration");
  type.Field<&ShootInputData::centerRadius>("CenterRadius");
}

void Describe(base::Description<MovementInputData>& type) {
  type.Name("MovementInputData").Field<&MovementInputData::trajectory>("Trajectory");
  type.Field<&MovementInputData::speed>("Speed");
}

void Describe(base::Description<DiveInputData>& type) {
  type.Name("DiveInputData").Field<&DiveInputData::diveDirection>("DiveDirection");
  type.Field<&DiveInputData::userGaveInput>("UserGaveInput");
  type.Field<&DiveInputData::greenCircleRadius>("GreenCircleRadius");
  type.Field<&DiveInputData::timeForInput>("TimeForInput");
}

}  // namespace match
