#include "screens/kit/TableClimb.h"

#include <cmath>

#include "screens/kit/Tween.h"

namespace screens {
namespace {

constexpr float StillSeconds = 0.5f, MoveSeconds = 1;
constexpr float LargestScale = 1.2f;  // half-way
constexpr int OnTop = 999;

// Shows any moment of it, also when the list has laid its rows out anew.
class Climb {
 public:
  Climb(ui::ListControl& table, TableClimb climb) : table(table), climb(std::move(climb)) {}

  void Show(float newProgress) {
    progress = newProgress;
    if (y.empty()) return FindPlaces();  // the list has found its rows' places by now
    ui::ListItem& climber = *table.GetListItem(climb.from);
    for (int row = climb.to; row < climb.from; ++row) {
      const size_t place = size_t(row - climb.to);
      table.GetListItem(row)->SetY(std::lerp(y[place], y[place + 1], SmoothStep(progress)));
      climb.showPlace(*table.GetListItem(row), row + 1);
    }
    climber.SetY(std::lerp(y.back(), y.front(), progress));
    climber.SetUniformScale(1 + (LargestScale - 1) * (1 - std::abs(2 * progress - 1)));
    climb.showPlace(climber, progress > 0.5f ? climb.to : climb.from);
  }

  void OnRowsLaidOut() {
    if (!y.empty()) FindPlaces();
  }

 private:
  void FindPlaces() {
    y.clear();
    for (int row = climb.to; row <= climb.from; ++row) y.push_back(table.GetListItem(row)->Y());
    Show(progress);
  }

  ui::ListControl& table;
  const TableClimb climb;
  float progress = 0;
  std::vector<float> y;
};

}  // namespace

void ClimbInTable(ui::ListControl& table, TableClimb climb) {
  ui::ListItem& climber = *table.GetListItem(climb.from);
  climber.SetCustomPivotPoint({0.5f, 0.5f});
  climber.SetZIndex(OnTop);
  climber.SetIsRenderSortingParent(false);  // whole, and not part by part with the others

  const auto move = std::make_shared<ui::Animation>();
  move->delay = StillSeconds;
  move->duration = MoveSeconds;
  if (climb.onFinished) move->OnFinish() += climb.onFinished;
  const auto shown = std::make_shared<Climb>(table, std::move(climb));
  move->onProgress = [shown](float progress) { shown->Show(progress); };
  climber.Parent()->ChildrenLayouted += [shown] { shown->OnRowsLaidOut(); };
  table.AutoDispose(move);
  move->Start();
}

}  // namespace screens
