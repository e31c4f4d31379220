#pragma once

#include "base/Routine.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/home/HeaderControl.h"
#include "screens/players/ComparePlayerControl.h"
#include "screens/players/IncreaseMaxQltControl.h"
#include "screens/players/MaxQualityTooltipControl.h"
#include "screens/players/PlayerPanels.h"
#include "screens/players/RatingProgress.h"
#include "screens/players/TaskRequirementPicker.h"
#include "screens/popups/FullscreenPopup.h"
#include "ui/controls/ProgressImage.h"
#include "ui/overlays/Popup.h"

namespace screens {

// A player of the user's squad: how good he is, what makes him better, and what can be done for him. It follows him
// through all changes and closes when he leaves.
//
//   app->Popups().Open<PlayerPopup>(player);
//
// A tap on his rating begins the training. It has the statistics in view, and cards or sessions below them instead of
// the tiles.
class PlayerPopup : public ui::Popup, public IPlayerPopup, public ICoversTab {
 public:
  static void Describe(base::Description<PlayerPopup>& type);

  ui::UiColor NewPlayerBackColor, WarningStatusBackColor;

  void ResetPopup() override;

 protected:
  using Player = std::shared_ptr<model::PlayerDataWrapper>;

  void OnConstructed(const Player& shownPlayer = nullptr);
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  enum class Training { None, Cards, MaxQuality };

  // A tile, and the panel that slides in above it.
  struct SidePanel {
    std::shared_ptr<ui::Control> tile, panel;
    float openness = 0;

    IPlayerTile& Tile() const { return dynamic_cast<IPlayerTile&>(*tile); }
    IPlayerPanel& Panel() const { return dynamic_cast<IPlayerPanel&>(*panel); }
  };

  void ShowPlayer(const Player& shownPlayer);
  void Refresh();
  void ShowProfile();
  void ShowStatus();
  void ShowStats();
  void RefreshClickable();
  void OnSquadUpdated();
  void OnContractsUpdated();
  void OnBackClick();

  void OpenPanel(SidePanel* wanted);  // none closes the one that is open
  base::Routine MovePanels();
  base::Routine FadeStats();
  void PlacePanel(SidePanel& side, float openness);

  // --- Training, in PlayerPopupTraining.cpp
  bool IsTraining() const { return training != Training::None; }
  void OnOvrGroupClicked();
  void ShowTrainingGroup(Training next);
  void PlaceTrainingGroup(float openness);
  void OnPlayerSelectionChanged();
  void OnTrainButtonClick();
  void OnTrained(bool success);
  void OnTrainingModelUpdated();
  void OnMaxQltIncreased();
  void OnMaxQualityInfoButtonClicked(ui::EventArgument& argument);
  void ShowRating(const RatingProgress& progress);
  void ShowTrainButton(const RatingProgress& progress);
  base::Routine DoTrainingXpAnimation(RatingProgress next);
  base::Routine FillRing(float from, float to, float needed);
  void ShowRing(float xp, float needed);
  void PulseMaximum();

  std::shared_ptr<HeaderControl> headerControl;
  std::shared_ptr<ui::Group> playerDetailsGroup, statusGroup, nameForTraining, statsAndOvrGroup, ovrGroup,
      trainingGroup, trainingItemsGroup, applyXpAndCloseButtons, sellContractAndConditionGroups, panelsGroup;
  std::shared_ptr<PlayerPicture> playerHead;
  std::shared_ptr<ui::Image> background, flagImage, statusBackImage;
  std::shared_ptr<ui::Label> playerLastName, playerFirstName, playerRarity, ageLabel, countryLabel, statusLabel,
      playerLastNameForTraining, playerFirstNameForTraining, playerRaritySmall, ovrValue, xpAmount, maxOvrLabel,
      playerPositions;
  std::shared_ptr<ui::Button> compareButton, infoMaxQLTButton, addXpButton, extendMaxQltButton, applyXpButton,
      closeXpButton;
  std::shared_ptr<ui::ListControl> modifiersList, statsList;
  std::shared_ptr<ui::ProgressImage> fatOutline;
  std::shared_ptr<MaxQualityTooltipControl> maxQualityTooltipControl;
  std::shared_ptr<TaskRequirementPicker> taskRequirementPicker;
  std::shared_ptr<IncreaseMaxQltControl> increaseMaxQltControl;
  std::shared_ptr<ui::Control> sellPlayerInfo, sellPlayerControl, contractInfo, addContractItemsControl,
      staminaSmallControl, boostStaminaControl;
  std::shared_ptr<ComparePlayerControl> comparePlayerControl;

  Player player;
  std::vector<SidePanel> panels;
  SidePanel* openPanel = nullptr;
  base::Routine panelsAnimation, statsAnimation;

  Training training = Training::None;
  float trainingOpenness = 0;
  std::shared_ptr<ui::Animation> xpDrawerAnimation;
  RatingProgress shown;
  float shownXp = 0;  // of the shown level, while the ring moves
  bool isRequestInProgress = false;
  base::Routine trainingXpAnimation, pulse;
};

}  // namespace screens
