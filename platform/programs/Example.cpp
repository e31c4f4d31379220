// The platform layer on a page: loads a resource, throws a ball, and quits.
//
//   platform_example            in a window
//   platform_example headless   without one

#include <cstdio>
#include <filesystem>

#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"

using namespace platform;

// Flies from x -2 to 2 within a second, along an arc that is highest at t 0.5: 8 · 0.5 · 0.5 = 2.
class Ball : public Behaviour {
  void OnStart() override { StartRoutine(Fly()); }

  base::Routine Fly() {
    const double start = Time().Now();
    for (float t = 0; t < 1; t = float(Time().Now() - start)) {
      Node().SetPosition({4 * t - 2, 8 * t * (1 - t), 0});
      // Gives control back until the next frame; without it the loop would hold up the very frames
      // that should show the flight.
      co_await base::NextFrame();
    }
    co_await Seconds(0.5f);
    std::printf("The ball came down at %.1f m\n", double(Node().Position().x));
    Frames().Quit();
  }
};

void BuildYard() {
  Scenes().Create("Camera").AddComponent<Camera>().Node().SetPosition({0, 1, -5});
  SceneNode& ball = Scenes().Create("Ball");
  ball.AddComponent<MeshRenderer>(MakeSphere(), std::make_shared<Material>(Shader::Find("Shaders/Lit.shader")));
  ball.AddComponent<Ball>();
}

int main(int count, char**) {
  std::unique_ptr<Host> host;
  // Any argument, whatever it says, leaves out the window. The headless host also steps in when no
  // window could be opened.
  if (count == 1) host = OpenWindow({.title = "Example"});
  if (!host) host = std::make_unique<HeadlessHost>();

  // Declared after the host, so it is destroyed before it.
  const Services services(FolderPaths::Under(ShippedFolder(), std::filesystem::temp_directory_path() / "example"));
  std::printf("The shader has %zu letters\n", Resources().LoadText("Shaders/Lit").size());

  Scenes().Register("Yard", BuildYard);
  Scenes().Load("Yard");
  return host->Run();
}
