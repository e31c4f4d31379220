#pragma once

#include "base/math/Scalar.h"
#include "ui/controls/Image.h"

namespace ui {

// Something that shows a progress, as animations and drags drive it.
class IProgressControl {
 public:
  virtual ~IProgressControl() = default;
  virtual float Progress() const = 0;
  virtual void SetProgress(float value) = 0;
};

// A picture of which only a part shows: from the left, or clockwise from the top.
class ProgressImage : public Image, public IProgressControl {
 public:
  static void Describe(base::Description<ProgressImage>& type) {
    type.Name("ProgressImage").Base<Image>();
    type.Property<&ProgressImage::Progress, &ProgressImage::SetProgress>("Progress");
    type.Property<&ProgressImage::IsRadial, &ProgressImage::SetIsRadial>("IsRadial");
  }

  float Progress() const override { return progress; }
  void SetProgress(float value) override {
    if (!base::Approximately(progress, value)) Change(progress, std::min(value, 1.0f));
  }
  bool IsRadial() const { return isRadial; }
  void SetIsRadial(bool value) { Change(isRadial, value); }

 private:
  float progress = 1;
  bool isRadial = false;
};

}  // namespace ui
