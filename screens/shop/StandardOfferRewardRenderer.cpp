#include "screens/shop/StandardOfferRewardRenderer.h"

#include <algorithm>

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/shop/OffersModel.h"
#include "model/shop/ShopModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

using content::QvLocalization;
using model::CurrencyTypeExtensions;

// The picture of as much money as the shop sells; -1 for other amounts.
int32_t PictureIndex(int64_t amount) {
  const auto offers = model::ShopModel::Instance().MoneyOffers();
  const auto found = std::ranges::find(offers, amount, [](const auto& offer) { return offer->Amount(); });
  return found == offers.end() ? -1 : int32_t(found - offers.begin());
}

}  // namespace

void StandardOfferRewardRenderer::Describe(base::Description<StandardOfferRewardRenderer>& type) {
  using Self = StandardOfferRewardRenderer;
  type.Name("StandardOfferRewardRenderer").Base<ListItem>();
  ui::SkinParts<&Self::normalRewardGroup, &Self::rewardGroup, &Self::rewardImage, &Self::contractsRewardGroup,
                &Self::contractTotalMatches, &Self::rewardInfoGroup, &Self::rewardTitleLabel, &Self::rewardLabel,
                &Self::playerGroup, &Self::playerCardRewardControl>(type);
}

void StandardOfferRewardRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(model::OffersModel::StandardOfferDemoData()->clientConfig.rewards));
}

void StandardOfferRewardRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const auto& reward = ui::GetData<model::RewardItem>(Data());
  playerGroup->SetVisible(reward.player.has_value());
  normalRewardGroup->SetVisible(!reward.player);
  rewardImage->SetVisible(reward.currency || reward.txp);
  contractsRewardGroup->SetVisible(reward.contracts.has_value());

  if (const auto& currency = reward.currency)
    return Show(model::VisualSettings::I().GetCurrencySprite(currency->type, PictureIndex(currency->amount)),
                model::CurrencyTypeUtil::Localize(currency->type),
                CurrencyTypeExtensions::ToFormattedCurrency(currency->amount, 100));
  if (reward.player) return playerCardRewardControl->SetData(*reward.player);
  if (const auto& card = reward.txp)
    return Show("UI/Global/Packs/TXP_general_illustration.png",
                QvLocalization::Get("trophy_road_" + base::ToLower(base::ToText(card->type)) + "_training_xp_name"),
                CurrencyTypeExtensions::ToFormattedCurrency(card->amount));
  if (const auto& contracts = reward.contracts) {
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
