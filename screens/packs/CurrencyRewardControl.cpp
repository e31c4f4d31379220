#include "screens/packs/CurrencyRewardControl.h"

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/training/TrainingWrappers.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/packs/RewardAmount.h"
#include "screens/preview/Sample.h"
#include "screens/shop/CurrencyPicture.h"

namespace screens {
namespace {

using content::QvLocalization;
using model::VisualSettings;
using TrophyRoadFans = model::TrophyRoadModel::TrophyRoadFansWrapper;

}  // namespace

void CurrencyRewardControl::Describe(base::Description<CurrencyRewardControl>& type) {
  using Self = CurrencyRewardControl;
  type.Name("CurrencyRewardControl").Base<DataControl>();
  ui::SkinParts<&Self::txpGroup, &Self::txpImage, &Self::txpTitle, &Self::currencyGroup, &Self::centerImage,
                &Self::titleText, &Self::amountText>(type);
}

void CurrencyRewardControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (Data()) return;
  using enum Communication::CurrencyType;
  SetData(Sample(std::vector<base::Value>{model::CurrencyWrapper(Soft, 1500), model::CurrencyWrapper(Hard, 20),
                                          TrophyRoadFans{12000}}));
}

void CurrencyRewardControl::OnDataChanged() {
  DataControl::OnDataChanged();
  currencyGroup->SetVisible(false);
  txpGroup->SetVisible(false);

  if (const auto* currency = ui::FindData<model::CurrencyWrapper>(Data()))
    return ShowCurrency(CurrencyPicture(currency->currencyType, currency->amount), false);
  if (const auto* card = ui::FindData<model::TrainingXpWrapper>(Data())) {
    txpGroup->SetVisible(true);
    txpImage->SetSource(VisualSettings::I().GetTrainingXpSprite(card->type));
    txpTitle->SetText(
        QvLocalization::Get("trophy_road_" + base::ToLower(base::ToText(card->type)) + "_training_xp_name"));
    return;
  }
  if (const auto* reward = ui::FindData<TrophyRoadFans>(Data())) {
    ShowCurrency("UI/Common/Icons/fanicon.png", true);
    amountText->SetText(RewardAmount(reward->fans));
    titleText->SetText(QvLocalization::Get("Currency_StadiumFans"));
  }
}

void CurrencyRewardControl::ShowCurrency(const std::string& source, bool withTexts) {
  currencyGroup->SetVisible(true);
  centerImage->SetSource(source);
  amountText->SetVisibleAndIncludeInLayout(withTexts);
  titleText->SetVisibleAndIncludeInLayout(withTexts);
}

}  // namespace screens
