#pragma once

#include "ui/controls/Image.h"

namespace ui {

// A picture of which only the middle shows. It looks like one in a clip, but is drawn together with others. Not for
// pictures with slices.
class CroppedImage : public Image {
 public:
  static void Describe(base::Description<CroppedImage>& type) {
    type.Name("CroppedImage").Base<Image>();
    type.Property<&CroppedImage::Crop, &CroppedImage::SetCrop>("Crop");
  }

  const UiDimensionOffsets& Crop() const { return crop; }  // what isn't drawn at each side of the control
  void SetCrop(UiDimensionOffsets value) { Change(crop, value); }

 private:
  UiDimensionOffsets crop;
};

}  // namespace ui
