/*
 * Covers the widgets that need a special place in the drawing order: the closing half of a
 * clipping pair, and 3D objects between flat widgets. The closing widget borrows colour, shape and
 * bounds from the opening one, so Init must come before these are asked for, and again after
 * Clear.
 */
#include "ui/render/PlainWidgets.h"

#include <algorithm>
#include <limits>

#include "ui/render/Batcher.h"
#include "ui/tree/Application.h"

namespace ui {

void CloseClippingWidget::Init(Batcher& newBatcher, UiWidget& opening) {
  batcher = &newBatcher;
  actualWidget = &opening;
}

void CloseClippingWidget::Clear() {
  drawCall = nullptr;
  actualWidget = nullptr;
  material = nullptr;
  isDirty = false;
}

void CloseClippingWidget::SetMaterial(std::shared_ptr<platform::Material> value) {
  if (material == value) return;
  material = std::move(value);
  if (drawCall) drawCall->SetMaterial(material);  // it is alone there
}

void CloseClippingWidget::SetDirty() {
  isDirty = true;
  if (drawCall) batcher->Invalidate(*this);
}

int CloseClippingWidget::SortingOrder() const {
  const ui::Control& control = *Control();
  if (!control.HasChildren() || !control.App()) return control.SortingOrder();
  const auto& sorted = control.App()->SortedControls();
  // Relies on descendants following their control directly in the sorted list. For a control at 4
  // with two children, one of them with a child of its own, the search starts at 6, finds 7 still
  // deeper and returns 7.
  auto last = size_t(control.SortingOrder() + control.ChildCount());
  while (last + 1 < sorted.size() && sorted[last + 1]->HierarchyDepth() > control.HierarchyDepth()) ++last;
  return int(last);
}

// If an outer control at 4 and an inner one at 6 close at the same place, the inner gets the
// smaller number and so closes first.
int CloseClippingWidget::SubSortingOrder() const { return std::numeric_limits<int>::max() - Control()->SortingOrder(); }

void CloseClippingWidget::WriteToDrawCall() {
  actualWidget->WriteTo(*drawCall);
  isDirty = false;
}

// It is alone in its draw call, so it can write itself anew whatever changed.
void CloseClippingWidget::UpdateInDrawCall() {
  if (!isDirty || !drawCall) return;
  // Without this the old shape would stay in the draw call beside the new one.
  drawCall->combinedGeometry.Clear();
  WriteToDrawCall();
}

void Control3DWidget::Clear() {
  instance = nullptr;  // its renderers keep their places
  EmptyWidget::Clear();
}

// SetDepth hands out one number for each renderer counted here, so both must collect them in the
// same way.
int Control3DWidget::DepthToReserve() const {
  return instance ? int(instance->GetComponentsOfTree<platform::Renderer>(true).size()) : 0;
}

void Control3DWidget::SetDepth(int value) {
  const bool isPlaced = Depth() == value && !isNew;
  if (isPlaced) return;
  EmptyWidget::SetDepth(value);
  isNew = false;
  if (!instance) return;
  auto renderers = instance->GetComponentsOfTree<platform::Renderer>(true);
  // Renderers with orders 5, 0 and 5 and a depth of 10 get 11, 10 and 12: the lowest comes first,
  // and equal ones keep their sequence.
  std::ranges::stable_sort(renderers, {}, &platform::Renderer::sortingOrder);
  for (platform::Renderer* renderer : renderers) renderer->sortingOrder = value++;
}

}  // namespace ui
