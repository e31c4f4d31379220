#pragma once

#include <optional>

#include "base/Routine.h"
#include "model/squad/PlayerDataWrapper.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"
#include "ui/motion/AnimationAddon.h"
#include "ui/motion/TimelineAddon.h"

namespace model {
struct RandomPlayerRewardWrapper;
struct RarityColor;
struct RiggedPlayerWrapper;
class TransferPlayerInfoWrapper;
}  // namespace model

namespace screens {

// A player as every screen shows him.
//
//   <PlayerCardControl Id="card" HideOutline="true"/>
//   card->SetData(player);
//   SafeSubscribe({*list, PlayerCardControl::CardClick}, {this, &Screen::OnCard});  // of all cards below
//
// Its data is a model::PlayerDataWrapper, a TransferPlayerInfoWrapper, a RiggedPlayerWrapper or, for a silhouette, a
// RandomPlayerRewardWrapper. One card shows one kind only: what the others don't have stays as it is.
class PlayerCardControl : public ui::ListItem {
 public:
  static const ui::EventType CardClick;  // climbs from the card

  static void Describe(base::Description<PlayerCardControl>& type);

  // For the next refresh.
  bool HideOutline = false;  // nor what is wrong with his position or contract
  bool HidePlayerStamina = false;
  bool HideOverlay = false;  // nor the banner
  bool HideCanBeTrained = false;
  bool ShowBaseOVR = false;   // without modifiers
  bool IgnoreLineup = false;  // his rating doesn't suffer from the place where he is lined up

  ui::UiColor BeingSoldBackColor, NewPlayerBackColor, WrongPositionOutlineColor, AcceptablePositionOutlineColor;
  ui::UiColor BetterPlayerOutlineColor, CanBeTrainedOutlineColor, FlamedTextColor;

  const model::PlayerDataWrapper* PlayerData() const;  // null without data; throws for players of other kinds

  void SetHighlighted(bool isHighlighted, bool isAcceptable);  // as one with whom the dragged card may swap
  void SetSelectedState(bool isSelected);
  void SetAlphaForSelectedOverlay(float alpha) { selectedOverlay->SetAlpha(alpha); }
  void ShowBuffedVfx(bool isShown);
  void UpdateStamina(int32_t stamina, bool isTired);
  void ToggleRedOverlayActive(bool isShown) { overlayImage->SetVisible(isShown); }
  void SetStatusActive(bool isShown, std::optional<ui::UiColor> statusBackColor = {},
                       std::optional<ui::UiColor> statusTextColor = {}, const char* key = nullptr);
  void ToggleOutline(std::optional<ui::UiColor> outlineColor);

  void DoBounceAnimation() { DoScaleTypeAnimation(*contentBounceAnimation); }
  void DoTapAnimation() { DoScaleTypeAnimation(*contentTapAnimation); }
  void DoReleaseAnimation() { DoScaleTypeAnimation(*contentReleaseAnimation); }
  // What changed since SquadModel::SavedPlayersData: experience, and unless that is all, stamina and status.
  void ShowPreviousStateAnimation(bool onlyTrainingXp);

  ui::Group& ContentGroup() const { return *contentGroup; }
  ui::Image& FlagImage() const { return *flagImage; }
  ui::Label& OvrLabel() const { return *ovrLabel; }
  ui::Image& PositionLabelBg() const { return *positionLabelBg; }
  ui::Label& PositionLabel() const { return *positionLabel; }
  ui::Group& StaminaBarGroup() const { return *staminaBarGroup; }
  ui::Image& ArrowMain() const { return *arrowMain; }
  ui::Image& BlackBackgroundHelper() const { return *blackBackgroundHelper; }
  ui::Image& ArrowTop() const { return *arrowTop; }
  ui::Label& NameLabel() const { return *nameLabel; }
  ui::Image& CardOverlay() const { return *cardOverlay; }
  ui::AnimationAddon& AnimationAddon() const { return *GetComponent<ui::AnimationAddon>(); }  // "FadeIn", "FadeOut"

  static std::string GetRarityFrontFrameSourceByOvr(int32_t ovr);
  static std::string GetRarityBackgroundSourceByOvr(int32_t ovr);

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;
  void OnDestroy() override;

 private:
  void DoScaleTypeAnimation(ui::TimelineAddon& animation);
  void OnCardClick() { Dispatch(CardClick); }

  void RefreshData(const model::PlayerDataWrapper& player);
  void RefreshData(const model::TransferPlayerInfoWrapper& player);
  void RefreshData(const model::RiggedPlayerWrapper& player);
  void RefreshData(const model::RandomPlayerRewardWrapper& player);
  void RefreshStatus();
  void RefreshMarkers(const model::PlayerDataWrapper& player);
  void ShowOvr(int32_t shown, int32_t withModifiers);
  void ShowStranger(int32_t ovr, int32_t nationality, Communication::PositionOnPitch position,
                    const model::RarityColor& look, bool isBuffed);

  base::Routine CanBeTrainedAnimation(int32_t repeatCount, bool isUnscaledTime);  // -1: for ever
  base::Routine DoContractsExpiringAnimation();
  base::Routine DoOutOfPositionAnimation();
  base::Routine DoPreviousStateAnimation(bool onlyTrainingXp);
  base::Routine ShowBadge(std::shared_ptr<ui::Group> badge, bool withArrow);
  base::Routine HideBadge(std::shared_ptr<ui::Group> badge);

  std::shared_ptr<ui::Group> contentGroupHolder, contentGroup, contractsExpiringGroup, staminaBarGroup,
      canBeTrainedGroup, txpGainGroup, maxedOutGroup;
  std::shared_ptr<ui::Image> frameImage, highlightImage, outlineImage, backImage, playerImage, frontFrame, flagImage,
      positionLabelBg, contractExpiringOverlay, staminaBar, canBeTrainedArrow, arrowMain, blackBackgroundHelper,
      arrowTop, overlayImage, statusImage, wrongPositionImage, betterPlayerImage, youthPlayerOverlay, selectedOverlay,
      cardOverlay;
  std::shared_ptr<ui::Label> ovrLabel, positionLabel, nameLabel, statusText, wrongPositionLabel, youthPlayerOvrLabel,
      txpGainLabel;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
  ui::TimelineAddon *contentBounceAnimation = nullptr, *contentTapAnimation = nullptr,
                    *contentReleaseAnimation = nullptr;
  base::Routine canBeTrainedAnimation, previousStateAnimation, contractsExpiringAnimation, outOfPositionAnimation;
};

}  // namespace screens
