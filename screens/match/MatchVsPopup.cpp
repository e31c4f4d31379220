#include "screens/match/MatchVsPopup.h"

#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/helpers/RandomUtil.h"
#include "match/settings/SimulationSettings.h"
#include "model/user/UserDataWrapper.h"
#include "screens/app/TellmarApp.h"
#include "screens/match/FullMatchScreen.h"

namespace screens {

using content::QvLocalization;

void MatchVsPopup::Describe(base::Description<MatchVsPopup>& type) {
  using Self = MatchVsPopup;
  type.Name("MatchVsPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::userName, &Self::opponentName, &Self::hint>(type);
}

void MatchVsPopup::StartMatch(const match::MatchVersusData& data) {
  matchModel = data.matchModel;
  if (data.user) userName->SetText(data.user->clubData.name);
  const int32_t hints = std::max(match::SimulationSettings::I().numberOfMatchHints, 1);
  hint->SetText(QvLocalization::Get("MatchVsPopup_Hint_" + std::to_string(core::RandomUtil::GetRandomInt(0, hints))));
  CloseButton().SetKey("MatchVsPopup_CancelButton");
  CloseButton().SetVisible(data.request.matchType == match::MatchType::Stadium);
  SafeSubscribe(CloseButton().Click(), [this] {
    if (!isFound) matchModel->CancelStart();
  });
  SafeSubscribe(matchModel->OnMatchDataReady, {this, &MatchVsPopup::OnMatchDataReady});
  SafeSubscribe(matchModel->OnMatchStartFailed, base::Callback<void()>(this, &MatchVsPopup::OnMatchStartFailed));
  matchModel->StartMatch(data.request);
}

void MatchVsPopup::OnMatchDataReady(const std::shared_ptr<match::MatchData>& matchData) {
  constexpr float SecondsToRead = 1.5f;
  if (std::exchange(isFound, true)) return;
  CloseButton().SetVisible(false);
  if (const auto& opponent = matchData->NonLocalUser()) opponentName->SetText(opponent->clubData.name);
  StartTimer(SecondsToRead, {this, &MatchVsPopup::OpenMatch});
}

void MatchVsPopup::OnMatchStartFailed() {
  core::ToastManager::Show(QvLocalization::Get("Connection_Alert"));
  Close();
}

void MatchVsPopup::OpenMatch() {
  TellmarApp& app = base::Deref(TellmarApp::Instance());
  match::MatchModel* model = matchModel;
  app.Popups().CloseAll();
  // The game's model lives as long as the game.
  base::Deref(app.OpenScene<FullMatchScreen>(true)).Initialize({std::shared_ptr<void>(), model});
}

}  // namespace screens
