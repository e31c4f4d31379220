#include "screens/popups/GameModePopup.h"

#include "screens/app/IMainScreen.h"

namespace screens {

void GameModePopup::Describe(base::Description<GameModePopup>& type) {
  using Self = GameModePopup;
  type.Name("GameModePopup").Base<FullscreenPopup>();
  ui::SkinParts<&Self::tabHolder>(type);
}

void GameModePopup::OnStartInRuntime() {
  FullscreenPopup::OnStartInRuntime();
  if (auto* main = IMainScreen::Instance()) main->ToggleNavigation(false);
}

void GameModePopup::AskAgainSoon(base::Callback<void()> ask) {
  constexpr float Seconds = 3;
  Tabs().SetSpinnerActive(true);
  if (std::exchange(isAskingAgain, true)) return;
  StartTimer(Seconds, [this, ask = std::move(ask)] {
    isAskingAgain = false;
    ask();
  });
}

void GameModePopup::OnDestroy() {
  if (auto* main = IMainScreen::Instance()) main->ToggleNavigation(true);
  FullscreenPopup::OnDestroy();
}

}  // namespace screens
