#include "ui/controls/ProgressBar.h"

#include "ui/skins/ClassParts.h"

namespace ui {

void ProgressBar::Describe(base::Description<ProgressBar>& type) {
  type.Name("ProgressBar").Base<Control>();
  PartsBy<&ProgressBar::CreateParts>(type);
  type.Property<&ProgressBar::Progress, &ProgressBar::SetProgress>("Progress");
  type.Property<&ProgressBar::IsRadial, &ProgressBar::SetIsRadial>("IsRadial");
}

void ProgressBar::CreateParts() {
  SetPaddings(ScaledPixels(10));
  background = AddPart<Image>(*this, "Background");
  background->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  progressImage = AddPart<ui::ProgressImage>(*this, "ProgressImage");
  progressImage->SetColor(UiColor::FromBytes(0, 200, 68));
}

void ProgressBar::SetProgress(float value) {
  if (Progress() == value) return;
  progressImage->SetProgress(value);
  OnProgressChanged();
}

}  // namespace ui
