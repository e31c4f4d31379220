/*
 * Groups the active widgets into draw calls and keeps these up to date from frame to frame.
 * Between frames, the calls that report changes just collect widgets and draw calls or ask for a
 * full rebuild; Refresh then does the work. It first tries to patch the present draw calls, and
 * builds them anew where a widget's move could spoil the drawing order. Draw calls wander between
 * the active list, limbo during a rebuild, and the pool, so that their nodes and buffers are used
 * again. Widgets carry their own indices into the lists here, which have to change together with
 * the lists.
 */
#include "ui/render/Batcher.h"

#include <algorithm>

#include "core/scene/PirrelHostraUtil.h"
#include "platform/render/Camera.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tree/Control.h"

namespace ui {
namespace {

constexpr size_t MostUnused = 100;  // draw calls that wait for the next full screen with all their memory

// Climbs from group to enclosing group, so a group counts as inside itself. Without the stop at
// the control that has no parent, the climb would go round at the application forever.
bool IsInGroup(const Control* innermost, const Control& group) {
  for (const Control* each = innermost; each; each = each->RenderGroup()) {
    if (each == &group) return true;
    if (!each->Parent()) return false;  // the application is its own group
  }
  return false;
}

// What cut it before it moved may have moved as well, so it covers all of its widgets then.
void FindArea(DrawCall& drawCall) {
  // Clear drops the clip too, which Restart would keep. A removed widget still adds an empty box,
  // because a box is found by its widget's index.
  drawCall.area.Clear();
  for (const IWidget* widget : drawCall.widgets) drawCall.area.Add(widget ? widget->GlobalBounds() : UiBounds());
}

// Nothing may move from one side of it to the other.
bool Parts(const DrawCall& drawCall, const Control* group) {
  return drawCall.RenderGroup() != group || drawCall.widgets.front()->Clipping() != ClippingRole::None;
}

}  // namespace

void Batcher::Activate(IWidget& widget) {
  if (widget.activeIndex >= 0) return;
  widget.activeIndex = int(activeWidgets.size());
  activeWidgets.push_back(&widget);
  forceFullRebuild = true;
}

// Takes constant time in the list of active widgets: the last one moves into the gap. With five
// widgets, removing index 1 puts the one from index 4 there. The widget's own index becomes -1
// after that, which also holds when it was the last itself.
void Batcher::Deactivate(IWidget& widget) {
  if (widget.activeIndex < 0) return;
  activeWidgets.back()->activeIndex = widget.activeIndex;
  std::swap(activeWidgets[size_t(widget.activeIndex)], activeWidgets.back());
  activeWidgets.pop_back();
  widget.activeIndex = -1;
  // The other two lists get a gap instead, as closing it would shift the indices that later
  // widgets hold. Whoever walks them has to expect null.
  if (widget.sortedIndex >= 0) sortedElements[size_t(widget.sortedIndex)] = nullptr;
  if (widget.waitingIndex >= 0) widgetsToUpdate[size_t(widget.waitingIndex)] = nullptr;
  widget.sortedIndex = widget.waitingIndex = -1;
  InvalidateOrder();
  DrawCall* drawCall = widget.DrawCall();
  if (!drawCall) return;
  drawCall->Remove(widget);
  Invalidate(*drawCall);
}

// The waiting index doubles as the mark that a widget is listed already, so several changes in a
// frame cost one entry.
void Batcher::Invalidate(IWidget& widget) {
  if (widget.waitingIndex >= 0 || widget.activeIndex < 0) return;
  widget.waitingIndex = int(widgetsToUpdate.size());
  widgetsToUpdate.push_back(&widget);
}

void Batcher::BreakingInvalidate(IWidget& widget) {
  if (widget.activeIndex >= 0) forceFullRebuild = true;
}

void Batcher::InvalidateOrder() {
  if (order.HasRows()) forceFullRebuild = true;
}

void Batcher::Invalidate(DrawCall& drawCall) {
  // An inactive draw call is ignored: it is not in the active list, where RewriteInvalidated looks
  // it up.
  const auto& list = drawCallsToInvalidate;
  if (drawCall.IsActive() && std::find(list.begin(), list.end(), &drawCall) == list.end())
    drawCallsToInvalidate.push_back(&drawCall);
}

void Batcher::Refresh() {
  // Patching isn't even tried once a full rebuild is due. The waiting widgets need no treatment of
  // their own then, since the rebuild writes them along with the others.
  if (forceFullRebuild || !UpdateDrawCalls()) DoFullRebuild();
  forceFullRebuild = false;
  for (IWidget* widget : widgetsToUpdate)
    if (widget) widget->waitingIndex = -1;
  widgetsToUpdate.clear();
  drawCallsToInvalidate.clear();
}

void Batcher::DoFullRebuild() {
  // Starting from the active widgets closes the gaps that Deactivate left, so there is no null to
  // check for in this method.
  sortedElements = activeWidgets;
  order.Sort(sortedElements);
  for (size_t i = 0; i < sortedElements.size(); ++i) sortedElements[i]->sortedIndex = int(i);

  // Reversed, because AddDrawCall takes from the end: the first new draw call gets the object that
  // was first before. If little changed, widgets meet buffers that already have about the right
  // size.
  limbo.insert(limbo.end(), std::make_move_iterator(activeDrawCalls.rbegin()),
               std::make_move_iterator(activeDrawCalls.rend()));
  activeDrawCalls.clear();
  clipStack.clear();
  // This has to come before the widgets are handed out again, since Clear takes the draw call away
  // from each widget it still lists.
  for (const auto& drawCall : limbo) drawCall->Clear();

  int depth = 0;
  for (IWidget* widget : sortedElements) {
    widget->SetDepth(depth);
    // A widget that reserves 2 and starts at depth 5 occupies 5 to 7, and the next one starts at
    // 8.
    depth += widget->DepthToReserve() + 1;
    // The limit counts depths, reserved ones included. With a limit of 3 and nothing reserved, the
    // fourth widget brings the depth to 4 and is left out with those after it.
    if (depth > maxWidgetsToBatch) break;
    // The clip closes before the closing widget gets its draw call, so that one isn't cut.
    if (widget->Clipping() == ClippingRole::Closes) CloseClip();
    // This is the index that the next new draw call will get, so the opening widget must not join
    // an existing one. FindDrawCall never moves a draw call that starts with a clipping widget,
    // which keeps the index valid.
    if (widget->Clipping() == ClippingRole::Begins) clipStack.push_back(activeDrawCalls.size());
    FindDrawCall(*widget).Add(*widget);
  }

  for (auto& drawCall : limbo) {
    drawCall->SetIsActive(false);
    // Draw calls that don't fit into the pool are destroyed with their nodes when limbo is
    // cleared.
    if (pool.size() < MostUnused) pool.push_back(std::move(drawCall));
  }
  limbo.clear();
  // Uploading waits until here because later widgets may still add vertices to an early draw call
  // or change its depth.
  for (const auto& drawCall : activeDrawCalls) drawCall->PushToGpu();
}

// What was clipped covers no more than the clipping does.
void Batcher::CloseClip() {
  if (clipStack.empty()) return;
  const size_t opening = clipStack.back();
  clipStack.pop_back();
  for (size_t i = opening + 1; i < activeDrawCalls.size(); ++i)
    activeDrawCalls[i]->area.Cut(activeDrawCalls[opening]->area.Whole());
}

// Searches from the latest draw call backwards. Take a text, an icon and a second text: the second
// text joins the first if it doesn't touch the icon. If it does, the first text's draw call moves
// behind the icon's, provided that these two don't touch either. Otherwise the second text gets a
// new draw call.
DrawCall& Batcher::FindDrawCall(const IWidget& widget) {
  if (!isBatching || widget.NeedsOwnDrawCall()) return AddDrawCall(widget);
  const Control* group = widget.Control()->RenderGroup();
  const UiBounds box = widget.GlobalBounds();
  bool coversLater = false;
  for (size_t i = activeDrawCalls.size(); i-- > 0;) {
    const auto candidate = activeDrawCalls.begin() + int(i);
    if (Parts(**candidate, group)) break;
    if ((*candidate)->Material() != widget.Material()) {
      // Another material doesn't end the search. It is enough to remember that something in
      // between has to stay below this widget.
      coversLater = coversLater || (*candidate)->area.Intersects(box);
      continue;
    }
    if (!coversLater) return **candidate;

    // It has to lie above the later ones, and can take the draw call with it if that covers none of them.
    const UiBounds& covered = (*candidate)->area.Whole();
    // Compares the boxes around whole draw calls, which is quick and errs on the side of a new
    // draw call.
    const bool isFree = std::none_of(candidate + 1, activeDrawCalls.end(), [&](const auto& later) {
      return !later->area.IsEmpty() && later->area.Whole().Intersects(covered);
    });
    if (!isFree && !(*candidate)->area.IsEmpty()) break;
    (*candidate)->depth = widget.Depth();
    // Turns A, B, C into B, C, A when A is the candidate. The depth set above is that of the
    // newest widget, so the sorting order on screen agrees with the new place in the list.
    std::rotate(candidate, candidate + 1, activeDrawCalls.end());
    return *activeDrawCalls.back();
  }
  return AddDrawCall(widget);
}

DrawCall& Batcher::AddDrawCall(const IWidget& widget) {
  // Limbo holds something just during a full rebuild, and its draw calls are still active, which
  // spares switching their nodes off and on.
  auto& source = limbo.empty() ? pool : limbo;
  if (source.empty()) source.push_back(std::make_unique<DrawCall>(holder.Get()));
  activeDrawCalls.push_back(std::move(source.back()));
  source.pop_back();

  DrawCall& drawCall = *activeDrawCalls.back();
  const Control& control = *widget.Control();
  drawCall.SetIsActive(true);
  drawCall.depth = widget.Depth();
  drawCall.SetMaterial(widget.Material());
  // Has to be set before the first widget is added, because it decides which channels grow with
  // the vertices.
  drawCall.combinedGeometry.geometryToUse = widget.GeometryToUse();
  drawCall.SetRenderGroup(control.RenderGroup());
  if (drawCall.SceneNode()) drawCall.SceneNode()->SetName(control.Id().empty() ? control.GetType().name : control.Id());
  return drawCall;
}

// Checks the order before it touches any geometry. If that fails halfway, some areas have been
// changed already, which does no harm because the full rebuild clears them.
bool Batcher::UpdateDrawCalls() {
  if (widgetsToUpdate.empty() && drawCallsToInvalidate.empty()) return true;
  if (!CanStayInDrawCalls()) return false;
  touched.clear();
  // Comes before the single widgets, so that these write into draw calls whose vertex counts and
  // offsets are right again.
  RewriteInvalidated();
  for (IWidget* widget : widgetsToUpdate) {
    DrawCall* drawCall = widget ? widget->DrawCall() : nullptr;
    if (!drawCall) continue;
    widget->UpdateInDrawCall();
    if (std::find(touched.begin(), touched.end(), drawCall) == touched.end()) touched.push_back(drawCall);
  }
  for (DrawCall* drawCall : touched) drawCall->PushToGpu();
  return true;
}

void Batcher::RewriteInvalidated() {
  for (DrawCall* drawCall : drawCallsToInvalidate) {
    drawCall->Rebuild();
    if (!drawCall->widgets.empty()) {
      touched.push_back(drawCall);
      continue;
    }
    const auto place = std::find_if(activeDrawCalls.begin(), activeDrawCalls.end(),
                                    [&](const auto& each) { return each.get() == drawCall; });
    // Clear lets go of the render group, and switching it off lets go of the material, so a
    // waiting draw call holds on to neither.
    drawCall->Clear();
    drawCall->SetIsActive(false);
    pool.push_back(std::move(*place));
    activeDrawCalls.erase(place);
  }
}

bool Batcher::CanStayInDrawCalls() {
  constexpr int Many = 200;  // from here on, building everything anew costs less than looking at each of them
  int moved = 0;
  for (IWidget* widget : widgetsToUpdate) {
    if (!widget || !widget->DrawCall() || !widget->HasMoved()) continue;
    // When a widget that opens a clip moves, the areas of what it clips were cut to its old box,
    // so they have to be found anew.
    if (++moved > Many || widget->Clipping() == ClippingRole::Begins) return false;
    // Areas that a moving render group cleared are filled here, once, before the first Replace,
    // which needs the boxes to exist.
    if (moved == 1)
      for (const auto& drawCall : activeDrawCalls)
        if (drawCall->area.IsEmpty()) FindArea(*drawCall);
    const UiBounds box = widget->GlobalBounds();
    // The new box is stored before the check. If two widgets moved, the second is compared with
    // the first one's new place, so no pair is missed.
    widget->DrawCall()->area.Replace(widget->drawCallIndex, box);
    if (!IsStillInOrder(*widget, box)) return false;
  }
  return true;
}

// It may have moved over something that has to lie below it, but is drawn later, or the other way round.
bool Batcher::IsStillInOrder(const IWidget& widget, const UiBounds& box) const {
  const DrawCall* own = widget.DrawCall();
  bool isLater = false;
  for (const auto& other : activeDrawCalls) {
    if (other.get() == own) {
      isLater = true;
      continue;
    }
    if (other->RenderGroup() != own->RenderGroup()) continue;  // those never change places
    const bool isWrong = other->area.Any(box, [&](int index) {
      const IWidget* covered = other->widgets[size_t(index)];
      return covered && (isLater ? covered->Depth() < widget.Depth() : covered->Depth() > widget.Depth());
    });
    if (isWrong) return false;
  }
  return true;
}

template <class Change>
void Batcher::ForEachNodeOf(const Control& group, Change change) {
  for (const auto& drawCall : activeDrawCalls) {
    if (!drawCall->SceneNode() || !IsInGroup(drawCall->RenderGroup(), group)) continue;
    change(*drawCall->SceneNode());
    drawCall->area.Clear();  // found anew when somebody asks
  }
  // Followers whose node is gone are dropped first, as the loop below uses each node without
  // asking.
  std::erase_if(followers, [](const Follower& follower) { return !follower.node; });
  for (const Follower& follower : followers)
    if (IsInGroup(follower.control->RenderGroup(), group)) change(*follower.node);
}

void Batcher::MoveRenderGroup(const Control& group, base::Vector3 difference) {
  ForEachNodeOf(group, [&](platform::SceneNode& node) { node.SetLocalPosition(node.LocalPosition() + difference); });
}

void Batcher::RotateRenderGroup(const Control& group, base::Quaternion change, base::Vector3 pivot) {
  ForEachNodeOf(group, [&](platform::SceneNode& node) {
    node.SetLocalPosition(pivot + change * (node.LocalPosition() - pivot));
    // The change stands on the left, so it turns about the holder's axes and not about those of
    // the node.
    node.SetLocalRotation(change * node.LocalRotation());
  });
}

void Batcher::ScaleRenderGroup(const Control& group, base::Vector3 ratio, base::Vector3 pivot) {
  const auto times = [](base::Vector3 a, base::Vector3 b) { return base::Vector3{a.x * b.x, a.y * b.y, a.z * b.z}; };
  ForEachNodeOf(group, [&](platform::SceneNode& node) {
    // With a ratio of 2 and the pivot at 100, a node at 40 goes to 100 + (40 - 100) * 2 = -20.
    node.SetLocalPosition(pivot + times(node.LocalPosition() - pivot, ratio));
    node.SetLocalScale(times(node.LocalScale(), ratio));
  });
}

void Batcher::Follow(platform::SceneNode& node, const Control& control) { followers.push_back({&node, &control}); }

void Batcher::Unfollow(const platform::SceneNode& node) {
  std::erase_if(followers, [&](const Follower& follower) { return follower.node.Get() == &node; });
}

void Batcher::SetCamera(platform::Camera* value) {
  camera = value;
  UpdateDrawCallsHolder();
}

// Does nothing until there are both a camera and a holder. SetDrawCallsHolder doesn't call it, so
// a holder that is set after the camera needs a call of its own.
void Batcher::UpdateDrawCallsHolder() {
  if (holder && camera) core::PirrelHostraUtil::PlaceBefore(*camera, *holder);
}

void Batcher::SetBatchingIsEnabled(bool value) {
  isBatching = value;
  forceFullRebuild = true;
}

void Batcher::SetMaxWidgetsToBatch(int value) {
  maxWidgetsToBatch = value;
  forceFullRebuild = true;
}

void Batcher::Clear() {
  for (const auto& drawCall : activeDrawCalls) drawCall->Clear();
  activeDrawCalls.clear();
  // These point into the draw calls just destroyed. The sorted indices below are reset for a like
  // reason: Deactivate would use them to write into a list that is empty now.
  drawCallsToInvalidate.clear();
  for (IWidget* widget : sortedElements)
    if (widget) widget->sortedIndex = -1;
  sortedElements.clear();
  ClearUnusedDrawCalls();
  forceFullRebuild = true;
}

std::string Batcher::ToggleBatching() {
  auto* infrastructure = ZandelInfrastructure::Current();
  if (!infrastructure) return "No App running";
  Batcher& batcher = infrastructure->Batcher();
  batcher.SetBatchingIsEnabled(!batcher.isBatching);
  infrastructure->RedrawFromScratch();
  return batcher.isBatching ? "Batching enabled" : "Batching disabled";
}

// Just sets the mark; the work is done by the next Refresh.
void Batcher::DoFullBatcherRebuild() {
  if (auto* infrastructure = ZandelInfrastructure::Current()) infrastructure->Batcher().ForceFullRebuild();
}

}  // namespace ui
