#pragma once

#include "model/user/ClubData.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/teams/TeamEmblem.h"
#include "ui/controls/ProgressImage.h"
#include "ui/overlays/PopupController.h"
#include "wire/messages/Matches.h"

namespace screens {

// What came of the user's tie: he goes on, is out, or has won the final. It comes as a band of the outcome's colour.
//
//   app->Popups().Open<KnockoutProgressedPopup>(data);
//   PopupController::Instance().ShowPopup(data);  // or when it is quiet
class KnockoutProgressedPopup : public TellmarBlurFullscreenPopup {
 public:
  struct KnockoutProgressedPopupData : ui::PopupController::PopupData {
    Communication::MatchType competitionType = Communication::MatchType::Cup;
    bool hasProgressed = false;  // or has won the final
    bool isFinalRound = false;
    int32_t roundId = 0;  // the next one, or the one in which he went out
    int32_t divisionId = 1;
    model::ClubData club;  // the user's, if nobody says another

    KnockoutProgressedPopupData();
    void Show() override;
    bool IsValid() const override { return roundId >= 0; }
  };

  static void Describe(base::Description<KnockoutProgressedPopup>& type);

  ui::UiColor DarkTextColor, ProgressGreenColor, KnockoutRedColor, WinnerColor;

 protected:
  void OnConstructed(std::shared_ptr<const KnockoutProgressedPopupData> data = nullptr);
  void OnStart() override;
  void OnStartInIsolationMode() override;

 private:
  void Refresh();
  void ShowAnimation(float seconds);

  std::shared_ptr<const KnockoutProgressedPopupData> data;
  std::shared_ptr<ui::Image> rays, competitionEmblem;
  std::shared_ptr<ui::Label> competitionName, clubName, progressedLabel, roundLabel;
  std::shared_ptr<ui::ProgressImage> progressImage;
  std::shared_ptr<ui::Group> animationContentGroup;
  std::shared_ptr<TeamEmblem> teamEmblem;
};

}  // namespace screens
