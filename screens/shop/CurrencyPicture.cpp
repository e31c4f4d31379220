#include "screens/shop/CurrencyPicture.h"

#include <algorithm>

#include "model/shop/ShopModel.h"
#include "model/visuals/VisualSettings.h"

namespace screens {

std::string CurrencyPicture(Communication::CurrencyType type, int64_t amount) {
  const auto offers = model::ShopModel::Instance().MoneyOffers();
  const auto found = std::ranges::find(offers, amount, [](const auto& offer) { return offer->Amount(); });
  return model::VisualSettings::I().GetCurrencySprite(type,
                                                      found == offers.end() ? -1 : int32_t(found - offers.begin()));
}

}  // namespace screens
