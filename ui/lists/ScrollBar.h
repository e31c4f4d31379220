#pragma once

#include "ui/controls/Button.h"
#include "ui/controls/ProgressImage.h"

namespace ui {

// A handle in a track, between two buttons that move it by a step. Its progress is 0 at one end and 1 at the other.
class ScrollBar : public Group, public IProgressControl, public BackgroundProperties<ScrollBar> {
 public:
  static void Describe(base::Description<ScrollBar>& type);

  ui::Orientation Orientation() const { return orientation; }
  float Progress() const override { return progress; }
  void SetProgress(float value) override { ChangeProgress(value, true, true); }
  void SetProgressSilently(float value) { ChangeProgress(value, true, false); }
  base::Event<> OnProgressChanged;

  Image& Background() const { return *background; }
  Button& DecreaseButton() const { return *decreaseButton; }
  Group& HandleBackground() const { return *handleBackground; }  // the track
  Button& DragHandle() const { return *dragHandleButton; }
  Button& IncreaseButton() const { return *increaseButton; }

 protected:
  void CreateParts();
  void OnConstructed(ui::Orientation along);

 private:
  void ChangeProgress(float value, bool shouldRefreshHandle, bool shouldDispatchEvent);
  void RefreshProgressHandlePosition();
  void OnDrag(EventArgument& argument);
  void OnHandleBackgroundClicked(EventArgument& argument);

  std::shared_ptr<Image> background;
  std::shared_ptr<Button> decreaseButton;
  std::shared_ptr<Group> handleBackground;
  std::shared_ptr<Button> dragHandleButton, increaseButton;
  float progress = 0;
  ui::Orientation orientation = ui::Orientation::Horizontal;
};

class HorizontalScrollBar : public ScrollBar {
 public:
  static void Describe(base::Description<HorizontalScrollBar>& type);

 protected:
  void CreateParts();
  void OnConstructed() { ScrollBar::OnConstructed(ui::Orientation::Horizontal); }
};

class VerticalScrollBar : public ScrollBar {
 public:
  static void Describe(base::Description<VerticalScrollBar>& type);

 protected:
  void CreateParts();
  void OnConstructed() { ScrollBar::OnConstructed(ui::Orientation::Vertical); }
};

}  // namespace ui
