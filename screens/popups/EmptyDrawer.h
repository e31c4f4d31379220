#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/motion/Animation.h"

namespace ui {
class DragNegotiator;
}

namespace screens {

// A panel that slides up from the bottom edge and follows the finger. It rests closed, collapsed or expanded. Its
// content goes into its content holder.
//
//   drawer->Closed() += {this, &Shop::OnDrawerClosed};
//   drawer->StartOutro();
class EmptyDrawer : public ui::Control {
 public:
  struct Events {
    static const ui::EventType Collapsed, Expanded, Closed;
  };

  static void Describe(base::Description<EmptyDrawer>& type);

  // As they are when it starts.
  bool DisableInteraction = false;  // no header to drag it by
  bool DisableExpanding = false;
  bool DisableClosing = false;

  ui::Group& ContentHolder() const { return *contentHolder; }
  ui::Group& HeaderHolder() const { return *headerHolder; }

  // Where it rests or moves to.
  bool IsExpanded() const { return isExpanded; }
  void SetIsExpanded(bool value, bool shouldAnimate);

  virtual void StartIntro();  // from below the edge
  void StartExpand();
  void StartCollapsed();
  virtual void StartOutro();

  ui::EventProperty Collapsed() { return {*this, Events::Collapsed}; }
  ui::EventProperty Expanded() { return {*this, Events::Expanded}; }
  ui::EventProperty Closed() { return {*this, Events::Closed}; }
  base::Event<float> ProgressChanged;  // -1 closed, 0 collapsed, 1 expanded

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnSizeChanged() override;

  // How much of it shows, in pixels.
  float OffsetY() const { return offsetY; }
  void ChangeOffset(float offset);
  virtual float CollapsedSize() const;
  virtual float ExpandedSize() const;
  virtual void OnProgressChanged(float /*progress*/) {}
  // How far the finger went down, in pixels.
  virtual void OnDragEnded(float movement);
  bool IsLongDrag(float movement) const;

  float ToPixels(float designPixels) const;
  void Slide(float to, const ui::EventType* eventAtEnd = nullptr);

  std::shared_ptr<ui::Group> draggableContent, headerHolder, headerContent, contentHolder;
  std::shared_ptr<ui::Image> background, dragHandleImage;
  bool isExpanded = false;

 private:
  void Place();
  void OnDrag(ui::EventArgument& argument);
  void OnDragFinished(ui::EventArgument& argument);

  float offsetY = 0;
  std::shared_ptr<ui::Animation> activeAnimation;
};

}  // namespace screens
