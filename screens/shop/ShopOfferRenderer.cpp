#include "screens/shop/ShopOfferRenderer.h"

#include "content/text/LocalizationStringExtensions.h"
#include "model/packs/PackWrappers.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"
#include "screens/kit/Place.h"
#include "screens/preview/Sample.h"
#include "screens/shop/Payment.h"
#include "screens/shop/SessionOfferName.h"
#include "services/store/StoreModel.h"

namespace screens {
namespace {

using Communication::PackInfo_PackType;
using model::CurrencyTypeExtensions;
using model::VisualSettings;

constexpr const char* Green = "UI/Shop/Graphic_RectangleBox_Gradient_Green.png";
constexpr const char* Blue = "UI/Shop/Graphic_RectangleBox_Gradient_Blue.png";
constexpr const char* Purple = "UI/Shop/Graphic_RectangleBox_Gradient_Purple.png";

// Of lists that have fewer pictures than the shop has offers, the last one.
std::string PictureAt(const VisualSettings::Sources& sources, int32_t index) {
  return sources.empty() ? "" : sources[std::min(size_t(std::max(index, 0)), sources.size() - 1)];
}

// Packs that don't say how many players they hold.
int32_t UsualPlayers(PackInfo_PackType type) {
  if (type == PackInfo_PackType::ShopPlatinum) return 2;
  return type == PackInfo_PackType::ShopMegaPlatinum ? 6 : 1;
}

}  // namespace

void ShopOfferRenderer::Describe(base::Description<ShopOfferRenderer>& type) {
  using Self = ShopOfferRenderer;
  type.Name("ShopOfferRenderer").Base<ListItem>().Field<&Self::HidePrice>("HidePrice");
  ui::SkinParts<&Self::background, &Self::content, &Self::currencyGroup, &Self::currencyImage, &Self::currencyIcon,
                &Self::currencyAmountLabel, &Self::contractItem, &Self::contractTotalMatches, &Self::contractAmont,
                &Self::packGroup, &Self::titleLabel, &Self::packImage, &Self::packMinOvr, &Self::badgeGroup,
                &Self::badgeLabel, &Self::bestValueGroup, &Self::bestValueLabel, &Self::priceGroup, &Self::priceLabel>(
      type);
}

void ShopOfferRenderer::OnStart() {
  ListItem::OnStart();
  priceGroup->SetVisible(!HidePrice);
  if (HidePrice) PlaceOf(*content).SetBottom(0);
}

void ShopOfferRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  const auto& shop = model::ShopModel::Instance();
  std::vector<base::Value> offers;
  for (const auto& section :
       {shop.PackOffers(), shop.MoneyOffers(), shop.TxpOffers(), shop.StaminaOffers(), shop.TrainingSessionOffers()})
    if (!section.empty()) offers.emplace_back(section.back());
  for (const auto& tokens : services::StoreModel::I().Offers())
    if (tokens.index == 1) offers.emplace_back(tokens);
  SetData(Sample(offers));
}

void ShopOfferRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  badgeGroup->SetVisible(false);
  if (const auto* tokens = ui::FindData<communication::TokenOffer>(Data())) return ShowTokens(*tokens);
  ShowOffer(*Data().As<std::shared_ptr<model::ShopOfferWrapper>>());
}

void ShopOfferRenderer::ShowLayout(OfferType type) {
  using enum OfferType;
  packGroup->SetVisible(type == Pack || type == TrainingSession);
  currencyGroup->SetVisible(type == TrainingXp || type == Money || type == Stamina);
  contractItem->SetVisible(type == ContractItem);
}

void ShopOfferRenderer::ShowAmount(const std::string& picture, const std::string& icon, const std::string& amount) {
  currencyImage->SetSource(picture);
  currencyIcon->SetSource(icon);
  currencyAmountLabel->SetText(amount);
}

void ShopOfferRenderer::ShowTokens(const communication::TokenOffer& offer) {
  ShowLayout(OfferType::Money);
  background->SetSource(Green);
  bestValueGroup->SetVisible(false);
  const auto amount = offer.items.find("Premium");
  ShowAmount(PictureAt(VisualSettings::I().hardCurrencyImageSources, SiblingsIndex()),
             "UI/Common/Currencies/top_token.png",
             amount == offer.items.end() ? "" : CurrencyTypeExtensions::ToFormattedCurrency(amount->second));
  priceLabel->SetText(content::ToUpper(Payment::PriceOf(offer)));
}

void ShopOfferRenderer::ShowOffer(model::ShopOfferWrapper& offer) {
  const VisualSettings& visuals = VisualSettings::I();
  if (offer.offerIndex < 0) offer.offerIndex = SiblingsIndex();
  const int32_t index = offer.offerIndex;

  ShowLayout(offer.type);
  bestValueGroup->SetVisible(offer.IsPopular());
  priceLabel->SetText("<size=70%>" + visuals.GetCurrencyText(offer.PriceCurrency()) + "</size> " +
                      std::to_string(offer.Price()));
  background->SetSource(offer.type == OfferType::Pack                                        ? Green
                        : offer.type == OfferType::Money || offer.type == OfferType::Stamina ? Blue
                                                                                             : Purple);
  switch (offer.type) {
    case OfferType::Pack: return ShowPack(offer);
    case OfferType::TrainingXp:
      return ShowAmount(PictureAt(visuals.txpImageSources, index), "UI/Common/Currencies/training_xp.png",
                        std::to_string(offer.Amount()));
    case OfferType::Money:
      return ShowAmount(PictureAt(visuals.softCurrencyImageSources, index), "UI/Common/Currencies/top_cash.png",
                        CurrencyTypeExtensions::ToFormattedCurrency(offer.Amount(), 100));
    case OfferType::Stamina:
      return ShowAmount(PictureAt(visuals.staminaBoosterCurrencySources, index), "UI/Common/Currencies/top_boost.png",
                        CurrencyTypeExtensions::ToFormattedCurrency(offer.Amount(), 100));
    case OfferType::TrainingSession:
      packImage->SetSource(PictureAt(visuals.trainingSessionImageSources, SessionOfferKind(offer)));
      titleLabel->SetText(SessionOfferName(offer));
      badgeGroup->SetVisible(true);
      badgeLabel->SetText("x" + std::to_string(offer.Amount()));
      packMinOvr->SetVisible(false);
      return;
    case OfferType::ContractItem:
    case OfferType::Invalid: return;
  }
}

void ShopOfferRenderer::ShowPack(const model::ShopOfferWrapper& offer) {
  const auto pack = offer.Pack();
  if (!pack) return;
  titleLabel->SetText(content::ToUpper(model::PackUtil::LocalizedPackName(pack->packType)));
  const auto& chances = pack->chances;
  packImage->SetSource(PictureAt(VisualSettings::I().GetPackSpriteData(pack->packType).shopSources,
                                 chances ? VisualSettings::GetShopPackRarityId(chances->playerRarity) : 0));
  packMinOvr->SetVisible(chances && chances->newPlayerMinOvr > 0);
  if (chances) packMinOvr->SetText(std::to_string(chances->newPlayerMinOvr) + "+");
  const int32_t players = chances ? chances->numberOfPlayers : 0;
  badgeGroup->SetVisible(true);
  badgeLabel->SetText("x" + std::to_string(players > 0 ? players : UsualPlayers(pack->packType)));
}

}  // namespace screens
