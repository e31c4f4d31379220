#pragma once

#include "model/squad/PlayerDataWrapper.h"
#include "screens/kit/PlayerIndicatorType.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

// Players, or one fact about a player, in a row.
namespace screens {

// What is up with a player, as an icon that a tap explains. Its data is a PlayerIndicatorType.
class PlayerIconListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<PlayerIconListItem>& type);

 protected:
  void OnStart() override;
  void OnDataChanged() override;

 private:
  void OnClick(ui::EventArgument& argument);

  std::shared_ptr<ui::Image> indicatorImage;
};

// A player's age, his positions and the most pressing news. Its data is a model::PlayerDataWrapper, as that of the
// next.
class PlayerAdditionalInfo : public ui::DataControl {
 public:
  static void Describe(base::Description<PlayerAdditionalInfo>& type);

  bool HideIndicators = false;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> playerAgeLabel, playerPositionLabel;
  std::shared_ptr<PlayerIconListItem> playerIndicatorRenderer;
};

class PlayerInfoControl : public ui::DataControl {
 public:
  static void Describe(base::Description<PlayerInfoControl>& type);

  bool HideIndicators() const { return playerAdditionalInfo->HideIndicators; }
  void SetHideIndicators(bool value) { playerAdditionalInfo->HideIndicators = value; }
  ui::Label& RarityLabelPlaceholder() const { return *rarityLabelPlaceholder; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> playerFirstNameLabel, playerNameLabel, rarityLabelPlaceholder, rarityLabel;
  std::shared_ptr<ui::Image> rarityLabelBg;
  std::shared_ptr<PlayerAdditionalInfo> playerAdditionalInfo;
};

struct PlayerInfoWideRendererData {
  std::shared_ptr<model::PlayerDataWrapper> playerData;
  bool leftAligned = true;
  bool isBoosted = false;
  int32_t index = 0;  // in the lineup

  bool operator==(const PlayerInfoWideRendererData&) const = default;
};
void Describe(base::Description<PlayerInfoWideRendererData>& type);

// A row of a team sheet, which its owner fades in.
class PlayerInfoWideRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<PlayerInfoWideRenderer>& type);

  void FadeIn(float duration, float delay);

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Control> leftAlignedGroup, rightAlignedGroup;
  std::shared_ptr<ui::Label> positionLabel, numberLabel, nameLabel, ovrLabel, positionRightLabel, numberRightLabel,
      nameRightLabel, ovrRightLabel;
};

}  // namespace screens
