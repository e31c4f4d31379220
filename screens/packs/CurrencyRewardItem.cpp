#include "screens/packs/CurrencyRewardItem.h"

#include "model/competitions/LeagueModel.h"
#include "model/training/TrainingWrappers.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/packs/RewardAmount.h"
#include "screens/preview/Sample.h"

namespace screens {

using Communication::CurrencyType;
using LeaguePoints = model::LeagueModel::LeaguePointsWrapper;
using TrophyRoadFans = model::TrophyRoadModel::TrophyRoadFansWrapper;

void CurrencyRewardItem::Describe(base::Description<CurrencyRewardItem>& type) {
  using Self = CurrencyRewardItem;
  type.Name("CurrencyRewardItem").Base<ListItem>();
  ui::SkinParts<&Self::soft, &Self::amountSoft, &Self::hard, &Self::amountHard, &Self::fans, &Self::amountFans,
                &Self::txp, &Self::iconTxp, &Self::amountTxp, &Self::points, &Self::pointsAmount>(type);
}

void CurrencyRewardItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  SetData(Sample(std::vector<base::Value>{model::CurrencyWrapper(CurrencyType::Soft, 45000),
                                          model::CurrencyWrapper(CurrencyType::Hard, 10), TrophyRoadFans{1200},
                                          LeaguePoints{3}}));
}

void CurrencyRewardItem::OnDataChanged() {
  ListItem::OnDataChanged();
  for (const auto& group : {soft, hard, fans, txp, points}) group->SetVisibleAndIncludeInLayout(false);

  if (const auto* currency = ui::FindData<model::CurrencyWrapper>(Data())) {
    if (currency->currencyType == CurrencyType::Hard) Show(*hard, *amountHard, currency->amount);
    if (currency->currencyType == CurrencyType::Soft) Show(*soft, *amountSoft, currency->amount);
  } else if (const auto* card = ui::FindData<model::TrainingXpWrapper>(Data())) {
    iconTxp->SetSource(model::VisualSettings::I().GetTrainingXpSprite(card->type));
    Show(*txp, *amountTxp, card->amountInt);
  } else if (const auto* reward = ui::FindData<TrophyRoadFans>(Data())) {
    Show(*fans, *amountFans, reward->fans);
  } else if (const auto* leaguePoints = ui::FindData<LeaguePoints>(Data())) {
    Show(*points, *pointsAmount, leaguePoints->amount);
  }
}

void CurrencyRewardItem::Show(ui::Group& group, ui::Label& label, int64_t amount) {
  group.SetVisibleAndIncludeInLayout(true);
  label.SetText(RewardAmount(amount));
}

}  // namespace screens
