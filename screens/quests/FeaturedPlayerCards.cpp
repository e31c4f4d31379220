#include "screens/quests/FeaturedPlayerCards.h"

#include <algorithm>

#include "model/squad/RiggedPlayerWrapper.h"
#include "screens/kit/DataCopies.h"

namespace screens {

void FeaturedPlayerCards::Describe(base::Description<FeaturedPlayerCards>& type) {
  type.Name("FeaturedPlayerCards").Base<ListControl>();
}

void FeaturedPlayerCards::Show(const model::FeaturedPlayerQuestEntryWrapper& quest) {
  SetDataProvider(MakeDataCopies(quest.players));
  for (const auto& player : quest.players)
    if (PlayerCardControl* card = CardOf(*player))
      card->SetSelectedState(std::ranges::any_of(quest.collectedPlayers,
                                                 [&](const auto& collected) { return collected->IsEqual(*player); }));
}

PlayerCardControl* FeaturedPlayerCards::CardOf(const model::RiggedPlayerWrapper& player) const {
  for (int i = 0; i < ItemCount(); ++i) {
    auto* card = dynamic_cast<PlayerCardControl*>(GetListItem(i));
    const auto* shown = card ? ui::FindData<model::RiggedPlayerWrapper>(card->Data()) : nullptr;
    if (shown && player.IsEqual(*shown)) return card;
  }
  return nullptr;
}

}  // namespace screens
