#pragma once

#include "ui/controls/Button.h"
#include "ui/controls/ProgressImage.h"

namespace ui {

class DragNegotiator;

// Picks a value from 0 to 1. Presses, drags, arrow and page keys move it.
//
//   volume->OnProgressChanged += {this, &Settings::OnVolume};
class Slider : public Group, public IProgressControl {
 public:
  static void Describe(base::Description<Slider>& type);

  float Progress() const override { return progress; }
  void SetProgress(float value) override { ChangeProgress(value, true); }
  void SetProgressSilently(float value) { ChangeProgress(value, false); }
  base::Event<> OnProgressChanged;

  ui::Orientation Orientation() const { return orientation; }
  void SetOrientation(ui::Orientation value);
  float BackgroundThickness() const { return backgroundThickness; }  // across the track, in scaled pixels
  void SetBackgroundThickness(float value);

  Image& ProgressBackground() const { return *progressBackground; }  // the track
  Image& ProgressForeground() const { return *progressForeground; }  // the filled part of it
  Button& DragHandleButton() const { return *dragHandleButton; }

 protected:
  void CreateParts();
  void OnConstructed();

 private:
  void ChangeProgress(float value, bool dispatchEvent);
  void Arrange();
  void OnDrag(EventArgument& argument);
  void OnKeyDown(EventArgument& argument);

  std::shared_ptr<Image> progressBackground, progressForeground;
  std::shared_ptr<Group> handleHolder;
  std::shared_ptr<Button> dragHandleButton;
  std::shared_ptr<DragNegotiator> dragNegotiator;
  float progress = 0;
  ui::Orientation orientation = ui::Orientation::Horizontal;
  float backgroundThickness = 10;
};

}  // namespace ui
