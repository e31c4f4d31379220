#include "screens/home/HomeScreenTeamInfoAndTrophyRoadControl.h"

#include "model/squad/SquadModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserModel.h"
#include "screens/road/TrophyRoadPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

void HomeScreenTeamInfoAndTrophyRoadControl::Describe(base::Description<HomeScreenTeamInfoAndTrophyRoadControl>& type) {
  using Self = HomeScreenTeamInfoAndTrophyRoadControl;
  type.Name("HomeScreenTeamInfoAndTrophyRoadControl").Base<Control>();
  ui::SkinParts<&Self::fadedBackground, &Self::teamEmblem, &Self::teamName, &Self::userName, &Self::ovrValue,
                &Self::claimRewardLabel, &Self::trophyRoadProgressControl>(type);
}

void HomeScreenTeamInfoAndTrophyRoadControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(Click(), [this] { App()->Popups().Open<TrophyRoadPopup>(); });
}

void HomeScreenTeamInfoAndTrophyRoadControl::RefreshData() {
  const auto& user = *model::UserModel::Instance().Data();
  teamEmblem->Initialize(user.clubData);
  teamName->SetText(user.clubData.name);
  userName->SetText(model::UserModel::ShownName(user.userName));
  ovrValue->SetText(std::to_string(model::SquadModel::Instance().OverallQualityOnPitchFloored()));
  RefreshTrophyRoad();
}

void HomeScreenTeamInfoAndTrophyRoadControl::RefreshTrophyRoad() {
  const bool canClaim = model::TrophyRoadModel::Instance().NumberOfUnclaimedMilestones() > 0;
  fadedBackground->SetColor(canClaim ? ui::UiColor::FromRgb(0xFDFF00) : ui::UiColor::FromRgb(0x002F4D));
  fadedBackground->SetAlpha(canClaim ? 1 : 0.4f);
  claimRewardLabel->SetVisible(canClaim);
  trophyRoadProgressControl->UpdateProgress();
  trophyRoadProgressControl->SetAlpha(canClaim ? 0 : 1);
}

}  // namespace screens
