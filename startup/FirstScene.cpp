#include "startup/FirstScene.h"

#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "ui/tree/AppRunner.h"

namespace startup {
namespace {

using namespace platform;

class Turning : public Behaviour {
  void OnStart() override { StartRoutine(Turn()); }

  base::Routine Turn() {
    for (;;) {
      Node().SetLocalRotation(base::Quaternion::Euler(0, float(Time().Now()) * 60, 0));
      co_await base::NextFrame();
    }
  }
};

SceneNode& AddShape(std::string name, std::shared_ptr<Mesh> mesh, base::Color color) {
  auto material = std::make_shared<Material>(Shader::Find("Shaders/Lit.shader"));
  material->SetColor(color);
  SceneNode& node = Scenes().Create(std::move(name));
  node.AddComponent<MeshRenderer>(std::move(mesh), std::move(material));
  return node;
}

void Build() {
  SceneNode& camera = Scenes().Create("Camera");
  camera.AddComponent<Camera>();
  camera.SetTag("MainCamera");
  camera.SetPosition({0, 2, -4});
  camera.LookAt({0, 0.5f, 0});

  SceneNode& pitch = AddShape("Pitch", MakeCube(), {0.25f, 0.55f, 0.2f, 1});
  pitch.SetLocalScale({20, 0.1f, 20});
  pitch.SetPosition({0, -0.05f, 0});

  SceneNode& box = AddShape("Box", MakeCube(), {0.95f, 0.95f, 0.95f, 1});
  box.SetPosition({0, 0.5f, 0});
  box.AddComponent<Turning>();

  Scenes().Create("AppRunner").AddComponent<ui::AppRunner>();
}

}  // namespace

void RegisterFirstScene() { Scenes().Register("First", Build); }

}  // namespace startup
