#pragma once

#include <array>
#include <vector>

#include "football/match/PitchDescription.h"

namespace football {

class FEStateCollector;

enum class PitchZoneIndicator : int32_t { free, GK, LB, CB, RB, DM, CM, AM, LM, RM, RW, LW, CF };

// A rectangle of the pitch that somebody may rate. It is told in halves of the pitch: from -1 to 1 along x, and from -1
// to 1 across it, which the names call y.
class PitchZone {
 public:
  float zoneValue = 0;

  PitchZone() = default;
  PitchZone(const PitchDescription& pitch, PitchZoneIndicator zoneId, float xMin, float xMax, float yMin, float yMax);

  PitchZoneIndicator ZoneId() const { return zoneId; }
  float XMin() const { return xMin; }
  float XMax() const { return xMax; }
  float YMin() const { return yMin; }
  float YMax() const { return yMax; }
  Vector3 CenterScaled() const { return centerScaled; }  // on the pitch, in metres
  float WidthScaled() const { return halfSizeX * (xMax - xMin); }
  float HeightScaled() const { return halfSizeZ * (yMax - yMin); }

  bool IsInPitchZone(Vector3 position) const;  // in metres; its borders belong to it
  void MoveByUnscaled(Vector3 movement);       // in metres
  void Invert();                               // to the other team's half, through the centre spot

  bool IsDefenseZone() const;
  bool IsMidfieldZone() const;

  void VisitFields(StateFields& fields);

 private:
  float halfSizeX = 0;
  float halfSizeZ = 0;
  float xMin = 0, xMax = 0, yMin = 0, yMax = 0;
  PitchZoneIndicator zoneId = PitchZoneIndicator::free;
  Vector3 centerScaled;
};

// The zones in which the roles of a team are at home.
namespace PitchZones {

inline constexpr std::array CentralMidfield = {PitchZoneIndicator::DM, PitchZoneIndicator::CM, PitchZoneIndicator::AM};
inline constexpr std::array Midfield = {PitchZoneIndicator::DM, PitchZoneIndicator::CM, PitchZoneIndicator::AM,
                                        PitchZoneIndicator::RM, PitchZoneIndicator::LM};
inline constexpr std::array Attack = {PitchZoneIndicator::LW, PitchZoneIndicator::RW, PitchZoneIndicator::CF};

PitchZone Build(const PitchDescription& pitch, PitchZoneIndicator indicator);  // of a team that attacks towards +x
std::array<PitchZone, 12> GetPitchZones(int32_t teamId, const PitchDescription& pitch);  // from GK to CF
Vector3 GetOppositionCenterOfTheBox(int32_t teamId, const PitchDescription& pitch);

}  // namespace PitchZones

// Equal free zones side by side, of which the best one is looked for.
//
//   grid.RecenterToUnormalizedPosition(ball);
//   for (PitchZone& zone : grid.Grid()) zone.zoneValue = Rate(zone.CenterScaled());
//   const PitchZone* best = grid.GetMaxZone();
class PitchZoneGrid {
 public:
  // The rectangle is in metres. Its zones are in order of x, and of z for each x.
  PitchZoneGrid(FEStateCollector& collector, const PitchDescription& pitch, float xMin, float xMax, float zMin,
                float zMax, int32_t xLines, int32_t zLines);

  std::vector<PitchZone>& Grid() { return state.grid; }
  const std::vector<PitchZone>& Grid() const { return state.grid; }
  const PitchZone& GridAsZone() const { return state.gridAsZone; }
  int32_t GetMaxZoneIndex() const;      // -1 for an empty grid; the first of equal ones
  const PitchZone* GetMaxZone() const;  // none for an empty grid
  void RecenterToUnormalizedPosition(Vector3 position);

 private:
  struct PitchZoneGridState {
    std::vector<PitchZone> grid;
    PitchZone gridAsZone;
    Vector3 gridZoneCenter;

    void VisitFields(StateFields& fields);
  };

  PitchZoneGridState state;
};

}  // namespace football
