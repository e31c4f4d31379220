#pragma once

#include "ui/controls/Label.h"
#include "ui/overlays/DisplayableControl.h"

namespace ui {

// A text in a small box; long ones get several lines.
class Tooltip : public DisplayableControl {
 public:
  static void Describe(base::Description<Tooltip>& type);

  const std::string& Text() const { return tooltipText->Text(); }
  void SetText(std::string value);
  void UpdateDimensions();

 protected:
  void CreateParts();
  void OnStart() override;

 private:
  std::shared_ptr<Label> tooltipText;
};

// Shows a text below the pointer once that has rested on the control. It goes when the pointer reaches another control,
// or something else is pressed.
class TooltipAddon : public Addon {
 public:
  static void Describe(base::Description<TooltipAddon>& type);

  const std::string& Text() const { return text; }
  void SetText(std::string value) { text = std::move(value); }  // the next time

 protected:
  void OnAttached() override;
  void OnDestroy() override;

 private:
  void OnTooltipNeeded();
  void OnPointer(EventArgument& argument);
  void DestroyTooltip();

  std::string text;
  std::shared_ptr<Tooltip> tooltip;
};

}  // namespace ui
