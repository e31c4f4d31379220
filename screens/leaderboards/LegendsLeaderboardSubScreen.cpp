#include "screens/leaderboards/LegendsLeaderboardSubScreen.h"

#include "content/text/QvLocalization.h"
#include "model/competitions/LeaderboardsModel.h"
#include "model/user/UserModel.h"

namespace screens {

using content::QvLocalization;

void LegendsLeaderboardSubScreen::Describe(base::Description<LegendsLeaderboardSubScreen>& type) {
  using Self = LegendsLeaderboardSubScreen;
  type.Name("LegendsLeaderboardSubScreen").Base<UiSubScreen>();
  ui::SkinParts<&Self::tabHolder, &Self::fansLeaderboard, &Self::legendsLeaderboard, &Self::fansLeaderboardHeader,
                &Self::legendsLeaderboardHeader>(type);
}

void LegendsLeaderboardSubScreen::OnConstructed() {
  UiSubScreen::OnConstructed();
  tabHolder->SetButtonList({QvLocalization::Get("LeaderboardSubScreen_TitleLabel"),
                            QvLocalization::Get("LegendsLeaderboardSubScreen_LabelText")},
                           false);
  fansLeaderboard->GetById("leaderboardHeader")->SetVisibleAndIncludeInLayout(false);
  SafeSubscribe(tabHolder->SelectionChanged(), {this, &LegendsLeaderboardSubScreen::OnTabSelected});
}

void LegendsLeaderboardSubScreen::OnStart() {
  UiSubScreen::OnStart();
  SafeSubscribe(model::UserModel::Instance().NamesSaved, {this, &LegendsLeaderboardSubScreen::GetLeaderboards});
  GetLeaderboards();
}

void LegendsLeaderboardSubScreen::OnTabSelected() {
  fansLeaderboardHeader->SetVisible(tabHolder->SelectedIndex() == 0);
  legendsLeaderboardHeader->SetVisible(tabHolder->SelectedIndex() == 1);
}

void LegendsLeaderboardSubScreen::GetLeaderboards() {
  // The user may have left before the answers come.
  const auto showIn = [awaited = std::make_shared<int>(2)](const std::shared_ptr<LeaderboardControl>& leaderboard,
                                                           const std::weak_ptr<TabHolder>& tabs) {
    return [awaited, tabs, leaderboard = std::weak_ptr(leaderboard)](const auto& clubs) {
      if (const auto shown = leaderboard.lock(); shown && !shown->IsDestroyed() && clubs) shown->RefreshData(*clubs);
      if (const auto holder = tabs.lock(); --*awaited == 0 && holder && !holder->IsDestroyed())
        holder->SetSpinnerActive(false);
    };
  };
  tabHolder->SetSpinnerActive(true);
  auto& model = model::LeaderboardsModel::Instance();
  model.GetFanLeaderboards(showIn(fansLeaderboard, tabHolder));
  model.GetLegendsLeaderboards(showIn(legendsLeaderboard, tabHolder));
}

}  // namespace screens
