#pragma once

#include "base/Routine.h"
#include "model/packs/PackOpeningData.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/packs/PackOpeningPlayerInfoControl.h"
#include "screens/packs/PackRewardItemRenderer.h"
#include "ui/controls/Control3D.h"
#include "ui/lists/ScrollList.h"
#include "ui/overlays/Popup.h"

namespace screens {

// Opens a pack, or whatever else rewards the user: a new stadium first, then one reward after the other, at last all
// together. A tap goes on; while something is being revealed, it hurries that.
//
//   app->Popups().Open<PackOpeningPopup>(data, onClose);
//
// Models open it by a model::PackOpening. The close callback runs once, however it ends.
class PackOpeningPopup : public ui::Popup {
 public:
  enum class PopupState { Opening, Stadium, Rewards, Total };

  static void Describe(base::Description<PackOpeningPopup>& type);

  PopupState State() const { return state; }
  bool IsRevealing() const { return isRevealing; }
  bool IsOnTop() const;  // of all popups; it reveals nothing below another one

 protected:
  void OnConstructed(std::shared_ptr<const model::PackOpeningData> packData = nullptr,
                     base::Callback<void()> callback = {});
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnClosingFinished() override;
  void OnDestroy() override;

 private:
  void Begin();
  void OnContentClick();
  void ShowStage(PopupState stage);
  void ShowStadium();
  void ShowRewards();
  void ShowPack();
  void ShowNextReward(bool isFirst);
  void ShowTotal();

  // The revealing of one reward; the routines are in PackReveals.cpp.
  base::Routine Reveal(base::Value reward, bool isFirst);
  base::Routine RevealPlayer(base::Value player);
  base::Routine RevealExperience(std::string playerId, int32_t amount);

  // Experience on the way to a rating: so much of what the step takes.
  struct Step {
    int32_t levelUps;  // that are paid already
    int32_t fromOvr;
    int32_t xp, required;
    bool IsFull() const { return xp >= required; }
  };
  static Step StepAt(int32_t xp, int32_t ovr);
  int32_t ExperienceStillToCome(const std::string& playerId) const;
  void ShowStep(const Step& step);
  void ShowOvrs(int32_t from);
  void ShowXp(int32_t xp, int32_t required);
  float FillBar(int32_t fromXp, int32_t toXp, int32_t required);  // gives the seconds that it takes
  void ShowBarAs(bool isGreen);
  base::Routine FadeInBar();
  base::Routine CountOvrsUp(int32_t from, int32_t steps);

  void Tween(float from, float to, float seconds, base::Callback<void(float)> show);

  std::shared_ptr<const model::PackOpeningData> data;
  base::Callback<void()> onClose;
  PopupState state = PopupState::Opening;
  std::vector<base::Value> allRewards, remainingRewards;
  base::Routine reveal;
  bool isRevealing = false;
  bool isBarGreen = false;
  std::shared_ptr<ui::Animation> barAnimation;

  std::shared_ptr<ui::Group> rewardGroup, badgeGroup, packRewardHolder, playerProgressPanel, nextGroupOvr,
      remainingRewardsGroup, newPlayerGroup, bigOvr, totalGroup, stadiumGroup;
  std::shared_ptr<PlayerPicture> playerImage;
  std::shared_ptr<ui::Image> openedPackShadow, openedPackImage, currentProgressImageGroup, ovrBg, rarityBg,
      stadiumImage;
  std::shared_ptr<ui::Label> badgeLabel, minOvrLabel, xpProgressLabel, nextOvrLabel, previousOvrLabel, levelUpLabel,
      remainingRewardsLabel, newPlayerLabel, bigOvrLabel, stadiumName;
  std::shared_ptr<PackRewardItemRenderer> packRewardItemRenderer;
  std::shared_ptr<PackOpeningPlayerInfoControl> playerInfoControl;
  std::shared_ptr<ui::Control3D> control3D;
  std::shared_ptr<ui::ScrollList> itemsRewardsList;
};

}  // namespace screens
