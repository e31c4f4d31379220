/*
 * Shows the border of a zone in a league table. One flag chooses everything: promotion gives a
 * green label and unflipped arrows, relegation a red label and arrows flipped vertically.
 */
#include "screens/league/LeagueListDivider.h"

#include "screens/preview/Sample.h"

namespace screens {
namespace {

constexpr ui::UiColor GreenColor = ui::UiColor::FromRgb(0x4CFFB8), RedColor = ui::UiColor::FromRgb(0xFA266C);

}  // namespace

void LeagueListDivider::Describe(base::Description<LeagueListDivider>& type) {
  using Self = LeagueListDivider;
  type.Name("LeagueListDivider").Base<ListItem>();
  ui::SkinParts<&Self::leftDivider, &Self::zoneName, &Self::rightDivider>(type);
}

void LeagueListDivider::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(std::vector<LeagueListDividerData>{{true}, {false}}));
}

void LeagueListDivider::OnDataChanged() {
  ListItem::OnDataChanged();
  // Data of another type, or none, gives null here, and the row then keeps its look.
  const auto* zone = ui::FindData<LeagueListDividerData>(Data());
  if (!zone) return;
  const ui::UiColor color = zone->isPromotion ? GreenColor : RedColor;
  // The label gets a key and not a finished text, unlike labels elsewhere that are set from
  // QvLocalization::Get.
  zoneName->SetKey(zone->isPromotion ? "league_popup_promotion_label" : "league_popup_demotion_label");
  zoneName->SetColor(color);
  for (const auto& arrow : {leftDivider, rightDivider}) {
    arrow->SetFlipDirection(zone->isPromotion ? ui::FlipDirection::None : ui::FlipDirection::Vertical);
    arrow->SetColor(color);
  }
}

}  // namespace screens
