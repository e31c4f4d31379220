#include "screens/road/TrophyRoadStadiumListItem.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"
#include "screens/road/TrophyRoadStadiumRewardsPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

void TrophyRoadStadiumListItem::Describe(base::Description<TrophyRoadStadiumListItem>& type) {
  using Self = TrophyRoadStadiumListItem;
  type.Name("TrophyRoadStadiumListItem").Base<TrophyRoadListItem>();
  ui::SkinParts<&Self::bottomGroup, &Self::roadAbove, &Self::roadBelow, &Self::arenabackground, &Self::stadium,
                &Self::bottomGroupImage, &Self::bottomLabel, &Self::stadiumName, &Self::fans>(type);
}

void TrophyRoadStadiumListItem::OnConstructed() {
  TrophyRoadListItem::OnConstructed();
  SafeSubscribe(stadiumName->Click(), {this, &TrophyRoadStadiumListItem::OpenRewardsPopup});
}

// Where the road goes on.
float TrophyRoadStadiumListItem::ProgressHeight() const {
  const auto* row = Milestone();
  return row && row->isFirst ? 0 : Size().height;
}

void TrophyRoadStadiumListItem::OnDataChanged() {
  TrophyRoadListItem::OnDataChanged();
  const auto* row = Milestone();
  if (!row || !row->milestone->IsStadium()) return;
  const int32_t level = row->milestone->Stadium()->level;
  stadium->SetSource(model::VisualSettings::I().GetTrophyRoadStadiumSprites(level));
  stadium->SetAlpha(row->isReached ? 1 : 0.75f);
  stadium->SetColor(row->isReached ? ui::UiColor::White : ui::UiColor::FromRgb(0x808080));
  arenabackground->SetVisible(row->isReached);
  const std::string name = content::QvLocalization::Get("StadiumName_Level" + std::to_string(level - 1));
  stadiumName->SetText(name + " <sprite=10>");
  stadiumName->SetColor(row->isReached ? ui::UiColor::White : ui::UiColor::FromRgb(0x8EA9E0));
  fans->SetText(FansText(row->milestone->Fans(), 75));
  fans->SetColor(row->isReached ? ui::UiColor::White : ui::UiColor::FromRgb(0x8EA9E0));
  bottomGroup->SetVisible(level > 1);
  bottomGroupImage->SetAlpha(row->isReached ? 0.5f : 1);
  bottomLabel->SetText(row->isReached ? content::QvLocalization::Get("trophy_road_new_stadium") : name);
  roadAbove->SetVisible(!row->isFirst);
  roadBelow->SetVisible(!row->isLast);
}

void TrophyRoadStadiumListItem::OpenRewardsPopup() {
  const auto* row = Milestone();
  if (row && row->milestone->IsStadium()) App()->Popups().Open<TrophyRoadStadiumRewardsPopup>(row->milestone);
}

}  // namespace screens
