#pragma once

#include "core/registry/IoCContainer.h"
#include "model/languages/LocalizatorClean.h"
#include "screens/RegisterTypes.h"
#include "ui/RegisterTypes.h"
#include "ui/skins/SkinLibrary.h"
#include "ui/tests/DrawnWorld.h"

namespace screens::testing {

// A running game with an application that is really drawn, as large as a phone's, with all screens, their skins and the
// English texts.
//
//   ScreenWorld world;
//   auto* screen = world.app->OpenScene<LoginScreen>();
//   world.Frame();
//   world.TakePicture().SavePng("look.png");
class ScreenWorld : public ui::testing::DrawnWorld {
 public:
  explicit ScreenWorld(int width = 1080, int height = 1920) : DrawnWorld(width, height) {}

 private:
  struct Foundation {
    Foundation() {
      ui::RegisterTypes();
      screens::RegisterTypes();
      core::InjectionMapper::Register<content::ILocalizationStrategy>(
          [] { return std::make_shared<model::LocalizatorClean>(); });
    }
  };
  const Foundation foundation;
  const ui::SkinLibrary skins{platform::Resources().LoadBytes(ui::SkinLibrary::FileName)};
};

}  // namespace screens::testing
