#include "screens/home/HomeScreenTeamInfoAndTrophyRoadControl.h"

#include <algorithm>

#include "model/squad/SquadModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserModel.h"
#include "screens/app/PopupByName.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr const char* Popup = "TrophyRoadPopup";
constexpr const char* FansIcon = "<sprite=2>";

}  // namespace

void HomeScreenTeamInfoAndTrophyRoadControl::Describe(base::Description<HomeScreenTeamInfoAndTrophyRoadControl>& type) {
  using Self = HomeScreenTeamInfoAndTrophyRoadControl;
  type.Name("HomeScreenTeamInfoAndTrophyRoadControl").Base<Control>();
  ui::SkinParts<&Self::fadedBackground, &Self::teamEmblem, &Self::teamName, &Self::userName, &Self::ovrValue,
                &Self::claimRewardLabel, &Self::fans, &Self::progressGroup, &Self::progress>(type);
}

void HomeScreenTeamInfoAndTrophyRoadControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SetClickable(HasPopup(Popup));
  SafeSubscribe(Click(), [] { OpenPopup(Popup); });
}

void HomeScreenTeamInfoAndTrophyRoadControl::RefreshData() {
  const auto& user = *model::UserModel::Instance().Data();
  teamEmblem->Initialize(user.clubData);
  teamName->SetText(user.clubData.name);
  userName->SetText(user.userName);
  ovrValue->SetText(std::to_string(model::SquadModel::Instance().OverallQualityOnPitchFloored()));
  RefreshTrophyRoad();
}

void HomeScreenTeamInfoAndTrophyRoadControl::RefreshTrophyRoad() {
  const auto& road = model::TrophyRoadModel::Instance();
  const bool canClaim = road.NumberOfUnclaimedMilestones() > 0;
  fadedBackground->SetColor(canClaim ? ui::UiColor::FromRgb(0xFDFF00) : ui::UiColor::FromRgb(0x002F4D));
  fadedBackground->SetAlpha(canClaim ? 1 : 0.4f);
  claimRewardLabel->SetVisible(canClaim);
  progressGroup->SetVisible(!canClaim && !road.Milestones().empty());

  const auto& next = road.NextMilestone();
  const int64_t from = road.CurrentMilestone() ? road.CurrentMilestone()->Fans() : 0;
  const int64_t to = next ? next->Fans() : road.Fans();
  fans->SetText(FansIcon + std::to_string(road.Fans()) + (next ? "/" + std::to_string(to) : ""));
  const int64_t start = from < to && from <= road.Fans() ? from : 0;
  progress->SetProgress(to > start ? std::clamp(float(road.Fans() - start) / float(to - start), 0.0f, 1.0f) : 1);
}

}  // namespace screens
