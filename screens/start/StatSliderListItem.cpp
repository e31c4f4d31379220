/*
 * Converts between a slider's progress and a whole number, in both directions. New data sets the
 * texts and the slider; a move of the slider is rounded, shown and passed to the data's callback.
 */
#include "screens/start/StatSliderListItem.h"

#include "base/Rounding.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

// Progress 0 gives 40, 0.5 gives 70 and 1 gives 100.
constexpr float Lowest = 40, Range = 60;

}  // namespace

void Describe(base::Description<StatSliderData>& type) { type.Name("StatSliderData"); }

void StatSliderListItem::Describe(base::Description<StatSliderListItem>& type) {
  using Self = StatSliderListItem;
  type.Name("StatSliderListItem").Base<ListItem>();
  ui::SkinParts<&Self::statTitle, &Self::slider, &Self::statValue>(type);
}

int32_t StatSliderListItem::ValueOf(const ui::Slider& slider) {
  // Halves go to the even neighbour: 62.5 becomes 62, and 47.5 becomes 48.
  return base::ToNearestEven(Lowest + Range * slider.Progress());
}

void StatSliderListItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  slider->OnProgressChanged += {this, &StatSliderListItem::OnMoveSliderChanged};
}

void StatSliderListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& stat = ui::GetData<StatSliderData>(Data());
  statTitle->SetText(stat.title);
  statValue->SetText(std::to_string(stat.value));
  // Silent, or merely showing a stat would report it as changed.
  slider->SetProgressSilently((float(stat.value) - Lowest) / Range);
}

void StatSliderListItem::OnMoveSliderChanged() {
  const int32_t value = ValueOf(*slider);
  statValue->SetText(std::to_string(value));
  ui::GetData<StatSliderData>(Data()).onChanged(value);
}

}  // namespace screens
