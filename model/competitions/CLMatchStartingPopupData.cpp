#include "model/competitions/CLMatchStartingPopupData.h"

#include "model/competitions/ChampionsLeagueModel.h"
#include "model/popups/PopupFor.h"
#include "platform/frame/Clock.h"
#include "ui/overlays/ControlHolder.h"
#include "ui/tree/Application.h"

namespace model {

CLMatchStartingPopupData::PopupState CLMatchStartingPopupData::State() const {
  using enum PopupState;
  const bool canStart = ChampionsLeagueModel::CanStartMatch(matchTime);
  if (matchTime <= platform::UtcNow()) return canStart ? MatchEnding : MatchMissed;
  if (canStart) return MatchStarting;
  return ChampionsLeagueModel::IsMatchStartingSoon(matchTime) ? MatchDisabled : Nothing;
}

void CLMatchStartingPopupData::Show() { OpenPopupFor(*this); }

bool CLMatchStartingPopupData::ShouldShow() const {
  const auto* app = ui::Application::CurrentApp();
  return ChampionsLeagueModel::CanStartMatch(matchTime) && !(app && app->Popups().TopControl<IChampionsLeaguePopup>());
}

}  // namespace model
