#pragma once

#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/render/Camera.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/render/ZandelInfrastructure.h"
#include "ui/tests/Printing.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace ui::testing {

// A running game with an application that is really drawn. A scaled pixel is a pixel.
//
//   DrawnWorld world(200, 100);
//   world.app->AddChild<Image>()->SetBounds(UiBounds::At(10, 10, 50, 50));
//   world.TakePicture().SavePng("look.png");
class DrawnWorld {
 public:
  explicit DrawnWorld(int width = 200, int height = 200) {
    platform::Screen().SetDisplay({.width = width, .height = height});
    UiSettings::Init(nullptr);
    UiSettings::Instance().SetOriginalSize({float(width), float(height)});
    UiSettings::Instance().SetSize({float(width), float(height)});
    infrastructure = std::make_shared<ZandelInfrastructure>();
    app = Create<Application>(infrastructure);
  }
  ~DrawnWorld() {
    app->Destroy();
    LayoutingManager::Reset();
    EntityObject::TakeDestroyed();
    UiSettings::Init(nullptr);
  }

  void Frame(float seconds = 1 / 64.0f) {
    game.Frame(seconds);
    infrastructure->Refresh(true);
  }
  platform::Picture TakePicture() {
    Frame();
    return platform::TakePicture();
  }
  Batcher& TheBatcher() { return infrastructure->Batcher(); }

  core::TestWorld game;
  const platform::TemporaryFolder device;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), device.path)};
  std::shared_ptr<ZandelInfrastructure> infrastructure;
  std::shared_ptr<Application> app;
};

}  // namespace ui::testing
