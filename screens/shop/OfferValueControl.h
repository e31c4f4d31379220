#pragma once

#include "ui/controls/DataControl.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// The tag that says how much more an offer is worth than it costs.
class OfferValueControl : public ui::DataControl {
 public:
  static void Describe(base::Description<OfferValueControl>& type) {
    using Self = OfferValueControl;
    type.Name("OfferValueControl").Base<DataControl>();
    ui::SkinParts<&Self::background, &Self::valueLabel, &Self::valueTextLabel>(type);
  }

  ui::Image& Background() const { return *background; }
  ui::Label& ValueLabel() const { return *valueLabel; }
  ui::Label& ValueTextLabel() const { return *valueTextLabel; }

 private:
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> valueLabel, valueTextLabel;
};

}  // namespace screens
