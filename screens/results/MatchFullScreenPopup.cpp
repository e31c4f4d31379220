#include "screens/results/MatchFullScreenPopup.h"

#include <algorithm>

#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserModel.h"
#include "screens/kit/Tween.h"

namespace screens {
namespace {

constexpr float Pause = 1;  // seconds before it fades in

int32_t RankOf(const model::UserDataWrapper& user) {
  const auto& table = model::LeagueModel::Instance().LeagueList();
  const auto row = std::ranges::find(table, user.userId, [](const auto& club) { return club->UserId(); });
  return row == table.end() ? -1 : (*row)->Position();
}

}  // namespace

void MatchFullScreenPopup::Describe(base::Description<MatchFullScreenPopup>& type) {
  using Self = MatchFullScreenPopup;
  type.Name("MatchFullScreenPopup").Base<FullscreenPopup>();
  type.Field<&Self::FadeInDuration>("FadeInDuration");
  ui::SkinParts<&Self::matchPopupHeader, &Self::bottomGroup, &Self::fadeBackground>(type);
}

void MatchFullScreenPopup::OnConstructed(std::shared_ptr<const match::MatchData> newMatchData) {
  FullscreenPopup::OnConstructed();
  matchData = std::move(newMatchData);
}

void MatchFullScreenPopup::OnStartInRuntime() {
  FullscreenPopup::OnStartInRuntime();
  FillPopup();
  const auto fade = std::make_shared<ui::Animation>();
  fade->delay = Pause;
  fade->duration = FadeInDuration;
  fade->resetProgressImmediately = true;
  fade->onProgress = [this](float progress) { SetContentAlpha(SmoothStep(progress)); };
  AutoDispose(fade);
  fade->Start();
}

void MatchFullScreenPopup::OnStartInIsolationMode() {
  FullscreenPopup::OnStartInIsolationMode();
  const auto& me = model::UserModel::Instance().Data();
  if (!matchData && me)
    matchData = std::make_shared<match::MatchData>(match::MatchData{
        .homeUser = me, .awayUser = me, .type = match::MatchType::League, .matchLevel = 2, .isUserHome = true});
  FillPopup();
}

void MatchFullScreenPopup::FillPopup() {
  if (matchData) matchPopupHeader->SetMatch(*matchData);
}

void MatchFullScreenPopup::SetContentAlpha(float alpha) {
  fadeBackground->SetAlpha(alpha);
  matchPopupHeader->SetAlpha(alpha);
  bottomGroup->SetAlpha(alpha);
}

MatchFullScreenPopup::Data MatchFullScreenPopup::CreateChancesData(bool isPercentage) const {
  const auto &home = matchData->homeUser, &away = matchData->awayUser;
  const int32_t lead = home->squad->OverallQualityOnPitchFloored() - away->squad->OverallQualityOnPitchFloored();
  return {.leftUser = home,
          .rightUser = away,
          .isLeftFavorite = isPercentage && lead > 1,
          .isRightFavorite = isPercentage && lead < -1,
          .isPercentage = isPercentage,
          .shouldShowInsights = matchData->riggedMatchData && !matchData->IsMyTeamWinner(),
          .isLeague = matchData->type == match::MatchType::League,
          .leagueRankHome = RankOf(*home),
          .leagueRankAway = RankOf(*away),
          .scoreHome = matchData->matchScore.homeScore,
          .scoreAway = matchData->matchScore.awayScore};
}

MatchFullScreenPopup::Goals MatchFullScreenPopup::DistributeGoalsBasedOnChance(int32_t totalGoals, int32_t greenChances,
                                                                               int32_t yellowChances) {
  const int32_t green = std::min(totalGoals, greenChances);
  const int32_t yellow = std::min(totalGoals - green, yellowChances);
  return {green, yellow, totalGoals - green - yellow};
}

}  // namespace screens
