#pragma once

#include "ui/controls/ProgressImage.h"

namespace ui {

// A bar that fills up from the left, on a background.
class ProgressBar : public Control, public IProgressControl {
 public:
  static void Describe(base::Description<ProgressBar>& type);

  Image& Background() const { return *background; }
  ui::ProgressImage& ProgressImage() const { return *progressImage; }

  float Progress() const override { return progressImage->Progress(); }
  void SetProgress(float value) override;
  bool IsRadial() const { return progressImage->IsRadial(); }  // it goes round then
  void SetIsRadial(bool value) { progressImage->SetIsRadial(value); }

 protected:
  void CreateParts();
  virtual void OnProgressChanged() {}

 private:
  std::shared_ptr<Image> background;
  std::shared_ptr<ui::ProgressImage> progressImage;
};

}  // namespace ui
