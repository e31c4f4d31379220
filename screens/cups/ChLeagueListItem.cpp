#include "screens/cups/ChLeagueListItem.h"

#include "screens/cups/SampleCups.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

constexpr int32_t PlacesThatLeadOn = 2;

}  // namespace

void ChLeagueListItem::Describe(base::Description<ChLeagueListItem>& type) {
  using Self = ChLeagueListItem;
  type.Name("ChLeagueListItem").Base<ClubTableRow>();
  ui::SkinParts<&Self::pointsBack>(type);
}

void ChLeagueListItem::OnStartInIsolationMode() {
  ClubTableRow::OnStartInIsolationMode();
  if (!Data()) SetData(*Sample(SampleChampionsLeague()->myGroup->table->participants));
}

void ChLeagueListItem::OnDataChanged() {
  ClubTableRow::OnDataChanged();
  const auto& club = ui::GetData<model::ChampionsLeagueParticipantWrapper>(Data());
  ShowClub(club, club.goalDifference);
}

void ChLeagueListItem::ShowRank(int32_t position) {
  ClubTableRow::ShowRank(position);
  pointsBack->SetVisible(position < PlacesThatLeadOn);
}

}  // namespace screens
