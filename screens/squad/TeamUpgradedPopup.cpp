/*
 * Presents a bought team upgrade with the offer's title, the new strength and the lineup as the
 * squad model has it now. ShowOffer fills everything, called with the offer given at construction
 * or with a sample one in isolation mode. The button leads on to the squad's tab.
 */
#include "screens/squad/TeamUpgradedPopup.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/shop/OffersModel.h"
#include "model/squad/SquadModel.h"
#include "screens/home/MainScreen.h"
#include "ui/tree/Application.h"

namespace screens {

void TeamUpgradedPopup::Describe(base::Description<TeamUpgradedPopup>& type) {
  using Self = TeamUpgradedPopup;
  type.Name("TeamUpgradedPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::offerTitleLabel, &Self::lineupListItem, &Self::descriptionLabel, &Self::goToSquadButton>(type);
}

void TeamUpgradedPopup::OnConstructed(const std::shared_ptr<const model::StandardOfferInfo>& offer) {
  TellmarBlurFullscreenPopup::OnConstructed();
  // Set before ShowOffer hands over the lineup, so that the cards are made in this way from the
  // start.
  lineupListItem->ItemInstantiator = LineupListItem::PlainCards();
  SafeSubscribe(goToSquadButton->Click(), {this, &TeamUpgradedPopup::GoToSquad});
  // Without an offer the labels and the lineup are left as they are.
  if (offer) ShowOffer(*offer);
}

void TeamUpgradedPopup::OnStartInIsolationMode() {
  TellmarBlurFullscreenPopup::OnStartInIsolationMode();
  // The fallback when no active offer is a team upgrade. If several are, the last one wins, as the
  // loop doesn't stop at the first.
  std::shared_ptr<const model::StandardOfferInfo> upgrade = model::OffersModel::TeamUpgradeOffer();
  for (const auto& offer : model::OffersModel::Instance().AllActiveOffers())
    if (const auto standard = std::dynamic_pointer_cast<model::StandardOfferInfo>(offer))
      if (standard->IsTeamUpgrade()) upgrade = standard;
  ShowOffer(*upgrade);
}

void TeamUpgradedPopup::ShowOffer(const model::StandardOfferInfo& offer) {
  const auto title = offer.localizations.find(model::OffersModel::OfferTitlePopupKey);
  offerTitleLabel->SetText(title == offer.localizations.end() ? "" : title->second);

  const auto& rewards = offer.clientConfig.rewards;
  const auto team = std::ranges::find_if(rewards, [](const auto& reward) { return reward.teamOvr.has_value(); });
  const auto& squad = model::SquadModel::Instance();
  // The first reward with a team rating gives the number; without one, the squad's own floored
  // quality is shown.
  const int32_t ovr = team == rewards.end() ? squad.OverallQualityOnPitchFloored() : team->teamOvr->value;
  descriptionLabel->SetText(content::QvLocalization::Get("TeamUpgradedPopup_DescriptionLabel", ovr));
  lineupListItem->SetData(std::make_shared<LineupListItem::ItemData>(squad.PlayersOnPitch(), squad.Formation()));
}

void TeamUpgradedPopup::GoToSquad() {
  // This closes the present popup as well, so nothing after it uses the popup's members.
  App()->Popups().CloseAll();
  if (auto* main = MainScreen::Instance()) main->OpenSubScreen("SquadSubScreen", {});
}

}  // namespace screens
