/*
 * Draws an application's controls into a scene through bridges and one batcher, seen by a camera
 * made for the UI. OnApplicationSet makes the holder node and the camera and subscribes to events,
 * and Destroy undoes this. A refresh ends in OnRefreshed, which sorts the controls, has the
 * batcher rebuild what changed and then sets how the camera clears. A render group that moves,
 * turns or scales is handed to the batcher as a whole, unless its picture would come out
 * differently that way. The UI counts y in the opposite direction to the scene, hence the
 * InvertedY conversions.
 */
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

// Goes down the whole subtree, since a single unevenly scaled descendant rules out turning the
// group as a picture. A control without children counts as even, which ends the recursion.
bool AreEvenlyScaled(const std::vector<std::shared_ptr<Control>>& controls) {
  return std::all_of(controls.begin(), controls.end(), [](const auto& control) {
    return IsEvenlyScaled(control->Scale()) && AreEvenlyScaled(control->Children());
  });
}

}  // namespace

// Label starts with GlyphBridge, in step with useOldLabelBridge being false. SwitchLabelBridge
// changes both together.
ZandelInfrastructure::ZandelInfrastructure() {
  RegisterBridge<Control, ClippingBridge>();
  RegisterBridge<Label, GlyphBridge>();
  RegisterBridge<Image, ImageBridge>();
  RegisterBridge<Control3D, Control3DBridge>();
  RegisterBridge<Scene3D, Scene3DBridge>();
}

ZandelInfrastructure::~ZandelInfrastructure() = default;

// --- Bridges --------------------------------------------------------------------------------------------------------

ZandelInfrastructure::Kind* ZandelInfrastructure::KindOf(const Control& control) {
  // Null means that the control gets no bridge.
  if (farRows.Hold(control) || control.App() != Application() || !control.ShouldRender()) return nullptr;
  if (Kind* kind = FindRegisteredType(control.GetType())) return kind;
  // Clipping needs a bridge even where the control itself draws nothing.
  if (control.HasClipping()) return KindOfControls();
  // The list is a member only to reuse its memory. It still holds the addons of the control asked
  // about before, so it is emptied first.
  visualAddons.clear();
  control.GetComponents(visualAddons);
  const bool hasDrawnAddon = std::any_of(visualAddons.begin(), visualAddons.end(), [this](IVisualAddon* addon) {
    return FindRegisteredType(dynamic_cast<const EntityObject&>(*addon).GetType()) != nullptr;
  });
  return hasDrawnAddon ? KindOfControls() : nullptr;
}

std::unique_ptr<RendererBridge> ZandelInfrastructure::CreateSubBridge(Control& control, IVisualAddon& addon) {
  // The cast goes sideways from the addon interface to the class that knows its type. An addon
  // that is no EntityObject makes this reference cast throw std::bad_cast.
  Kind* kind = FindRegisteredType(dynamic_cast<const EntityObject&>(addon).GetType());
  return kind ? CreateBridge(*kind, control, &addon) : nullptr;
}

void ZandelInfrastructure::OnRefreshed() {
  if (!Application()) return;
  // Sorting comes before the versions are compared, so that an order changed just now still
  // reaches the batcher in this refresh.
  Application()->SortControls();
  // Stores the new version and compares the old one in one step. With 3 stored and 4 current, the
  // member becomes 4 and the order is invalidated; at the next refresh 4 equals 4 and the order
  // stays.
  if (std::exchange(sortingVersion, Application()->SortingVersion()) != Application()->SortingVersion())
    batcher.InvalidateOrder();
  batcher.Refresh();
  if (useOldLabelBridge) LateRefreshBridges();  // no other needs it
  UpdateCameraClearFlags();
}

void ZandelInfrastructure::InvalidateAll() {
  BridgedInfrastructure::InvalidateAll();
  batcher.ForceFullRebuild();
}

void ZandelInfrastructure::Clear() {
  ClearBridges();
  batcher.ClearUnusedDrawCalls();
  batcher.Clear();
  HostraInfrastructure::Clear();
}

void ZandelInfrastructure::ClearUnusedRenderers() {
  ClearUnusedBridges();
  batcher.ClearUnusedDrawCalls();
}

// Also null where the running application draws through an infrastructure of another class.
ZandelInfrastructure* ZandelInfrastructure::Current() {
  auto* app = Application::CurrentApp();
  return app ? dynamic_cast<ZandelInfrastructure*>(app->Infrastructure()) : nullptr;
}

std::string ZandelInfrastructure::SwitchLabelBridge() {
  auto* self = Current();
  if (!self) return "No App running";
  // OnRefreshed reads this flag as well, so it must agree with the bridge registered below.
  self->useOldLabelBridge = !self->useOldLabelBridge;
  if (self->useOldLabelBridge)
    self->RegisterBridge<Label, LabelBridge>();
  else
    self->RegisterBridge<Label, GlyphBridge>();
  // Labels already on screen have bridges of the former kind, so everything is drawn anew.
  self->RedrawFromScratch();
  return self->useOldLabelBridge ? "Now using LabelBridge" : "Now using GlyphBridge";
}

// --- Scene ----------------------------------------------------------------------------------------------------------

void ZandelInfrastructure::OnApplicationSet() {
  holder = &core::PirrelHostraUtil::CreateUiSceneNode("DrawCallsHolder");
  batcher.SetDrawCallsHolder(holder.Get());
  SetCamera(&core::PirrelHostraUtil::CreateUiCamera("PirrelCamera", Application()->Settings()->isPerspectiveCam));
  Application()->SizeChanged += {&batcher, &ui::Batcher::UpdateDrawCallsHolder};
  // Comes after SetCamera, so that the UI's own camera is left out of the list.
  UpdateCameras();
  platform::Scenes().Loaded += {this, &ZandelInfrastructure::OnScenesChanged};
  platform::Scenes().Unloaded += {this, &ZandelInfrastructure::OnScenesChanged};
}

void ZandelInfrastructure::Destroy() {
  if (Application()) Application()->SizeChanged -= {&batcher, &ui::Batcher::UpdateDrawCallsHolder};
  // Left subscribed, the scene events would go on calling this object after its end.
  if (platform::Engine::IsRunning()) {
    platform::Scenes().Loaded -= {this, &ZandelInfrastructure::OnScenesChanged};
    platform::Scenes().Unloaded -= {this, &ZandelInfrastructure::OnScenesChanged};
  }
  BridgedInfrastructure::Destroy();
  if (camera) camera->Node().DestroyNow();  // and the holder below it
}

void ZandelInfrastructure::SetCamera(platform::Camera* value) {
  if (camera.Get() == value) return;
  camera = value;
  batcher.SetCamera(value);
}

// Runs at the start and whenever a scene is loaded or unloaded. A camera can vanish in between,
// which is why the reader of the list tests each handle.
void ZandelInfrastructure::UpdateCameras() {
  otherCameras.clear();
  for (platform::Camera* each : platform::Scenes().All<platform::Camera>(true))
    if (each != camera.Get()) otherCameras.push_back(each);
}

// What another camera drew before stays visible below the UI.
void ZandelInfrastructure::UpdateCameraClearFlags() {
  if (!camera || !Application()) return;
  const auto wanted = platform::ClearFlags(Application()->Settings()->cameraFlag);
  // Zero in the settings leaves the choice to the code below; other values are taken as they are.
  if (int(wanted) != 0) {
    camera->clearFlags = wanted;
    return;
  }
  // Looks for an active camera of lower depth that fills its background. With the UI at depth 10
  // and a skybox camera at 0, only depth is cleared and the game stays visible. If there is none,
  // the UI camera has to clear the colour itself.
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
  // The global scale covers the ancestors, the recursion the descendants. Take a square of 100
  // scaled by 2 and 1, thus 200 wide on screen: turned by 90 degrees it must still be 200 wide,
  // but its turned picture would be 100 wide.
  if (!IsEvenlyScaled(control.GlobalScale()) || !AreEvenlyScaled(control.Children()))
    return control.Transform().Invalidate(TransformFlags::All, true);
  batcher.RotateRenderGroup(control, ToQuaternion(change), ToVector3InvertedY(pivot));
  control.Transform().SetIsChanged(true);
  Invalidate(control);
}

void ZandelInfrastructure::InvalidateGroupScale(Control& control, UiVector3 ratio, UiVector3 pivot) {
  // Only the change has to be even, not the scales already there: a ratio of 2 and 2 enlarges the
  // finished picture correctly, while 2 and 1 would stretch turned children askew.
  if (!IsEvenlyScaled(ratio)) return control.Transform().Invalidate(TransformFlags::All, true);
  batcher.ScaleRenderGroup(control, ToVector3(ratio), ToVector3InvertedY(pivot));
  control.Transform().SetIsChanged(true);
  Invalidate(control);
}

std::shared_ptr<core::Screenshot> ZandelInfrastructure::TakeScreenShotAndBlur(const std::string& path) {
  auto screenshot = std::make_shared<core::Screenshot>();
  // Needs a camera to be set, as the handle is dereferenced unchecked.
  const std::shared_ptr<platform::Texture> picture = screenshot->TakeScreenShotAndBlur(*camera);
  ResourceResolver().CacheResource(path, picture);
  // The last picture by that name may have been of a window of another shape.
  ResourceResolver().GetImageData(path)->originalSize = {float(picture->Width()), float(picture->Height())};
  return screenshot;
}

UiVector2 ZandelInfrastructure::GetScreenPosition(UiVector3 position) const {
  const platform::Camera* through = designerCamera ? designerCamera : camera.Get();
  // In the plane of z = 0, or without perspective, UI and screen positions agree, so no camera is
  // needed.
  if (position.z == 0 || !through || through->isOrthographic || !holder) return ToUiVector2(position);
  const base::Vector3 seen = through->WorldToScreenPoint(holder->World().Point(ToVector3InvertedY(position)));
  // The camera counts y from the bottom, the UI from the top: of 1080 pixels, a y of 1000 becomes
  // 80.
  return {seen.x, float(through->PixelHeight()) - seen.y};
}

// --- Texts ----------------------------------------------------------------------------------------------------------

float ZandelInfrastructure::GetTextWidth(const Label& label, std::optional<std::string_view> text) {
  // The four text queries go straight to the measurer and involve neither bridges nor the batcher.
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
