#pragma once

#include <memory>
#include <vector>

#include "ui/layout/UiQuaternion.h"
#include "ui/render/DrawCall.h"
#include "ui/render/WidgetOrder.h"

namespace platform {
class Camera;
}

namespace ui {

class Application;

// Draws all active widgets with as few draw calls as it can, and with the picture that each in its own would give. The
// bridges tell it what changed; once a frame, Refresh brings the draw calls up to date.
//
// A widget joins the latest draw call with its material and its render group, provided that nothing which has to lie
// between them covers either.
class Batcher {
 public:
  Batcher() = default;
  ~Batcher() { Clear(); }
  Batcher(const Batcher&) = delete;
  Batcher& operator=(const Batcher&) = delete;

  // Widgets are active from here to there. They must be inactive before they end.
  void Activate(IWidget& widget);
  void Deactivate(IWidget& widget);

  void Invalidate(IWidget& widget);          // some of its values changed
  void BreakingInvalidate(IWidget& widget);  // its material or its channels changed
  void Invalidate(DrawCall& drawCall);       // the number of its vertices changed
  void InvalidateOrder();                    // the tree's order changed, though no widget came
  void ForceFullRebuild() { forceFullRebuild = true; }

  void Refresh();

  // All draw calls of a render group, those of the groups inside it, and the nodes that follow it. In the space of the
  // draw calls' holder: pixels, with y upwards.
  void MoveRenderGroup(const Control& group, base::Vector3 difference);
  void RotateRenderGroup(const Control& group, base::Quaternion change, base::Vector3 pivot);
  void ScaleRenderGroup(const Control& group, base::Vector3 ratio, base::Vector3 pivot);
  // Nodes below the holder that show something for a control move with its render group.
  void Follow(platform::SceneNode& node, const Control& control);
  void Unfollow(const platform::SceneNode& node);

  // Where one unit is a pixel of the camera's picture, from its top left corner.
  void UpdateDrawCallsHolder();
  void SetCamera(platform::Camera* value);
  void SetDrawCallsHolder(platform::SceneNode* value) { holder = value; }
  platform::SceneNode* DrawCallsHolder() const { return holder.Get(); }

  bool BatchingIsEnabled() const { return isBatching; }  // otherwise each widget has a draw call of its own
  void SetBatchingIsEnabled(bool value);
  void SetMaxWidgetsToBatch(int value);  // for developers who want to see the picture grow

  // As of the last full rebuild, and none where one is gone since.
  const std::vector<IWidget*>& SortedWidgets() const { return sortedElements; }
  const std::vector<std::unique_ptr<DrawCall>>& DrawCalls() const { return activeDrawCalls; }  // in drawing order
  int NumberOfDrawCalls() const { return int(activeDrawCalls.size()); }
  int NumberOfWidgets() const { return int(activeWidgets.size()); }

  // For developers, on what the current application draws. It says what holds now.
  static std::string ToggleBatching();
  static void DoFullBatcherRebuild();

  void Clear();  // all draw calls; the widgets stay active
  void ClearUnusedDrawCalls() { pool.clear(); }

 private:
  struct Follower {
    base::Handle<platform::SceneNode> node;
    const Control* control;
  };
  template <class Change>
  void ForEachNodeOf(const Control& group, Change change);

  void DoFullRebuild();
  DrawCall& FindDrawCall(const IWidget& widget);
  DrawCall& AddDrawCall(const IWidget& widget);
  void CloseClip();

  bool UpdateDrawCalls();  // false when all have to be built anew
  void RewriteInvalidated();
  bool CanStayInDrawCalls();  // wherever the widgets moved
  bool IsStillInOrder(const IWidget& widget, const UiBounds& box) const;

  bool isBatching = true;
  int maxWidgetsToBatch = std::numeric_limits<int>::max();
  bool forceFullRebuild = true;

  std::vector<IWidget*> activeWidgets;
  std::vector<IWidget*> sortedElements;
  std::vector<IWidget*> widgetsToUpdate;
  std::vector<DrawCall*> drawCallsToInvalidate, touched;
  WidgetOrder order;

  std::vector<std::unique_ptr<DrawCall>> activeDrawCalls;
  std::vector<std::unique_ptr<DrawCall>> limbo;  // those of the last build, the first at the end
  std::vector<std::unique_ptr<DrawCall>> pool;
  std::vector<size_t> clipStack;

  std::vector<Follower> followers;
  base::Handle<platform::Camera> camera;
  base::Handle<platform::SceneNode> holder;
};

}  // namespace ui
