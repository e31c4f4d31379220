#include "screens/deals/SeasonalDealPanels.h"

#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/shop/ShopModel.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "model/texts/TimeUtilsKx.h"
#include "screens/deals/SeasonalDealPopup.h"
#include "screens/preview/Sample.h"
#include "ui/tree/Application.h"

namespace screens {

SeasonalDealLook::SeasonalDealLook(int32_t dealIndex)
    : background(dealIndex % 2 == 0 ? "UI/Shop/SeasonalDeal_Panel_Seq1.png" : "UI/Shop/SeasonalDeal_Panel_Seq2.png"),
      headerColor(ui::UiColor::FromRgb(dealIndex % 2 == 0 ? 0xF6AD00 : 0x54EDAA)) {}

void ShowFeaturedPlayers(const model::SeasonDealWrapper& deal, ui::Label& description,
                         const std::vector<std::shared_ptr<PlayerCardControl>>& cards) {
  description.SetKey(deal.featuredPlayers.empty() ? "SeasonalDealPanel_AllReached" : "SeasonalDealPanel_Description");
  for (size_t i = 0; i < cards.size(); ++i) {
    cards[i]->SetVisible(i < deal.featuredPlayers.size());
    if (i < deal.featuredPlayers.size()) cards[i]->SetData(deal.featuredPlayers[i]);
  }
}

void SeasonalDealPanel::Describe(base::Description<SeasonalDealPanel>& type) {
  using Self = SeasonalDealPanel;
  type.Name("SeasonalDealPanel").Base<ListItem>();
  ui::SkinParts<&Self::background, &Self::headerLabel, &Self::titleLabel, &Self::descriptionLabel,
                &Self::milestonesList, &Self::playerCard2, &Self::playerCard1, &Self::playerCard0>(type);
}

void SeasonalDealPanel::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  SafeSubscribe(Click(), {this, &SeasonalDealPanel::OnClick});
}

void SeasonalDealPanel::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(model::ShopModel::Instance().SeasonDeals()));
}

void SeasonalDealPanel::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* deal = ui::FindData<model::SeasonDealWrapper>(Data());
  if (!deal) return;
  const SeasonalDealLook look(SiblingsIndex());
  background->SetSource(look.background);
  headerLabel->SetColor(look.headerColor);
  titleLabel->SetText(content::QvLocalization::Get(deal->titleKey));
  milestonesList->SetDataProvider(ui::MakeDataList(deal->steps));
  ShowFeaturedPlayers(*deal, *descriptionLabel, {playerCard0, playerCard1, playerCard2});
}

void SeasonalDealPanel::OnClick() {
  const auto* deal = Data().TryAs<std::shared_ptr<model::SeasonDealWrapper>>();
  if (deal) App()->Popups().Open<SeasonalDealPopup>(*deal, SiblingsIndex());
}

void SeasonalDealPanelsList::Describe(base::Description<SeasonalDealPanelsList>& type) {
  using Self = SeasonalDealPanelsList;
  type.Name("SeasonalDealPanelsList").Base<Control>();
  ui::SkinParts<&Self::titleLabel, &Self::background, &Self::timerLabel, &Self::seasonalDealsList>(type);
}

void SeasonalDealPanelsList::SetData(const std::vector<std::shared_ptr<model::SeasonDealWrapper>>& seasonDeals) {
  SetVisibleAndIncludeInLayout(!seasonDeals.empty());
  seasonalDealsList->SetDataProvider(ui::MakeDataList(seasonDeals));
}

void SeasonalDealPanelsList::OnStartInRuntime() {
  Control::OnStartInRuntime();
  StartRepeatingTimer(1, {this, &SeasonalDealPanelsList::RefreshTimer});
  RefreshTimer();
}

void SeasonalDealPanelsList::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetData(model::ShopModel::Instance().SeasonDeals());
  RefreshTimer();
}

void SeasonalDealPanelsList::RefreshTimer() {
  const base::TimeSpan left = model::WeeklyBuffsModel::Instance().SeasonEndsAt() - core::QvTime::UtcNow();
  timerLabel->SetVisible(left.ticks >= 0);
  if (left.ticks >= 0)
    timerLabel->SetText(content::QvLocalization::Get("BuyingPlayerPopup_EndsIn",
                                                     model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(left)));
}

}  // namespace screens
