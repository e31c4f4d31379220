#pragma once

#include "model/shop/RewardItem.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

// Cards of players who aren't in the squad yet, or who get something.
namespace model {
class PlayerDataWrapper;
struct RandomPlayerRewardWrapper;
}  // namespace model

namespace screens {

// Some player of a rarity.
class RandomPlayerCardControl : public ui::Control {
 public:
  static void Describe(base::Description<RandomPlayerCardControl>& type);

  void SetData(const model::RandomPlayerRewardWrapper& player);

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Image> playerBackImage, playerPositionGroup, playerFlagImage;
  std::shared_ptr<ui::Label> playerPositionLabel, playerOvrLabel, playerNameLabel;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
};

// The player of an offer. Its data is a model::PlayerRewardItem.
class PlayerCardRewardControl : public ui::ListItem {
 public:
  static void Describe(base::Description<PlayerCardRewardControl>& type);

  // At least; it may depend on how good the user's squad was when the season began.
  static int32_t GetPlayerOvr(const model::PlayerRewardItem& player);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> backImage, flagImage, positionLabelBg;
  std::shared_ptr<ui::Label> ovrLabel, positionLabel;
};

// Experience for one player only. Its data is a model::PlayerDataWrapper.
class SpecificPlayerXpCardControl : public ui::ListItem {
 public:
  static void Describe(base::Description<SpecificPlayerXpCardControl>& type);

  ui::Label& NameLabel() const { return *nameLabel; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> playerImage;
  std::shared_ptr<ui::Label> nameLabel;
};

}  // namespace screens
