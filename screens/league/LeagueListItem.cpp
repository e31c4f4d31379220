#include "screens/league/LeagueListItem.h"

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/packs/PackWrappers.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/league/SampleLeague.h"
#include "screens/packs/PackInfoBubblePopup.h"
#include "screens/preview/Sample.h"
#include "screens/teams/UserProfile.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr int32_t Badges = 2;      // so many first places have one instead of a number
constexpr int32_t LargePacks = 3;  // and so many a larger reward

constexpr ui::UiColor MyBackground = ui::UiColor::FromRgb(0xFCFD3D), OtherBackground = ui::UiColor::FromRgb(0xD4E5F5);
constexpr ui::UiColor MyDash = ui::UiColor::FromRgb(0x0375C2), OtherDash = ui::UiColor::FromRgb(0xFF246E);

}  // namespace

void LeagueListItem::Describe(base::Description<LeagueListItem>& type) {
  using Self = LeagueListItem;
  type.Name("LeagueListItem").Base<ListItem>();
  ui::SkinParts<&Self::background, &Self::topRankLabelImg, &Self::rank, &Self::buffedPlayerVfx, &Self::emblem,
                &Self::clubName, &Self::userName, &Self::matchesPlayedLabel, &Self::winsLabel, &Self::drawsLabel,
                &Self::lossesLabel, &Self::goalDifferenceLabel, &Self::dash, &Self::rewardGroup, &Self::rewardPackImage,
                &Self::leaguePoints>(type);
}

void LeagueListItem::OnConstructed() {
  ListItem::OnConstructed();
  SafeSubscribe(Click(), {this, &LeagueListItem::OnClick});
  SafeSubscribe(rewardGroup->Click(), {this, &LeagueListItem::OnPackClick});
}

void LeagueListItem::OnClick() {
  const auto& club = ui::GetData<model::LeagueUserInfoWrapper>(Data());
  OpenUserProfile(club.UserId(), {.rank = club.Position(), .leaguePoints = club.points});
}

void LeagueListItem::OnPackClick(ui::EventArgument& click) {
  click.Consume();
  const auto& club = ui::GetData<model::LeagueUserInfoWrapper>(Data());
  App()->Popups().Open<PackInfoBubblePopup>(*club.reward)->HidePointEndFromPopup();
}

void LeagueListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(*Sample(SampleLeagueTable()));
}

void LeagueListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* club = ui::FindData<model::LeagueUserInfoWrapper>(Data());
  if (!club) return;
  ShowRank(club->position);
  ShowReward(*club);
  buffedPlayerVfx->Show(club->hasBuffedPlayers);

  const auto& emblems = model::VisualSettings::I().teamEmblemSrcs;
  if (const int32_t id = club->EmblemId(); id >= 0 && size_t(id) < emblems.size()) emblem->SetSource(emblems[id]);
  clubName->SetText(base::ToUpper(club->ClubName()));
  const std::string user = base::ToUpper(model::UserModel::ShownName(club->UserName()));
  userName->SetText(club->ovr < 1 ? user
                                  : user + " | " + std::to_string(club->ovr) + " " +
                                        content::QvLocalization::Get("quality_short"));

  matchesPlayedLabel->SetText(std::to_string(club->matchesPlayed));
  winsLabel->SetText(std::to_string(club->wins));
  drawsLabel->SetText(std::to_string(club->draws));
  lossesLabel->SetText(std::to_string(club->losses));
  goalDifferenceLabel->SetText((club->goalsDiff > 0 ? "+" : "") + std::to_string(club->goalsDiff));
  leaguePoints->SetText(std::to_string(club->points));

  background->SetColor(club->isMe ? MyBackground : OtherBackground);
  dash->SetColor(club->isMe ? MyDash : OtherDash);
}

void LeagueListItem::ShowRank(int32_t position) {
  const bool hasBadge = position < Badges;
  rank->SetVisible(!hasBadge);
  rank->SetText(std::to_string(position + 1));
  topRankLabelImg->SetVisible(hasBadge);
  if (hasBadge)
    topRankLabelImg->SetSource("UI/Competitions/League_table_rank" + std::to_string(position + 1) + "_label.png");
}

void LeagueListItem::ShowReward(const model::LeagueUserInfoWrapper& club) {
  rewardGroup->SetVisibleAndIncludeInLayout(club.reward != nullptr);
  dash->SetVisibleAndIncludeInLayout(club.reward == nullptr);
  rewardGroup->SetUniformScale(club.position < LargePacks ? 1.2f : 0.9f);
  if (!club.reward) return;
  rewardPackImage->SetSource(model::VisualSettings::I().GetPackSpriteData(club.reward->packType).normalSource);
}

}  // namespace screens
