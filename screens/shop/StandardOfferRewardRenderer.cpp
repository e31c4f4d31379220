/*
 * Shows one reward of a special offer. When its data changes, it first decides which groups are
 * visible and then fills in the first kind of reward it finds. A player goes to a card control of
 * its own; the other kinds share Show, which sets the picture, title and amount.
 */
#include "screens/shop/StandardOfferRewardRenderer.h"

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/shop/OffersModel.h"
#include "model/wallet/Currencies.h"
#include "screens/preview/Sample.h"
#include "screens/shop/CurrencyPicture.h"

namespace screens {

using content::QvLocalization;
using model::CurrencyTypeExtensions;

void StandardOfferRewardRenderer::Describe(base::Description<StandardOfferRewardRenderer>& type) {
  using Self = StandardOfferRewardRenderer;
  type.Name("StandardOfferRewardRenderer").Base<ListItem>();
  ui::SkinParts<&Self::normalRewardGroup, &Self::rewardGroup, &Self::rewardImage, &Self::contractsRewardGroup,
                &Self::contractTotalMatches, &Self::rewardInfoGroup, &Self::rewardTitleLabel, &Self::rewardLabel,
                &Self::playerGroup, &Self::playerCardRewardControl>(type);
}

void StandardOfferRewardRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  // Sample data only stands in when none has been set.
  if (!Data()) SetData(Sample(model::OffersModel::StandardOfferDemoData()->clientConfig.rewards));
}

void StandardOfferRewardRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  // Without data the card keeps what it last showed.
  if (!Data()) return;
  const auto& reward = ui::GetData<model::RewardItem>(Data());
  // Set on every change, so that nothing visible is left over when the card gets a reward of
  // another kind.
  playerGroup->SetVisible(reward.player.has_value());
  normalRewardGroup->SetVisible(!reward.player);
  rewardImage->SetVisible(reward.currency || reward.txp);
  contractsRewardGroup->SetVisible(reward.contracts.has_value());

  // Each branch returns, so the order decides: currency, then player, then training XP, then
  // contracts.
  if (const auto& currency = reward.currency)
    return Show(CurrencyPicture(currency->type, currency->amount), model::CurrencyTypeUtil::Localize(currency->type),
                CurrencyTypeExtensions::ToFormattedCurrency(currency->amount, 100));
  if (reward.player) return playerCardRewardControl->SetData(*reward.player);
  // The picture is the same for every type; only the title differs. A type whose text is "Gold"
  // would give the key "trophy_road_gold_training_xp_name".
  if (const auto& card = reward.txp)
    return Show("UI/Global/Packs/TXP_general_illustration.png",
                QvLocalization::Get("trophy_road_" + base::ToLower(base::ToText(card->type)) + "_training_xp_name"),
                CurrencyTypeExtensions::ToFormattedCurrency(card->amount));
  if (const auto& contracts = reward.contracts) {
    // Two numbers are shown: with 2 contracts and a matchesAmount of 10, this label reads 10 and
    // the amount reads 2. rewardImage is hidden unless there is currency or training XP.
    contractTotalMatches->SetText(std::to_string(contracts->matchesAmount));
    Show("", QvLocalization::Get("ShopSubScreen_ShopSeparatorContractItems"), std::to_string(contracts->amount));
  }
}

void StandardOfferRewardRenderer::Show(const std::string& picture, const std::string& title,
                                       const std::string& amount) {
  rewardImage->SetSource(picture);
  rewardTitleLabel->SetText(title);
  rewardLabel->SetText(amount);
}

}  // namespace screens
