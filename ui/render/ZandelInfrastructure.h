#pragma once

#include <vector>

#include "core/scene/Screenshot.h"
#include "ui/render/Batcher.h"
#include "ui/render/BridgedInfrastructure.h"
#include "ui/render/FarRows.h"
#include "ui/render/PictureDownloads.h"
#include "ui/render/TextMeasurer.h"
#include "ui/render/TextSprites.h"

namespace ui {

// Draws an application into the scene, with a camera of its own above those that see the game.
//
//   const auto app = Create<Application>(std::make_shared<ZandelInfrastructure>());
//
// The bridge of a control turns it into widgets, and the batcher turns those into meshes. Controls whose class has no
// bridge still clip their children, and host the bridges of their visual addons.
class ZandelInfrastructure : public BridgedInfrastructure {
 public:
  ZandelInfrastructure();
  ~ZandelInfrastructure() override;

  // For bridges that host others. None where no bridge is registered for the addon.
  std::unique_ptr<RendererBridge> CreateSubBridge(Control& control, IVisualAddon& addon);

  ui::Batcher& Batcher() { return batcher; }
  TextMeasurer& Texts() { return texts; }
  PictureDownloads& Downloads() { return downloads; }
  platform::Camera* Camera() const { return camera.Get(); }
  void SetCamera(platform::Camera* value);
  platform::Camera* designerCamera = nullptr;  // for design tools: GetScreenPosition sees through it

  void InvalidateAll() override;
  void InvalidateGroupPosition(Control& control, UiVector3 difference) override;
  void InvalidateGroupRotation(Control& control, UiQuaternion change, UiVector3 pivot) override;
  void InvalidateGroupScale(Control& control, UiVector3 ratio, UiVector3 pivot) override;

  UiVector2 GetScreenPosition(UiVector3 position) const override;
  float GetTextWidth(const Label& label, std::optional<std::string_view> text = {}) override;
  float GetTextHeight(const Label& label, std::optional<std::string_view> text = {}) override;
  UiBounds GetCursorBounds(const Label& label, int cursorIndex) override;
  int GetCursorIndex(const Label& label, UiVector2 positionInLabel) override;

  std::shared_ptr<core::Screenshot> TakeScreenShotAndBlur(const std::string& path) override;

  void Clear() override;
  void ClearUnusedRenderers();
  void Destroy() override;

  static ZandelInfrastructure* Current();  // of the current application; none where nothing is drawn

  static std::string SwitchLabelBridge();  // for developers: each text as an object of its own, or all of them batched

 protected:
  void OnApplicationSet() override;
  void SortToUpdate(std::vector<std::shared_ptr<Control>>& controls) override { farRows.Update(controls); }
  Kind* KindOf(const Control& control) override;
  void OnRefreshed() override;

 private:
  void UpdateCameras();
  void OnScenesChanged(platform::Scene&) { UpdateCameras(); }
  void UpdateCameraClearFlags();

  std::vector<IVisualAddon*> visualAddons;

  TextSprites sprites;
  TextMeasurer texts;
  PictureDownloads downloads{ResourceResolver()};
  ui::Batcher batcher;
  base::Handle<platform::SceneNode> holder;
  base::Handle<platform::Camera> camera;
  std::vector<base::Handle<platform::Camera>> otherCameras;
  int sortingVersion = 0;  // of the drawing order that the batcher knows
  bool useOldLabelBridge = false;
  FarRows farRows;
};

}  // namespace ui
