/*
 * Shows one club of a league table and opens its user's profile on a click. Show fills the parts
 * and then keeps the club in `shown`, from which the click handler takes its data. Positions count
 * from 0 and are displayed from 1.
 */
#include "screens/teams/ClubTableRow.h"

#include "base/Text.h"
#include "content/text/LocalizationStringExtensions.h"
#include "model/texts/Capitals.h"
#include "model/visuals/ClubEmblems.h"
#include "screens/teams/ShownRating.h"
#include "screens/teams/UserProfile.h"

namespace screens {
namespace {

constexpr ui::UiColor MyBackground = ui::UiColor::FromRgb(0xFCFD3D), OtherBackground = ui::UiColor::FromRgb(0xD4E5F5);

}  // namespace

void ClubTableRow::Describe(base::Description<ClubTableRow>& type) {
  using Self = ClubTableRow;
  type.Name("ClubTableRow").Base<ListItem>();
  ui::SkinParts<&Self::background, &Self::rank, &Self::buffedPlayerVfx, &Self::emblem, &Self::clubName, &Self::userName,
                &Self::matchesPlayedLabel, &Self::winsLabel, &Self::drawsLabel, &Self::lossesLabel,
                &Self::goalDifferenceLabel, &Self::leaguePoints>(type);
}

void ClubTableRow::OnConstructed() {
  ListItem::OnConstructed();
  // Subscribed once, but `shown` is read at the time of the click: a row that was given another
  // club opens that one, and a row without a club does nothing.
  SafeSubscribe(Click(), [this] {
    if (shown) OpenUserProfile(shown->userId, {.rank = shown->position + 1, .leaguePoints = shown->points});
  });
}

void ClubTableRow::Show(Shown club) {
  ShowRank(club.position);
  buffedPlayerVfx->Show(IsShownBuffed(club.userId, club.hasBuffedPlayers));
  emblem->SetSource(model::PictureOfEmblem(club.emblemId));
  clubName->SetText(model::InCapitals(club.club));
  const std::string user = NameWithRating(club.user, club.userId, club.ovr);
  userName->SetText(club.isMe ? content::ToUpper(user) : base::ToUpper(user));

  matchesPlayedLabel->SetText(std::to_string(club.matchesPlayed));
  winsLabel->SetText(std::to_string(club.wins));
  drawsLabel->SetText(std::to_string(club.draws));
  lossesLabel->SetText(std::to_string(club.losses));
  // Only gains need a sign added: 5 becomes "+5", while 0 and -3 stay as they are.
  goalDifferenceLabel->SetText((club.goalDifference > 0 ? "+" : "") + std::to_string(club.goalDifference));
  leaguePoints->SetText(std::to_string(club.points));
  background->SetColor(club.isMe ? MyBackground : OtherBackground);
  // Has to come last, as the move empties the club that the lines above read.
  shown = std::move(club);
}

// The leader has position 0 and is shown as "1".
void ClubTableRow::ShowRank(int32_t position) { rank->SetText(std::to_string(position + 1)); }

}  // namespace screens
