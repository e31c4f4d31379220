#include "screens/lineup/LineupListItem.h"

#include <algorithm>

#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "screens/cards/CardWithoutMarks.h"
#include "screens/cards/PlayerPicture.h"

namespace screens {

void Describe(base::Description<LineupListItem::ItemData>& type) { type.Name("LineupListItemData"); }

void LineupListItem::Describe(base::Description<LineupListItem>& type) {
  type.Name("LineupListItem").Base<ListItem>();
  ui::SkinParts<&LineupListItem::layoutHolder>(type);
}

std::shared_ptr<ui::ListItemInstantiator> LineupListItem::PlainCards(const std::optional<model::TeamKits>& others) {
  return CardsWithoutMarks([others](PlayerCardControl& card) {
    card.ShowBaseOVR = true;
    PlayerPicture::In(card).Team = others;
  });
}

void LineupListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  const auto& squad = model::SquadModel::Instance();
  if (!Data()) SetData(std::make_shared<ItemData>(squad.PlayersOnPitch(), squad.Formation()));
}

void LineupListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const base::Type& layout = FormationLayout::ClassOf(Lineup().formation);
  if (!formationLayout || &formationLayout->GetType() != &layout || usedInstantiator != ItemInstantiator) {
    if (formationLayout) formationLayout->Destroy();
    const CreationScope scope(*this);
    formationLayout = std::dynamic_pointer_cast<screens::FormationLayout>(ui::Create(layout));
    layoutHolder->AddChild(formationLayout);
    usedInstantiator = ItemInstantiator;
    formationLayout->SetItemInstantiator(ItemInstantiator ? ItemInstantiator
                                                          : ui::ListItemInstantiator::Get<PlayerCardControl>());
  }
  formationLayout->SetData(Lineup().players);
}

std::vector<PlayerCardControl*> LineupListItem::GetPlayerCardControlsForPositions(
    const std::vector<Communication::PositionOnPitch>& positions) const {
  std::vector<PlayerCardControl*> cards;
  const auto& items = formationLayout->ListItems();
  for (size_t i = 0; i < items.size(); ++i) {
    const auto position = model::SquadFormationUtil::GetPositionAt(Lineup().formation, int32_t(i));
    auto* card = dynamic_cast<PlayerCardControl*>(items[i]);
    if (card && std::ranges::find(positions, position) != positions.end()) cards.push_back(card);
  }
  return cards;
}

PlayerCardControl* LineupListItem::GetPlayerCardControlForNoContracts() const {
  for (auto* item : formationLayout->ListItems()) {
    auto* card = dynamic_cast<PlayerCardControl*>(item);
    if (card && card->PlayerData() && card->PlayerData()->NoContract()) return card;
  }
  return nullptr;
}

}  // namespace screens
