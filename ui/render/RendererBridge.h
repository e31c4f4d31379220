#pragma once

#include <memory>

#include "ui/render/IVisualAddon.h"

namespace ui {

class Control;

// Draws one control, or one visual addon of a control. Bridges are used again: between Init and Suspend they belong to
// a control. Refresh runs in frames in which something of the control changed.
class RendererBridge {
 public:
  RendererBridge() = default;
  RendererBridge(const RendererBridge&) = delete;
  RendererBridge& operator=(const RendererBridge&) = delete;
  virtual ~RendererBridge() = default;

  ui::Control* Control() const { return control; }  // of the addon, if it draws one
  IVisualAddon* Addon() const { return addon; }

  void Init(ui::Control& newControl, IVisualAddon* newAddon = nullptr) {
    control = &newControl;
    addon = newAddon;
    OnInit();
  }
  void Suspend() {
    OnSuspend();
    control = nullptr;
    addon = nullptr;
  }
  virtual void Refresh() = 0;
  virtual void LateRefresh() {}  // every frame, once the order of drawing is known

 protected:
  virtual void OnInit() {}
  virtual void OnSuspend() {}

 private:
  friend class BridgedInfrastructure;
  size_t kind = 0;
  ui::Control* control = nullptr;
  IVisualAddon* addon = nullptr;
};

}  // namespace ui
