#include "ui/render/FarRows.h"

#include "ui/tree/Control.h"

namespace ui {
namespace {

constexpr float Reach = 0.5f;  // beyond the view, as a part of its size

// What shows of content that scrolls, in its own space. None where all of it is near, or is turned or grown.
std::optional<UiBounds> ViewOf(const Control& content) {
  const Control* window = content.Parent();
  if (!content.IsRenderGroup() || !window || !window->HasClipping() || content.Layout().IsSingleItemLayout()) return {};
  const UiSize seen = window->Size(), size = content.Size();
  const bool isLong = size.width > seen.width * (1 + Reach) || size.height > seen.height * (1 + Reach);
  if (!isLong || !content.Scale().IsOne() || !content.Rotation3D().IsIdentity()) return {};
  return UiBounds::At(-content.X(), -content.Y(), seen.width, seen.height);
}

bool IsFar(const Control& row, UiBounds view) {
  const UiBounds place = row.Bounds();
  if (row.IsOverrideParentLayoutSet() || place.IsEmpty()) return false;
  view.Expand(ToUiVector2(view.Size() * Reach));
  return !view.Intersects(place);
}

void AddAll(const std::shared_ptr<Control>& control, std::vector<std::shared_ptr<Control>>& list) {
  list.push_back(control);
  for (const auto& child : control->Children()) AddAll(child, list);
}

}  // namespace

void FarRows::Update(Changed& changed) {
  const size_t count = changed.size();  // what is added has been looked at
  for (auto content = contents.begin(); content != contents.end();)
    content = Follow(content->second, changed) ? std::next(content) : contents.erase(content);
  for (size_t i = 0; i < count; ++i) {
    const auto& control = *changed[i];
    if (control.IsDestroyed()) {
      isFar.erase(&control);
      continue;
    }
    if (const auto view = ViewOf(control)) contents.try_emplace(&control, Content{changed[i], *view});
    if (const auto found = contents.find(control.Parent()); found != contents.end())
      UpdateRow(std::shared_ptr(changed[i]), found->second.view, changed);  // the list may grow
  }
}

bool FarRows::Follow(Content& content, Changed& changed) {
  const auto control = content.control.lock();
  if (!control || control->IsDestroyed()) return false;
  const auto view = ViewOf(*control);
  const UiVector2 moved = view ? Abs(view->Position() - content.view.Position()) : UiVector2();
  if (view && view->Size() == content.view.Size() && moved.x <= view->width * Reach && moved.y <= view->height * Reach)
    return true;
  content.view = view.value_or(UiBounds::At({}, control->Size()));
  for (const auto& row : control->Children()) UpdateRow(row, content.view, changed);
  return view.has_value();
}

void FarRows::UpdateRow(const std::shared_ptr<Control>& row, const UiBounds& view, Changed& changed) {
  const auto known = isFar.find(row.get());
  if (known == isFar.end() || known->second == IsFar(*row, view)) return;
  known->second = !known->second;
  AddAll(row, changed);
}

bool FarRows::Hold(const Control& control) {
  if (contents.empty()) return false;
  for (const Control* row = &control; row->Parent(); row = row->Parent()) {
    if (!row->Parent()->IsRenderGroup()) continue;
    const auto content = contents.find(row->Parent());
    if (content == contents.end()) continue;
    const auto [state, isNew] = isFar.try_emplace(row);
    if (isNew) state->second = IsFar(*row, content->second.view);
    if (state->second) return true;
  }
  return false;
}

}  // namespace ui
