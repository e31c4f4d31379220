#include "football/ai/PitchZone.h"

#include "base/Exception.h"
#include "football/match/EnumerableExtensions.h"
#include "football/match/FEStateCollector.h"

namespace football {

PitchZone::PitchZone(const PitchDescription& pitch, PitchZoneIndicator zoneId, float xMin, float xMax, float yMin,
                     float yMax)
    : halfSizeX(pitch.HalfSizeX()),
      halfSizeZ(pitch.HalfSizeZ()),
      xMin(xMin),
      xMax(xMax),
      yMin(yMin),
      yMax(yMax),
      zoneId(zoneId),
      centerScaled{halfSizeX * (xMin + (xMax - xMin) / 2), 0, halfSizeZ * (yMin + (yMax - yMin) / 2)} {}

bool PitchZone::IsInPitchZone(Vector3 position) const {
  const float x = position.x / halfSizeX;
  const float y = position.z / halfSizeZ;
  return xMin <= x && x <= xMax && yMin <= y && y <= yMax;
}

void PitchZone::MoveByUnscaled(Vector3 movement) {
  centerScaled.x += movement.x;
  centerScaled.z += movement.z;
  xMin += movement.x / halfSizeX;
  xMax += movement.x / halfSizeX;
  yMin += movement.z / halfSizeZ;
  yMax += movement.z / halfSizeZ;
}

void PitchZone::Invert() {
  xMin = -std::exchange(xMax, -xMin);
  yMin = -std::exchange(yMax, -yMin);
  centerScaled = -centerScaled;
}

bool PitchZone::IsDefenseZone() const { return zoneId >= PitchZoneIndicator::LB && zoneId <= PitchZoneIndicator::RB; }

bool PitchZone::IsMidfieldZone() const { return zoneId >= PitchZoneIndicator::DM && zoneId <= PitchZoneIndicator::RM; }

void PitchZone::VisitFields(StateFields& fields) {
  fields("HalfSizeX", halfSizeX)("HalfSizeZ", halfSizeZ)("XMin", xMin)("XMax", xMax)("YMin", yMin)("YMax", yMax);
  fields("ZoneId", zoneId)("ZoneValue", zoneValue)("CenterScaled", centerScaled);
}

PitchZone PitchZones::Build(const PitchDescription& pitch, PitchZoneIndicator indicator) {
  using enum PitchZoneIndicator;
  constexpr float Middle = -0.099999994f;
  const auto zone = [&](float xMin, float xMax, float yMin, float yMax) {
    return PitchZone(pitch, indicator, xMin, xMax, yMin, yMax);
  };
  switch (indicator) {
    case GK: return zone(-1, -0.8f, -0.3f, 0.3f);
    case LB: return zone(-1, -0.3f, 0.5f, 1);
    case CB: return zone(-0.8f, -0.5f, -0.5f, 0.5f);
    case RB: return zone(-1, -0.3f, -1, -0.5f);
    case DM: return zone(-0.5f, Middle, -0.5f, 0.5f);
    case CM: return zone(Middle, 0.3f, -0.5f, 0.5f);
    case AM: return zone(0.3f, 0.6f, -0.5f, 0.5f);
    case LM: return zone(-0.3f, 0.3f, 0.5f, 1);
    case RM: return zone(-0.3f, 0.3f, -1, -0.5f);
    case RW: return zone(0.3f, 1, -1, -0.5f);
    case LW: return zone(0.3f, 1, 0.5f, 1);
    case CF: return zone(0.6f, 1, -0.5f, 0.5f);
    default: throw base::ArgumentOutOfRangeException("i");
  }
}

std::array<PitchZone, 12> PitchZones::GetPitchZones(int32_t teamId, const PitchDescription& pitch) {
  std::array<PitchZone, 12> zones;
  for (size_t i = 0; i < zones.size(); ++i) {
    zones[i] = Build(pitch, PitchZoneIndicator(i + 1));
    if (teamId != 0) zones[i].Invert();
  }
  return zones;
}

Vector3 PitchZones::GetOppositionCenterOfTheBox(int32_t teamId, const PitchDescription& pitch) {
  return {(teamId == 0 ? 0.9f : -0.9f) * pitch.HalfSizeX(), 0, 0};
}

PitchZoneGrid::PitchZoneGrid(FEStateCollector& collector, const PitchDescription& pitch, float xMin, float xMax,
                             float zMin, float zMax, int32_t xLines, int32_t zLines) {
  const float x = xMin / pitch.HalfSizeX();
  const float z = zMin / pitch.HalfSizeZ();
  const float width = (xMax / pitch.HalfSizeX() - x) / float(xLines);
  const float height = (zMax / pitch.HalfSizeZ() - z) / float(zLines);
  for (int32_t i = 0; i < xLines; ++i)
    for (int32_t j = 0; j < zLines; ++j)
      state.grid.emplace_back(pitch, PitchZoneIndicator::free, x + width * float(i), x + width * float(i + 1),
                              z + height * float(j), z + height * float(j + 1));
  state.gridAsZone =
      PitchZone(pitch, PitchZoneIndicator::free, x, xMax / pitch.HalfSizeX(), z, zMax / pitch.HalfSizeZ());
  state.gridZoneCenter = {xMin + (xMax - xMin) / 2, 0, zMin + (zMax - zMin) / 2};
  collector.AddState("PitchZoneGridState", state);
}

int32_t PitchZoneGrid::GetMaxZoneIndex() const {
  const PitchZone* best = GetMaxZone();
  return best ? int32_t(best - state.grid.data()) : -1;
}

const PitchZone* PitchZoneGrid::GetMaxZone() const {
  if (state.grid.empty()) return nullptr;
  return &MaxObject(state.grid, [](const PitchZone& zone) { return zone.zoneValue; });
}

void PitchZoneGrid::RecenterToUnormalizedPosition(Vector3 position) {
  const Vector3 movement = position - state.gridZoneCenter;
  for (PitchZone& zone : state.grid) zone.MoveByUnscaled(movement);
  state.gridAsZone.MoveByUnscaled(movement);
  state.gridZoneCenter = position;
}

void PitchZoneGrid::PitchZoneGridState::VisitFields(StateFields& fields) {
  fields("Grid", grid)("GridAsZone", gridAsZone)("GridZoneCenter", gridZoneCenter);
}

}  // namespace football
