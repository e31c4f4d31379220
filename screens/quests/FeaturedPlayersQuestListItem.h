#pragma once

#include "screens/quests/FeaturedPlayerCards.h"
#include "screens/quests/QuestRow.h"
#include "ui/controls/Button.h"

namespace screens {

// The weekly quest to collect the featured players. Its data is a model::FeaturedPlayerQuestEntryWrapper.
class FeaturedPlayersQuestListItem : public QuestRow {
 public:
  static void Describe(base::Description<FeaturedPlayersQuestListItem>& type);

  const model::FeaturedPlayerQuestEntryWrapper* Quest() const override {
    return ui::FindData<model::FeaturedPlayerQuestEntryWrapper>(Data());
  }
  base::Routine ShowReward(const model::GainedRewardInfoWrapper& reward) override;

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void ShowState(State state) override;

 private:
  void OnRewardGroupClicked(ui::EventArgument& click);

  std::shared_ptr<FeaturedPlayerCards> playerCards;
  std::shared_ptr<PlayerCardControl> playerCardReward;
  std::shared_ptr<ui::Button> infoButton;
};

}  // namespace screens
