/*
 * Extends the club row with badges for the first places and the pack that a place brings.
 * OnDataChanged passes the club to the base row and then sets the reward and the dash. ShowRank
 * can also be called apart from the data, as LeaderboardUpdatePopup does while a row climbs, so it
 * touches the rank's own parts and nothing else.
 */
#include "screens/league/LeagueListItem.h"

#include "model/packs/PackWrappers.h"
#include "model/visuals/VisualSettings.h"
#include "screens/league/SampleLeague.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/preview/Sample.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr int32_t Badges = 2;      // so many first places have one instead of a number
constexpr int32_t LargePacks = 3;  // and so many a larger reward

constexpr ui::UiColor MyDash = ui::UiColor::FromRgb(0x0375C2), OtherDash = ui::UiColor::FromRgb(0xFF246E);

}  // namespace

void LeagueListItem::Describe(base::Description<LeagueListItem>& type) {
  using Self = LeagueListItem;
  type.Name("LeagueListItem").Base<ClubTableRow>();
  ui::SkinParts<&Self::topRankLabelImg, &Self::rewardColumn, &Self::dash, &Self::rewardGroup, &Self::rewardPackImage>(
      type);
}

void LeagueListItem::OnConstructed() {
  ClubTableRow::OnConstructed();
  // Moves the column one place forward among its siblings.
  rewardColumn->SetSiblingsIndex(rewardColumn->SiblingsIndex() - 1);  // before the points
  SafeSubscribe(rewardGroup->Click(), {this, &LeagueListItem::OnPackClick});
}

void LeagueListItem::OnPackClick(ui::EventArgument& click) {
  // Keeps the click from going on to whatever lies behind the pack.
  click.Consume();
  const auto& club = ui::GetData<model::LeagueUserInfoWrapper>(Data());
  // The reward is dereferenced unchecked: this relies on ShowReward hiding the group for clubs
  // that have none.
  App()->Popups().Open<PackInfoBubblePopup>(*club.reward)->HidePointEndFromPopup();
}

void LeagueListItem::OnStartInIsolationMode() {
  ClubTableRow::OnStartInIsolationMode();
  if (!Data()) SetData(*Sample(SampleLeagueTable()));
}

void LeagueListItem::OnDataChanged() {
  ClubTableRow::OnDataChanged();
  const auto* club = ui::FindData<model::LeagueUserInfoWrapper>(Data());
  if (!club) return;
  ShowClub(*club, club->goalsDiff);
  ShowReward(*club);
  dash->SetColor(club->isMe ? MyDash : OtherDash);
}

void LeagueListItem::ShowRank(int32_t position) {
  ClubTableRow::ShowRank(position);
  // Positions count from 0: 0 and 1 show the images rank1 and rank2, while 2 shows its number.
  // Both parts are set on each call, because a climbing row can go from a number to a badge.
  const bool hasBadge = position < Badges;
  rank->SetVisible(!hasBadge);
  topRankLabelImg->SetVisible(hasBadge);
  if (hasBadge)
    topRankLabelImg->SetSource("UI/Competitions/League_table_rank" + std::to_string(position + 1) + "_label.png");
}

void LeagueListItem::ShowReward(const model::LeagueUserInfoWrapper& club) {
  // Pack and dash share the place: exactly one of them is visible and takes part in the layout.
  rewardGroup->SetVisibleAndIncludeInLayout(club.reward != nullptr);
  dash->SetVisibleAndIncludeInLayout(club.reward == nullptr);
  // Goes by the position in the club's data and not by the one passed to ShowRank, so the pack
  // keeps its size while a row climbs.
  rewardGroup->SetUniformScale(club.position < LargePacks ? 1.2f : 0.9f);
  if (!club.reward) return;
  rewardPackImage->SetSource(model::VisualSettings::I().GetPackSpriteData(club.reward->packType).normalSource);
}

}  // namespace screens
