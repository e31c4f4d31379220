#include "football/diagnostics/trackers/MovementHeatmap.h"

#include "base/Checked.h"

namespace football {
namespace {

// Of the pitch's length and width.
constexpr float BoxWidth = 0.15714286f;
constexpr float BoxHeight = 0.5926471f;

}  // namespace

PitchArea::PitchArea(float width, float height, float x, float y) : area{x, y, width, height} {
  const base::Vector2 box = {width * BoxWidth, height * BoxHeight};
  const float top = y + (height - box.y) / 2;
  leftBox = {x, top, box.x, box.y};
  rightBox = {x + width - box.x, top, box.x, box.y};
}

Vector2 PitchArea::ScaleDataForPitchDimensions(Vector3 reported) const {
  return {area.x + area.width * reported.x, area.y + area.height * reported.z};
}

void MovementAnalysisController::SetMovementData(std::shared_ptr<const MovementDataContainer> report) {
  data = std::move(report);
  AnalyzeData();  // on top of what was counted before: several reports make one picture
}

void MovementAnalysisController::Change(int32_t& setting, int32_t value) {
  if (setting == value) return;
  setting = value;
  RebuildRectCollection();
  if (data) AnalyzeData();
}

void MovementAnalysisController::RebuildRectCollection() { counters.assign(size_t(NumRows() * NumCols()), 0); }

base::Rect MovementAnalysisController::Cell(int32_t row, int32_t column) const {
  const base::Rect& area = pitchArea.Area();
  const float width = area.width / float(NumCols());
  const float height = area.height / float(NumRows());
  return {area.x + width * float(column), area.y + height * float(row), width, height};
}

// Who stands on a line between cells was in all that it touches.
void MovementAnalysisController::AnalyzeData() {
  const base::Rect& area = pitchArea.Area();
  for (const MovementFrameData& frame : data->movementFrameData) {
    const Vector3 reported = activePlayerId == Ball ? frame.movementBallData.position
                                                    : base::At(frame.playerMovementData, activePlayerId).position;
    const Vector2 place = pitchArea.ScaleDataForPitchDimensions(reported);
    const float column = (place.x - area.x) / area.width * float(NumCols());
    const float row = (place.y - area.y) / area.height * float(NumRows());
    for (int32_t i = std::max(0, int32_t(std::ceil(row)) - 1); float(i) <= row && i < NumRows(); ++i)
      for (int32_t j = std::max(0, int32_t(std::ceil(column)) - 1); float(j) <= column && j < NumCols(); ++j)
        ++counters[size_t(i * NumCols() + j)];
  }
}

float MovementAnalysisController::GetHeatmapValue(int32_t row, int32_t column) const {
  if (column < 0 || column >= NumCols()) throw base::IndexOutOfRangeException("No column " + std::to_string(column));
  const int32_t busiest = *std::max_element(counters.begin(), counters.end());
  const auto count = float(base::At(counters, int64_t(row) * NumCols() + column));
  return busiest > 0 ? count / float(busiest) : 0;
}

}  // namespace football
