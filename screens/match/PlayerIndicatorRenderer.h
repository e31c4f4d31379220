#pragma once

#include "base/Routine.h"
#include "match/FootballTypes.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

// A triangle over a player on the pitch, with his rating and his trait. Where he isn't in the picture, it lies at the
// screen's edge and points from the ball to him.
class PlayerIndicatorRenderer : public ui::Control {
 public:
  enum class IndicatorType : int32_t {
    None,  // only for those who aren't in the picture
    Simple,
    Color,  // of his side
    Selected,
    SpecialFriend,
    SpecialFriendNextToSwitch
  };

  static void Describe(base::Description<PlayerIndicatorRenderer>& type);

  void Initialize(match::PlayerId playerId, int32_t ovr, bool isUser);

  // For this frame. Without the place of the ball's owner it follows the player out of the picture.
  void ShowIndicator(match::Vector3 playerPosition, std::optional<match::Vector3> playerWithBallPosition,
                     IndicatorType indicatorType);
  void HideIndicator() { SetVisible(false); }

  // How a tackle went, for some real seconds in place of the rating. The indicator has to be shown meanwhile.
  void ShowTackleResult(bool isSuccess, bool isUserInPossession);
  bool IsTackleResultShown() const { return tackleResult.IsRunning(); }
  void ResetState();

  // Where the way from the ball's owner to somebody else leaves the screen, in pixels from its top left. It keeps that
  // far from the edges.
  static match::Vector2 ClampPositionToEdgeOfScreen(match::Vector2 position, match::Vector2 playerWithBall,
                                                    match::Vector2 screen, float margin);

  ui::UiColor UserColor, OpponentColor, SelectedIndicatorColor, TackleWonColor, TackleLostColor;

 protected:
  void OnDestroy() override;
  void OnStartInIsolationMode() override;

 private:
  base::Routine AnimateTackleResult();
  void KeepWordOnScreen();

  std::shared_ptr<ui::Group> indicatorGroup, infoGroup, traitGroup;
  std::shared_ptr<ui::Group> tackleGroup, tackleResultGroup, tackleSuccessGroup, tackleFailedGroup;
  std::shared_ptr<ui::Image> indicatorImage, infoBack, traitIcon, tackleIcon, tackleResultBackground, tackleResultImage;
  std::shared_ptr<ui::Label> infoLabel, tackleResultLabel;
  match::PlayerId player;
  bool isUsers = false;
  bool isTriangleFilled = true;  // as in the skin
  base::Routine tackleResult;
};

}  // namespace screens
