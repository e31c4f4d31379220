#include "ui/render/ZandelInfrastructure.h"

#include "base/math/Scalar.h"
#include "core/scene/PirrelHostraUtil.h"
#include "platform/frame/Engine.h"
#include "ui/controls/Control3D.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressImage.h"
#include "ui/render/Control3DBridge.h"
#include "ui/render/GlyphBridge.h"
#include "ui/render/ImageBridge.h"
#include "ui/render/LabelBridge.h"
#include "ui/render/StructConversion.h"
#include "ui/tree/Application.h"

namespace ui {

namespace {

// Scales count along the screen's axes, whatever is turned. So only what is scaled evenly turns as a picture would.
bool IsEvenlyScaled(UiVector3 scale) { return base::Approximately(scale.x, scale.y); }

bool AreEvenlyScaled(const std::vector<std::shared_ptr<Control>>& controls) {
  return std::all_of(controls.begin(), controls.end(), [](const auto& control) {
    return IsEvenlyScaled(control->Scale()) && AreEvenlyScaled(control->Children());
  });
}

}  // namespace

ZandelInfrastructure::ZandelInfrastructure() {
  RegisterBridge<Control, ClippingBridge>();
  RegisterBridge<Label, GlyphBridge>();
  RegisterBridge<Image, ImageBridge>();
  RegisterBridge<Control3D, Control3DBridge>();
  RegisterBridge<Scene3D, Scene3DBridge>();
}

ZandelInfrastructure::~ZandelInfrastructure() = default;

// --- Bridges --------------------------------------------------------------------------------------------------------

void ZandelInfrastructure::RegisterInstantiator(const base::Type& type, BridgeFactory factory) {
  registeredTypesCache.clear();
  for (const auto& kind : kinds) {
    if (kind->type != &type) continue;
    kind->create = factory;
    kind->pool.clear();
    return;
  }
  kinds.push_back(std::make_unique<Kind>(Kind{&type, factory}));
}

ZandelInfrastructure::Kind* ZandelInfrastructure::FindRegisteredType(const base::Type& type) {
  const auto [place, isNew] = registeredTypesCache.try_emplace(&type);
  if (!isNew) return place->second;
  for (const base::Type* each = &type; each != kinds.front()->type; each = &each->base()) {
    for (const auto& kind : kinds)
      if (kind->type == each) return place->second = kind.get();
    if (!each->base) break;
  }
  return nullptr;
}

ZandelInfrastructure::Kind* ZandelInfrastructure::KindOf(const Control& control) {
  if (control.App() != Application() || !control.ShouldRender()) return nullptr;
  if (Kind* kind = FindRegisteredType(control.GetType())) return kind;
  if (control.HasClipping()) return kinds.front().get();
  visualAddons.clear();
  control.GetComponents(visualAddons);
  const bool hasDrawnAddon = std::any_of(visualAddons.begin(), visualAddons.end(), [this](IVisualAddon* addon) {
    return FindRegisteredType(dynamic_cast<const EntityObject&>(*addon).GetType()) != nullptr;
  });
  return hasDrawnAddon ? kinds.front().get() : nullptr;
}

std::unique_ptr<RendererBridge> ZandelInfrastructure::CreateBridge(Kind& kind, Control& control, IVisualAddon* addon) {
  std::unique_ptr<RendererBridge> bridge;
  if (kind.pool.empty()) {
    bridge = kind.create(*this);
    while (kinds[bridge->kind].get() != &kind) ++bridge->kind;
  } else {
    bridge = std::move(kind.pool.back());
    kind.pool.pop_back();
  }
  bridge->Init(control, addon);
  return bridge;
}

std::unique_ptr<RendererBridge> ZandelInfrastructure::CreateSubBridge(Control& control, IVisualAddon& addon) {
  Kind* kind = FindRegisteredType(dynamic_cast<const EntityObject&>(addon).GetType());
  return kind ? CreateBridge(*kind, control, &addon) : nullptr;
}

void ZandelInfrastructure::RemoveBridge(std::unique_ptr<RendererBridge> bridge) {
  bridge->Suspend();
  auto& pool = kinds[bridge->kind]->pool;
  pool.push_back(std::move(bridge));
}

RendererBridge* ZandelInfrastructure::Get(const Control& control) const {
  const auto found = activeBridges.find(&control);
  return found == activeBridges.end() ? nullptr : found->second.get();
}

void ZandelInfrastructure::RefreshRenderer(Control& control) {
  Kind* kind = farRows.Hold(control) ? nullptr : KindOf(control);
  const auto present = activeBridges.find(&control);
  if (present != activeBridges.end()) {
    if (kind) return present->second->Refresh();
    auto bridge = std::move(present->second);
    activeBridges.erase(present);
    RemoveBridge(std::move(bridge));
    return control.NotifyBridgeDeactivated();
  }
  if (!kind) return;
  RendererBridge& bridge = *(activeBridges[&control] = CreateBridge(*kind, control));
  control.NotifyBridgeActivated();
  bridge.Refresh();
}

void ZandelInfrastructure::OnRefreshed() {
  if (!Application()) return;
  Application()->SortControls();
  if (std::exchange(sortingVersion, Application()->SortingVersion()) != Application()->SortingVersion())
    batcher.InvalidateOrder();
  batcher.Refresh();
  if (useOldLabelBridge)  // no other needs it
    for (const auto& [control, bridge] : activeBridges) bridge->LateRefresh();
  UpdateCameraClearFlags();
}

void ZandelInfrastructure::InvalidateAll() {
  for (const auto& [control, bridge] : activeBridges) Invalidate(*bridge->Control());
  batcher.ForceFullRebuild();
}

void ZandelInfrastructure::Clear() {
  for (auto& [control, bridge] : activeBridges) bridge->Suspend();
  activeBridges.clear();
  ClearUnusedRenderers();
  batcher.Clear();
  HostraInfrastructure::Clear();
}

void ZandelInfrastructure::ClearUnusedRenderers() {
  for (const auto& kind : kinds) kind->pool.clear();
  batcher.ClearUnusedDrawCalls();
}

void ZandelInfrastructure::RedrawFromScratch() {
  Clear();
  for (Control* control : Application()->SortedControls()) Invalidate(*control);
}

ZandelInfrastructure* ZandelInfrastructure::Current() {
  auto* app = Application::CurrentApp();
  return app ? dynamic_cast<ZandelInfrastructure*>(app->Infrastructure()) : nullptr;
}

std::string ZandelInfrastructure::SwitchLabelBridge() {
  auto* self = Current();
  if (!self) return "No App running";
  self->useOldLabelBridge = !self->useOldLabelBridge;
  if (self->useOldLabelBridge)
    self->RegisterBridge<Label, LabelBridge>();
  else
    self->RegisterBridge<Label, GlyphBridge>();
  self->RedrawFromScratch();
  return self->useOldLabelBridge ? "Now using LabelBridge" : "Now using GlyphBridge";
}

// --- Scene ----------------------------------------------------------------------------------------------------------

void ZandelInfrastructure::OnApplicationSet() {
  holder = &core::PirrelHostraUtil::CreateUiSceneNode("DrawCallsHolder");
  batcher.SetDrawCallsHolder(holder.Get());
  SetCamera(&core::PirrelHostraUtil::CreateUiCamera("PirrelCamera", Application()->Settings()->isPerspectiveCam));
  Application()->SizeChanged += {&batcher, &ui::Batcher::UpdateDrawCallsHolder};
  UpdateCameras();
  platform::Scenes().Loaded += {this, &ZandelInfrastructure::OnScenesChanged};
  platform::Scenes().Unloaded += {this, &ZandelInfrastructure::OnScenesChanged};
}

void ZandelInfrastructure::Destroy() {
  if (Application()) Application()->SizeChanged -= {&batcher, &ui::Batcher::UpdateDrawCallsHolder};
  if (platform::Engine::IsRunning()) {
    platform::Scenes().Loaded -= {this, &ZandelInfrastructure::OnScenesChanged};
    platform::Scenes().Unloaded -= {this, &ZandelInfrastructure::OnScenesChanged};
  }
  HostraInfrastructure::Destroy();
  if (camera) camera->Node().DestroyNow();  // and the holder below it
}

void ZandelInfrastructure::ChangeResoutionIfNeeded() {
  if (!Application() || !Application::IsInPlayMode()) return;
  const UiSize screen = {float(platform::Screen().Width()), float(platform::Screen().Height())};
  if (!(Application()->Size() == screen)) Application()->SetResolution(screen);
}

void ZandelInfrastructure::SetCamera(platform::Camera* value) {
  if (camera.Get() == value) return;
  camera = value;
  batcher.SetCamera(value);
}

void ZandelInfrastructure::UpdateCameras() {
  otherCameras.clear();
  for (platform::Camera* each : platform::Scenes().All<platform::Camera>(true))
    if (each != camera.Get()) otherCameras.push_back(each);
}

// What another camera drew before stays visible below the UI.
void ZandelInfrastructure::UpdateCameraClearFlags() {
  if (!camera || !Application()) return;
  const auto wanted = platform::ClearFlags(Application()->Settings()->cameraFlag);
  if (int(wanted) != 0) {
    camera->clearFlags = wanted;
    return;
  }
  const bool isAbovePicture = std::any_of(otherCameras.begin(), otherCameras.end(), [this](const auto& other) {
    return other && other->IsActive() && other->depth < camera->depth &&
           (other->clearFlags == platform::ClearFlags::Skybox || other->clearFlags == platform::ClearFlags::SolidColor);
  });
  camera->clearFlags = isAbovePicture ? platform::ClearFlags::Depth : platform::ClearFlags::SolidColor;
}

// The group's own picture belongs to the group above it, and moves like any other.
void ZandelInfrastructure::InvalidateGroupPosition(Control& control, UiVector3 difference) {
  batcher.MoveRenderGroup(control, ToVector3InvertedY(difference));
  control.Transform().SetIsChanged(true);
  Invalidate(control);
}

void ZandelInfrastructure::InvalidateGroupRotation(Control& control, UiQuaternion change, UiVector3 pivot) {
  if (!IsEvenlyScaled(control.GlobalScale()) || !AreEvenlyScaled(control.Children()))
    return control.Transform().Invalidate(TransformFlags::All, true);
  batcher.RotateRenderGroup(control, ToQuaternion(change), ToVector3InvertedY(pivot));
  control.Transform().SetIsChanged(true);
  Invalidate(control);
}

void ZandelInfrastructure::InvalidateGroupScale(Control& control, UiVector3 ratio, UiVector3 pivot) {
  if (!IsEvenlyScaled(ratio)) return control.Transform().Invalidate(TransformFlags::All, true);
  batcher.ScaleRenderGroup(control, ToVector3(ratio), ToVector3InvertedY(pivot));
  control.Transform().SetIsChanged(true);
  Invalidate(control);
}

std::shared_ptr<core::Screenshot> ZandelInfrastructure::TakeScreenShotAndBlur(const std::string& path) {
  auto screenshot = std::make_shared<core::Screenshot>();
  ResourceResolver().CacheResource<platform::Texture>(path, screenshot->TakeScreenShotAndBlur(*camera));
  return screenshot;
}

UiVector2 ZandelInfrastructure::GetScreenPosition(UiVector3 position) const {
  const platform::Camera* through = designerCamera ? designerCamera : camera.Get();
  if (position.z == 0 || !through || through->isOrthographic || !holder) return ToUiVector2(position);
  const base::Vector3 seen = through->WorldToScreenPoint(holder->World().Point(ToVector3InvertedY(position)));
  return {seen.x, float(through->PixelHeight()) - seen.y};
}

// --- Texts ----------------------------------------------------------------------------------------------------------

float ZandelInfrastructure::GetTextWidth(const Label& label, std::optional<std::string_view> text) {
  return texts.GetTextWidth(label, text);
}
float ZandelInfrastructure::GetTextHeight(const Label& label, std::optional<std::string_view> text) {
  return texts.GetTextHeight(label, text);
}
UiBounds ZandelInfrastructure::GetCursorBounds(const Label& label, int cursorIndex) {
  return texts.GetCursorBounds(label, cursorIndex);
}
int ZandelInfrastructure::GetCursorIndex(const Label& label, UiVector2 positionInLabel) {
  return texts.GetCursorIndex(label, positionInLabel);
}

}  // namespace ui
