/*
 * Turns the place of a drag on the bar into a selling price, and a price back into a place.
 * Presses, drags and SetData all end in ChangeProgress, which redraws the bar and tells listeners.
 * Only the normalized progress and the two bounds are kept, so the price is worked out anew at
 * each reading.
 */
#include "screens/transfers/SellPlayerSlider.h"

#include <algorithm>

#include "base/Rounding.h"
#include "screens/kit/TrackDrag.h"

namespace screens {

void SellPlayerSlider::Describe(base::Description<SellPlayerSlider>& type) {
  using Self = SellPlayerSlider;
  type.Name("SellPlayerSlider").Base<Control>();
  type.Field<&Self::HighChanceColor>("HighChanceColor");
  type.Field<&Self::MidChanceColor>("MidChanceColor");
  type.Field<&Self::LowChanceColor>("LowChanceColor");
  ui::SkinParts<&Self::progressBackground, &Self::progressForeground>(type);
}

void SellPlayerSlider::OnConstructed() {
  Control::OnConstructed();
  // ChangeProgress redraws only after a change, so the bar at the initial progress of 0 has to be
  // drawn here.
  RefreshBar();
  MousePress() += {this, &SellPlayerSlider::OnDrag};
  Subscribe(ui::DragEvents::Drag, {this, &SellPlayerSlider::OnDrag});
}

void SellPlayerSlider::SetData(int64_t newMinPrice, int64_t newMaxPrice, int64_t price) {
  minPrice = newMinPrice;
  maxPrice = newMaxPrice;
  // The bounds are stored first because listeners may read CurrentSellingPrice during this call.
  SetProgress(float(price - minPrice) / float(maxPrice - minPrice));  // no number where there is but one price
}

int64_t SellPlayerSlider::CurrentSellingPrice() const {
  const float price = float(minPrice) + progress * float(maxPrice - minPrice);
  // With bounds 1000 and 3000, progress 0.25 gives 1500. The clamp catches float rounding of large
  // prices, and std::max keeps its bounds in order if the highest price is below the lowest.
  return std::clamp(base::RoundDown<int64_t>(price), minPrice, std::max(minPrice, maxPrice));
}

void SellPlayerSlider::ChangeProgress(float value, bool dispatchEvent) {
  if (!screens::ChangeProgress(progress, value)) return;
  RefreshBar();
  if (dispatchEvent) OnProgressChanged();
}

void SellPlayerSlider::RefreshBar() {
  progressForeground->SetWidth(ui::Percents::FromNormalized(progress));
  const SaleChance chance = SaleChanceOf(progress);
  progressForeground->SetColor(chance == SaleChance::High  ? HighChanceColor
                               : chance == SaleChance::Mid ? MidChanceColor
                                                           : LowChanceColor);
}

void SellPlayerSlider::OnDrag(ui::EventArgument& argument) {
  SetProgress(ProgressOnTrack(*progressBackground, argument));
  argument.Consume();
}

}  // namespace screens
