#include "screens/shop/SessionOfferName.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "wire/messages/Rewards.h"

namespace screens {

using content::QvLocalization;

namespace {

std::optional<int32_t> CountryOf(const model::ShopOfferWrapper& offer) {
  const auto& contents = offer.offer->content;
  const auto sessions = contents.empty() ? nullptr : contents[0]->trainingSession;
  if (!sessions || sessions->type != Communication::TrainingSession_Type::Nationality) return {};
  return sessions->nationality;
}

}  // namespace

int32_t SessionOfferKind(const model::ShopOfferWrapper& offer) {
  constexpr int32_t ForCountry = 2;
  return CountryOf(offer) ? ForCountry : std::max(offer.offerIndex, 0);
}

std::string SessionOfferName(const model::ShopOfferWrapper& offer) {
  const std::string name =
      QvLocalization::Get("ShopSubscreen_TrainingSessionsPack_" + std::to_string(SessionOfferKind(offer)));
  const auto country = CountryOf(offer);
  return country ? name + " (" + QvLocalization::Get("country_" + std::to_string(*country)) + ")" : name;
}

}  // namespace screens
