#include "screens/transfers/TransferPrice.h"

#include "model/texts/NumbersUtil.h"
#include "model/wallet/Currencies.h"

namespace screens {

void TransferPrice::Describe(base::Description<TransferPrice>& type) {
  using Self = TransferPrice;
  type.Name("TransferPrice").Base<Control>();
  ui::SkinParts<&Self::moneyGroup, &Self::tokenGroup, &Self::moneyPriceLabel, &Self::tokenPriceLabel>(type);
}

void TransferPrice::Show(int64_t money, int64_t tokens) {
  moneyPriceLabel->SetText(model::NumbersUtil::ConvertNumberToKMBString(money));
  tokenPriceLabel->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(tokens));
  moneyGroup->SetVisibleAndIncludeInLayout(true);
  tokenGroup->SetVisibleAndIncludeInLayout(tokens > 0);
}

void TransferPrice::Clear() {
  moneyGroup->SetVisibleAndIncludeInLayout(false);
  tokenGroup->SetVisibleAndIncludeInLayout(false);
}

void TransferPrice::SetColor(ui::UiColor color) {
  moneyPriceLabel->SetColor(color);
  tokenPriceLabel->SetColor(color);
}

}  // namespace screens
