#pragma once

#include "platform/render/Camera.h"
#include "platform/scene/SceneNode.h"
#include "ui/render/BridgedInfrastructure.h"
#include "ui/render/TextMeasurer.h"

namespace ui {

// Shows an application by scene nodes, one for each control that has something to show, named by its id. So it can be
// looked at and changed like the rest of a scene. Nothing is drawn together, and nothing is clipped.
//
//   const auto app = Application::Create(std::make_shared<HostraGuiInfrastructure>());
//   platform::Scenes().Find("RootOffset")->Find("buy")->SetActive(false);
class HostraGuiInfrastructure : public BridgedInfrastructure {
 public:
  HostraGuiInfrastructure();

  platform::SceneNode* RootSceneNode() const { return root.Get(); }  // the parent of all; a unit of it is a pixel
  TextMeasurer& Texts() { return texts; }

  float GetTextWidth(const Label& label, std::optional<std::string_view> text = {}) override;
  float GetTextHeight(const Label& label, std::optional<std::string_view> text = {}) override;
  UiBounds GetCursorBounds(const Label& label, int cursorIndex) override;
  int GetCursorIndex(const Label& label, UiVector2 positionInLabel) override;

  void Destroy() override;

 protected:
  void OnApplicationSet() override;
  void OnRefreshed() override { LateRefreshBridges(); }

 private:
  void PlaceRoot();

  base::Handle<platform::Camera> camera;
  base::Handle<platform::SceneNode> root;
  TextMeasurer texts;
};

// Keeps a node where its control is.
class HostraGuiBridge : public RendererBridge {
 public:
  using Owner = HostraGuiInfrastructure;
  explicit HostraGuiBridge(HostraGuiInfrastructure& infrastructure);
  ~HostraGuiBridge() override;

  platform::SceneNode* SceneNode() const { return node.Get(); }
  void Refresh() override {}
  void LateRefresh() override;

 protected:
  void OnInit() override;
  void OnSuspend() override;
  void SetName(const std::string& name);  // of the node, whichever control it shows

  HostraGuiInfrastructure& infrastructure;

 private:
  base::Handle<platform::SceneNode> node;
  bool isNamedByControl = true;
};

}  // namespace ui
