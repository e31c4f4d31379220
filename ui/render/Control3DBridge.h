#pragma once

#include <string>

#include "platform/scene/Scenes.h"
#include "ui/controls/Control3D.h"
#include "ui/render/ZandelBridge.h"

namespace ui {

// Puts a 3D object into the middle of its control, clipped and faded like its surroundings.
class Control3DBridge : public ZandelWidgetControlBridge {
 public:
  explicit Control3DBridge(ZandelInfrastructure& infrastructure);
  ~Control3DBridge() override;
  void Refresh() override;

  static platform::SceneNode* GetSceneNode(const Control3D& control);  // of the object; none while there is none

 protected:
  void OnInit() override;
  void OnSuspend() override;

 private:
  const Control3D& TheControl() const { return static_cast<const Control3D&>(*Control()); }
  void InstantiateObjectIfNeeded();
  void Place();
  void UpdateRenderersMaterials();

  base::Handle<platform::SceneNode> instanceHolder;  // keeps its object for the next control that shows the same
  base::Handle<platform::SceneNode> instance;
  std::string instanceSource;
  int64_t lastClipId = -1;
  float lastAlpha = -1;
};

// Loads a scene while its control is shown.
class Scene3DBridge : public ZandelBridge {
 public:
  explicit Scene3DBridge(ZandelInfrastructure& infrastructure);
  ~Scene3DBridge() override;
  void Refresh() override;

 protected:
  void OnSuspend() override;

 private:
  void Unload();
  void OnSceneLoaded(platform::Scene& scene);

  std::string instanceSource;
};

}  // namespace ui
