#pragma once

#include "base/math/Color.h"
#include "base/math/Rect.h"
#include "football/diagnostics/trackers/MovementTrackers.h"

namespace football {

// Where a pitch is drawn, with its penalty areas. As everywhere in this file y grows downwards.
class PitchArea {
 public:
  PitchArea(float width, float height, float x, float y);

  const base::Rect& Area() const { return area; }
  const base::Rect& LeftBox() const { return leftBox; }
  const base::Rect& RightBox() const { return rightBox; }

  // Where a position of a report lies in the drawing.
  Vector2 ScaleDataForPitchDimensions(Vector3 reported) const;

 private:
  base::Rect area, leftBox, rightBox;
};

// A grid over the pitch that shows how often somebody was in each of its cells.
class MovementAnalysisController {
 public:
  static constexpr int32_t Ball = -1;  // in place of a player

  base::Color heatmapMinColor = {0, 1, 0, 0};
  base::Color heatmapMaxColor = {0, 1, 0, 0.8f};

  MovementAnalysisController() { RebuildRectCollection(); }

  void SetMovementData(std::shared_ptr<const MovementDataContainer> report);
  void ReportValueActivePlayerId(int32_t playerId) { Change(activePlayerId, playerId); }
  // Each makes two to the power of so many columns or rows.
  void ReportValueFactorGridHorizontal(int32_t value) { Change(factorGridHorizontal, value); }
  void ReportValueFactorGridVertical(int32_t value) { Change(factorGridVertical, value); }

  bool DataExists() const { return data != nullptr; }
  const football::PitchArea& PitchArea() const { return pitchArea; }
  int32_t NumRows() const { return 1 << factorGridVertical; }
  int32_t NumCols() const { return 1 << factorGridHorizontal; }
  base::Rect Cell(int32_t row, int32_t column) const;
  // From 0 to 1 for the busiest cell. Throws for cells that aren't there.
  float GetHeatmapValue(int32_t row, int32_t column) const;

 private:
  void Change(int32_t& setting, int32_t value);
  void RebuildRectCollection();
  void AnalyzeData();

  std::shared_ptr<const MovementDataContainer> data;
  football::PitchArea pitchArea{700, 500, 50, 150};
  int32_t activePlayerId = 0;
  int32_t factorGridHorizontal = 4;
  int32_t factorGridVertical = 4;
  std::vector<int32_t> counters;  // row by row
};

}  // namespace football
