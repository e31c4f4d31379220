#include "screens/popups/GameModePopup.h"

#include "core/QvTime.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/user/UserModel.h"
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

void GameModePopup::StartWatching(base::Callback<void()> newAsk) {
  ask = std::move(newAsk);
  SafeSubscribe(model::UserModel::Instance().NamesSaved, ask);
  StartRepeatingTimer(1, {this, &GameModePopup::RefreshTimeLeft});
  ask();
}

void GameModePopup::OnCompetitionUpdated() {
  Tabs().SetSpinnerActive(isLoading());
  RefreshHeader();
  RefreshTimeLeft();
  if (isLoading()) return;
  if (IsInShort()) return AskAgainSoon();
  RefreshPages();
}

// Until an answer comes, the pages stay hidden.
void GameModePopup::AskAgainSoon() {
  constexpr float Seconds = 3;
  Tabs().SetSpinnerActive(true);
  if (std::exchange(isAskingAgain, true)) return;
  StartTimer(Seconds, [this] {
    isAskingAgain = false;
    ask();
  });
}

void GameModePopup::RefreshTimeLeft() {
  const auto ends = GetEnds();
  if (!ends) return;
  const base::DateTime now = core::QvTime::UtcNow();
  TimerLabel().SetText(model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(ends->season - now));
  if (ends->round && *ends->round <= now) endWatch.OnPassed(*ends->round, ask);
}

void GameModePopup::OnDestroy() {
  if (auto* main = IMainScreen::Instance()) main->ToggleNavigation(true);
  FullscreenPopup::OnDestroy();
}

}  // namespace screens
