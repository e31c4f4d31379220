#include "screens/cups/ChLeagueListItem.h"

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/cups/SampleCups.h"
#include "screens/preview/Sample.h"
#include "screens/teams/UserProfile.h"

namespace screens {
namespace {

constexpr int32_t PlacesThatLeadOn = 2;
constexpr ui::UiColor MyBackground = ui::UiColor::FromRgb(0xFCFD3D), OtherBackground = ui::UiColor::FromRgb(0xD4E5F5);

}  // namespace

void ChLeagueListItem::Describe(base::Description<ChLeagueListItem>& type) {
  using Self = ChLeagueListItem;
  type.Name("ChLeagueListItem").Base<ListItem>();
  ui::SkinParts<&Self::background, &Self::rank, &Self::buffedPlayerVfx, &Self::emblem, &Self::clubName, &Self::userName,
                &Self::matchesPlayedLabel, &Self::winsLabel, &Self::drawsLabel, &Self::lossesLabel,
                &Self::goalDifferenceLabel, &Self::pointsBack, &Self::leaguePoints>(type);
}

void ChLeagueListItem::OnConstructed() {
  ListItem::OnConstructed();
  SafeSubscribe(Click(), {this, &ChLeagueListItem::OnClick});
}

void ChLeagueListItem::OnClick() {
  const auto& club = ui::GetData<model::ChampionsLeagueParticipantWrapper>(Data());
  OpenUserProfile(club.UserId(), {.rank = club.position + 1, .leaguePoints = club.points});
}

void ChLeagueListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(*Sample(SampleChampionsLeague()->myGroup->table->participants));
}

void ChLeagueListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& club = ui::GetData<model::ChampionsLeagueParticipantWrapper>(Data());
  ShowRank(club.position);
  buffedPlayerVfx->Show(club.hasBuffedPlayers);
  const auto& emblems = model::VisualSettings::I().teamEmblemSrcs;
  if (const int32_t id = club.EmblemId(); id >= 0 && size_t(id) < emblems.size())
    emblem->SetSource(emblems[size_t(id)]);
  clubName->SetText(base::ToUpper(club.ClubName()));
  const std::string user = base::ToUpper(model::UserModel::ShownName(club.UserName()));
  userName->SetText(club.ovr < 1 ? user
                                 : user + " | " + std::to_string(club.ovr) + " " +
                                       content::QvLocalization::Get("quality_short"));

  matchesPlayedLabel->SetText(std::to_string(club.matchesPlayed));
  winsLabel->SetText(std::to_string(club.wins));
  drawsLabel->SetText(std::to_string(club.draws));
  lossesLabel->SetText(std::to_string(club.losses));
  goalDifferenceLabel->SetText((club.goalDifference > 0 ? "+" : "") + std::to_string(club.goalDifference));
  leaguePoints->SetText(std::to_string(club.points));
  background->SetColor(club.isMe ? MyBackground : OtherBackground);
}

void ChLeagueListItem::ShowRank(int32_t position) {
  rank->SetText(std::to_string(position + 1));
  pointsBack->SetVisible(position < PlacesThatLeadOn);
}

}  // namespace screens
