// The game with the developers' overlays over its matches, and with their console.

#include "startup/RunGame.h"
#include "tools/console/LiveConsole.h"
#include "tools/overlays/OverlayControls.h"

namespace {

struct DevelopersView {
  football::OverlayControls overlays{{.takesLeftClicks = false}};
  tools::LiveConsole console;
};

}  // namespace

int main(int count, char** arguments) {
  return startup::RunGame(count, arguments,
                          []() -> std::shared_ptr<void> { return std::make_shared<DevelopersView>(); });
}
