#pragma once

#include "ui/controls/Image.h"

namespace ui {

// A picture of which only a part shows: from the left, or clockwise from the top.
class ProgressImage : public Image {
 public:
  static void Describe(base::Description<ProgressImage>& type) {
    type.Name("ProgressImage").Base<Image>();
    type.Property<&ProgressImage::Progress, &ProgressImage::SetProgress>("Progress");
    type.Property<&ProgressImage::IsRadial, &ProgressImage::SetIsRadial>("IsRadial");
  }

  float Progress() const { return progress; }
  void SetProgress(float value) { Change(progress, std::min(value, 1.0f)); }
  bool IsRadial() const { return isRadial; }
  void SetIsRadial(bool value) { Change(isRadial, value); }

 private:
  float progress = 1;
  bool isRadial = false;
};

}  // namespace ui
