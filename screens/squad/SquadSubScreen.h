#pragma once

#include "screens/lineup/LineupListItem.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Button.h"
#include "ui/input/DropTargetAddon.h"
#include "ui/lists/ScrollList.h"
#include "ui/tree/SceneHolder.h"

namespace ui {
class Animation;
}

namespace screens {

// The squad's tab: eleven players on the pitch, and the substitutes below. A card that was held may be dragged onto
// another one; meanwhile the pitch shows where its player can play, and the best substitutes are offered.
class SquadSubScreen : public ui::UiSubScreen {
 public:
  static const ui::EventType SquadItemReleased;  // whenever a card was let go

  static void Describe(base::Description<SquadSubScreen>& type);

  // For one match: the lineup that the squad model holds apart is repaired here. The callback hears whether the user
  // wants to play; false when he goes back. When he leaves in another way, that lineup ends and nobody is told.
  void ShowWithSquadNotReady(base::Callback<void(bool)> onCloseCallback);
  bool IsSquadNotReadyMode() const { return bool(onSquadNotReady); }
  bool SubsButtonShowsSubs() const;  // the substitutes are still below

  ui::UiColor SubsButtonColor;

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnDestroy() override;

 private:
  using PositionOnPitch = Communication::PositionOnPitch;
  using Positions = std::vector<PositionOnPitch>;

  std::shared_ptr<ui::ListItem> MakeCard();
  void Refresh();
  void RefreshSubstitutes();
  void RefreshHeader();
  void OnSubsHeaderClick();

  void OnPitchDrag(ui::EventArgument& argument);
  void OnSubstituteDrag(ui::EventArgument& argument);
  void OnCardHeld(ui::EventArgument& argument);
  void OnCardReleased(ui::EventArgument& argument);
  void OnDrop(ui::EventArgument& argument);
  void OnDropOnYouthPlayer(ui::EventArgument& argument);
  void EndDrag();
  void Recommend(PositionOnPitch position);
  void Highlight(const model::PlayerDataWrapper& player);
  void ClearHighlight();

  void AtTop(base::Callback<void()> action);  // scrolls there first
  void OpenFormations();
  void CloseFormations() { ToggleFormations(false); }
  void ToggleFormations(bool isShown);
  void ToggleRecommended(bool isShown);
  void ToggleNavigation(bool isShown, bool isAnimated);

  void OnPitchCardClick(ui::EventArgument& argument);
  void OnSubstituteClick(ui::ListItem& item) { OpenPlayer(item.Data()); }
  void OpenPlayer(const base::Value& data);
  void OnKeyDown();
  void Leave(bool isPlaying);
  void OnPlay() { Leave(true); }
  void OnBack();

  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> teamLabel, playerNameLabel, ovrLabel, subsHeaderLabel, formationLabel, noSubstitutesLabel;
  std::shared_ptr<ui::ScrollView> scrollView;
  std::shared_ptr<LineupListItem> lineup;
  std::shared_ptr<ui::Image> subBackImage, subsHeaderBack, subsUpImage, subsDownImage;
  std::shared_ptr<ui::Control> subsHeaderButton, lockedSubsHeaderButton, formationButton, formationGroup,
      formationBackDisabler, recommendedPlayersGroup, squadNotReadyGroup;
  std::shared_ptr<ui::ListControl> substitutesList, recomendedList;
  std::shared_ptr<ui::ScrollList> formationsList;
  std::shared_ptr<ui::Button> closeFormationButton, playButton;
  std::shared_ptr<PlayerCardControl> youthPlayerCard;

  Communication::SquadFormation previousSquadFormation = {};
  std::shared_ptr<ui::Animation> formationAnimation, recommendedPlayersAnimation, scrollAnimation;
  bool isRecommending = false;
  bool isCarrying = false, wasCarried = false;
  bool isOutdated = false;  // cards keep their players while one of them is carried
  bool isLeaving = false;
  base::Callback<void(bool)> onSquadNotReady;
};

}  // namespace screens
