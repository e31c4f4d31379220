#include "screens/packs/PackInfoBubblePopup.h"

#include "content/text/QvLocalization.h"
#include "model/shop/ShopModel.h"
#include "model/visuals/VisualSettings.h"
#include "model/wallet/Currencies.h"

namespace screens {
namespace {

using Communication::CurrencyType;
using content::QvLocalization;
using model::VisualSettings;

std::string Range(int32_t min, int32_t max) {
  const auto write = [](int32_t amount) { return model::CurrencyTypeExtensions::ToShortFormattedCurrency(amount); };
  return min == max ? write(min) : write(min) + "-" + write(max);
}

std::string PictureOf(CurrencyType type) { return VisualSettings::I().GetCurrencySpriteData(type).bigSpriteSource; }

}  // namespace

PackInfoItem PackContents::PlayersOf(const model::PackChancesWrapper& chances) {
  return {VisualSettings::I().GetPlayerRarityData(chances.playerRarity).playerCardSource, "", chances.newPlayerMinOvr,
          chances.numberOfPlayers};
}

PackContents::PackContents(const model::PackChancesWrapper& chances) {
  if (chances.moneyMin > 0)
    guaranteed.push_back({PictureOf(CurrencyType::Soft), Range(chances.moneyMin, chances.moneyMax)});
  if (chances.tokensMax > 0)
    guaranteed.push_back({PictureOf(CurrencyType::Hard), Range(chances.tokensMin, chances.tokensMax)});
  if (chances.playerSpecificTxpMin > 0)
    guaranteed.push_back({"UI/SquadScreen/Player/icons/playerXpIcon.png",
                          Range(chances.playerSpecificTxpMin, chances.playerSpecificTxpMax)});
  if (chances.newPlayerDropChance > 0) possible.push_back(PlayersOf(chances));
  if (chances.txpCardValueMin > 0)
    possible.push_back(
        {"UI/Common/Currencies/training_xp.png", Range(chances.txpCardValueMin, chances.txpCardValueMax)});
}

void PackInfoItemRenderer::Describe(base::Description<PackInfoItemRenderer>& type) {
  using Self = PackInfoItemRenderer;
  type.Name("PackInfoItemRenderer").Base<ListItem>();
  ui::SkinParts<&Self::playerGroup, &Self::rewardImage, &Self::ovrLabel, &Self::numberOfRewards, &Self::amountGroup,
                &Self::amountImage, &Self::amountLabel>(type);
}

void PackInfoItemRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* item = ui::FindData<PackInfoItem>(Data());
  playerGroup->SetVisible(item && item->minOvr > 0);
  amountGroup->SetVisible(item && item->minOvr <= 0);
  if (!item) return;
  rewardImage->SetSource(item->picture);
  ovrLabel->SetText(std::to_string(item->minOvr) + "+");
  numberOfRewards->SetText(item->playerCount < 1 ? "?" : "x" + std::to_string(item->playerCount));
  amountImage->SetSource(item->picture);
  amountLabel->SetText(item->text);
}

void PackInfoBubblePopup::Describe(base::Description<PackInfoBubblePopup>& type) {
  using Self = PackInfoBubblePopup;
  type.Name("PackInfoBubblePopup").Base<BubblePopup>();
  ui::SkinParts<&Self::packImage, &Self::packNameLabel, &Self::packTitleLabel, &Self::guaranteedRewardsList,
                &Self::possibleRewardsList, &Self::possibleRewardLabel>(type);
}

void PackInfoBubblePopup::OnConstructed(const model::PackInfoWrapper& pack) {
  BubblePopup::OnConstructed();
  ShowPack(pack);
}

void PackInfoBubblePopup::OnStartInIsolationMode() {
  BubblePopup::OnStartInIsolationMode();
  model::PackInfoWrapper pack;
  pack.packType = Communication::PackInfo_PackType::League;
  pack.packLevel = 2;
  model::PackChancesWrapper chances;
  chances.moneyMin = 21000;
  chances.moneyMax = 41000;
  chances.tokensMin = chances.tokensMax = 10;
  chances.newPlayerDropChance = 0.5f;
  chances.newPlayerMinOvr = 65;
  chances.txpCardValueMin = chances.txpCardValueMax = 500;
  pack.chances = std::make_shared<model::PackChancesWrapper>(chances);
  ShowPack(pack);
}

void PackInfoBubblePopup::ShowPack(const model::PackInfoWrapper& pack) {
  std::string name = model::PackUtil::LocalizedPackName(pack.packType);
  std::ranges::replace(name, '\n', ' ');
  packNameLabel->SetText(name);
  packTitleLabel->SetText(pack.packType == Communication::PackInfo_PackType::Goals
                              ? QvLocalization::Get("PackInfoBubblePopup_GoalsPackLabel", pack.additionalCondition)
                              : model::PackUtil::LocalizedPackDescription(pack.packLevel));
  packImage->SetSource(VisualSettings::I().GetPackSpriteData(pack.packType).normalSource);

  const PackContents contents(pack.chances ? *pack.chances : model::PackChancesWrapper());
  guaranteedRewardsList->SetDataProvider(ui::MakeDataList(contents.guaranteed));
  possibleRewardsList->SetDataProvider(ui::MakeDataList(contents.possible));
  possibleRewardLabel->SetVisible(!contents.possible.empty());
}

}  // namespace screens
