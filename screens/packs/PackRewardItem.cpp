#include "screens/packs/PackRewardItem.h"

#include "content/text/LocalizationStringExtensions.h"
#include "model/packs/PackWrappers.h"
#include "model/visuals/VisualSettings.h"
#include "screens/preview/Sample.h"

namespace screens {

void PackRewardItem::Describe(base::Description<PackRewardItem>& type) {
  using Self = PackRewardItem;
  type.Name("PackRewardItem").Base<ListItem>();
  ui::SkinParts<&Self::packIcon, &Self::packType>(type);
}

void PackRewardItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  using enum Communication::PackInfo_PackType;
  SetData(Communication::PackContentInfo{.packType = Sample(std::vector{CupWinner, League, ShopGold})});
}

void PackRewardItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* pack = ui::FindData<Communication::PackContentInfo>(Data());
  packIcon->SetVisible(pack);
  packType->SetVisible(pack);
  if (!pack) return;
  packType->SetText(content::ToUpper(model::PackUtil::LocalizedPackName(pack->packType)));
  packIcon->SetSource(model::VisualSettings::I().GetPackSpriteData(pack->packType).normalSource);
}

}  // namespace screens
