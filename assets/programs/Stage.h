/*
 * Builds a small scene of striped ground, a ball, two lights and a camera, and turns it into
 * pictures. A tool lays the ground once with PlaceAt, then moves the ball and takes a picture as
 * often as it likes, the camera being set anew around the given centre each time. Save needs no
 * stage: it joins pictures that were collected in rows into one PNG.
 */
#pragma once

#include "football/match/Vectors.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/Scenes.h"

// A piece of lit grass with a ball, on which tools look at players.
class Stage {
 public:
  // The renderer has to deliver pictures of just this size, because Save copies that many pixels
  // from each without looking at its own width and height.
  static constexpr int Width = 190, Height = 250;

  Stage() {
    using namespace platform;
    SetGlobalVector("custom_LightPosition0", {-0.5f, 0.7f, 0.5f, 0});
    SetGlobalVector("custom_LightColor0", {0.6f, 0.6f, 0.57f, 1});
    SetGlobalVector("custom_LightPosition1", {0.6f, 0.5f, -0.6f, 0});
    SetGlobalVector("custom_LightColor1", {0.45f, 0.45f, 0.48f, 1});
    // Without perspective a player is equally large wherever he stands, so pictures can be
    // compared with each other.
    camera.isOrthographic = true;
    camera.orthographicSize = 1.15f;
    camera.clearFlags = ClearFlags::SolidColor;
    camera.backgroundColor = {0.45f, 0.62f, 0.42f, 1};
    ball.SetLocalScale({0.22f, 0.22f, 0.22f});
    auto grass = std::make_shared<Material>(Shader::Find("Shaders/Lit.shader"));
    // Stripes of half a metre show whether feet slide.
    for (int stripe = -40; stripe < 40; ++stripe) {
      SceneNode& node = Scenes().Create("Stripe", &ground);
      // Each stripe needs a copy of its own, or the colour set last would show on all of them. For
      // odd negative numbers the remainder is -1, which still counts as true, so the colours
      // alternate across 0 as well.
      auto material = std::make_shared<Material>(*grass);
      material->SetColor(stripe % 2 ? base::Color{0.3f, 0.55f, 0.28f, 1} : base::Color{0.36f, 0.62f, 0.33f, 1});
      node.AddComponent<MeshRenderer>(MakeCube(), material);
      node.SetLocalScale({40, 0.02f, 0.5f});
      node.SetLocalPosition({0, -0.011f, 0.5f * float(stripe)});
    }
  }

  // The stripes are children of the ground and move with it. The ball isn't, so it is placed
  // independently of the ground.
  void PlaceAt(football::Vector3 position) { ground.SetPosition(position); }
  void PlaceBall(football::Vector3 position) { ball.SetPosition(position); }

  platform::Picture TakePicture(football::Vector3 centre, float yaw) {
    const auto view = football::Quaternion::Euler(10, yaw, 0);
    // The camera looks at a point 1 above the centre and stands 8 back from it against its own
    // direction of view. With a yaw of 0 it looks towards +z.
    camera.Node().SetPosition(centre + football::Vector3{0, 1.0f, 0} - view * football::Vector3{0, 0, 8});
    camera.Node().SetRotation(view);
    return platform::TakePicture();
  }

  // Rows of pictures, one below the other.
  static void Save(const std::vector<std::vector<platform::Picture>>& rows, const char* path) {
    size_t columns = 0;
    for (const auto& row : rows) columns = std::max(columns, row.size());
    platform::Picture strip{.width = int(columns) * Width, .height = int(rows.size()) * Height};
    // The longest row gives the width; what shorter rows leave over stays white and opaque. A
    // pixel takes 4 bytes. With three columns, the picture in row 1, column 2 begins at pixel 250
    // * 570 + 380 = 142880.
    strip.pixels.resize(size_t(strip.width) * size_t(strip.height) * 4, 255);
    for (size_t row = 0; row < rows.size(); ++row)
      for (size_t column = 0; column < rows[row].size(); ++column)
        for (size_t y = 0; y < Height; ++y)
          std::copy_n(&rows[row][column].pixels[y * Width * 4], Width * 4,
                      &strip.pixels[((row * Height + y) * size_t(strip.width) + column * Width) * 4]);
    strip.SavePng(path);
  }

 private:
  platform::SceneNode& ground = platform::Scenes().Create("Ground");
  platform::SceneNode& ball = platform::Scenes().Create("Ball");
  platform::MeshRenderer& ballMesh = ball.AddComponent<platform::MeshRenderer>(
      platform::MakeSphere(), std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Lit.shader")));
  platform::Camera& camera = platform::Scenes().Create("Camera").AddComponent<platform::Camera>();
};
