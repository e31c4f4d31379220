/*
 * Shows 3D content for two kinds of controls. Control3DBridge hangs an object below a holder node
 * next to the draw calls and, at each refresh, fits it to the control's place, size, clip and
 * alpha. Its holder and object outlive a suspension, so the bridge can be used again without a new
 * instance. Scene3DBridge instead loads a whole scene in addition to the present one, and unloads
 * it when the control is suspended or names another.
 */
#include "ui/render/Control3DBridge.h"

#include "core/scene/PirrelHostraUtil.h"
#include "platform/frame/Engine.h"
#include "ui/render/StructConversion.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tree/Application.h"

namespace ui {

Control3DBridge::Control3DBridge(ZandelInfrastructure& infrastructure) : ZandelWidgetControlBridge(infrastructure) {
  instanceHolder = &core::PirrelHostraUtil::CreateUiSceneNode("Control3DHolder");
  instanceHolder->SetParent(TheBatcher().DrawCallsHolder(), platform::SceneNode::Keep::Local);
}

Control3DBridge::~Control3DBridge() {
  if (instanceHolder) instanceHolder->Destroy();
}

// Gives null when the control has no application, is drawn by another infrastructure or another
// kind of bridge, isn't drawn now, or has no object.
platform::SceneNode* Control3DBridge::GetSceneNode(const Control3D& control) {
  auto* infrastructure = control.App() ? dynamic_cast<ZandelInfrastructure*>(control.App()->Infrastructure()) : nullptr;
  const auto* bridge = infrastructure ? dynamic_cast<Control3DBridge*>(infrastructure->Get(control)) : nullptr;
  return bridge ? bridge->instance.Get() : nullptr;
}

void Control3DBridge::OnInit() {
  ZandelWidgetControlBridge::OnInit();
  if (!instanceHolder) return;
  instanceHolder->SetActive(true);
  // A render group can move without a refresh of its controls; following it takes the holder
  // along.
  TheBatcher().Follow(*instanceHolder, *Control());
}

void Control3DBridge::OnSuspend() {
  ZandelWidgetControlBridge::OnSuspend();
  if (!instanceHolder) return;
  TheBatcher().Unfollow(*instanceHolder);
  // Hides the object but keeps it. If the next control has the same source, nothing has to be
  // instantiated.
  instanceHolder->SetActive(false);
}

void Control3DBridge::Refresh() {
  if (!instanceHolder) return;
  // The object comes first, because a new one resets lastClipId and so makes the comparison below
  // set up its materials.
  InstantiateObjectIfNeeded();
  Place();
  if (lastClipId != Control()->ClipId() || lastAlpha != Control()->GlobalAlpha()) UpdateRenderersMaterials();
  ZandelWidgetControlBridge::Refresh();
}

void Control3DBridge::InstantiateObjectIfNeeded() {
  auto& widget = GetOrCreateWidget<Control3DWidget>();
  if (instanceSource != TheControl().Source()) {
    // Remembered even if no blueprint is found, so the search isn't repeated at each refresh; the
    // object is then null until the source changes.
    instanceSource = TheControl().Source();
    if (instance) instance->DestroyNow();
    instance = nullptr;
    lastClipId = -1;
    if (const auto blueprint =
            platform::Scenes().FindBlueprint(infrastructure.ResourceResolver().GetShortPath(instanceSource))) {
      instance = &blueprint->Instantiate(instanceHolder.Get());
      instance->SetLayerOfTree(core::PirrelHostraUtil::UiLayer);
    }
  }
  if (widget.Instance() == instance.Get()) return;
  widget.SetInstance(instance.Get());
  TheBatcher().ForceFullRebuild();  // it takes as many places as the object has renderers
}

void Control3DBridge::Place() {
  const Control3D& control = TheControl();
  const UiSize size = control.Size();
  // An object two units high fills the control: at a height of 300 the scale is 150, and 2 * 150 =
  // 300.
  float scale = size.height * 0.5f;
  if (control.ShouldScaleWithAspectRatio) {
    const float designed = UiSettings::Instance().OriginalSize().AspectRatio();
    const float actual = control.App()->Size().AspectRatio();
    // Shrinks on screens narrower than the design. Designed for 16:9 and shown at 4:3, the factor
    // is 1.333 / 1.778 = 0.75, so 150 becomes 112.5. Wider screens change nothing.
    if (designed > actual) scale *= actual / designed;
  }
  const UiTransform& transform = control.Transform();
  // The object's origin goes to the middle of the control. The y axis is turned over because the
  // holder's space has y upwards.
  instanceHolder->SetLocalPosition(ToVector3InvertedY(transform.ToWorldSpace({size.width / 2, size.height / 2, 0})));
  instanceHolder->SetLocalRotation(ToQuaternion(transform.GlobalRotation()));
  instanceHolder->SetLocalScale(ToVector3(transform.GlobalScale() * scale * control.BlueprintScale()));
}

void Control3DBridge::UpdateRenderersMaterials() {
  for (platform::Renderer* renderer : instanceHolder->GetComponentsOfTree<platform::Renderer>(true)) {
    // Leaves before the last values are stored, so the next refresh still sees a difference.
    if (!renderer->GetMaterial()) return;  // it has yet to get one: the next refresh tries again
    platform::Material& material = renderer->OwnMaterial();
    material.SetFloat("_StencilComp", 3);
    material.SetFloat("_Stencil", float(Control()->ClipId()));
    material.SetFloat("_Alpha", Control()->GlobalAlpha());
  }
  lastClipId = Control()->ClipId();
  lastAlpha = Control()->GlobalAlpha();
}

Scene3DBridge::Scene3DBridge(ZandelInfrastructure& infrastructure) : ZandelBridge(infrastructure) {
  platform::Scenes().Loaded += {this, &Scene3DBridge::OnSceneLoaded};
}

Scene3DBridge::~Scene3DBridge() {
  // Once the engine has stopped, neither this nor the unloading below calls on the scenes any
  // more.
  if (platform::Engine::IsRunning()) platform::Scenes().Loaded -= {this, &Scene3DBridge::OnSceneLoaded};
}

void Scene3DBridge::Refresh() {
  const std::string& source = static_cast<const Scene3D&>(*Control()).Source();
  if (instanceSource == source) return;
  // Has to come before the assignment, as it unloads the scene named by instanceSource and then
  // empties it.
  Unload();
  instanceSource = source;
  if (!source.empty() && Application::IsInPlayMode()) platform::Scenes().LoadLater(source, platform::LoadMode::Add);
}

void Scene3DBridge::Unload() {
  if (!instanceSource.empty() && platform::Engine::IsRunning()) platform::Scenes().UnloadLater(instanceSource);
  instanceSource.clear();
}

void Scene3DBridge::OnSuspend() {
  ZandelBridge::OnSuspend();
  // Also forgets the source, so a bridge that is used again loads its scene even if it is the same
  // one.
  Unload();
  if (platform::Engine::IsRunning()) platform::Resources().UnloadUnused();
}

void Scene3DBridge::OnSceneLoaded(platform::Scene& scene) {
  // The event comes for other scenes too, and loading takes time: by now the bridge may be
  // suspended or want another scene.
  if (Control() && !instanceSource.empty() && scene.Path() == instanceSource)
    static_cast<Scene3D&>(*Control()).NotifySceneLoaded();
}

}  // namespace ui
