#include "screens/contracts/OfferSlider.h"

#include <algorithm>

#include "base/Rounding.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/TrackDrag.h"
#include "ui/layout/ControlSettings.h"

namespace screens {
namespace {

void Place(ui::Control& control, float left) {
  const auto settings = std::make_shared<ui::AlignmentItemSettings>();
  settings->SetLeft(ui::Percents::FromNormalized(left));
  settings->SetVerticalCenter(0);
  control.SetItemSettings(settings);
}

}  // namespace

int64_t OfferSlider::StepFor(int64_t max) { return std::max<int64_t>(max / 1000 * 5, 1); }

void OfferSlider::Describe(base::Description<OfferSlider>& type) {
  using Self = OfferSlider;
  type.Name("OfferSlider").Base<Control>();
  ui::SkinParts<&Self::progressBackground, &Self::progressForeground, &Self::amountBubble, &Self::handle,
                &Self::playersOfferIndicator, &Self::playersOffer>(type);
}

void OfferSlider::OnConstructed() {
  Control::OnConstructed();
  RefreshBar();
  Subscribe(ui::DragEvents::Drag, {this, &OfferSlider::OnDrag});
  Subscribe(ui::DragEvents::DragEnded, {this, &OfferSlider::Snap});
  Click() += {this, &OfferSlider::Snap};
}

void OfferSlider::SetData(const Range& newRange, int64_t newUsersAmount, int64_t playersAmount) {
  range = newRange;
  usersAmount = newUsersAmount;
  playersOffer->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(playersAmount));
  Place(*playersOfferIndicator, ProgressOf(playersAmount));
  progress = ProgressOf(usersAmount);
  RefreshBar();
}

// An empty range has its lowest amount only.
float OfferSlider::ProgressOf(int64_t amount) const {
  return range.max > range.min ? std::clamp(float(amount - range.min) / float(range.max - range.min), 0.0f, 1.0f) : 0;
}

int64_t OfferSlider::CurrentAmount() const {
  if (range.max <= range.min) return range.min;
  int64_t amount = base::RoundDown<int64_t>(float(range.min) + progress * float(range.max - range.min));
  const int64_t rest = amount % range.step;
  amount += rest > range.step / 2 ? range.step - rest : -rest;
  return amount > range.max ? range.max - range.max % range.step : amount;
}

void OfferSlider::SetProgress(float value) {
  if (!ChangeProgress(progress, value)) return;
  RefreshBar();
  OnProgressChanged();
}

// From where the user began to the handle.
void OfferSlider::RefreshBar() {
  const float start = ProgressOf(usersAmount);
  Place(*progressForeground, std::min(start, progress));
  progressForeground->SetWidth(ui::Percents::FromNormalized(std::abs(progress - start)));
  Place(*handle, progress);
}

void OfferSlider::OnDrag(ui::EventArgument& argument) {
  SetProgress(ProgressOnTrack(*progressBackground, argument));
  argument.Consume();
}

void OfferSlider::Snap(ui::EventArgument& argument) {
  SetProgress(ProgressOnTrack(*progressBackground, argument));
  SetProgress(ProgressOf(CurrentAmount()));
}

}  // namespace screens
