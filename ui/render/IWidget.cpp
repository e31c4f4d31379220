#include "ui/render/IWidget.h"

#include "core/helpers/StringFormat.h"
#include "ui/tree/Control.h"

namespace ui {

std::string IWidget::ToString() const {
  const std::string type = base::ShortName(typeid(*this));
  const ui::Control* control = Control();
  if (!control) return type + " NO CONTROL";
  const auto* group = control->RenderGroup();
  const auto* row = control->RenderSortingParent();
  const auto ofRow = [&](int (ui::Control::*value)() const) { return row ? std::to_string((row->*value)()) : ""; };
  std::string line = core::Substitute(
      "{0,-27} {1,-50} so:{2,-5} sso:{3,-5} wso:{4,-5} rg:{5,-50} rsp:{6,-25} rsp.hd:{7,3} rsp.so:{8,5} cid:{9,2}",
      type, control->ToString(), control->SortingOrder(), SubSortingOrder(), SortingOrder(),
      group ? group->ToString() + "(" + std::to_string(group->SortingOrder()) + ")" : "", row ? row->ToString() : "",
      ofRow(&ui::Control::HierarchyDepth), ofRow(&ui::Control::SortingOrder), control->ClipId());
  if (Clipping() == ClippingRole::Closes) line += core::Substitute(" cso:{0,-5}", control->SortingOrder());
  return line;
}

}  // namespace ui
