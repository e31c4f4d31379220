/*
 * Keeps the widgets and addon bridges of a control in step with what the control has now. The base
 * class matches bridges to addons, the widget bridge hands scale, size and colour to its widget,
 * and the clipping bridge first decides whether there is a widget at all. A widget is active in
 * the batcher from SetWidget until Release, and ChangeMaterial keeps its material locked for as
 * long as it holds it.
 */
#include "ui/render/ZandelBridge.h"

#include "ui/controls/VisualControl.h"
#include "ui/render/StructConversion.h"
#include "ui/render/ZandelInfrastructure.h"

namespace ui {

Batcher& ZandelBridge::TheBatcher() const { return infrastructure.Batcher(); }
MaterialProvider& ZandelBridge::Materials() const { return infrastructure.Materials(); }

RendererBridge* ZandelBridge::GetSubBridge(const IVisualAddon& addon) const {
  for (const auto& bridge : addonBridges)
    if (bridge->Addon() == &addon) return bridge.get();
  return nullptr;
}

void ZandelBridge::Refresh() {
  if (Addon()) return;  // only controls have addons
  visualAddons.clear();
  Control()->GetComponents(visualAddons);
  // Backwards, so that erasing doesn't shift the entries still to be visited.
  for (size_t i = addonBridges.size(); i-- > 0;) {
    if (std::count(visualAddons.begin(), visualAddons.end(), addonBridges[i]->Addon()) > 0) continue;
    infrastructure.RemoveBridge(std::move(addonBridges[i]));
    addonBridges.erase(addonBridges.begin() + int(i));
  }
  for (IVisualAddon* addon : visualAddons) {
    RendererBridge* bridge = GetSubBridge(*addon);
    if (!bridge) {
      auto created = infrastructure.CreateSubBridge(*Control(), *addon);
      // An addon that gets no bridge is passed over and asked for again at the next refresh.
      if (!created) continue;
      bridge = addonBridges.emplace_back(std::move(created)).get();
    }
    bridge->Refresh();
  }
}

// The next Refresh finds no bridges and creates them anew.
void ZandelBridge::OnSuspend() {
  for (auto& bridge : addonBridges) infrastructure.RemoveBridge(std::move(bridge));
  addonBridges.clear();
}

void ZandelBridge::ChangeMaterial(IWidget& widget, std::shared_ptr<platform::Material> material) const {
  // A copy, as SetMaterial replaces what the widget holds while the old material is still to be
  // unlocked.
  const auto old = widget.Material();
  if (old == material) return;
  // Locked before it is moved into the widget, because material may be empty afterwards.
  if (material) Materials().Lock(material);
  widget.SetMaterial(std::move(material));
  if (old) Materials().Unlock(old);
}

// The material has to go before Clear, which would drop it without unlocking.
void ZandelBridge::Release(IWidget& widget) const {
  TheBatcher().Deactivate(widget);
  ChangeMaterial(widget, nullptr);
  widget.Clear();
}

StencilOp ZandelWidgetControlBridge::StencilOp() const {
  return Control()->HasClipping() ? StencilOp::Increment : StencilOp::Keep;
}

base::Color ZandelWidgetControlBridge::GetMergedColor() const {
  const auto* visual = dynamic_cast<const VisualControl*>(Control());
  // Controls without a colour of their own count as white, so only their global alpha shows: 0.5
  // gives a half transparent white.
  return ToColor((visual ? visual->Color() : UiColor::White).AlphaMultiplied(Control()->GlobalAlpha()));
}

void ZandelWidgetControlBridge::SetWidget(PooledWidget value) {
  ClearClippingWidget();  // it repeats the old one
  if (widget) Release(*widget);
  widget = std::move(value);
  if (!widget) return;
  // Init resets the draw call and material, so it has to come before the widget is activated.
  widget->Init(TheBatcher(), *Control());
  TheBatcher().Activate(*widget);
}

void ZandelWidgetControlBridge::ClearWidget() { SetWidget({nullptr, nullptr}); }

// Needs a widget, which the closing one repeats. Further calls only change the material.
void ZandelWidgetControlBridge::InitCloseClippingWidget(std::shared_ptr<platform::Material> material) {
  if (!closeClippingWidget) {
    closeClippingWidget = core::Factory::Fetch<CloseClippingWidget>();
    closeClippingWidget->Init(TheBatcher(), *widget);
    TheBatcher().Activate(*closeClippingWidget);
  }
  ChangeMaterial(*closeClippingWidget, std::move(material));
}

void ZandelWidgetControlBridge::ClearClippingWidget() {
  if (!closeClippingWidget) return;
  // Taken out of the batcher and stripped of its material before the factory gets it back.
  Release(*closeClippingWidget);
  core::Factory::Release(std::move(closeClippingWidget));
}

void ZandelWidgetControlBridge::OnSuspend() {
  ZandelBridge::OnSuspend();
  ClearWidget();
}

void ZandelWidgetControlBridge::Refresh() {
  ZandelBridge::Refresh();
  if (!widget) return;
  widget->SetScale(Control()->GlobalScale());
  widget->SetSize(Control()->Size());
  widget->SetColor(GetMergedColor());
  // A control can move or turn without a new scale or size, which the setters above wouldn't
  // notice.
  if (Control()->Transform().IsChanged()) widget->SetDirty(UiGeometryType::Vertices);
  // Comes last, as the calls above set what is dirty. The closing widget repeats the same mesh and
  // has to follow each change.
  if (closeClippingWidget && widget->Dirty() != UiGeometryType::None) closeClippingWidget->SetDirty();
}

void ClippingBridge::Refresh() {
  if (!Control()->HasClipping()) {
    ClearWidget();
  } else if (!Widget() || lastClipId != Control()->ClipId()) {
    constexpr const char* Shader = "Shaders/Clipping.shader";
    lastClipId = Control()->ClipId();
    ChangeMaterial(GetOrCreateWidget<BeginClippingWidget>(), Materials().Get("", Shader, lastClipId, StencilOp()));
    // Drawing the beginning raises the stencil by one, so the end goes with the raised value: for
    // clip id 2 they get 2 and 3. The widget has to exist by now, hence the order of these two
    // lines.
    InitCloseClippingWidget(Materials().Get("", Shader, lastClipId + 1, StencilOp::Decrement));
  }
  // After the choice above, so that a new widget gets its size and colour in the same refresh.
  ZandelWidgetControlBridge::Refresh();
}

}  // namespace ui
