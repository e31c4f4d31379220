#pragma once

#include "model/visuals/PlayerLooks.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/lineup/FormationLayout.h"

namespace screens {

// A lineup on the pitch. Another lineup of the same formation keeps its cards.
//
//   lineup->SetData(std::make_shared<LineupListItem::ItemData>(squad.PlayersOnPitch(), squad.Formation()));
class LineupListItem : public ui::ListItem {
 public:
  struct ItemData {
    model::PlayerList players;  // by their slots
    Communication::SquadFormation formation = {};
  };

  static void Describe(base::Description<LineupListItem>& type);

  std::shared_ptr<ui::ListItemInstantiator> ItemInstantiator;  // for the next data; without one, plain cards

  // Players as others see them: no states, no modifiers. Those of another club than the user's wear its kit.
  static std::shared_ptr<ui::ListItemInstantiator> PlainCards(const std::optional<model::TeamKits>& others = {});

  screens::FormationLayout* FormationLayout() const { return formationLayout.get(); }  // none before the first data
  const ItemData& Lineup() const { return ui::GetData<ItemData>(Data()); }

  std::vector<PlayerCardControl*> GetPlayerCardControlsForPositions(
      const std::vector<Communication::PositionOnPitch>& positions) const;
  PlayerCardControl* GetPlayerCardControlForNoContracts() const;  // the first, or none

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Group> layoutHolder;
  std::shared_ptr<screens::FormationLayout> formationLayout;
  std::shared_ptr<ui::ListItemInstantiator> usedInstantiator;
};
void Describe(base::Description<LineupListItem::ItemData>& type);

}  // namespace screens
