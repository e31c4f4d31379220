#pragma once

#include <string>

#include "ui/style/ControlStateAddon.h"
#include "ui/style/UiColor.h"

namespace ui {

class Image;

// Also gives the picture another colour or source. On images.
class ImageStateAddon : public ControlStateAddon {
 public:
  static void Describe(base::Description<ImageStateAddon>& type);

  std::optional<UiColor> PressedColor, DisabledColor;
  std::string PressedSource, DisabledSource;  // empty: the normal one

 protected:
  virtual Image& Picture() const;

  void SaveNormalState() override;
  void SetNormalState() override;
  void SetPressedState() override;
  void SetDisabledState() override;

 private:
  void Show(const std::optional<UiColor>& color, const std::string& source);

  UiColor normalColor;
  std::string normalSource;
};

// On buttons: changes their background.
class ButtonStateAddon : public ImageStateAddon {
 public:
  static void Describe(base::Description<ButtonStateAddon>& type) {
    type.Name("ButtonStateAddon").Base<ImageStateAddon>();
  }

 protected:
  Image& Picture() const override;
};

}  // namespace ui
