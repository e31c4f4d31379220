#include "screens/kit/TableClimb.h"

#include <cmath>

#include "screens/kit/Tween.h"

namespace screens {
namespace {

constexpr float StillSeconds = 0.5f, MoveSeconds = 1;
constexpr float LargestScale = 1.2f;  // half-way
constexpr int OnTop = 999;

}  // namespace

void ClimbInTable(ui::ListControl& table, TableClimb climb) {
  ui::ListItem& climber = *table.GetListItem(climb.from);
  climber.SetCustomPivotPoint({0.5f, 0.5f});
  climber.SetZIndex(OnTop);
  climber.SetIsRenderSortingParent(false);  // whole, and not part by part with the others

  const auto move = std::make_shared<ui::Animation>();
  move->delay = StillSeconds;
  move->duration = MoveSeconds;
  move->onProgress = [&table, &climber, climb, y = std::vector<float>()](float progress) mutable {
    if (y.empty())  // the list has found its rows' places by now
      for (int row = climb.to; row <= climb.from; ++row) y.push_back(table.GetListItem(row)->Y());
    for (int row = climb.to; row < climb.from; ++row) {
      const size_t place = size_t(row - climb.to);
      table.GetListItem(row)->SetY(std::lerp(y[place], y[place + 1], SmoothStep(progress)));
      climb.showPlace(*table.GetListItem(row), row + 1);
    }
    climber.SetY(std::lerp(y.back(), y.front(), progress));
    climber.SetUniformScale(1 + (LargestScale - 1) * (1 - std::abs(2 * progress - 1)));
    climb.showPlace(climber, progress > 0.5f ? climb.to : climb.from);
  };
  if (climb.onFinished) move->OnFinish() += climb.onFinished;
  table.AutoDispose(move);
  move->Start();
}

}  // namespace screens
