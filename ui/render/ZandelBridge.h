#pragma once

#include <memory>
#include <vector>

#include "core/Pool.h"
#include "ui/render/MaterialProvider.h"
#include "ui/render/PlainWidgets.h"
#include "ui/render/RendererBridge.h"

namespace ui {

class ZandelInfrastructure;

// Hosts the bridges of a control's visual addons.
class ZandelBridge : public RendererBridge {
 public:
  using Owner = ZandelInfrastructure;
  explicit ZandelBridge(ZandelInfrastructure& infrastructure) : infrastructure(infrastructure) {}

  RendererBridge* GetSubBridge(const IVisualAddon& addon) const;
  void Refresh() override;

 protected:
  void OnSuspend() override;
  Batcher& TheBatcher() const;
  MaterialProvider& Materials() const;

  // Gives a widget another material, and keeps count of its users.
  void ChangeMaterial(IWidget& widget, std::shared_ptr<platform::Material> material) const;
  // Takes the widget out of the picture and from its control.
  void Release(IWidget& widget) const;

  ZandelInfrastructure& infrastructure;

 private:
  std::vector<IVisualAddon*> visualAddons;
  std::vector<std::unique_ptr<RendererBridge>> addonBridges;
};

// Draws a control by one widget, and by a second one that ends the clipping which the first began.
class ZandelWidgetControlBridge : public ZandelBridge {
 public:
  using ZandelBridge::ZandelBridge;

  UiWidget* Widget() const { return widget.get(); }
  void Refresh() override;

 protected:
  void OnSuspend() override;

  // The present widget if it is one of that class, else a new one in its place.
  template <class T>
  T& GetOrCreateWidget() {
    if (auto* present = dynamic_cast<T*>(widget.get())) return *present;
    SetWidget({core::Factory::Fetch<T>().release(),
               [](UiWidget* used) { core::Factory::Release(std::unique_ptr<T>(static_cast<T*>(used))); }});
    return static_cast<T&>(*widget);
  }
  void ClearWidget();
  void InitCloseClippingWidget(std::shared_ptr<platform::Material> material);
  void ClearClippingWidget();

  ui::StencilOp StencilOp() const;
  base::Color GetMergedColor() const;

 private:
  using PooledWidget = std::unique_ptr<UiWidget, void (*)(UiWidget*)>;
  void SetWidget(PooledWidget value);

  PooledWidget widget = {nullptr, nullptr};
  std::unique_ptr<CloseClippingWidget> closeClippingWidget;
};

// Clips the children of a control that has no picture.
class ClippingBridge : public ZandelWidgetControlBridge {
 public:
  using ZandelWidgetControlBridge::ZandelWidgetControlBridge;
  void Refresh() override;

 private:
  uint32_t lastClipId = 0;
};

}  // namespace ui
