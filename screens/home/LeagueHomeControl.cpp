/*
 * Draws the league tile in one of two states, unlocked or locked, as the user model says. The
 * league, user and trophy road models all lead to OnModelUpdated, which reads the state afresh and
 * fills the tile from the models. Only the countdown also runs between updates, by a repeating
 * timer.
 */
#include "screens/home/LeagueHomeControl.h"

#include <algorithm>

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "model/competitions/LeagueModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/Countdown.h"
#include "screens/league/LeagueModePopup.h"
#include "screens/road/TrophyRoadPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

namespace {

constexpr float TabletShape = 0.74f;  // width to height
constexpr float RankScaleOnTablets = 0.75f;
constexpr int64_t UsualLeagueFans = 50'000;

}  // namespace

using Communication::NewFeatureType;
using content::QvLocalization;
using model::LeagueModel;
using model::TrophyRoadModel;
using model::UserModel;

void LeagueHomeControl::Describe(base::Description<LeagueHomeControl>& type) {
  using Self = LeagueHomeControl;
  type.Name("LeagueHomeControl").Base<Control>();
  ui::SkinParts<&Self::background, &Self::backgroundImage, &Self::gloss, &Self::leagueEmblemImage, &Self::timerGroup,
                &Self::rankGroup, &Self::buttonGroup, &Self::timerLabel, &Self::leagueNameLabel, &Self::rankLabel,
                &Self::lockedLabel>(type);
}

bool LeagueHomeControl::IsUnlocked() { return UserModel::Instance().IsFeatureUnlocked(NewFeatureType::LeagueFeature); }

void LeagueHomeControl::OnConstructed() {
  Control::OnConstructed();
  // The state is read at the tap, not here, so a tile that gets unlocked while it shows opens the
  // league from then on.
  SafeSubscribe(Click(), [this] {
    if (IsUnlocked())
      App()->Popups().Open<LeagueModePopup>();
    else
      App()->Popups().Open<TrophyRoadPopup>();
  });
  StartRepeatingTimer(1, {this, &LeagueHomeControl::RefreshTime});
}

void LeagueHomeControl::OnStart() {
  Control::OnStart();
  // The ratio is width to height: a 3:4 tablet has 0.75 and gets the smaller rank, a 9:16 phone
  // has 0.56 and keeps the full size.
  const bool isTablet = App()->Size().AspectRatio() >= TabletShape;
  rankGroup->SetScale(ui::UiVector3::All(isTablet ? RankScaleOnTablets : 1));
}

void LeagueHomeControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(LeagueModel::Instance().ModelUpdated, {this, &LeagueHomeControl::OnModelUpdated});
  SafeSubscribe(UserModel::Instance().ModelUpdated, {this, &LeagueHomeControl::OnModelUpdated});
  SafeSubscribe(TrophyRoadModel::Instance().ModelUpdated, {this, &LeagueHomeControl::OnModelUpdated});
  // The subscriptions bring only later changes, so the first look has to be drawn here.
  OnModelUpdated();
}

void LeagueHomeControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  OnModelUpdated();
}

void LeagueHomeControl::OnModelUpdated() {
  const bool isUnlocked = IsUnlocked();
  for (const auto& group : {timerGroup, rankGroup, buttonGroup}) group->SetVisible(isUnlocked);
  gloss->SetVisible(isUnlocked);
  lockedLabel->SetVisible(!isUnlocked);
  if (!isUnlocked) {
    // The locked tile borrows the name and emblem of division 1. ShowDivision also sets that
    // division's background, so the locked picture has to come after it.
    ShowDivision(1);
    backgroundImage->SetSource("UI/Competitions/Divisions/League00.png");
    return ShowMissingFans();
  }
  // Without a division the name, emblem and background stay as they were, while rank and time are
  // still refreshed.
  if (const auto& division = LeagueModel::Instance().CurrentDivision())
    ShowDivision(division->divisionId);
  else
    core::QvLog::Error("League is loaded, but Division is null!", "UI");
  rankLabel->SetText(std::to_string(LeagueModel::Instance().MyPosition()));
  RefreshTime();
}

void LeagueHomeControl::ShowDivision(int32_t divisionId) {
  const auto& visuals = model::VisualSettings::I();
  // Text keys count from 0 and divisions from 1, so division 1 reads "league_division_name_0".
  leagueNameLabel->SetText(
      content::ToUpper(QvLocalization::Get("league_division_name_" + std::to_string(divisionId - 1))));
  leagueEmblemImage->SetSource(visuals.GetDivisionEmblemSrc(divisionId));
  backgroundImage->SetSource(visuals.GetDivisionBackSrc(divisionId));
}

void LeagueHomeControl::ShowMissingFans() {
  const auto& road = TrophyRoadModel::Instance();
  // Overrides what OnModelUpdated has just set: without milestones there is no goal to count
  // towards, and the label stays hidden.
  lockedLabel->SetVisible(!road.Milestones().empty());
  if (road.Milestones().empty()) return core::QvLog::Error("No Trophy road milestones?", "UI");
  const auto league = std::ranges::find_if(road.Milestones(), [](const auto& milestone) {
    return std::ranges::count(milestone->FeatureRewards(), NewFeatureType::LeagueFeature) > 0;
  });
  // The goal is the first milestone that rewards the league, or 50,000 fans if none does. With
  // 42,000 fans of 50,000 the label tells 8,000; the max below keeps it from going under 0 when
  // the fans are there but the feature is still locked.
  const int64_t needed = league == road.Milestones().end() ? UsualLeagueFans : (*league)->Fans();
  const int64_t missing = std::max<int64_t>(needed - road.Fans(), 0);
  lockedLabel->SetText(
      QvLocalization::Get("LeagueHomeControl_LockedLabel",
                          model::CurrencyTypeExtensions::ToFormattedCurrency(missing, 100) + " <sprite=2>"));
}

void LeagueHomeControl::RefreshTime() {
  // The timer also ticks while the tile is locked; the hidden group then skips the work.
  // OnModelUpdated therefore sets the group's visibility before it calls this.
  if (timerGroup->Visible()) timerLabel->SetText(TimeLeft(LeagueModel::Instance().ExpiringTime()));
}

}  // namespace screens
