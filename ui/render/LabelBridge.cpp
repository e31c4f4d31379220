/*
 * Shows a label through a text component on a scene node of its own. The node is made with the
 * bridge and used again for one label after another: OnInit switches it on and lets the batcher
 * follow the control, OnSuspend takes both back and empties the text. Refresh copies text,
 * material and transform from the label, and LateRefresh adds the depth that the empty widget was
 * given.
 */
#include "ui/render/LabelBridge.h"

#include "core/scene/PirrelHostraUtil.h"
#include "ui/controls/Label.h"
#include "ui/render/StructConversion.h"
#include "ui/render/ZandelInfrastructure.h"

namespace ui {

LabelBridge::LabelBridge(ZandelInfrastructure& infrastructure) : ZandelWidgetControlBridge(infrastructure) {
  platform::SceneNode& node = core::PirrelHostraUtil::CreateUiSceneNode("Label");
  node.SetParent(TheBatcher().DrawCallsHolder(), platform::SceneNode::Keep::Local);
  text = &node.AddComponent<platform::TextRenderer>();
  text->pivot = {0, 1};
  text->unitsPerPixel = 1;
}

LabelBridge::~LabelBridge() {
  if (text) text->Node().Destroy();
}

void LabelBridge::OnInit() {
  ZandelWidgetControlBridge::OnInit();
  if (!text) return;
  text->Node().SetActive(true);
  TheBatcher().Follow(text->Node(), *Control());
}

void LabelBridge::OnSuspend() {
  ZandelWidgetControlBridge::OnSuspend();
  if (!text) return;
  TheBatcher().Unfollow(text->Node());
  text->Node().SetActive(false);
  text->SetText("");
}

void LabelBridge::Refresh() {
  GetOrCreateWidget<EmptyWidget>();  // keeps its place in the drawing order
  ZandelWidgetControlBridge::Refresh();
  if (!text) return;
  auto& label = static_cast<Label&>(*Control());
  const auto [settings, raised] = infrastructure.Texts().GetSettings(label);
  text->SetText(label.Text());
  text->SetSettings(settings);
  text->SetMaterial(nullptr);
  // The font's material is read from the meshes, so text and settings must be set before. It is
  // copied for the label's clip id; a text without meshes is left with no material.
  if (!text->Info().meshes.empty())
    text->SetMaterial(Materials().GetPirrelCopy(text->Info().meshes.front().material, label.ClipId()));

  platform::SceneNode& node = text->Node();
  node.SetName(label.Id().empty() ? "Label" : label.Id());
  // The offset is taken off in the label's own space, before the conversion, so it turns along
  // with the label.
  node.SetLocalPosition(ToVector3InvertedY(label.Transform().ToWorldSpace({0, -raised, 0})));
  node.SetLocalRotation(ToQuaternion(label.Transform().GlobalRotation()));
  node.SetLocalScale(ToVector3(label.GlobalScale()));
}

void LabelBridge::LateRefresh() {
  if (text && Widget()) text->sortingOrder = Widget()->Depth();
}

}  // namespace ui
