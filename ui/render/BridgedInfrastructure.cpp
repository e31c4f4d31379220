/*
 * Decides for each control whether it is drawn and by which bridge, and keeps the bridges.
 * RefreshRenderer is the centre: it compares whether a control should have a bridge with whether
 * it has one, and then creates, refreshes or retires it. Retired bridges wait in the pool of their
 * kind and are initialised again for the next control.
 */
#include "ui/render/BridgedInfrastructure.h"

#include "platform/input/Screen.h"
#include "ui/tree/Application.h"

namespace ui {

// Makes Control the first kind, on which FindRegisteredType and KindOfControls rely. It has no
// factory yet, so one must be registered before a bridge of this kind is created.
BridgedInfrastructure::BridgedInfrastructure() { RegisterInstantiator(base::TypeOf<Control>(), nullptr); }
BridgedInfrastructure::~BridgedInfrastructure() = default;

void BridgedInfrastructure::RegisterInstantiator(const base::Type& type, BridgeFactory factory) {
  // A new registration may be nearer to a class than the one found before, and classes without any
  // are remembered as well.
  registeredTypesCache.clear();
  for (const auto& kind : kinds) {
    if (kind->type != &type) continue;
    // The kind is changed in place, because bridges remember its index and the cache its address.
    kind->create = factory;
    kind->pool.clear();
    return;
  }
  kinds.push_back(std::make_unique<Kind>(Kind{&type, factory}));
}

BridgedInfrastructure::Kind* BridgedInfrastructure::FindRegisteredType(const base::Type& type) {
  // The new entry starts as null and stays so if the search finds nothing, so a failed search
  // isn't repeated either.
  const auto [place, isNew] = registeredTypesCache.try_emplace(&type);
  if (!isNew) return place->second;
  // Stops before Control itself: a plain Control gets null here. A class without a registration of
  // its own takes that of its nearest registered base.
  for (const base::Type* each = &type; each != kinds.front()->type; each = &each->base()) {
    for (const auto& kind : kinds)
      if (kind->type == each) return place->second = kind.get();
    if (!each->base) break;
  }
  return nullptr;
}

BridgedInfrastructure::Kind* BridgedInfrastructure::KindOf(const Control& control) {
  return control.App() == Application() && control.ShouldRender() ? FindRegisteredType(control.GetType()) : nullptr;
}

std::unique_ptr<RendererBridge> BridgedInfrastructure::CreateBridge(Kind& kind, Control& control, IVisualAddon* addon) {
  std::unique_ptr<RendererBridge> bridge;
  if (kind.pool.empty()) {
    // A new bridge looks up the index of its kind once and keeps it; RemoveBridge uses it to find
    // the right pool.
    bridge = kind.create(*this);
    while (kinds[bridge->kind].get() != &kind) ++bridge->kind;
  } else {
    bridge = std::move(kind.pool.back());
    kind.pool.pop_back();
  }
  bridge->Init(control, addon);
  return bridge;
}

void BridgedInfrastructure::RemoveBridge(std::unique_ptr<RendererBridge> bridge) {
  bridge->Suspend();
  auto& pool = kinds[bridge->kind]->pool;
  pool.push_back(std::move(bridge));
}

RendererBridge* BridgedInfrastructure::Get(const Control& control) const {
  const auto found = activeBridges.find(&control);
  return found == activeBridges.end() ? nullptr : found->second.get();
}

void BridgedInfrastructure::ChangeResoutionIfNeeded() {
  if (!Application() || !Application::IsInPlayMode()) return;
  const UiSize screen = {float(platform::Screen().Width()), float(platform::Screen().Height())};
  // Compared first, so that the resolution is set just when the screen's size differs.
  if (!(Application()->Size() == screen)) Application()->SetResolution(screen);
}

void BridgedInfrastructure::RefreshRenderer(Control& control) {
  Kind* kind = KindOf(control);
  const auto present = activeBridges.find(&control);
  if (present != activeBridges.end()) {
    if (kind) return present->second->Refresh();
    // Taken out of the map first, so Get finds nothing any more while the bridge is suspended and
    // the control is notified.
    auto bridge = std::move(present->second);
    activeBridges.erase(present);
    RemoveBridge(std::move(bridge));
    return control.NotifyBridgeDeactivated();
  }
  if (!kind) return;
  // The bridge is in the map before the control hears of it, so Get works from within the
  // notification. The first Refresh comes after that.
  RendererBridge& bridge = *(activeBridges[&control] = CreateBridge(*kind, control));
  control.NotifyBridgeActivated();
  bridge.Refresh();
}

void BridgedInfrastructure::LateRefreshBridges() {
  for (const auto& [control, bridge] : activeBridges) bridge->LateRefresh();
}

void BridgedInfrastructure::InvalidateAll() {
  for (const auto& [control, bridge] : activeBridges) Invalidate(*bridge->Control());
}

void BridgedInfrastructure::ClearBridges() {
  for (auto& [control, bridge] : activeBridges) bridge->Suspend();
  activeBridges.clear();
  ClearUnusedBridges();
}

void BridgedInfrastructure::ClearUnusedBridges() {
  for (const auto& kind : kinds) kind->pool.clear();
}

void BridgedInfrastructure::Clear() {
  ClearBridges();
  HostraInfrastructure::Clear();
}

void BridgedInfrastructure::RedrawFromScratch() {
  Clear();
  // InvalidateAll wouldn't do here: it goes through the active bridges, and Clear has just removed
  // them.
  for (Control* control : Application()->SortedControls()) Invalidate(*control);
}

}  // namespace ui
