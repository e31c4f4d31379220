// The game with the developers' overlays over its matches.

#include "startup/RunGame.h"
#include "tools/overlays/OverlayControls.h"

int main(int count, char** arguments) {
  return startup::RunGame({arguments + 1, arguments + count}, []() -> std::shared_ptr<void> {
    return std::make_shared<football::OverlayControls>(football::OverlayControls::Settings{.takesLeftClicks = false});
  });
}
