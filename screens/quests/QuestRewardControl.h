#pragma once

#include "screens/cards/PlayerCardControl.h"
#include "screens/cards/RewardCards.h"

namespace model {
struct QuestRewardWrapper;
struct RewardContentWrapper;
}  // namespace model

namespace screens {

// What a quest pays: its first reward, which explains itself when it is tapped, and points for the list's progress.
class QuestRewardControl : public ui::Control {
 public:
  static void Describe(base::Description<QuestRewardControl>& type);

  // On the bright background of a quest that can be claimed, the texts are dark.
  void SetData(std::shared_ptr<const model::QuestRewardWrapper> reward, bool isClaimable);
  void ChangeStateToClaimed();

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  const model::RewardContentWrapper* FirstReward() const;  // or none
  void ShowReward(const model::RewardContentWrapper& reward);
  void ShowAmount(const std::string& picture, const std::string& amount);
  void SetTextColor(ui::UiColor color);
  void OnRewardClicked(ui::EventArgument& click);

  std::shared_ptr<const model::QuestRewardWrapper> questReward;
  std::shared_ptr<ui::Group> rewardGroup, amountGroup, pointsGroup;
  std::shared_ptr<ui::Image> packImage, amountImage, pointsImage;
  std::shared_ptr<ui::Label> amountLabel, poinsLabel;
  std::shared_ptr<RandomPlayerCardControl> randomPlayerCardControl;
  std::shared_ptr<PlayerCardControl> riggedPlayerCard;
};

}  // namespace screens
