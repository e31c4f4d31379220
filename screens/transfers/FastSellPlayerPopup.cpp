/*
 * Lists the players on the pitch and the substitutes, and opens the sale of the one who is tapped.
 * Both lists pass through Offer, which filters, fills and connects them, so they behave alike.
 */
#include "screens/transfers/FastSellPlayerPopup.h"

#include "model/squad/SquadModel.h"
#include "screens/cards/CardWithoutMarks.h"
#include "screens/cards/LateCards.h"
#include "screens/transfers/SellPlayerPopup.h"
#include "ui/tree/Application.h"

namespace screens {

void FastSellPlayerPopup::Describe(base::Description<FastSellPlayerPopup>& type) {
  using Self = FastSellPlayerPopup;
  type.Name("FastSellPlayerPopup").Base<AutoSizeDrawerPopup>();
  ui::SkinParts<&Self::closeButton, &Self::squadList, &Self::subsList, &Self::noSquadPlayersLabel,
                &Self::noSubsPlayerLabel>(type);
}

void FastSellPlayerPopup::OnConstructed() {
  AutoSizeDrawerPopup::OnConstructed();
  SafeSubscribe(closeButton->Click(), {this, &FastSellPlayerPopup::DoCloseAnimation});
  const auto& squad = model::SquadModel::Instance();
  Offer(squad.PlayersOnPitch(), *squadList, *noSquadPlayersLabel);
  Offer(squad.SubstitutePlayers(), *subsList, *noSubsPlayerLabel);
}

void FastSellPlayerPopup::Offer(const model::PlayerList& players, ui::ListControl& list, ui::Label& nobodyLabel) {
  // A copy, so that filtering leaves the squad's own list as it is.
  auto onOffer = players;
  std::erase_if(onOffer, [](const auto& player) { return !player || player->isBeingSold; });
  UseLateCards(list, CardsWithoutMarks());
  list.SetDataProvider(ui::MakeDataList(onOffer));
  list.SetVisibleAndIncludeInLayout(!onOffer.empty());
  // The opposite of the list's condition: either the list or its label takes up space, not both.
  nobodyLabel.SetVisibleAndIncludeInLayout(onOffer.empty());
  list.ItemClicked += {this, &FastSellPlayerPopup::OnPlayerCardClicked};
}

void FastSellPlayerPopup::OnPlayerCardClicked(ui::ListItem& item) {
  // exchange returns the old value: false for the first tap, true for later ones. Further taps in
  // either list during the closing animation therefore open no second sale.
  if (std::exchange(isChosen, true)) return;
  DoCloseAnimation();
  App()->Popups().Open<SellPlayerPopup>(item.Data().As<std::shared_ptr<model::PlayerDataWrapper>>());
}

}  // namespace screens
