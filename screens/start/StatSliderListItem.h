/*
 * A list row that edits one number with a slider.
 */
#pragma once

#include "ui/controls/Slider.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A number from 40 to 100 that a slider changes.
struct StatSliderData {
  std::string title;
  int32_t value = 0;
  // Gets the rounded number at each change. The row doesn't write it to value, so the receiver has
  // to keep it.
  base::Callback<void(int32_t value)> onChanged;
};
void Describe(base::Description<StatSliderData>& type);

class StatSliderListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<StatSliderListItem>& type);

  // Static, so that sliders outside a list can share the scale.
  static int32_t ValueOf(const ui::Slider& slider);

 protected:
  void OnStartInRuntime() override;
  void OnDataChanged() override;

 private:
  void OnMoveSliderChanged();

  std::shared_ptr<ui::Label> statTitle, statValue;
  std::shared_ptr<ui::Slider> slider;
};

}  // namespace screens
