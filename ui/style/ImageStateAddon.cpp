#include "ui/style/ImageStateAddon.h"

#include "base/Checked.h"
#include "ui/controls/Image.h"

namespace ui {

void ImageStateAddon::Describe(base::Description<ImageStateAddon>& type) {
  using Self = ImageStateAddon;
  type.Name("ImageStateAddon").Base<ControlStateAddon>();
  type.Field<&Self::PressedColor>("PressedColor").Field<&Self::DisabledColor>("DisabledColor");
  type.Field<&Self::PressedSource>("PressedSource").Field<&Self::DisabledSource>("DisabledSource");
}

Image& ImageStateAddon::Picture() const { return base::Deref(base::Cast<Image>(Control())); }
Image& ButtonStateAddon::Picture() const { return base::Deref(Control()->GetById<Image>("background")); }

void ImageStateAddon::SaveNormalState() {
  ControlStateAddon::SaveNormalState();
  normalColor = Picture().Color();
  normalSource = Picture().Source();
}

void ImageStateAddon::SetNormalState() {
  ControlStateAddon::SetNormalState();
  Picture().SetColor(normalColor);
  Picture().SetSource(normalSource);
}

void ImageStateAddon::SetPressedState() {
  ControlStateAddon::SetPressedState();
  Show(PressedColor, PressedSource);
}

void ImageStateAddon::SetDisabledState() {
  ControlStateAddon::SetDisabledState();
  Show(DisabledColor, DisabledSource);
}

void ImageStateAddon::Show(const std::optional<UiColor>& color, const std::string& source) {
  if (color) Picture().SetColor(*color);
  if (!source.empty()) Picture().SetSource(source);
}

}  // namespace ui
