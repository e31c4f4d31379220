#pragma once

#include <unordered_map>
#include <vector>

#include "ui/render/HostraInfrastructure.h"
#include "ui/render/RendererBridge.h"

namespace ui {

// An infrastructure that draws each control by an object of its own, the control's bridge. A class is drawn by the
// bridge that is registered for it or for the nearest of its bases below Control.
//
//   RegisterBridge<Label, LabelBridge>();
//
// LabelBridge::Owner is the class of infrastructure that it draws for, and that its constructor takes.
class BridgedInfrastructure : public HostraInfrastructure {
 public:
  BridgedInfrastructure();
  ~BridgedInfrastructure() override;

  using BridgeFactory = std::unique_ptr<RendererBridge> (*)(BridgedInfrastructure&);
  // Replaces an earlier one. It counts for controls that are not drawn yet.
  void RegisterInstantiator(const base::Type& type, BridgeFactory factory);
  template <class Drawn, class Bridge>
  void RegisterBridge() {
    RegisterInstantiator(base::TypeOf<Drawn>(), &Create<Bridge>);
  }
  template <class Bridge>
  static std::unique_ptr<RendererBridge> Create(BridgedInfrastructure& self) {
    return std::make_unique<Bridge>(static_cast<typename Bridge::Owner&>(self));
  }

  RendererBridge* Get(const Control& control) const;          // none while it isn't drawn
  void RemoveBridge(std::unique_ptr<RendererBridge> bridge);  // it waits for its next use

  void InvalidateAll() override;
  void Clear() override;
  void RedrawFromScratch();  // with new bridges

 protected:
  struct Kind {  // of bridges
    const base::Type* type;
    BridgeFactory create;
    std::vector<std::unique_ptr<RendererBridge>> pool = {};
  };
  Kind* FindRegisteredType(const base::Type& type);
  virtual Kind* KindOf(const Control& control);           // none when it isn't to be drawn
  Kind* KindOfControls() { return kinds.front().get(); }  // for those whose own class has none
  std::unique_ptr<RendererBridge> CreateBridge(Kind& kind, Control& control, IVisualAddon* addon = nullptr);

  void ChangeResoutionIfNeeded() override;
  void RefreshRenderer(Control& control) override;
  void LateRefreshBridges();
  void ClearBridges();
  void ClearUnusedBridges();

 private:
  std::vector<std::unique_ptr<Kind>> kinds;  // the first is that of Control
  std::unordered_map<const base::Type*, Kind*> registeredTypesCache;
  std::unordered_map<const Control*, std::unique_ptr<RendererBridge>> activeBridges;
};

}  // namespace ui
