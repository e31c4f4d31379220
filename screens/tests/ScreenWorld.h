#pragma once

#include "core/registry/IoCContainer.h"
#include "model/languages/LocalizatorClean.h"
#include "model/state/UserStateModel.h"
#include "screens/RegisterTypes.h"
#include "ui/RegisterTypes.h"
#include "ui/overlays/TellmarSkin.h"
#include "ui/skins/SkinLibrary.h"
#include "ui/tests/DrawnWorld.h"
#include "world/sample/Account.h"

namespace screens::testing {

// A running game with an application that is really drawn, as large as a phone's, with all screens, their skins and the
// English texts.
//
//   ScreenWorld world;
//   world.LogIn<model::WalletModel>();
//   auto* screen = world.app->OpenScene<ExampleScreen>();
//   world.TakePicture().SavePng("look.png");
class ScreenWorld : public ui::testing::DrawnWorld {
 public:
  explicit ScreenWorld(int width = 1080, int height = 1920) : DrawnWorld(width, height) {
    app->SetAppSkin(std::make_shared<ui::TellmarSkin>());
  }

  // Fills these models, in their order, with the account of a user in the middle of a season.
  template <class... Models>
  void LogIn() {
    userState = std::make_shared<model::UserStateModel>(std::vector<model::IGameModel*>{&Models::Instance()...});
    userState->Initialize(Communication::SampleAccount(platform::UtcNow().ToUnixMilliseconds()));
  }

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
  std::shared_ptr<model::UserStateModel> userState;
  const ui::SkinLibrary skins{platform::Resources().LoadBytes(ui::SkinLibrary::FileName)};
};

}  // namespace screens::testing
